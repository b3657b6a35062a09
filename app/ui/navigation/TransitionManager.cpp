/*
 * Picks one transition at random and holds it as the current one from Begin to EndLoop.
 */
#include "app/ui/navigation/TransitionManager.h"

#include "app/ui/navigation/TransitionAnimation.h"
#include "engine/base/Random.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(TransitionManager, FIELD(transitions))

void TransitionManager::Begin() {
  // With no transitions nothing becomes current, so IsReadyForUIChange is true at once.
  if (currentAnimation || transitions.empty()) return;
  currentAnimation = transitions[Random::Index(transitions.size())];
  currentAnimation.Try(&TransitionAnimation::Begin);
}

bool TransitionManager::IsReadyForUIChange() const {
  return !currentAnimation || currentAnimation->IsInLoop();
}

void TransitionManager::EndLoop(double delay) {
  // Cleared before the delay has passed, which is why IsCovering also asks the transitions
  // themselves.
  std::exchange(currentAnimation, nullptr).Try(&TransitionAnimation::EndLoop, delay);
}

bool TransitionManager::IsCovering() const {
  return IsPlaying() || std::ranges::any_of(transitions, [](const Ref<TransitionAnimation>& transition) {
           return transition && transition->IsCovering();
         });
}
}  // namespace Corvid
