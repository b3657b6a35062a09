// NewCollectibleTracker: knows which cards of a grant the user didn't own before, so that each is marked
// "new" once.
#pragma once
#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
class CollectibleModel;

class NewCollectibleTracker {
 public:
  // Takes an entry for each copy, with its count after the grant. All are added before any is asked for.
  void Add(const std::vector<std::shared_ptr<CollectibleModel>>& collectibles);
  void Clear();

  const std::vector<std::string>& GetNewCollectibleIds() const { return newCollectibleIds; }
  bool IsNew(const std::string& id) const;
  // To be called when the card has been seen. False when it wasn't new.
  bool ClearNew(const std::string& id);

 private:
  // How many of each were owned before the copies that were added.
  OrderedMap<std::string, int> collectibleCounts;
  std::vector<std::string> newCollectibleIds;
};
}  // namespace Corvid
