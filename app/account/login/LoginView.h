// LoginView: what stands around the three views of the login screen.
#pragma once
#include "app/account/LoginInitializationData.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LoginView final : public Component {
 public:
  using ViewState = LoginViewState;

  Engine::Event<> OnExit, OnBack, OnAlreadyHaveAccount, OnDontHaveAccount, OnNeedHelp;

  void SetExitButton(bool active);
  void SetBackButton(bool active);
  void HandleViewStateChange(ViewState viewState);

  void OnCreated() override;

 private:
  Ref<SceneObject> logo;               // optional
  Ref<Button> exitButton, backButton;  // optional
  Ref<Button> alreadyHaveAccountButton, dontHaveAccountButton, needHelpButton;
};
}  // namespace Corvid
