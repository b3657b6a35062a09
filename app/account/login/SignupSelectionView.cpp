#include "app/account/login/SignupSelectionView.h"

#include "app/account/providers/AppleLoginManager.h"
#include "app/services/AnalyticsManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(SignupSelectionView, FIELD(venzoSignupButton), FIELD(facebookSignupButton),
          FIELD(googleSignupButton), FIELD(appleSignupButton))

void SignupSelectionView::OnCreated() {
  Relay(this, venzoSignupButton->Clicked, OnVenzoClicked);
  Relay(this, facebookSignupButton->Clicked, OnFacebookClicked);
  Relay(this, googleSignupButton->Clicked, OnGoogleClicked);
  Relay(this, appleSignupButton->Clicked, OnAppleClicked);
  Track(venzoSignupButton, "registration.venzo_auth_clicked_new");
  Track(googleSignupButton, "registration.google_button_clicked_new");
  Track(appleSignupButton, "registration.apple_button_clicked_new");
  AppleLoginManager::ToggleAppleSignupButton(appleSignupButton);
}

void SignupSelectionView::Track(const Ref<Button>& button, const char* event) {
  button->Clicked.Add(this, [event] { AnalyticsManager::TrackRegistrationEvent(event); });
}

RemoteOrderSetter::NamedObjects SignupSelectionView::GetSignupSelectionNames() const {
  return {{"venzo", venzoSignupButton->GetObject()},
          {"facebook", facebookSignupButton->GetObject()},
          {"google", googleSignupButton->GetObject()}};
}
}  // namespace Corvid
