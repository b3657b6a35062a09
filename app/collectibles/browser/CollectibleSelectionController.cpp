/*
 * Keeps an entry for each card id, with its model, its chosen count and the controllers that show
 * it. A change on a registered controller goes to SetCount, which stores the count, refreshes the
 * overlays and then raises OnSelectionChanged. Unregister removes the controller but leaves the
 * entry, so a card that registers again gets its old count back on its overlay.
 */
#include "app/collectibles/browser/CollectibleSelectionController.h"

#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/cards/overlays/CollectibleLayerController.h"
#include "app/collectibles/cards/overlays/CollectibleSelectionLayer.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/log/AppLog.h"

namespace Corvid {

void CollectibleSelectionController::Register(const Ref<CollectibleController>& cc) {
  if (!cc || !cc->GetModel())
    return AppLog::LogError("CollectibleSelectionController.Register :  invalid collectible controller");
  const std::string id = cc->GetModel()->GetId();
  CollectibleSelectionData& entry = selectionData[id];
  if (!entry.Model) entry.Model = cc->GetModel();
  // Holds this object weakly, as the subscription is stored inside it and a strong pointer would
  // keep it alive for good. The amount is a difference: at a count of 2, an amount of -1 sets 1.
  const auto change = [selection = weak_from_this(), id](const Ref<CollectibleController>&, int amount, int) {
    if (const auto self = selection.lock()) self->SetCount(id, self->GetSelectedCount(id) + amount);
  };
  entry.Cards.push_back({cc, cc->OnSelectionChanged.Add(&*cc, change)});
  UpdateLayers(entry, GetIsAtMaxCount());
}

void CollectibleSelectionController::Unregister(const Ref<CollectibleController>& cc) {
  if (!cc || !cc->GetModel())
    return AppLog::LogError("CollectibleSelectionController.Unregister :  invalid collectible controller");
  const std::string& id = cc->GetModel()->GetId();
  const auto entry = selectionData.find(id);
  if (entry == selectionData.end())
    return AppLog::LogError(
        "CollectibleSelectionController.Unregister : unregistering controller with no selection data! id=" +
        id);
  std::erase_if(entry->second.Cards, [&](const ShownCard& card) { return card.Controller == cc; });
}

void CollectibleSelectionController::SetCount(const std::string& collectibleId, int count) {
  // An id that has never registered gets its entry here, and the event then carries a null model.
  CollectibleSelectionData& changed = selectionData[collectibleId];
  changed.Count = std::max(0, count);
  const bool isLocked = GetIsAtMaxCount();
  // Goes through all entries, because one card can lock or free the rest: with a maximum of 5,
  // going from 4 to 5 locks every overlay.
  for (const auto& [id, entry] : selectionData) UpdateLayers(entry, isLocked);
  OnSelectionChanged.Raise(collectibleId, changed.Model, count, GetSelectedCount());
}

int CollectibleSelectionController::GetSelectedCount() const {
  int sum = 0;
  for (const auto& [id, entry] : selectionData) sum += entry.Count;
  return sum;
}

int CollectibleSelectionController::GetSelectedCount(const std::string& collectibleId) const {
  const auto entry = selectionData.find(collectibleId);
  return entry == selectionData.end() ? 0 : entry->second.Count;
}

void CollectibleSelectionController::UpdateLayers(const CollectibleSelectionData& entry, bool isLocked) {
  for (const ShownCard& card : entry.Cards)
    if (card.Controller)
      card.Controller->GetLayerController()->GetLayer<CollectibleSelectionLayer>().Try(
          &CollectibleSelectionLayer::ForceUpdate, entry.Count, isLocked);
}
}  // namespace Corvid
