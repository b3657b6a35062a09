/*
 * Keeps the number of chosen copies and draws the controls from it. The buttons go through
 * ChangeCount, which updates the count, redraws and then raises OnSelectionChanged. The Force
 * methods set the state and redraw without the event, so a selection that updates its cards is not
 * called back. A change of state shows only once UpdateAll has run.
 */
#include "app/collectibles/cards/overlays/CollectibleSelectionLayer.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(CollectibleSelectionLayer, FIELD(selectionIndicator), FIELD(selectionControls), FIELD(blockedRoot),
          FIELD(addButton), FIELD(removeButton), FIELD(incrementButton), FIELD(decrementButton),
          FIELD(countText), BASE(CollectibleLayer))

void CollectibleSelectionLayer::OnCreated() {
  Listen(addButton->Clicked, &CollectibleSelectionLayer::Add);
  Listen(removeButton->Clicked, &CollectibleSelectionLayer::Remove);
  Listen(incrementButton->Clicked, &CollectibleSelectionLayer::OnIncrement);
  Listen(decrementButton->Clicked, &CollectibleSelectionLayer::OnDecrement);
}

void CollectibleSelectionLayer::Init(const Ref<OrderedAttachPanel>& panel, int max, SelectionMode mode) {
  CollectibleLayer::Init(panel);
  // The count is not set here; it is 0 in a new layer and again after Cleanup.
  state.maxCount = max;
  state.selectionMode = mode;
  UpdateAll();
}

void CollectibleSelectionLayer::Cleanup() {
  CollectibleLayer::Cleanup();
  OnSelectionChanged.Clear();
  state = {};
}

void CollectibleSelectionLayer::OnIncrement() {
  if (CanIncrement()) ChangeCount(1);
}

void CollectibleSelectionLayer::OnDecrement() {
  if (state.currentCount > 0) ChangeCount(-1);
}

void CollectibleSelectionLayer::ChangeCount(int amount) {
  // The amount can be more than one step: Remove with 3 chosen, outside Single mode, raises -3 and
  // 0.
  state.currentCount += amount;
  UpdateAll();
  OnSelectionChanged.Raise(amount, state.currentCount);
}

void CollectibleSelectionLayer::ForceUpdate(int count, bool lockIncrement) {
  state.currentCount = count;
  state.lockIncrement = lockIncrement;
  UpdateAll();
}

void CollectibleSelectionLayer::ForceSetBlocked(bool blocked) {
  state.isBlocked = blocked;
  UpdateAll();
}

void CollectibleSelectionLayer::UpdateAll() {
  const bool isChosen = state.currentCount >= 1 && !state.isBlocked;
  // In Single mode there is nothing to count, so a chosen card shows just the remove button.
  const bool isCounted = isChosen && state.selectionMode != SelectionMode::Single;
  selectionIndicator.Show(isCounted);
  selectionControls.Show(isCounted);
  countText->SetText(std::to_string(state.currentCount));
  blockedRoot.Show(state.isBlocked);

  // With a maximum of 0 or a locked increment the button is still shown, but cannot be pressed.
  addButton.Show(state.currentCount == 0 && !state.isBlocked);
  addButton->SetInteractable(CanIncrement());
  removeButton.Show(isChosen);
  incrementButton->SetInteractable(CanIncrement() && !state.isBlocked);
  decrementButton->SetInteractable(isChosen);
  // The roots may have changed above, and the widgets on the panel follow them only when
  // refreshed.
  RefreshWidgetVisibility();
}
}  // namespace Corvid
