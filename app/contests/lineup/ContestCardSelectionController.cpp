/*
 * Runs one pick at a time: SelectCardFor records the slot and the cards already placed, then shows
 * a list of cards that fit. The list is kept between picks when the next slot has equal filters,
 * and rebuilt otherwise. As the collection creates each card, its tap is rewired to pick it, or it
 * is blocked if the lineup has used it up. A tap closes the pick, shrinks the panel and raises
 * CardSelected, whose listener may begin the next pick at once.
 */
#include "app/contests/lineup/ContestCardSelectionController.h"

#include <algorithm>

#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/cards/overlays/CollectibleLayerController.h"
#include "app/collectibles/cards/overlays/CollectibleSelectionLayer.h"
#include "app/collectibles/collection/CollectionController.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/contests/lineup/ContestCardList.h"
#include "app/ui/enhanceables/EnhanceablePanel.h"
#include "app/ui/popups/InputBlock.h"
#include "engine/base/Time.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ContestCardSelectionController, FIELD(collectionController), FIELD(enhanceablePanel))

void ContestCardSelectionController::OnCreated() {
  if (!Check(collectionController, "collectionController")) return;
  Listen(collectionController->OnCollectibleCreated, &ContestCardSelectionController::OnCardCreated);
  // The panel is optional: without it cards can still be picked, and Shrink just returns false.
  if (!enhanceablePanel) return;
  Listen(enhanceablePanel->OnMinimize, &ContestCardSelectionController::OnShrink);
  Listen(enhanceablePanel->OnMinimizeComplete, &ContestCardSelectionController::OnShrunk);
}

// ---- A pick

void ContestCardSelectionController::SelectCardFor(const IContestSlotInfo& slot,
                                                   OrderedMap<std::string, int> assignedCards,
                                                   std::optional<int> cardInstanceLimit,
                                                   std::optional<double> maxBoost) {
  Show(true);
  slotId = slot.Id;
  // The placed cards and the limit are set before the list is touched, because IsUsedUp reads both
  // when cards are created.
  assignedCardIdList = std::move(assignedCards);
  collectibleCreationData.SelectionInstanceLimit = cardInstanceLimit;
  JsonMap filters = GetPermanentFiltersFor({slot}, maxBoost);
  if (collectionController && !TryUpdateCollectionController(filters))
    InitCollectionController(std::move(filters));
}

void ContestCardSelectionController::CancelSelection() {
  slotId.reset();
  Shrink();
  // The filters are forgotten along with the clearing, or the next pick with equal ones would take
  // the emptied list for a usable one. They are set only after the controller was found present,
  // so it needs no check here.
  if (std::exchange(shownFilters, std::nullopt)) collectionController->Clear();
  Show(false);
}

bool ContestCardSelectionController::Shrink() {
  if (!enhanceablePanel || enhanceablePanel->IsMinimized()) return false;
  enhanceablePanel->Minimize();
  return true;
}

// A search ends when the panel shrinks: the small strip has no search field that would tell why it lacks
// cards.
void ContestCardSelectionController::OnShrink() {
  if (!IsGone()) collectionController->EndSearch();
}

void ContestCardSelectionController::OnCardTapped(Ref<CollectibleController> card) {
  const Card model = card->GetModel();
  // Taking the slot out ends the pick, so further taps do nothing until SelectCardFor is called
  // again.
  const std::optional<int> slot = std::exchange(slotId, std::nullopt);
  if (!slot || !model) return;
  Forget(IgnoreSecondTap());
  Shrink();
  // Raised last, since a listener may call SelectCardFor from here: clearing the slot or shrinking
  // afterwards would undo the pick it has just begun.
  CardSelected.Raise(*slot, model);
}

// The second tap of a double tap would fill the next slot too.
Task<> ContestCardSelectionController::IgnoreSecondTap() {
  static constexpr double SECONDS = 0.3;
  // The block lives in the coroutine's frame, so input stays blocked until the delay of 0.3
  // seconds is over and the coroutine ends.
  const InputBlock block;
  co_await Delay(SECONDS, Clock::Real);
}

// ---- The list

static bool IsSameFilter(const Json& one, const Json& other) {
  // Only the first members' values are compared, not their names. That is enough for filters such
  // as {"le": 5}, which have one member and a fixed operator for each property; an empty object
  // must not get here.
  if (one.is_object() && other.is_object())
    return IsSameFilter(one.get_object().begin()->value(), other.get_object().begin()->value());
  if (one.is_array() && other.is_array())
    return std::ranges::is_permutation(one.get_array(), other.get_array());
  return one == other;
}

// Cards that are listed already do for another slot that takes the same ones.
bool ContestCardSelectionController::TryUpdateCollectionController(const JsonMap& filters) {
  const bool isSame =
      shownFilters && std::ranges::equal(*shownFilters, filters, [](const auto& one, const auto& other) {
        return one.first == other.first && IsSameFilter(one.second, other.second);
      });
  // The new creation data is offered only to a list with matching filters. If the collection
  // returns false, the caller builds the list anew.
  return isSame && collectionController->UpdateCollectibleData(collectibleCreationData);
}

void ContestCardSelectionController::InitCollectionController(JsonMap filters) {
  // A copy is kept because the original is moved into the list on the next line.
  shownFilters = filters;
  CollectionInitializationData list = MakeContestCardList(std::move(filters), collectibleCreationData);
  // The current category is read before Reset, so that the one the user was browsing carries over
  // to the new list.
  list.defaultCategoryFilterKey = collectionController->GetCurrentCategoryFilterKey();
  collectionController->Reset();
  collectionController->Initialize(std::move(list));
}

bool ContestCardSelectionController::IsUsedUp(const CollectibleModel& card) const {
  const auto assigned = assignedCardIdList.find(card.GetId());
  const int owned = card.GetOwnedCount();
  // The lower of copies owned and the limit decides: with 3 owned and a limit of 2, a card in 2
  // slots is used up. Without a limit all 3 can be placed. A card missing from the map is in no
  // slot yet.
  return assigned != assignedCardIdList.end() &&
         assigned->second >= std::min(owned, collectibleCreationData.SelectionInstanceLimit.value_or(owned));
}

// Here a tap picks the card, which it would open elsewhere.
void ContestCardSelectionController::OnCardCreated(const Ref<CollectibleController>& card) {
  using enum CollectibleLayerType;
  const bool isUsedUp = IsUsedUp(*card->GetModel());
  const Ref<CollectibleLayerController> layers = card->GetLayerController();
  // Clearing has to come before Listen, or it would drop the picker's own handler too. A used-up
  // card is left with no handler, so tapping it picks nothing.
  card->OnTap.Clear();
  if (!isUsedUp) Listen(card->OnTap, &ContestCardSelectionController::OnCardTapped);
  if (const auto selection = layers->GetLayer<CollectibleSelectionLayer>(Selection))
    selection->ForceSetBlocked(isUsedUp);
  layers->SetEnabledLayers(isUsedUp ? std::vector{Selection} : std::vector{Count, Boost});
}
}  // namespace Corvid
