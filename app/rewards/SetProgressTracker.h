// SetProgressTracker: works out how far the cards of one grant have brought each of their variants. It does
// so while the celebration plays, whose summary waits for it.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
class CollectibleModel;
class VariantProgressModel;

// The variants of one set.
struct SetProgressDataStore {
  std::vector<std::shared_ptr<VariantProgressModel>> VariantData;
};

// A tracker is held by a shared pointer.
class SetProgressTracker {
 public:
  using Stores = std::vector<SetProgressDataStore>;

  // To be called once for each copy, with its count after the grant.
  void AddInputElement(const std::shared_ptr<CollectibleModel>& collectible);
  void SetInput(const std::vector<std::shared_ptr<CollectibleModel>>& collectibles);
  bool HasInputData() const { return hasInput; }

  // Empty when the user has switched the summary off, and when the variants didn't come.
  Task<Stores> Execute();
  // True once Execute has begun to work something out.
  bool HasOutputData() const { return output.has_value(); }
  // Answers what Execute does, and an empty list at once when that hasn't begun.
  Task<Stores> GetExecuteTask() const;

 private:
  struct Copies {
    int Granted = 0, Owned = 0;
  };

  bool hasInput = false;
  OrderedMap<std::string, std::map<std::string, Copies>> cardsByVariant;
  std::optional<Task<Stores>> output;
};
}  // namespace Corvid
