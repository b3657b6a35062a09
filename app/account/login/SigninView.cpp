#include "app/account/login/SigninView.h"

#include "app/account/providers/AppleLoginManager.h"
#include "app/core/config/ConfigManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/services/browser/WebBrowserView.h"
#include "engine/base/text/Text.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TextInput.h"

namespace Corvid {
COMPONENT(SigninView, FIELD(loginUsernameInput), FIELD(loginPasswordnput), FIELD(venzoSigninButton),
          FIELD(facebookSigninButton), FIELD(googleSigninButton), FIELD(appleSigninButton),
          FIELD(forgotPasswordButton))

void SigninView::OnCreated() {
  Listen(loginUsernameInput->Changed, &SigninView::HandleUsernameChanged);
  Relay(this, loginPasswordnput->Changed, OnLoginPasswordValueChanged);
  Relay(this, venzoSigninButton->Clicked, OnVenzoSigninButtonClicked);
  Relay(this, facebookSigninButton->Clicked, OnFacebookLoginButtonClicked);
  Relay(this, googleSigninButton->Clicked, OnGoogleLoginButtonClicked);
  Relay(this, appleSigninButton->Clicked, OnAppleLoginButtonClicked);
  Listen(forgotPasswordButton->Clicked, &SigninView::HandleForgotPassword);
  EnableVenzoSigninButton(false);
}

void SigninView::OnEnabled() {
  AppleLoginManager::ToggleAppleSignupButton(appleSigninButton);
}

void SigninView::Reset() {
  loginUsernameInput->SetText("");
  loginPasswordnput->SetText("");
  EnableVenzoSigninButton(false);
}

void SigninView::EnableVenzoSigninButton(bool usable) {
  venzoSigninButton->SetInteractable(usable);
}

void SigninView::HandleUsernameChanged(std::string text) {
  OnLoginUsernameValueChanged.Raise(ToUpper(text));
}

void SigninView::HandleForgotPassword() {
  const std::string url = ConfigManager::Get(ConfigSection::URLs, "ResetPasswordURL", std::string());
  if (url.empty()) return;
  WebBrowserView::LaunchURL(url);
  AnalyticsManager::TrackRegistrationEvent(AnalyticsConstants::REGISTRATION_FORGOT_LOGIN_INFO_CLICKED);
}
}  // namespace Corvid
