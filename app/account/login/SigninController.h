// SigninController: signs in a user who has an account, with a password or through an outside provider.
#pragma once
#include "app/account/login/BaseSignController.h"

namespace Corvid {
class SigninView;

class SigninController final : public BaseSignController {
 public:
  void Activate(AuthType authType) override;
  void Deactivate() override;

  void OnCreated() override;

 private:
  void HandleUsernameChanged(std::string text);
  void HandlePasswordChanged(std::string text);
  bool IsUsernameAndPasswordValid() const;

  Task<> HandleVenzoSigninClicked();
  void HandleFacebookClicked();
  void HandleGoogleClicked();
  void HandleAppleClicked();
  Task<> SignInWith(AuthType provider);

  std::string username, password;
  Ref<SigninView> signinView;
};
}  // namespace Corvid
