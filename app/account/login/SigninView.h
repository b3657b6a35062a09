// SigninView: the form of the login screen for those who have an account.
#pragma once
#include "app/account/login/BaseSignController.h"

namespace Corvid {
class SigninView final : public BaseSignView {
 public:
  // Raised at every change of the text. The user name comes in upper case.
  Engine::Event<std::string> OnLoginUsernameValueChanged, OnLoginPasswordValueChanged;
  Engine::Event<> OnVenzoSigninButtonClicked, OnFacebookLoginButtonClicked, OnGoogleLoginButtonClicked,
      OnAppleLoginButtonClicked;

  void Activate(AuthType) override { Reset(); }
  void Reset();
  void EnableVenzoSigninButton(bool usable);

  void OnCreated() override;
  void OnEnabled() override;

 private:
  void HandleUsernameChanged(std::string text);
  void HandleForgotPassword();

  Ref<TextInput> loginUsernameInput, loginPasswordnput;
  Ref<Button> venzoSigninButton, facebookSigninButton, googleSigninButton, appleSigninButton,
      forgotPasswordButton;
};
}  // namespace Corvid
