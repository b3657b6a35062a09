/*
 * Follows a state change of the button by fading its further visuals to the colour of that state.
 * The button's own colours come first, and tintColors stand in for them if the flag allows it. A
 * hidden button tints nothing.
 */
#include "app/shelf/input/ExtendedButton.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Visual.h"

namespace Corvid {

COMPONENT(ExtendedButton, FIELD(colorTintGraphicTargets), FIELD(colorTintWithAnyTransition),
          FIELD(tintColors), BASE(Button))

void ExtendedButton::OnState(ControlState state, bool atOnce) {
  Button::OnState(state, atOnce);
  if (!GetObject()->IsActiveInTree() || (!GetColors() && !colorTintWithAnyTransition)) return;
  const ControlColors block = GetColors().value_or(tintColors);
  // Selected gets no tint of its own here and shows as Normal.
  const Color color = block.Of(state == ControlState::Selected ? ControlState::Normal : state);
  if (!GetColors()) StartColorTween(Target ? Target : GetObject()->Get<Visual>(), color, atOnce);
  for (const Ref<Visual>& graphic : colorTintGraphicTargets) StartColorTween(graphic, color, atOnce);
}

void ExtendedButton::StartColorTween(const Ref<Visual>& graphic, Color color, bool instant) const {
  graphic.Try(&Visual::FadeTo, color, instant ? 0 : GetColors().value_or(tintColors).Fade, Clock::Real);
}
}  // namespace Corvid
