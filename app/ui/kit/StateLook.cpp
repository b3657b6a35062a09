/*
 * Fades the visual beside it to the colour that fits the control's state. OnEnabled finds the
 * control and listens to it, and each change then goes through Follow, which asks FindColor.
 * Without a control the visual is left as it is.
 */
#include "app/ui/kit/StateLook.h"

#include "app/ui/kit/Working.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"
#include "engine/ui/controls/Toggle.h"

namespace Corvid {

COMPONENT(StateLook, FIELD(normal), FIELD(pressed), FIELD(on), FIELD(disabled), FIELD(weight),
          FIELD(weightOn))

void StateLook::OnEnabled() {
  control = GetObject()->GetAbove<Control>();
  if (!control) return;
  ListenWhileEnabled(control->StateShown, &StateLook::Follow);
  // The state may have changed while nobody listened, so it is taken over without a fade.
  Follow(true);
}

static bool IsOn(const Control& control) {
  const auto* toggle = dynamic_cast<const Toggle*>(&control);
  return toggle && toggle->IsOn();
}

static bool IsWorking(const Control& control) {
  const Ref<Working> working = control.GetObject()->Get<Working>();
  return working && working->IsOn();
}

Color StateLook::FindColor() const {
  const ControlState state = control->GetState();
  // The order decides: disabled before on, on before pressed. A control that is working keeps its
  // colour, since it is only waiting.
  if (state == ControlState::Disabled && disabled && !IsWorking(*control)) return *disabled;
  if (IsOn(*control) && on) return *on;
  return state == ControlState::Pressed && pressed ? *pressed : normal;
}

void StateLook::Follow(bool atOnce) {
  const Ref<Visual> visual = GetObject()->Get<Visual>();
  visual->FadeTo(FindColor(), atOnce ? 0 : Theme::GetMotion("press").Seconds, Clock::Real);
  // A weightOn of 0 falls back to weight, and if that is 0 too, the text isn't touched.
  const int shown = weightOn && IsOn(*control) ? weightOn : weight;
  if (const Ref<Text> text = visual.As<Text>(); text && shown) text->SetWeight(shown);
}
}  // namespace Corvid
