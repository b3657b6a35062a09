#include "app/account/login/SignupSelectionController.h"

#include "app/account/login/SignupSelectionView.h"
#include "app/core/config/ConfigManager.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(SignupSelectionController, FIELD(signupSelectionView))

void SignupSelectionController::OnCreated() {
  Listen(signupSelectionView->OnVenzoClicked, &SignupSelectionController::HandleVenzoClicked);
  Listen(signupSelectionView->OnFacebookClicked, &SignupSelectionController::HandleFacebookClicked);
  Listen(signupSelectionView->OnGoogleClicked, &SignupSelectionController::HandleGoogleClicked);
  Listen(signupSelectionView->OnAppleClicked, &SignupSelectionController::HandleAppleClicked);
}

void SignupSelectionController::Activate(AuthType authType) {
  signupSelectionView.Show(true);
  signupSelectionView->Activate(authType);
  RemoteOrderSetter::SetObjectOrder(
      signupSelectionView->GetSignupSelectionNames(),
      ConfigManager::Get(ConfigSection::FTUE, "HomescreenOrder", std::string()));
}

void SignupSelectionController::Deactivate() {
  signupSelectionView.Show(false);
}

Task<> SignupSelectionController::SignUpWith(AuthType provider) {
  const LoginType outcome = co_await Authenticate(provider, true);
  if (outcome == LoginType::New)
    OnSelect.Raise(provider);
  else
    OnExit.Raise(provider, outcome);
}
}  // namespace Corvid
