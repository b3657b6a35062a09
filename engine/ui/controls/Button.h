// Button: tells when it was tapped.
#pragma once
#include "engine/base/Event.h"
#include "engine/ui/controls/Control.h"

namespace Engine {
class Button : public Control, public ClickHandler {
 public:
  // The click at the end of a drag doesn't raise this.
  Event<> Clicked;
  // Does what a tap does, if the button can be used.
  void Press();

  void OnClick(PointerEvent& event) override;
};
}  // namespace Engine
