/*
 * Lets a presentation wait for steps whose ends come from different sides: at once, from an
 * animation, or from being cut short. Play opens a fresh completion, does the work of the step's
 * kind and waits; End and Cancel close it, and the state makes sure that only the first of them
 * counts. The kinds differ only in PlayStep, which drives an animator or raises an event with the
 * prize's place.
 */
#include "app/rewards/wheel/ships/ArcadeSequenceStep.h"

#include "app/core/log/AppLog.h"
#include "app/rewards/wheel/ships/ArcadeView.h"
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
  ended = Completion<bool>(this, false);
  state = State::Waiting;
  // State and answer are ready before the work starts, since PlayStep may lead to End or Cancel
  // before it returns.
  const Task<bool> ending = ended.Answer();
  PlayStep(data);
  if (!disableAutoEnd) End();
  co_await ending;
}

void ArcadeSequenceStep::Cancel() {
  if (state != State::Waiting) return;
  // Set before completing, so that whoever resumes finds the step closed already.
  state = State::Cancelled;
  ended.Complete(false);
}

void ArcadeSequenceStep::End() {
  if (state == State::Ended)
    AppLog::LogError("Error: " + GetObject()->GetName() + " END() is called before it starts.");
  // After a Cancel this only sets the state back to Ended; a second End after that is logged as an
  // error.
  if (std::exchange(state, State::Ended) == State::Waiting) ended.Complete(true);
}

void AnimatorArcadeSequenceStep::PlayStep(const ArcadeSequenceData& data) {
  switch (options) {
    case AnimatorOptions::Play:
      // Only this option notices an animation that is cut short; a trigger or a number is set and
      // forgotten.
      return Forget(PlayAnimation());
    case AnimatorOptions::SetTrigger:
      return animator->Trigger(animationName);
    case AnimatorOptions::SetInt:
      return animator->Set(animationName, data.rewardId);
  }
}

// An animation that is cut short may not come to the point at which it ends the step.
Task<> AnimatorArcadeSequenceStep::PlayAnimation() {
  const Latest::Run run = playing.Begin();
  // When the step is played again, the older animation may be cut short by the newer, and it must
  // not cancel the newer run. An animation that plays through doesn't end the step here either.
  if (!co_await animator->Play(animationName) && run.IsCurrent()) Cancel();
}

void RewardIdEventArcadeSequenceStep::ShowSelectedPrizeObject(int index) {
  if (index < 0 || index >= std::ssize(prizeObjects))
    return AppLog::LogError("index is out of range on " + GetObject()->GetName());
  // Compares objects, not indexes, so one object listed for several places shows for each of them.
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
