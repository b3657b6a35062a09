// SignupController: checks the sign-up form and registers the account. A guest becomes that account.
#pragma once
#include "app/account/login/BaseSignController.h"

namespace Corvid {
class SignupView;

class SignupController final : public BaseSignController {
 public:
  void Activate(AuthType type) override;
  void Deactivate() override;

  void OnCreated() override;

 private:
  // Keeps what the view reports in the given member.
  void Keep(Engine::Event<std::string>& edited, std::string SignupController::* field);
  void UpdateSignupButton();
  // Also shows below each field what is wrong with it.
  bool AreCredentialsValid();
  void SetErrorMessage(std::string usernameError, std::string passwordError, std::string emailError,
                       bool showMismatch);

  Task<> HandleSignup();
  Task<bool> SignupAsync();

  Ref<SignupView> signupView;
  std::string username, email, password, passwordConfirm;
  AuthType authType = AuthType::None;
};
}  // namespace Corvid
