/*
 * Drives the splash screen's bars, its animation and its question to the user. Both Increment
 * methods write the same completionPercent, which OnFrame follows at a limited pace. SetStatus
 * alone decides which parts are visible. ShowConfirmation sets a state, then waits until Confirm
 * completes the answer; it doesn't change the state afterwards, so the caller must set the next
 * one.
 */
#include "app/ui/loading/SplashScreenController.h"

#include "app/ui/navigation/BackButtonManager.h"
#include "app/ui/screens/LoadingBar.h"
#include "engine/base/OnExit.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(SplashScreenController, FIELD(animator), FIELD(loadingBar), FIELD(downloadingBar),
          FIELD(downloadError), FIELD(downloadPromptText), FIELD(confirmationButton), FIELD(transitionSpeed),
          METHOD(Confirm))

static constexpr const char* PROGRESS_PARAMETER = "progress";

void SplashScreenController::OnCreated() {
  loadingBar.Try(&LoadingBar::SetPercent, 0);
  SetStatus(UIState::Default);
}

void SplashScreenController::OnFrame() {
  // Rises by at most transitionSpeed a second, so at 0.5 going from 0 to 1 takes two seconds. When
  // completionPercent falls, as when a second bar starts over, the animation drops at once.
  animationProgress = std::min(animationProgress + FrameTime() * transitionSpeed, completionPercent);
  animator.Try(&Animator::Set, PROGRESS_PARAMETER, animationProgress);
}

void SplashScreenController::IncrementLoadingBar(double percentage) {
  completionPercent = Clamp(percentage / 100, 0.0, 1.0);
  loadingBar.Try(&LoadingBar::SetPercent, completionPercent);
}

void SplashScreenController::IncrementDownloadingBar(double percentage) {
  completionPercent = Clamp(percentage, 0.0, 1.0);
  downloadingBar.Try(&LoadingBar::SetPercent, completionPercent);
}

void SplashScreenController::SetStatus(UIState inStatus) {
  status = inStatus;
  const bool asks = status == UIState::DownloadPrompt || status == UIState::DownloadError;
  loadingBar.Show(!asks);
  downloadingBar.Show(status == UIState::Downloading);
  downloadPromptText.Show(status == UIState::DownloadPrompt);
  downloadError.Show(status == UIState::DownloadError);
  confirmationButton.Show(asks);
}

Task<bool> SplashScreenController::ShowConfirmation(UIState inStatus) {
  // Made anew before the button appears, so that a press answers this question and not an earlier
  // one.
  confirmation = Completion<bool>(this, false);
  SetStatus(inStatus);
  const BackButtonManager::BackHandler onBack(this, &SplashScreenController::BackButtonAction);
  BackButtonManager::Instance().Try(&BackButtonManager::AddHandler, onBack);
  const OnExit leave([&] {
    // The handler tests false once the splash is gone. BackButtonManager drops such handlers
    // itself when another is added.
    if (onBack) BackButtonManager::Instance().Try(&BackButtonManager::RemoveHandler, onBack);
  });
  co_return co_await confirmation.Answer();
}

void SplashScreenController::Confirm() {
  confirmation.Complete(true);
}

bool SplashScreenController::BackButtonAction() {
  // The back key agrees rather than cancels, by the same way as a press on the button. Answering
  // true keeps the key from handlers further down.
  confirmationButton->Press();
  return true;
}
}  // namespace Corvid
