/*
 * Begins a wait on press and plays the effect when it ends, unless a release or a leave stops the
 * run first; without a positive holdTime there is no wait.
 */
#include "app/shelf/effects/PressedEffectTrigger.h"

#include "app/shelf/effects/Effect.h"
#include "app/ui/utilities/Check.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(PressedEffectTrigger, FIELD(effect), FIELD(holdTime))

void PressedEffectTrigger::OnCreated() {
  Check(effect, "effect");
  BehaviourExtension::Check(*this, holdTime >= 0, "holdTime");
}

Task<> PressedEffectTrigger::PlayWhenHeld() {
  if (holdTime > 0) co_await Delay(holdTime);
  effect.Try(&Effect::Play);
}
}  // namespace Corvid
