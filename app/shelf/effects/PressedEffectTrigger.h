// PressedEffectTrigger: plays an effect once a finger has rested on its object for a while. Ready for what a
// long press does.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"
#include "engine/ui/input/PointerEvent.h"

namespace Corvid {
class Effect;

class PressedEffectTrigger final : public Component, public PressHandler, public HoverHandler {
 public:
  void OnPress(PointerEvent&) override { pressedRun.Start(&PressedEffectTrigger::PlayWhenHeld); }
  void OnRelease(PointerEvent&) override { pressedRun.Stop(); }
  void OnLeave(PointerEvent&) override { pressedRun.Stop(); }

 private:
  void OnCreated() override;
  Task<> PlayWhenHeld();

  Ref<Effect> effect;
  double holdTime = 0;

  Routine pressedRun{this};
};
}  // namespace Corvid
