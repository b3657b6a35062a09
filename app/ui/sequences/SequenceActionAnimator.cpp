/*
 * Plays one animator state and polls for its end, with `isPlaying` as the link between the running
 * step and a skip. CompleteAnimation clears the flag, which ends either wait, and plays the state
 * from its end.
 */
#include "app/ui/sequences/SequenceActionAnimator.h"

#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(SequenceActionAnimator, FIELD(animator), FIELD(animationName), BASE(SequenceAction))

Task<bool> SequenceActionAnimator::ExecuteInternal() {
  isPlaying = true;
  co_await Until([this] { return !isPlaying || !animator || animator->IsActive(); }, GetToken());
  if (isPlaying && animator && !IsCancelled()) {
    const Task<bool> play = animator->Play(animationName);
    // Polled rather than awaited directly, so that the run's token can end the wait.
    co_await Until([play] { return play.IsDone(); }, GetToken());
  }
  // An animation that was skipped shows its last frame before the next step plays something else.
  if (!std::exchange(isPlaying, false)) co_await NextFrame();
  co_return true;
}

void SequenceActionAnimator::CompleteAnimation() {
  isPlaying = false;
  // Also done when the step never ran, since a cancel has to show the end state.
  if (animator) Forget(animator->Play(animationName, 1));
}

bool SequenceActionAnimator::Iterate() {
  if (!isPlaying) return SequenceAction::Iterate();
  CompleteAnimation();
  return true;
}
}  // namespace Corvid
