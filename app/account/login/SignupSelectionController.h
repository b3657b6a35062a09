// SignupSelectionController: lets the user choose a kind of account. With an outside provider, somebody who
// turns out to have one can sign in instead.
#pragma once
#include "app/account/login/BaseSignController.h"

namespace Corvid {
class SignupSelectionView;

class SignupSelectionController final : public BaseSignController {
 public:
  // Raised when the user goes on to sign up with this kind of account.
  Engine::Event<AuthType> OnSelect;

  void Activate(AuthType authType) override;
  void Deactivate() override;

  void OnCreated() override;

 private:
  void HandleVenzoClicked() { OnSelect.Raise(AuthType::Venzo); }
  void HandleFacebookClicked() { Forget(SignUpWith(AuthType::Facebook)); }
  void HandleGoogleClicked() { Forget(SignUpWith(AuthType::Google)); }
  void HandleAppleClicked() { Forget(SignUpWith(AuthType::Apple)); }
  Task<> SignUpWith(AuthType provider);

  Ref<SignupSelectionView> signupSelectionView;
};
}  // namespace Corvid
