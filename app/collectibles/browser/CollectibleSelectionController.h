// CollectibleSelectionController: how many copies of which cards are chosen. The counts live here, so that
// they outlast scrolling; the cards that are shown register, and their overlays follow. Held by a shared
// pointer.
#pragma once
#include <map>

#include "app/Corvid.h"

namespace Corvid {
class CollectibleController;
class CollectibleModel;

class CollectibleSelectionController : public std::enable_shared_from_this<CollectibleSelectionController> {
 public:
  // With the most copies in all.
  explicit CollectibleSelectionController(std::optional<int> maxCount = {}) : maxCount(maxCount) {}

  // The card's id and model, its new count, and the sum of all counts.
  Engine::Event<std::string, std::shared_ptr<CollectibleModel>, int, int> OnSelectionChanged;

  void Register(const Ref<CollectibleController>& cc);
  void Unregister(const Ref<CollectibleController>& cc);

  // No count is refused: at the maximum the overlays offer no more.
  void SetCount(const std::string& collectibleId, int count);
  int GetSelectedCount() const;
  int GetSelectedCount(const std::string& collectibleId) const;
  bool GetIsAtMaxCount() const { return maxCount && GetSelectedCount() >= *maxCount; }

 private:
  struct ShownCard {
    Ref<CollectibleController> Controller;
    Subscription Changes;
  };
  struct CollectibleSelectionData {
    std::shared_ptr<CollectibleModel> Model;
    int Count = 0;
    std::vector<ShownCard> Cards;
  };
  static void UpdateLayers(const CollectibleSelectionData& entry, bool isLocked);

  std::optional<int> maxCount;
  std::map<std::string, CollectibleSelectionData> selectionData;
};
}  // namespace Corvid
