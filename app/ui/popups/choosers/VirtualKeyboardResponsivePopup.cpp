/*
 * Raises the panel while the field is edited and the keyboard covers part of it, and puts it back
 * afterwards. OnLateFrame decides this anew each time, with initialPosition as the memory between
 * frames.
 */
#include "app/ui/popups/choosers/VirtualKeyboardResponsivePopup.h"

#include "engine/device/Phone.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Screen.h"
#include "engine/ui/controls/TextInput.h"
#include "engine/ui/input/Pointer.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(VirtualKeyboardResponsivePopup, FIELD(inputField), FIELD(mainPopupPanelRT), BASE(CancellablePopup))

void VirtualKeyboardResponsivePopup::OnLateFrame() {
  if (inputField->IsFocused()) return OnKeyboardOpen();
  // The press on a button ends the editing: that button must not slip away from under the finger.
  if (!Pointer::IsDown()) OnKeyboardClose();
}

void VirtualKeyboardResponsivePopup::OnKeyboardOpen() {
  const double roomBelow = (Screen::GetUnits().Y - mainPopupPanelRT->GetHeight()) / 2;
  // In units: a panel of 600 on a screen of 1000 leaves 200 below it. A keyboard of 900 pixels, at
  // 3 to the unit, takes 300, so the panel rises by 100.
  const double overlap = Phone::GetKeyboardHeight() / Screen::GetPixelsPerUnit() - roomBelow;
  if (!Phone::IsKeyboardShown() || overlap <= 0) return OnKeyboardClose();
  // Taken only once, since later the panel's position already includes the shift.
  if (!initialPosition) initialPosition = mainPopupPanelRT->GetPosition();
  mainPopupPanelRT->SetPosition(*initialPosition + Vector2{0, overlap});
}

void VirtualKeyboardResponsivePopup::OnKeyboardClose() {
  if (const auto position = std::exchange(initialPosition, std::nullopt))
    mainPopupPanelRT->SetPosition(*position);
}
}  // namespace Corvid
