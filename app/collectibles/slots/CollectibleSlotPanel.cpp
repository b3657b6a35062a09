/*
 * Puts a list of cards into the slots of the visible layout, matching them by index. A new list,
 * layout, lock or edit state ends in RefreshCollectibles, which sets up each slot again and moves
 * existing cards where CanReuse allows. The data controller, the creation data and a plain sort
 * are only stored, and show with the next refresh. Until Configure has found a layout, viewIndex
 * is -1 and a refresh makes no cards.
 */
#include "app/collectibles/slots/CollectibleSlotPanel.h"

#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/cards/overlays/CollectibleLayerController.h"
#include "app/collectibles/models/CardCounts.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/slots/CollectibleSlot.h"
#include "app/core/log/AppLog.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
RECORD(CollectibleSlotPanelViewPair, FIELD(Key), FIELD(View), FIELD(ImageSprite), FIELD(LayerTypes))
COMPONENT(CollectibleSlotPanel, FIELD(toggleSlotViewButton), FIELD(toggleSlotViewImage), FIELD(viewMap),
          FIELD(objectsToShwOnEditable), FIELD(isHidden))

void CollectibleSlotPanel::OnCreated() {
  Listen(toggleSlotViewButton->Clicked, &CollectibleSlotPanel::ToggleSlotView);
  // Layouts that aren't configured are wired too, as a later Configure may pick them. Each counts
  // its slots from 0, so an index means the same place in the card list whatever the layout.
  for (const CollectibleSlotPanelViewPair& layout : viewMap)
    for (int next = 0; const Ref<CollectibleSlot>& slot : layout.View->GetSlots())
      slot->OnSlot.Add(this, [this, index = next++] { OnSlot.Raise(index); });
}

void CollectibleSlotPanel::OnDestroyed() {
  DestroyCards(std::exchange(collectibleControllerMap, {}));
}

// ---- Layouts

void CollectibleSlotPanel::Configure(const std::string& defaultViewMode, SortMode mode,
                                     std::vector<std::string> toggleModes) {
  using Pair = CollectibleSlotPanelViewPair;
  EnsureCreated();
  sortMode = mode;
  if (toggleModes.empty()) toggleModes = {defaultViewMode};
  modeViews.clear();
  // The order is that of toggleModes, and keys without a layout are dropped. With keys A, X and B,
  // where X is unknown, modeViews holds A and B; the default B then gives viewIndex 1, and the
  // button leads to 0. A default that isn't among the keys leaves no layout.
  for (const std::string& key : toggleModes)
    if (const auto layout = std::ranges::find(viewMap, key, &Pair::Key); layout != viewMap.end())
      modeViews.push_back(*layout);

  const auto first = std::ranges::find(modeViews, defaultViewMode, &Pair::Key);
  viewIndex = first == modeViews.end() ? -1 : int(first - modeViews.begin());
  if (viewIndex < 0) AppLog::LogError("Invalid slot panel config!");
  toggleSlotViewButton.Show(viewIndex >= 0 && modeViews.size() > 1);
  RefreshViewMode();
}

void CollectibleSlotPanel::SetSlotMode(const std::string& key) {
  const auto layout = std::ranges::find(modeViews, key, &CollectibleSlotPanelViewPair::Key);
  if (layout == modeViews.end())
    return AppLog::LogError("Slot panel has not been configured for given mode!");
  viewIndex = int(layout - modeViews.begin());
  RefreshViewMode();
}

void CollectibleSlotPanel::ToggleSlotView() {
  // An index of 0 or more also means that modeViews isn't empty; otherwise GetNextViewIndex would
  // divide by zero.
  if (viewIndex < 0) return;
  viewIndex = GetNextViewIndex();
  RefreshViewMode();
  OnSlotViewChanged.Raise(modeViews[size_t(viewIndex)].Key);
}

Ref<CollectibleSlotPanelView> CollectibleSlotPanel::GetVisibleView() const {
  return viewIndex < 0 ? nullptr : modeViews[size_t(viewIndex)].View;
}

void CollectibleSlotPanel::RefreshViewMode() {
  // Goes through viewMap and not modeViews, so that a layout left over from a former Configure is
  // hidden too.
  for (const CollectibleSlotPanelViewPair& layout : viewMap)
    layout.View.Show(layout.View == GetVisibleView());
  if (toggleSlotViewImage && viewIndex >= 0) {
    const Sprite& next = modeViews[size_t(GetNextViewIndex())].ImageSprite;
    if (!next.IsEmpty()) toggleSlotViewImage->SetSprite(next);
  }
  RefreshCollectibles();
}

// ---- State

void CollectibleSlotPanel::SetCollectibleDataController(
    std::shared_ptr<CollectibleDataController> dataController) {
  collectibleDataController = std::move(dataController);
}

void CollectibleSlotPanel::SetCollectibleCreationData(std::vector<CollectibleLayerType> layerTypes,
                                                      bool alwaysShowMyCount) {
  collectibleCreationData.LayerTypes = std::move(layerTypes);
  collectibleCreationData.AlwaysShowMyCount = alwaysShowMyCount;
}

void CollectibleSlotPanel::SetIsLocked(bool value) {
  isLocked = value;
  for (const Ref<SceneObject>& object : objectsToShwOnEditable) object.Show(!isLocked);
  RefreshCollectibles();
}

