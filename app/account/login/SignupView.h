// SignupView: the form for a new account. After an outside provider it asks for a user name only.
#pragma once
#include "app/account/login/BaseSignController.h"

namespace Corvid {
class InputFrame;

class SignupView final : public BaseSignView {
 public:
  // The user name comes in upper case.
  Engine::Event<std::string> OnUsernameEditEnd, OnUsernameValueChanged;
  Engine::Event<std::string> OnEmailEditEnd, OnPasswordEditEnd, OnPasswordConfirmEditEnd;
  Engine::Event<bool> OnTosCheckbox;
  Engine::Event<> OnSignup;

  void Activate(AuthType authType) override;
  void Reset();
  void EnableSignupButton(bool usable);
  bool TosCheckboxValid() const;
  bool EmailCheckboxOn() const;

  // The message stands below its field. An empty text takes it away.
  void SetUsernameError(std::string text);
  void SetPasswordError(std::string text);
  void SetEmailError(std::string text);
  void SetConfirmPasswordError(bool isShown);

  void OnCreated() override;

 private:
  void HandleUsernameEditEnd(std::string text);
  void HandleUsernameChanged(std::string text);
  void OpenOnClick(const Ref<Button>& button, const char* addressTerm);

  Ref<Button> signUpButton, tosButton, privacyPolicyButton;
  Ref<SceneObject> createAccountTitle, usernameTitle;
  Ref<SceneObject> emailRoot, passwordRoot, passwordConfirmRoot;
  Ref<TextInput> usernameInput, emailInput, passwordInput, passwordConfirmInput;
  Ref<InputFrame> usernameErrorText, emailErrorText, passwordErrorText, passwordConfirmErrorText;
  Ref<Toggle> tosToggle, emailToggle;
};
}  // namespace Corvid
