// SignupSelectionView: the buttons for the kinds of account that a user can sign up with.
#pragma once
#include "app/account/login/BaseSignController.h"
#include "app/services/engagement/RemoteOrderSetter.h"

namespace Corvid {
class SignupSelectionView final : public BaseSignView {
 public:
  Engine::Event<> OnVenzoClicked, OnFacebookClicked, OnGoogleClicked, OnAppleClicked;

  void Activate(AuthType) override {}
  // The buttons by the names that a setting orders them with.
  RemoteOrderSetter::NamedObjects GetSignupSelectionNames() const;

  void OnCreated() override;

 private:
  void Track(const Ref<Button>& button, const char* event);

  Ref<Button> venzoSignupButton, facebookSignupButton, googleSignupButton, appleSignupButton;
};
}  // namespace Corvid
