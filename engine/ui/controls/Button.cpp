/*
 * Press() raises Clicked while the control is usable, and left clicks that end no drag go through
 * it.
 */
#include "engine/ui/controls/Button.h"

#include "engine/scene/ComponentTable.h"

namespace Engine {
COMPONENT(Button, FIELD(Clicked, "clicked"), METHOD(Press), BASE(Control))

void Button::Press() {
  if (IsUsable()) Clicked.Raise();
}

void Button::OnClick(PointerEvent& event) {
  if (event.Button == PointerButton::Left && !event.Dragging) Press();
}
}  // namespace Engine
