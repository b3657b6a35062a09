// Button: tells when it was tapped.
#pragma once
#include "engine/base/Event.h"
#include "engine/ui/controls/Control.h"

namespace Engine {
class Button : public Control, public ClickHandler {
 public:
  // Not by the click at the end of a drag.
  Event<> Clicked;
  // As a tap does, if it can be used.
  void Press();

  void OnClick(PointerEvent& event) override;
};
}  // namespace Engine
