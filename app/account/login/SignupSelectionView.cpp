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
  Track(venzoSignupButton, AnalyticsConstants::REGISTRATION_VENZO_AUTH_CLICKED_NEW);
  Track(googleSignupButton, AnalyticsConstants::REGISTRATION_GOOGLE_BUTTON_CLICKED_NEW);
  Track(appleSignupButton, AnalyticsConstants::REGISTRATION_APPLE_BUTTON_CLICKED_NEW);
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
