/*
 * Drives one transition through its animator: Begin covers the screen, the animator then rests in
 * its loop state, and EndLoop sets off the way out after a delay that runs in a routine. A second
 * component fills in the name and the date each time it is enabled.
 */
#include "app/ui/navigation/TransitionAnimation.h"

#include "app/core/device/SoundManager.h"
#include "app/core/log/AppLog.h"
#include "app/profile/ProfileManager.h"
#include "engine/base/text/DateText.h"
#include "engine/base/text/TimeZone.h"
#include "engine/device/Sound.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(TransitionAnimation, FIELD(transitionInSoundEffect), FIELD(transitionOutSoundEffect), FIELD(cover),
          METHOD(PlayTransitionInSound), METHOD(PlayTransitionOutSound))
COMPONENT(DatedNameTransition, FIELD(userNameText), FIELD(dateText))

void TransitionAnimation::OnCreated() {
  animationController = GetObject()->Get<Animator>();
  if (!animationController)
    AppLog::LogWarning("No animation controller found for TransitionAnimation=" + GetObject()->GetName());
}

void TransitionAnimation::Begin() {
  // TransitionManager lets go of a transition before its delay is over and may pick it again. The
  // old delay would then uncover the screen in the middle of the new run.
  StopEndLoopRoutine();
  if (!animationController) return;
  // An end left over from before would cut the new loop short.
  animationController->ResetTrigger(EndTrigger);
  animationController->Trigger(StartTrigger);
}

bool TransitionAnimation::IsInLoop() const {
  // Without a working animator the loop state would never come, so this counts as ready instead of
  // keeping the caller waiting.
  return !animationController || !animationController->IsActive() ||
         animationController->GetState() == TransitionLoopStateName;
}

bool TransitionAnimation::IsCovering() const {
  // The routine stands for the delay, the cover for the animation that follows it.
  return endLoopRoutine.IsRunning() || (cover && cover->IsActive());
}

void TransitionAnimation::EndLoop(double delay) {
  endLoopRoutine.Start(&TransitionAnimation::EndLoopAfter, delay);
}

Task<> TransitionAnimation::EndLoopAfter(double delay) {
  if (delay > 0) co_await Delay(delay);
  if (!animationController) co_return;
  // A start that found the screen being covered already was never used up, and would cover it once more.
  animationController->ResetTrigger(StartTrigger);
  animationController->Trigger(EndTrigger);
}

void TransitionAnimation::PlayTransitionInSound() {
  if (transitionInSoundEffect) SoundManager::Play(transitionInSoundEffect);
}

void TransitionAnimation::PlayTransitionOutSound() {
  if (transitionOutSoundEffect) SoundManager::Play(transitionOutSoundEffect);
}

void DatedNameTransition::OnEnabled() {
  SetDate();
  SetUsername();
}

void DatedNameTransition::CheckUserLogin(bool success) {
  // A failed login leaves the name as it is.
  if (success) SetUsername();
}

void DatedNameTransition::SetDate() {
  std::string date = FormatDate(UtcNow().In(TimeZone::Device()), DateStyle::Short);
  // Turns a date such as 3/7 into 3.7.
  std::ranges::replace(date, '/', '.');
  dateText->SetText(std::move(date));
}

void DatedNameTransition::SetUsername() {
  const auto profile = ProfileManager::GetCurrent();
  userNameText->SetText(profile ? profile->GetUsername() : "");
}
}  // namespace Corvid
