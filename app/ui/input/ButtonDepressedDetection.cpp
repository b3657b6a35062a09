/*
 * Follows a press through its events and tells listeners how it went. OnPress opens a new press,
 * and leaving or dragging cancels it through Cancel. A release that was not canceled counts as a
 * click on the deactivated button if that isn't interactable.
 */
#include "app/ui/input/ButtonDepressedDetection.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(ButtonDepressedDetection, FIELD(deactivatedButton), FIELD(onClickOnDeactivatedButton))

void ButtonDepressedDetection::OnCreated() {
  if (!deactivatedButton) deactivatedButton = GetObject()->Get<Button>();
  Check(deactivatedButton, "deactivatedButton");
}

void ButtonDepressedDetection::OnPress(PointerEvent&) {
  isCanceled = false;
  OnDepressed.Raise(deactivatedButton->IsInteractable());
}

void ButtonDepressedDetection::OnRelease(PointerEvent& event) {
  if (event.Dragging) return Cancel();
  if (!isCanceled && !deactivatedButton->IsInteractable()) onClickOnDeactivatedButton.Raise();
}

void ButtonDepressedDetection::OnLeave(PointerEvent&) {
  Cancel();
}

void ButtonDepressedDetection::Cancel() {
  // Leaving and then releasing a drag would cancel twice, but OnCancel is raised once until the
  // next press.
  if (!std::exchange(isCanceled, true)) OnCancel.Raise();
}
}  // namespace Corvid
