/*
 * Fills the cells of a pooled scroll view from its own list of models. Show takes the list and
 * tells the base how many cells to lay out; the callbacks then look up each card by its index. A
 * cell is listened to from its addition to its removal, while an update only changes its card.
 */
#include "app/shelf/cards/RemovableCollectiblesView.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(RemovableCollectiblesView, BASE(BaseAutoPooledScrollView))

void RemovableCollectiblesView::Show(const CollectibleModels& models, const CollectibleCreationData& data) {
  // Has to come before the base is told the count, since the callbacks read this list.
  collectibleModels = models;
  ShowKeepingPosition(int(models.size()), data);
}

void RemovableCollectiblesView::Hide() {
  collectibleModels.clear();
  RemovableCollectiblesViewBase::Hide();
}

void RemovableCollectiblesView::OnViewAdded(const Ref<Cell>& cell, int index) {
  ListenTo(cell);
  OnViewUpdated(cell, index);
}

void RemovableCollectiblesView::OnViewUpdated(const Ref<Cell>& cell, int index) {
  // An index outside the list, as after Hide has cleared it, gives the cell no card instead of
  // reading past the end.
  const bool isThere = index >= 0 && index < int(collectibleModels.size());
  ShowCard(cell, isThere ? collectibleModels[size_t(index)] : nullptr);
}

void RemovableCollectiblesView::OnViewRemoved(const Ref<Cell>& cell, int /*index*/) {
  Leave(cell);
}
}  // namespace Corvid
