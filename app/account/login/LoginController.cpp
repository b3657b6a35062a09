/*
 * Runs the login screen as a switch between three controllers, of which SetViewState activates one
 * and deactivates the others. Clicks around them and the ends of their logins are handled here,
 * and either change the view or leave the screen. A finished login comes to HandleExit with its
 * LoginType, which decides whether an existing account is reported before the app is entered. The
 * current view is remembered, so that closing the screen is reported for the right page.
 */
#include "app/account/login/LoginController.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/account/login/LoginView.h"
#include "app/account/login/SigninController.h"
#include "app/account/login/SignupController.h"
#include "app/account/login/SignupSelectionController.h"
#include "app/account/providers/VenzoLoginManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(LoginController, FIELD(loginView), FIELD(signinController), FIELD(signupSelectionController),
          FIELD(signupController))

static void TrackExistingUser(AuthType authType) {
  static const std::map<AuthType, const char*> EVENTS = {
      {AuthType::Venzo, AnalyticsConstants::REGISTRATION_EXISTING_USER_VENZO},
      {AuthType::Facebook, AnalyticsConstants::REGISTRATION_EXISTING_USER_FACEBOOK},
      {AuthType::Google, AnalyticsConstants::REGISTRATION_EXISTING_USER_GOOGLE},
      {AuthType::Apple, AnalyticsConstants::REGISTRATION_EXISTING_USER_APPLE}};
  // The map has no entry for None and at() would throw for it, so this has to come first.
  if (authType == AuthType::None) return;
  AnalyticsManager::TrackRegistrationEvent(EVENTS.at(authType));
  AnalyticsManager::TrackFTUECompleted();
}

void LoginController::OnCreated() {
  Listen(loginView->OnExit, &LoginController::HandleCloseButton);
  Listen(loginView->OnBack, &LoginController::HandleBack);
  Listen(loginView->OnAlreadyHaveAccount, &LoginController::HandleAlreadyHaveAccount);
  Listen(loginView->OnDontHaveAccount, &LoginController::HandleDontHaveAccount);
  Listen(loginView->OnNeedHelp, &LoginController::HandleNeedHelp);
  Listen(signinController->OnExit, &LoginController::HandleExit);
  Listen(signupSelectionController->OnExit, &LoginController::HandleExit);
  Listen(signupSelectionController->OnSelect, &LoginController::HandleSignupSelect);
  Listen(signupController->OnExit, &LoginController::HandleExit);
}

void LoginController::Initialize(const std::any& initializerData) {
  if (const auto* record = OpeningRecord<LoginInitializationData>(initializerData))
    SetViewState(record->ViewState, AuthType::None);
  // A guest can go back into the app and gets the exit button. Anyone else gets the back button,
  // so the two are never both switched on.
  const bool isGuest = BaseSignController::IsLoggedInAsGuest();
  loginView->SetExitButton(isGuest);
  loginView->SetBackButton(!isGuest);
}

void LoginController::SetViewState(ViewState state, AuthType authType) {
  viewState = state;
  const auto showIn = [=](ViewState own, BaseSignController& controller) {
    // This runs for each controller at every change, even to the same state, so the active one is
    // activated again with the new authType. From Signup to Signin, the new view is activated
    // before the old one is deactivated.
    state == own ? controller.Activate(authType) : controller.Deactivate();
  };
  showIn(ViewState::Signin, *signinController);
  showIn(ViewState::SignupSelection, *signupSelectionController);
  showIn(ViewState::Signup, *signupController);
  loginView->HandleViewStateChange(state);
}

void LoginController::HandleCloseButton() {
  static const std::map<ViewState, const char*> EVENTS = {
      {ViewState::Signin, AnalyticsConstants::REGISTRATION_LOGIN_PAGE_EXIT},
      {ViewState::SignupSelection, AnalyticsConstants::REGISTRATION_NEW_SIGNUP_PAGE_SIGN_UP_SELECTION_EXIT},
      {ViewState::Signup, AnalyticsConstants::REGISTRATION_NEW_SIGNUP_PAGE_SIGN_UP_EXIT}};
  // EVENTS needs an entry for each view state, or at() throws.
  AnalyticsManager::TrackRegistrationEvent(EVENTS.at(viewState));
  // Asked again at the click, because the session may have expired since the button was shown. In
  // that case the click is recorded and the screen stays.
  if (BaseSignController::IsLoggedInAsGuest()) NavigationManager::Instance()->NavigateHome();
}

void LoginController::HandleBack() {
  // With the stack cleared, going back doesn't lead to the login screen again.
  Navigator::Url()->NavigateToUrl(Navigator::FTUEMain, {.clearStack = true});
}

void LoginController::HandleAlreadyHaveAccount() {
  SetViewState(ViewState::Signin, AuthType::None);
  AnalyticsManager::TrackRegistrationEvent(AnalyticsConstants::REGISTRATION_NEW_SIGNUP_PAGE_LOGIN_CLICKED);
}

void LoginController::HandleDontHaveAccount() {
  SetViewState(ViewState::SignupSelection, AuthType::None);
  AnalyticsManager::TrackRegistrationEvent(AnalyticsConstants::REGISTRATION_LOGIN_PAGE_SIGN_UP_CLICKED);
}

void LoginController::HandleNeedHelp() {
  AnalyticsManager::TrackRegistrationEvent(AnalyticsConstants::REGISTRATION_NEED_HELP_SIGNING_IN);
  VenzoLoginManager::OnSupport();
}

void LoginController::HandleExit(AuthType authType, LoginType loginType) {
  if (loginType == LoginType::None) return;
  // A guest who signs in to an old Google account arrives as ExistingFromGuest, and the Google
  // event is recorded. New accounts and relogins skip this and go straight into the app.
  if (loginType == LoginType::Existing || loginType == LoginType::ExistingFromGuest)
    TrackExistingUser(authType);
  LoginNavigationHandler::EnterApp();
}
}  // namespace Corvid
