// SplashScreenController: shows how far the start-up has come, and asks before content is downloaded.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LoadingBar;

class SplashScreenController : public SceneSingleton<SplashScreenController> {
 public:
  enum class UIState { Default, DownloadPrepare, DownloadPrompt, DownloadError, Downloading };

  void OnCreated() override;
  void OnFrame() override;

  // Set how far it is, rather than adding to it: the first from 0 to 100, the second from 0 to 1.
  void IncrementLoadingBar(double percentage);
  void IncrementDownloadingBar(double percentage);

  UIState GetStatus() const { return status; }
  void SetStatus(UIState inStatus);
  // Shows the state until its button or the back key is pressed. False when the splash goes before that.
  Task<bool> ShowConfirmation(UIState inStatus);

 private:
  void Confirm();
  bool BackButtonAction();

  Ref<Animator> animator;
  Ref<LoadingBar> loadingBar, downloadingBar;
  Ref<SceneObject> downloadError, downloadPromptText;
  Ref<Button> confirmationButton;
  double transitionSpeed = 0.5;  // a second

  double animationProgress = 0, completionPercent = 0;
  UIState status = UIState::Default;
  Completion<bool> confirmation{nullptr};
};
}  // namespace Corvid
