// CollectibleSelectionController: how many copies of which cards are chosen. The counts live here, so that
// they outlast scrolling; the cards that are shown register, and their overlays follow. Held by a shared
// pointer.
//
// No count is refused, not even one above the maximum: from there on the overlays offer no more.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/binder/CollectibleLists.h"
#include "app/collectibles/models/CardCounts.h"

namespace Corvid {
class CollectibleController;
class CollectibleSelectionLayer;

// One card of a selection, and the places where it is shown.
class CollectibleSelectionData {
 public:
  std::shared_ptr<CollectibleModel> model;
  int BlockedCount = 0;  // copies that can't be chosen

  void Add(const Ref<CollectibleController>& controller, Subscription changes);
  void Remove(const Ref<CollectibleController>& controller);

  void UpdateLayers(int count, bool locked) const;
  void LockLayerIncrement(bool locked) const;
  void SetLayerBlocked(bool blocked) const;
  // How many copies the card's overlay lets the user choose. 0 while the card isn't shown.
  int GetLayerMaxCount() const;

 private:
  struct ShownCard {
    Ref<CollectibleController> Controller;
    Subscription Changes;
  };
  std::vector<Ref<CollectibleSelectionLayer>> GetLayers() const;

  std::vector<ShownCard> controllers;
};

class CollectibleSelectionController : public std::enable_shared_from_this<CollectibleSelectionController> {
 public:
  // `maxCount` is the most copies in all. In a list, each time a card occurs is one copy.
  explicit CollectibleSelectionController(std::optional<int> maxCount = {},
                                          const CollectibleModels& collectibles = {});
  CollectibleSelectionController(std::optional<int> maxCount, const CardCounts& collectibles);

  // Both are raised after each count that is set, in this order.
  // The model is null for a card that is only known by its id.
  Engine::Event<std::shared_ptr<CollectibleModel>, int> OnItemCountChanged;  // by how many copies
  // The card's id and model, its new count, and the sum of all counts.
  Engine::Event<std::string, std::shared_ptr<CollectibleModel>, int, int> OnSelectionChanged;

  void Register(const Ref<CollectibleController>& cc);
  void Unregister(const Ref<CollectibleController>& cc);

  // ---- Choosing

  void SetCount(const std::string& collectibleId, int count);
  // False for a card that was never shown or chosen here.
  bool ApplySelectionChange(const std::string& collectibleId, int amount);
  // Chooses these cards in place of all that were chosen.
  void SetSelectionCounts(std::optional<int> newMaxCount, const CardCounts& collectibles);
  void SetSelectionCounts(std::optional<int> newMaxCount, const CollectibleModels& collectibles);
  void SetSelectionCounts(const CollectibleModels& collectibles) {
    SetSelectionCounts(maxCount, collectibles);
  }
  // Chooses this many of the owned copies, or all.
  // A card gives one while it has at least as many left as the next card.
  void AutoSelect(const CollectibleModels& collectibles, std::optional<int> numRequired);
  void Reset();
  void RefreshMaxCount(std::optional<int> newMaxCount);
  // These copies can't be chosen. The card is veiled once only they are left.
  void SetBlockedCount(const std::shared_ptr<CollectibleModel>& collectible, int blockedCount);

  // ---- What is chosen, in the order in which it was

  bool HasSelection() const { return !selectionCountInfo.empty(); }
  int GetSelectedCount() const;
  // None for a card that is unknown here.
  std::optional<int> GetSelectedCount(const std::string& collectibleId) const;
  bool GetIsAtMaxCount() const { return maxCount && GetSelectedCount() >= *maxCount; }
  CardCounts GetSelectedModels() const;
  CollectibleModels GetFlattenedSelectedModels() const { return GetSelectedModels().Flatten(); }

 private:
  int CountOf(const std::string& collectibleId) const;
  const CollectibleSelectionData* FindEntry(const std::string& collectibleId) const;
  void UpdateCollectibleBlocked(const std::string& collectibleId) const;

  std::optional<int> maxCount;
  // All cards that were ever shown or chosen.
  OrderedMap<std::string, CollectibleSelectionData> selectionData;
  OrderedMap<std::string, int> selectionCountInfo;  // only counts above 0
};
}  // namespace Corvid
