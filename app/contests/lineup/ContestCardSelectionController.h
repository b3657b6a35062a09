// ContestCardSelectionController: the user's cards for one slot of a lineup, one of which a tap picks. Cards
// that the lineup has used up are veiled. Its content is the template "contests/CardPicker".
#pragma once
#include "app/collectibles/binder/CollectibleLists.h"
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "app/collectibles/collection/CollectibleDataController.h"
#include "app/contests/ContestInfo.h"
#include "app/net/Request.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleController;
class CollectionController;
class EnhanceablePanel;

class ContestCardSelectionController final : public Component {
 public:
  using Card = std::shared_ptr<CollectibleModel>;

  // Carries the slot, and the card for it.
  // The picker stays open: whoever listens has it pick for another slot, or closes it.
  Engine::Event<int, Card> CardSelected;
  // The strip has taken the place of all cards, and the lineup has its room again.
  Engine::Event<> Shrunk;

  // Begins a pick, in place of one that is still open. The list tells how many slots hold each card by now.
  void SelectCardFor(const IContestSlotInfo& slot, OrderedMap<std::string, int> assignedCardIdList,
                     std::optional<int> cardInstanceLimit, std::optional<double> maxBoost);
  void CancelSelection();
  // Goes back from all cards to the strip. False when the strip is shown already.
  bool Shrink();

  void OnCreated() override;

 private:
  bool TryUpdateCollectionController(const JsonMap& filters);
  void InitCollectionController(JsonMap filters);
  void OnCardCreated(const Ref<CollectibleController>& card);
  void OnCardTapped(Ref<CollectibleController> card);
  void OnShrink();
  void OnShrunk() { Shrunk.Raise(); }
  bool IsUsedUp(const CollectibleModel& card) const;
  Task<> IgnoreSecondTap();

  Ref<CollectionController> collectionController;
  Ref<EnhanceablePanel> enhanceablePanel;

  std::optional<int> slotId;  // none: no pick is open
  OrderedMap<std::string, int> assignedCardIdList;
  std::optional<JsonMap> shownFilters;  // none: no list was built yet
  CollectibleCreationData collectibleCreationData{
      .LayerTypes = {CollectibleLayerType::Count, CollectibleLayerType::Boost,
                     CollectibleLayerType::Selection},
      .SelectionMode = CollectibleSelectionMode::Single};
};
}  // namespace Corvid
