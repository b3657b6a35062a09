// FTUEViewStateController: the first-run screen, where somebody who isn't signed in chooses how to begin.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class FTUEViewStateController final : public Component {
 public:
  void OnCreated() override;
  void OnStarted() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void HandleSigninPressed();
  void HandleSignUpPressed();
  Task<> HandleGuestPressed();
  bool OnQuit();

  Ref<Button> loginButton, signUpButton, guestButton;
};
}  // namespace Corvid
