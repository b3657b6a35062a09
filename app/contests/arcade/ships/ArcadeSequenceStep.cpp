/*
 * Runs one step of an arcade sequence and lets the caller wait until it has ended. Play starts the
 * step's own effect through PlayStep, then waits on a completion that End fulfils. End comes
 * either from Play itself or from outside, for instance through ArcadeAnimationTriggers, which
 * finds the step by name in the view.
 */
#include "app/contests/arcade/ships/ArcadeSequenceStep.h"

#include "app/contests/arcade/ships/ArcadeView.h"
#include "app/core/log/AppLog.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(ArcadeSequenceStep, FIELD(disableAutoEnd), METHOD(End))
COMPONENT(AnimatorArcadeSequenceStep, FIELD(animator), FIELD(options), FIELD(animationName),
          BASE(ArcadeSequenceStep))
COMPONENT(ArcadeAnimationTriggers, FIELD(arcadeView), METHOD(EndArcadeSequenceStep))
COMPONENT(RewardIdEventArcadeSequenceStep, FIELD(sequence), FIELD(prizeObjects),
          METHOD(ShowSelectedPrizeObject), METHOD(ShowAllPrizeObject), BASE(ArcadeSequenceStep))

Task<> ArcadeSequenceStep::Play(ArcadeSequenceData data) {
  // The completion, the flag and the answer must be ready before PlayStep, since the effect may
  // call End while it is still starting.
  ended = Completion<bool>(this, false);
  isWaiting = true;
  const Task<bool> ending = ended.Answer();
  PlayStep(data);
  // Without disableAutoEnd the step ends as soon as its effect has been started, however long that
  // runs. With it, Play waits until somebody calls End.
  if (!disableAutoEnd) End();
  co_await ending;
}

void ArcadeSequenceStep::Cancel() {
  // Lowering the flag makes an End that arrives after this log an error instead of completing
  // anything.
  isWaiting = false;
  ended = Completion<bool>(nullptr);
}

void ArcadeSequenceStep::End() {
  // The exchange lets only one End through for each Play; a second one is logged.
  if (!std::exchange(isWaiting, false))
    return AppLog::LogError("Error: " + GetObject()->GetName() + " END() is called before it starts.");
  ended.Complete(true);
}

void AnimatorArcadeSequenceStep::PlayStep(const ArcadeSequenceData& data) {
  switch (options) {
    case AnimatorOptions::Play:
      // The animation is not awaited here, so its length doesn't hold up the step.
      return Forget(animator->Play(animationName));
    case AnimatorOptions::SetTrigger:
      return animator->Trigger(animationName);
    case AnimatorOptions::SetInt:
      // The reward's index becomes the value of the animator's parameter, so the animator can
      // branch on which prize was won.
      return animator->Set(animationName, data.rewardId);
  }
}

void RewardIdEventArcadeSequenceStep::ShowSelectedPrizeObject(int index) {
  if (index < 0 || index >= std::ssize(prizeObjects))
    return AppLog::LogError("index is out of range on " + GetObject()->GetName());
  // Showing one prize hides the others in the same pass.
  for (const Ref<SceneObject>& object : prizeObjects) object.Show(object == prizeObjects[size_t(index)]);
}

void RewardIdEventArcadeSequenceStep::ShowAllPrizeObject(double delay) {
  Run(&RewardIdEventArcadeSequenceStep::ShowAll, delay);
}

Task<> RewardIdEventArcadeSequenceStep::ShowAll(double delay) {
  co_await Delay(delay);
  for (const Ref<SceneObject>& object : prizeObjects) object.Show();
}

void ArcadeAnimationTriggers::EndArcadeSequenceStep(const std::string& name) {
  arcadeView->GetStep(name).Try(&ArcadeSequenceStep::End);
}
}  // namespace Corvid
