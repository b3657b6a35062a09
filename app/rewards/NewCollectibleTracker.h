// NewCollectibleTracker: knows which cards of a grant the user didn't own before, so that each is marked
// "new" once.
#pragma once
#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
class CollectibleModel;

class NewCollectibleTracker {
 public:
  // An entry a copy, with its count after the grant. All are added before any is asked for.
  void Add(const std::vector<std::shared_ptr<CollectibleModel>>& collectibles);
  void Clear();

  const std::vector<std::string>& GetNewCollectibleIds() const { return newCollectibleIds; }
  bool IsNew(const std::string& id) const;
  // The card has been seen. False when it wasn't new.
  bool ClearNew(const std::string& id);

 private:
  OrderedMap<std::string, int> collectibleCounts;  // owned, less the copies added
  std::vector<std::string> newCollectibleIds;
};
}  // namespace Corvid
