// LoginController: the login screen. It switches between signing in, choosing a kind of account and signing
// up, and leads into the app when one of them has finished.
#pragma once
#include "app/account/LoginInitializationData.h"
#include "app/account/LoginType.h"
#include "app/ui/navigation/IInitializer.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LoginView;
class SigninController;
class SignupController;
class SignupSelectionController;

class LoginController final : public Component, public IInitializer {
 public:
  using ViewState = LoginViewState;

  // Without a LoginInitializationData the screen keeps the view that it shows.
  void Initialize(const std::any& initializerData) override;
  void SetViewState(ViewState state, AuthType authType);

  void OnCreated() override;

 private:
  void HandleCloseButton();
  void HandleBack();
  void HandleAlreadyHaveAccount();
  void HandleDontHaveAccount();
  void HandleNeedHelp();
  void HandleSignupSelect(AuthType authType) { SetViewState(ViewState::Signup, authType); }
  void HandleExit(AuthType authType, LoginType loginType);

  ViewState viewState = ViewState::Signin;
  Ref<LoginView> loginView;
  Ref<SigninController> signinController;
  Ref<SignupSelectionController> signupSelectionController;
  Ref<SignupController> signupController;
};
}  // namespace Corvid
