/*
 * Fades further graphics along with a button's state. Button::OnState runs first, then the color
 * for the state goes to the listed targets.
 */
#include "app/ui/input/ExtendedButton.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Visual.h"

namespace Corvid {

COMPONENT(ExtendedButton, FIELD(colorTintGraphicTargets), FIELD(colorTintWithAnyTransition),
          FIELD(tintColors), BASE(Button))

void ExtendedButton::OnState(ControlState state, bool atOnce) {
  Button::OnState(state, atOnce);
  if (!GetObject()->IsActiveInTree() || (!GetColors() && !colorTintWithAnyTransition)) return;
  const ControlColors block = GetColors().value_or(tintColors);
  // Selected looks like Normal here.
  const Color color = block.Of(state == ControlState::Selected ? ControlState::Normal : state);
  const auto startColorTween = [&](const Ref<Visual>& graphic) {
    graphic.Try(&Visual::FadeTo, color, atOnce ? 0 : block.Fade, Clock::Real);
  };
  // Without colors of the button's own, `tintColors` apply, and its main graphic must be tinted
  // here too.
  if (!GetColors()) startColorTween(Target ? Target : GetObject()->Get<Visual>());
  std::ranges::for_each(colorTintGraphicTargets, startColorTween);
}
}  // namespace Corvid
