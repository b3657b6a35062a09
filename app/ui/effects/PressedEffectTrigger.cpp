/*
 * Plays an effect after a hold time, and checks both fields at creation.
 */
#include "app/ui/effects/PressedEffectTrigger.h"

#include "app/ui/effects/Effect.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(PressedEffectTrigger, FIELD(effect), FIELD(holdTime))

void PressedEffectTrigger::OnCreated() {
  Check(effect, "effect");
  if (holdTime < 0) Log(LogLevel::Warning, "PressedEffectTrigger has invalid 'holdTime' value", this);
}

Task<> PressedEffectTrigger::PlayWhenHeld() {
  // At zero or below it plays without waiting; a negative time only brings the warning above.
  if (holdTime > 0) co_await Delay(holdTime);
  effect.Try(&Effect::Play);
}
}  // namespace Corvid