void CollectibleSlotPanel::SetIsEditable(bool isEditable) {
  canMakeEdits = isEditable;
  RefreshCollectibles();
}

// ---- Cards

void CollectibleSlotPanel::SetCollectibles(CollectibleModels slottedCollectibles) {
  collectibles = std::move(slottedCollectibles);
  RefreshCollectibles();
}

void CollectibleSlotPanel::SetCollectibles(const CardCounts& slottedCollectibles) {
  SetCollectibles(slottedCollectibles.Flatten());
}

void CollectibleSlotPanel::SortCollectibles() {
  if (sortMode != SortMode::Parallel) return;
  std::ranges::sort(collectibles, [](const auto& a, const auto& b) {
    const int order = CollectibleModel::CompareByParallelAwardsFirst(*a, *b);
    return order != 0 ? order < 0 : a->GetId() < b->GetId();  // copies stay side by side
  });
}

void CollectibleSlotPanel::SortAndRefreshCollectibles() {
  SortCollectibles();
  RefreshCollectibles();
}

void CollectibleSlotPanel::RefreshCollectibles() {
  // The map is emptied first: FillSlot moves the cards that still serve back into it, and what
  // remains in reusable is destroyed. If A, A, B were shown and the list is now A, C, one A can
  // move, C is made, and the other A and B go.
  Cards reusable = std::exchange(collectibleControllerMap, {});
  if (const Ref<CollectibleSlotPanelView> view = GetVisibleView()) {
    for (int index = 0; const Ref<CollectibleSlot>& slot : view->GetSlots()) {
      const bool isFilled = index < std::ssize(collectibles);
      slot->SetIsLocked(isLocked);
      slot->SetIsFilled(isFilled);
      slot->SetIsHidden(IsSlotHidden(index));
      if (isFilled) FillSlot(slot, index, reusable);
      ++index;
    }
  }
  DestroyCards(reusable);
}

bool CollectibleSlotPanel::IsSlotHidden(int index) const {
  const int filled = int(collectibles.size());
  // With three cards, slot 3 is the next one and shows unless the panel is locked. In hidden slot
  // mode slots 0 to 3 are then seen, or 0 to 2 when locked. With no cards slot 0 shows even in a
  // locked panel, so the layout is never blank.
  if (index == filled && (filled == 0 || !isLocked)) return false;  // the slot to fill next
  return GetVisibleView()->IsHiddenSlotMode() ? index >= filled : isHidden;
}

void CollectibleSlotPanel::FillSlot(const Ref<CollectibleSlot>& slot, int index, Cards& reusable) {
  const std::shared_ptr<CollectibleModel>& model = collectibles[size_t(index)];
  slot->SetParallel(model->GetParallel());
  const Ref<CollectibleController> card = TakeCard(model, slot->GetAttachPoint(), reusable);
  if (!card) return;  // the factory has logged why
  collectibleControllerMap.emplace(model->GetId(), card);
  // A card that is used again still has the handler with its former index, and a tap would report
  // both.
  card->OnTap.Clear();
  card->OnTap.Add(this, [this, index](const Ref<CollectibleController>&) { OnCollectible.Raise(index); });
  card->GetLayerController()->SetEnabledLayers(modeViews[size_t(viewIndex)].LayerTypes);
  // Comes after SetEnabledLayers, so that the edit state and not the layout's list decides on this
  // overlay.
  card->GetLayerController()->EnableLayer(CollectibleLayerType::Selection, canMakeEdits);
}

Ref<CollectibleController> CollectibleSlotPanel::TakeCard(const std::shared_ptr<CollectibleModel>& model,
                                                          const Ref<SceneObject>& place,
                                                          Cards& reusable) const {
  const auto selection = collectibleDataController ? collectibleDataController->selectionController : nullptr;
  const auto [first, end] = reusable.equal_range(model->GetId());
  if (first == end || !first->second || !CanReuse(*first->second, *model))
    return CollectibleFactory::Instance()->Create(model, collectibleCreationData, selection, place);
  // Taking the card out of reusable keeps a second copy from getting the same one, and
  // DestroyCards from destroying it.
  const Ref<CollectibleController> card = reusable.extract(first).mapped();
  card->GetObject()->SetParent(place, Keep::Local);
  // The card may have been made for a former selection, as the data controller's selection can be
  // replaced between refreshes.
  card->SetupSelectionController(selection);
  return card;
}

// A card's overlays were made from its counts and the creation data, so it serves again only while these are
// the same.
bool CollectibleSlotPanel::CanReuse(const CollectibleController& card, const CollectibleModel& model) const {
  const CollectibleModel& shown = *card.GetModel();
  return shown.GetOwnedCount() == model.GetOwnedCount() &&
         shown.GetMyOwnedCount() == model.GetMyOwnedCount() &&
         shown.GetOwnerProfileID() == model.GetOwnerProfileID() &&
         card.GetCreationData() == collectibleCreationData;
}

void CollectibleSlotPanel::DestroyCards(const Cards& cards) {
  // The factory can be gone by the time OnDestroyed runs; the cards are then left alone.
  if (const Ref<CollectibleFactory> factory = CollectibleFactory::Instance())
    for (const auto& [id, card] : cards) factory->Destroy(card);
}
}  // namespace Corvid
