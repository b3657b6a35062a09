/*
 * Keeps the look of a card's place in step with four flags: each setter stores its flag and runs
 * RefreshState, which works out all parts anew, so the setters can be called in any order.
 */
#include "app/collectibles/slots/CollectibleSlot.h"

#include "app/collectibles/collection/ParallelView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {
COMPONENT(CollectibleSlot, FIELD(slotButton), FIELD(lockedRoot), FIELD(collectibleAttach),
          FIELD(parallelView))
COMPONENT(CollectibleSlotPanelView, FIELD(slots), FIELD(scrollView),
          FIELD(isHiddenSlotMode, "IsHiddenSlotMode"))

void CollectibleSlot::OnCreated() {
  Listen(slotButton->Clicked, &CollectibleSlot::OnClicked);
}

void CollectibleSlot::SetIsLocked(bool value) {
  isLocked = value;
  RefreshState();
}

void CollectibleSlot::SetIsFilled(bool value) {
  isFilled = value;
  RefreshState();
}

void CollectibleSlot::SetIsHidden(bool value) {
  isHidden = value;
  RefreshState();
}

void CollectibleSlot::SetParallel(std::shared_ptr<const ParallelModel> parallel) {
  hasParallel = parallel != nullptr;
  if (parallelView && parallel) parallelView->Init(*parallel);
  RefreshState();
}

void CollectibleSlot::RefreshState() {
  // A filled slot shows no lock even in a locked panel, and only an empty, unlocked one takes
  // taps.
  lockedRoot.Show(isLocked && !isFilled);
  slotButton->SetInteractable(!isFilled && !isLocked);
  parallelView.Show(isFilled && hasParallel);
  Show(!isHidden);
}

void CollectibleSlotPanelView::Show(bool on) {
  Component::Show(on);
  if (!on || !scrollView) return;
  // Stops a scroll that is still running, which could otherwise carry the layout away from its
  // beginning.
  scrollView->Halt();
  scrollView->SetAt({0, 1});
}
}  // namespace Corvid
