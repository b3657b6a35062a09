/*
 * Leads from the first-run screen to signing in, signing up or going on as a guest, and reports
 * the steps to analytics. The two login buttons open the same login flow at different states. The
 * guest button may first have to register a guest and wait for that before it enters the app.
 * While the screen is enabled, the back key quits the app.
 */
#include "app/engagement/ftue/FTUEViewStateController.h"

#include "app/account/AuthorizationManager.h"
#include "app/account/LoginNavigationHandler.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "engine/device/Phone.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(FTUEViewStateController, FIELD(loginButton), FIELD(signUpButton), FIELD(guestButton))

void FTUEViewStateController::OnCreated() {
  Listen(loginButton->Clicked, &FTUEViewStateController::HandleSigninPressed);
  Listen(signUpButton->Clicked, &FTUEViewStateController::HandleSignUpPressed);
  Listen(guestButton->Clicked, &FTUEViewStateController::HandleGuestPressed);
}

void FTUEViewStateController::OnStarted() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::FTUE_START,
                               {AnalyticsConstants::FTUE_NOTIFICATIONS_ON, "N/A"});
  AnalyticsManager::TrackEvent(AnalyticsConstants::FTUE_SIGN_UP_PAGE1_VIEWED);
}

// The handler is registered only while the screen is enabled; otherwise the back key would still
// quit the app from a later screen. OnDisabled must name the same object and method to take it off
// again.
void FTUEViewStateController::OnEnabled() {
  if (const auto backKey = BackButtonManager::Instance())
    backKey->AddHandler({this, &FTUEViewStateController::OnQuit});
}

void FTUEViewStateController::OnDisabled() {
  if (const auto backKey = BackButtonManager::Instance())
    backKey->RemoveHandler({this, &FTUEViewStateController::OnQuit});
}

bool FTUEViewStateController::OnQuit() {
  Phone::Quit();
  return true;
}

void FTUEViewStateController::HandleSigninPressed() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::FTUE_SIGN_UP_PAGE_LOGIN_BUTTON_CLICKED);
  LoginNavigationHandler::OpenLogin(ViewState::Signin);
  AnalyticsManager::TrackRegistrationEvent(AnalyticsConstants::REGISTRATION_LOGIN_PAGE_VIEWED);
}

void FTUEViewStateController::HandleSignUpPressed() {
  static constexpr const char* VIEWED = AnalyticsConstants::REGISTRATION_NEW_SIGNUP_PAGE_VIEWED;
  AnalyticsManager::TrackEvent(AnalyticsConstants::FTUE_SIGN_UP_PAGE_SIGNUP_BUTTON_CLICKED);
  LoginNavigationHandler::OpenLogin(ViewState::SignupSelection);
  // The value is set under the name of the event that the next line sends, so it has to come
  // first.
  AnalyticsManager::TrackSetEventValue(VIEWED, "notifications_on", "N/A");
  AnalyticsManager::TrackRegistrationEvent(VIEWED);
}

// When no guest can be registered, the user has been told why and stays here.
Task<> FTUEViewStateController::HandleGuestPressed() {
  // Covers the wait for the registration. On success it is handed on to EnterApp; otherwise it
  // ends with this coroutine.
  LoadingLease loading;
  // Whoever is already admitted goes straight in: the test comes first, so no guest is registered
  // for them.
  if (AuthorizationManager::IsAdmitted() || co_await AuthorizationManager::Instance()->RegisterGuest())
    LoginNavigationHandler::EnterApp(std::move(loading));
  // Reached after a failed registration too, so the event counts the choice and not the entry.
  AnalyticsManager::TrackRegistrationEvent(AnalyticsConstants::FTUE_CONTINUE_AS_GUEST);
}
}  // namespace Corvid
