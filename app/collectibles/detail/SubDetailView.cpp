/*
 * Keeps one slot for each place that should show a card, and matches the cards that the helper
 * makes and destroys to those slots. A request records its index at once; the card itself arrives
 * through PassCreatedCollectible, which fills the slot and tells the subclass.
 */
#include "app/collectibles/detail/SubDetailView.h"

#include "app/collectibles/cards/CollectibleController.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
void SubDetailView::CreateCollectible(CollectionHelper& helper, const Ref<SceneObject>& place, int index,
                                      int maxVisibleItemCount) {
  DestroyCollectible(helper, place);
  // The slot must exist before the helper is asked, since PassCreatedCollectible searches the
  // slots for the card's place and ignores a card that fits none.
  slots[place] = {index};
  Forget(helper.CollectibleReadyToDisplay(GetHolder(place), index, maxVisibleItemCount, this,
                                          GetCreationData()));
}

void SubDetailView::DestroyCollectible(CollectionHelper& helper, const Ref<SceneObject>& place) {
  helper.DestroyCollectibleWithParent(GetHolder(place));
  slots.erase(place);
}

void SubDetailView::FillGaps(CollectionHelper& helper, int maxVisibleItemCount) {
  // Loops over a copy, because CreateCollectible erases and inserts in slots.
  const auto asTheyAre = slots;
  for (const auto& [place, slot] : asTheyAre)
    if (!slot.Card) CreateCollectible(helper, place, slot.Index, maxVisibleItemCount);
}

Ref<CollectibleController> SubDetailView::FindCard(const Ref<SceneObject>& place) const {
  const auto found = slots.find(place);
  return found == slots.end() ? nullptr : found->second.Card;
}

void SubDetailView::PassCreatedCollectible(const Ref<CollectibleController>& card, int /*index*/) {
  for (auto& [place, slot] : slots)
    if (card->GetObject()->IsBelow(*place)) {
      slot.Card = card;
      return OnCardCame(place, card);
    }
}

void SubDetailView::PassDestroyedCollectible(const Ref<CollectibleController>& card, int /*index*/) {
  for (auto& [place, slot] : slots)
    if (slot.Card == card) {
      // The slot keeps its index, so FillGaps can ask for the card again.
      slot.Card = nullptr;
      if (card) OnCardGoes(place, card);
      return;
    }
}
}  // namespace Corvid
