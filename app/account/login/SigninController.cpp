/*
 * Keeps the typed name and password, enables the sign-in button by them, and starts the login that
 * the user picks. The typed values go to VenzoLoginManager, while the outside providers are
 * reached through Authenticate. Both ways end in OnExit, but a failure is raised by the first
 * alone.
 */
#include "app/account/login/SigninController.h"

#include "app/account/login/LoginUtils.h"
#include "app/account/login/SigninView.h"
#include "app/account/providers/VenzoLoginManager.h"
#include "app/services/AnalyticsManager.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(SigninController, FIELD(signinView))

void SigninController::OnCreated() {
  Listen(signinView->OnLoginUsernameValueChanged, &SigninController::HandleUsernameChanged);
  Listen(signinView->OnLoginPasswordValueChanged, &SigninController::HandlePasswordChanged);
  Listen(signinView->OnVenzoSigninButtonClicked, &SigninController::HandleVenzoSigninClicked);
  Listen(signinView->OnFacebookLoginButtonClicked, &SigninController::HandleFacebookClicked);
  Listen(signinView->OnGoogleLoginButtonClicked, &SigninController::HandleGoogleClicked);
  Listen(signinView->OnAppleLoginButtonClicked, &SigninController::HandleAppleClicked);
}

void SigninController::Activate(AuthType authType) {
  signinView.Show(true);
  signinView->Activate(authType);
}

void SigninController::Deactivate() {
  signinView.Show(false);
}

void SigninController::HandleUsernameChanged(std::string text) {
  // Blanks around the name don't count: " ab " is two units long and leaves the button off.
  username = LoginUtils::TrimFromWhitespaces(text);
  signinView->EnableVenzoSigninButton(IsUsernameAndPasswordValid());
}

void SigninController::HandlePasswordChanged(std::string text) {
  // Kept exactly as typed, since blanks count as part of a password here.
  password = std::move(text);
  signinView->EnableVenzoSigninButton(IsUsernameAndPasswordValid());
}

bool SigninController::IsUsernameAndPasswordValid() const {
  // Both checks refuse empty text, so the button needs both fields filled.
  return LoginUtils::IsSigninUsernameValid(username) && LoginUtils::IsPasswordValid(password, false);
}

Task<> SigninController::HandleVenzoSigninClicked() {
  // Tested here too, so that unfit input isn't sent, whatever raised the event.
  if (!IsUsernameAndPasswordValid()) co_return;
  // Read before the login, which replaces a guest's session. This path doesn't pass through
  // Authenticate, so it has to find the type itself.
  const LoginType signin = GetSigninType();
  const bool success = co_await VenzoLoginManager::Instance()->SigninVenzoAuth(username, password);
  OnExit.Raise(AuthType::Venzo, success ? signin : LoginType::None);
}

void SigninController::HandleFacebookClicked() {
  Forget(SignInWith(AuthType::Facebook));
}

void SigninController::HandleGoogleClicked() {
  // The sign-in isn't waited for, so the click is recorded whatever comes of it.
  Forget(SignInWith(AuthType::Google));
  AnalyticsManager::TrackRegistrationEvent(AnalyticsConstants::REGISTRATION_GOOGLE_BUTTON_CLICKED_EXISTING);
}

void SigninController::HandleAppleClicked() {
  Forget(SignInWith(AuthType::Apple));
  AnalyticsManager::TrackRegistrationEvent(AnalyticsConstants::REGISTRATION_APPLE_BUTTON_CLICKED_EXISTING);
}

Task<> SigninController::SignInWith(AuthType provider) {
  const LoginType outcome = co_await Authenticate(provider, false);
  // After a failure nothing is raised, and the screen stays open for another try.
  if (outcome != LoginType::None) OnExit.Raise(provider, outcome);
}
}  // namespace Corvid
