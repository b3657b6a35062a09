#include "app/ui/enhanceables/TransitionEnhanceable.h"

#include "engine/base/math/Vector.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(TransitionEnhanceable, FIELD(transitionTime), FIELD(ease), BASE(Enhanceable))

void TransitionEnhanceable::Enhance(double target, bool immediate) {
  ResetTransition();
  if (immediate || !IsActive()) return SetLevel(target);
  heading = target;
  TransitionRoutine.Start(&TransitionEnhanceable::Transition, target);
}

void TransitionEnhanceable::ResetTransition() {
  heading.reset();
  TransitionRoutine.Stop();
}

// A transition that is hidden jumps to its end: it would come back half open, and whoever waits for its end
// would wait for ever.
void TransitionEnhanceable::OnDisabled() {
  if (heading) Enhance(*heading, true);
}

Task<> TransitionEnhanceable::Transition(double target) {
  const double start = GetLevel(), duration = std::abs(target - start) * transitionTime, begun = GameTime();
  for (double passed = 0; passed < duration; passed = GameTime() - begun) {
    SetLevel(Mix(start, target, Ease::Get(passed / duration, ease)));
    co_await NextFrame();
  }
  heading.reset();
  SetLevel(target);
}
}  // namespace Corvid
