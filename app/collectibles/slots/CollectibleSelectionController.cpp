/*
 * Keeps how many copies of each card are chosen, by card id, and keeps the selection layers of the
 * shown cards in step. The counts live in selectionCountInfo, while selectionData holds the model,
 * the shown controllers and the blocked count, so a card can be chosen without being shown. A
 * change on a registered card goes through ApplySelectionChange to SetCount, which stores it,
 * refreshes the layers and then tells the listeners. Presets, AutoSelect and Reset work on the
 * same counts.
 */
#include "app/collectibles/slots/CollectibleSelectionController.h"

#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/cards/overlays/CollectibleLayerController.h"
#include "app/collectibles/cards/overlays/CollectibleSelectionLayer.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/log/AppLog.h"

namespace Corvid {

// ---- One card

void CollectibleSelectionData::Add(const Ref<CollectibleController>& controller, Subscription changes) {
  // Removing first keeps a controller that registers twice from being listed twice.
  Remove(controller);
  controllers.push_back({controller, std::move(changes)});
}

void CollectibleSelectionData::Remove(const Ref<CollectibleController>& controller) {
  std::erase_if(controllers, [&](const ShownCard& card) { return card.Controller == controller; });
}

std::vector<Ref<CollectibleSelectionLayer>> CollectibleSelectionData::GetLayers() const {
  std::vector<Ref<CollectibleSelectionLayer>> layers;
  for (const ShownCard& card : controllers) {
    // The reference may be empty by now, and a card may have no selection layer; both are passed
    // over.
    if (!card.Controller) continue;
    if (const auto layer = card.Controller->GetLayerController()->GetLayer<CollectibleSelectionLayer>())
      layers.push_back(layer);
  }
  return layers;
}

void CollectibleSelectionData::UpdateLayers(int count, bool locked) const {
  for (const auto& layer : GetLayers()) layer->ForceUpdate(count, locked);
}

void CollectibleSelectionData::LockLayerIncrement(bool locked) const {
  for (const auto& layer : GetLayers()) layer->ForceLockIncrement(locked);
}

void CollectibleSelectionData::SetLayerBlocked(bool blocked) const {
  for (const auto& layer : GetLayers()) layer->ForceSetBlocked(blocked);
}

int CollectibleSelectionData::GetLayerMaxCount() const {
  const auto layers = GetLayers();
  // The first layer found speaks for the card. With none shown the maximum is 0, which
  // UpdateCollectibleBlocked can bear because it then has no layer to block.
  return layers.empty() ? 0 : layers.front()->GetMaxCount();
}

// ---- The selection

CollectibleSelectionController::CollectibleSelectionController(std::optional<int> maxCount,
                                                               const CollectibleModels& collectibles) {
  SetSelectionCounts(maxCount, collectibles);
}

CollectibleSelectionController::CollectibleSelectionController(std::optional<int> maxCount,
                                                               const CardCounts& collectibles) {
  SetSelectionCounts(maxCount, collectibles);
}

void CollectibleSelectionController::Register(const Ref<CollectibleController>& cc) {
  if (!cc || !cc->GetModel())
    return AppLog::LogError("CollectibleSelectionController.Register :  invalid collectible controller");
  const std::string id = cc->GetModel()->GetId();
  CollectibleSelectionData& entry = selectionData[id];
  // The model of the first controller stays, also when others register under the same id.
  if (!entry.model) entry.model = cc->GetModel();
  // The weak pointer keeps a card's event from holding the selection alive. It works just while a
  // shared_ptr owns the selection; otherwise lock() gives null and the change is dropped.
  const auto change = [selection = weak_from_this(), id](const Ref<CollectibleController>&, int amount, int) {
    if (const auto self = selection.lock()) self->ApplySelectionChange(id, amount);
  };
  entry.Add(cc, cc->OnSelectionChanged.Add(&*cc, change));
  // A card shown later takes over the count and the lock that are already in force.
  entry.UpdateLayers(CountOf(id), GetIsAtMaxCount());
  // A blocked count may have been set before the card was shown, when there was no layer to block.
  if (entry.BlockedCount > 0) UpdateCollectibleBlocked(id);
}

void CollectibleSelectionController::Unregister(const Ref<CollectibleController>& cc) {
  if (!cc || !cc->GetModel())
    return AppLog::LogError("CollectibleSelectionController.Unregister :  invalid collectible controller");
  const std::string& id = cc->GetModel()->GetId();
  if (!selectionData.contains(id))
    return AppLog::LogError(
        "CollectibleSelectionController.Unregister : unregistering controller with no selection data! id=" +
        id);
  // Just the controller goes. The model, the count and the blocked count stay, so a card that is
  // no longer shown remains chosen.
  selectionData.at(id).Remove(cc);
}

// ---- Choosing

void CollectibleSelectionController::SetCount(const std::string& collectibleId, int count) {
  const std::string id = collectibleId;  // a copy: the id may be a key that goes below
  const int previous = CountOf(id);
  // Read before the count changes, to see below whether this change reaches or leaves the maximum.
  const bool wasAtMax = GetIsAtMaxCount();
  // A count of zero or less removes the id, so the stored counts stay positive and a missing id
  // means 0.
  if (count > 0)
    selectionCountInfo[id] = count;
  else
    selectionCountInfo.erase(id);

  const CollectibleSelectionData* entry = FindEntry(id);
  if (entry) entry->UpdateLayers(CountOf(id), GetIsAtMaxCount());
  // The lock concerns the other cards too, so they are visited just when it changes.
  if (GetIsAtMaxCount() != wasAtMax) RefreshMaxCount(maxCount);
  UpdateCollectibleBlocked(id);

  // A copy of the pointer, so the model lives on whatever the listeners do to the entry. It is
  // null for an id without an entry.
  const std::shared_ptr<CollectibleModel> model = entry ? entry->model : nullptr;
  // The difference is taken from the stored count: going from 2 to -1 stores 0 and reports -2.
  OnItemCountChanged.Raise(model, CountOf(id) - previous);
  OnSelectionChanged.Raise(id, model, count, GetSelectedCount());
}

bool CollectibleSelectionController::ApplySelectionChange(const std::string& collectibleId, int amount) {
  // The amount is a difference and is accepted just for ids with an entry; SetCount itself takes
  // an id without one.
  if (selectionData.contains(collectibleId)) {
    SetCount(collectibleId, CountOf(collectibleId) + amount);
    return true;
  }
  AppLog::LogError("Corvid.Collectibles.ApplySelectionChange : " +
                   (collectibleId.empty()
                        ? "selection data could be found for invalid id=null"
                        : "selection data not found! this should not happen. id=" + collectibleId));
  return false;
}

void CollectibleSelectionController::SetSelectionCounts(std::optional<int> newMaxCount,
                                                        const CardCounts& collectibles) {
  // The new maximum is in place before the old choice is cleared and the new one counted, so the
  // locks follow it throughout.
  RefreshMaxCount(newMaxCount);
  Reset();
  for (const auto& [card, count] : collectibles) {
    // The entry gets its model before SetCount, which passes it to the listeners.
    // GetSelectedModels needs it as well, even if the card is never shown.
    selectionData[card->GetId()].model = card;
    SetCount(card->GetId(), count);
  }
}

void CollectibleSelectionController::SetSelectionCounts(std::optional<int> newMaxCount,
                                                        const CollectibleModels& collectibles) {
  SetSelectionCounts(newMaxCount, CardCounts::Of(collectibles));
}

// Takes copies where the user owns most, so that the remaining numbers even out. The list is
// expected with the largest number first for that. Owning 3 of A and 2 of B with three required,
// it takes A (2 and 2 left), A again (1 and 2), then B (1 and 1). Without a required number it
// goes on until no copies are left.
void CollectibleSelectionController::AutoSelect(const CollectibleModels& collectibles,
                                                std::optional<int> numRequired) {
  std::vector<int> left;
  for (const auto& card : collectibles) left.push_back(card->GetOwnedCount());
  CollectibleModels picks;
  for (size_t at = 0; at < left.size() && (!numRequired || std::ssize(picks) < *numRequired);) {
    const bool isLast = at + 1 == left.size();
    const int lead = isLast ? 0 : left[at] - left[at + 1];
    // A card with fewer copies left than the next one waits, and one with none left is passed
    // over. Each pass takes a copy or moves on, so the loop ends.
    if (lead < 0 || left[at] < 1) {
      ++at;
      continue;
    }
    picks.push_back(collectibles[at]);
    --left[at];
    at = lead > 0 || isLast ? 0 : at + 1;  // cards with equally many give one each before it begins again
  }
  SetSelectionCounts(picks);
}

// The ids are collected first, since listeners may show further cards meanwhile.
void CollectibleSelectionController::Reset() {
  std::vector<std::string> ids;
  for (const auto& [id, entry] : selectionData) ids.push_back(id);
  // A count can stand without an entry, and has to be cleared as well.
  for (const auto& [id, count] : selectionCountInfo)
    if (!selectionData.contains(id)) ids.push_back(id);
  // Ids with nothing chosen go through SetCount too, so listeners hear of them with a change of 0.
  for (const std::string& id : ids) SetCount(id, 0);
}

void CollectibleSelectionController::RefreshMaxCount(std::optional<int> newMaxCount) {
  // Stored first, because the lock is worked out from the new maximum.
  maxCount = newMaxCount;
  const bool isLocked = GetIsAtMaxCount();
  for (const auto& [id, entry] : selectionData) entry.LockLayerIncrement(isLocked);
}

void CollectibleSelectionController::SetBlockedCount(const std::shared_ptr<CollectibleModel>& collectible,
                                                     int blockedCount) {
  // This makes an entry for a card that isn't shown yet, and Register applies the block when it
  // is.
  CollectibleSelectionData& entry = selectionData[collectible->GetId()];
  if (!entry.model) entry.model = collectible;
  entry.BlockedCount = blockedCount;
  UpdateCollectibleBlocked(collectible->GetId());
}

void CollectibleSelectionController::UpdateCollectibleBlocked(const std::string& collectibleId) const {
  const CollectibleSelectionData* entry = FindEntry(collectibleId);
  if (!entry) return;
  // Blocked copies are taken off the layer's maximum: with a maximum of 4 and 1 blocked, the layer
  // is blocked from 3 chosen on. With nothing blocked this lifts the block.
  entry->SetLayerBlocked(entry->BlockedCount > 0 &&
                         CountOf(collectibleId) >= entry->GetLayerMaxCount() - entry->BlockedCount);
}

// ---- What is chosen

const CollectibleSelectionData* CollectibleSelectionController::FindEntry(
    const std::string& collectibleId) const {
  const auto entry = selectionData.find(collectibleId);
  return entry == selectionData.end() ? nullptr : &entry->second;
}

int CollectibleSelectionController::CountOf(const std::string& collectibleId) const {
  const auto count = selectionCountInfo.find(collectibleId);
  return count == selectionCountInfo.end() ? 0 : count->second;
}

int CollectibleSelectionController::GetSelectedCount() const {
  int sum = 0;
  for (const auto& [id, count] : selectionCountInfo) sum += count;
  return sum;
}

std::optional<int> CollectibleSelectionController::GetSelectedCount(const std::string& collectibleId) const {
  const int count = CountOf(collectibleId);
  // An id with an entry but no choice gives 0; no value means that the selection doesn't know the
  // id.
  return count > 0 || FindEntry(collectibleId) ? std::optional(count) : std::nullopt;
}

CardCounts CollectibleSelectionController::GetSelectedModels() const {
  CardCounts chosen;
  // A count without an entry has no model and is left out, so this may add up to less than
  // GetSelectedCount().
  for (const auto& [id, count] : selectionCountInfo)
    if (const CollectibleSelectionData* entry = FindEntry(id)) chosen.Set(entry->model, count);
  return chosen;
}
}  // namespace Corvid
