// VirtualKeyboardResponsivePopup: base of popups with a text field. While that is edited, the panel moves up
// by as much as the keyboard on the screen would cover.
#pragma once
#include "app/ui/popups/Popup.h"
#include "engine/base/math/Vector.h"

namespace Corvid {
class VirtualKeyboardResponsivePopup : public CancellablePopup {
 public:
  void OnLateFrame() override;

 protected:
  Ref<TextInput> inputField;

 private:
  void OnKeyboardOpen();
  void OnKeyboardClose();

  Ref<Rectangle> mainPopupPanelRT;         // in the middle of the screen
  std::optional<Vector2> initialPosition;  // set while the panel is shifted
};
}  // namespace Corvid
