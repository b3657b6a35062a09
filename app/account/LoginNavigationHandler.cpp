/*
 * Opens the login screen, leads on from it, and puts popups in the way of guests and of users
 * whose address isn't verified. ShowGuestPopup and CheckForIapWarningPopup read the current
 * profile anew at each call, as no state is kept here. The feature gate shows its popup and
 * answers at once, while its buttons act later through callbacks. The purchase gate is a task that
 * waits for the button and answers by it. Either way a guest is offered the sign-up selection, and
 * an unverified user a fresh check of the account, from which the mail can be sent again.
 */
#include "app/account/LoginNavigationHandler.h"

#include "app/core/startup/StartupManager.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/PersonalInfoManager.h"
#include "app/profile/ProfileManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "engine/draw/text/Markup.h"

namespace Corvid {
namespace {
constexpr double VERIFIED_SECONDS = 1, MAIL_SENT_SECONDS = 2.25;
constexpr const char* PURCHASE_FEATURE = "iap_purchase_attempt";

// Lets WarnOfPurchase serve guests and unverified users alike. The guest set is also used by
// TryShowGuestWarningUpdated, there with the name of the feature instead of PURCHASE_FEATURE.
struct GateEvents {
  const char *Displayed, *Cancel, *Continue;
};
constexpr GateEvents GUEST_GATE{AnalyticsConstants::GUEST_GATE_POPUP_DISPLAYED,
                                AnalyticsConstants::GUEST_GATE_POPUP_CANCEL,
                                AnalyticsConstants::GUEST_GATE_POPUP_CONTINUE};
constexpr GateEvents UNVERIFIED_GATE{AnalyticsConstants::UNVERIFIED_GATE_POPUP_DISPLAYED,
                                     AnalyticsConstants::UNVERIFIED_GATE_POPUP_CANCEL,
                                     AnalyticsConstants::UNVERIFIED_GATE_POPUP_CONTINUE};

void Record(const char* event, const std::string& feature) {
  AnalyticsManager::TrackEvent(event, {AnalyticsConstants::FEATURE, feature});
}

// While nobody is signed in, the user counts as a guest.
bool IsGuest() {
  const auto profile = ProfileManager::GetCurrent();
  return !profile || profile->IsGuest();
}

// False while there is no current profile, so the gates stay closed until it is known who the user
// is.
bool IsRegisteredAndVerified() {
  const auto profile = ProfileManager::GetCurrent();
  return profile && profile->IsRegisteredAndVerified();
}

// Empty without a profile. The popup of a failed check then takes the text that names no address.
std::string GetEmail() {
  const auto profile = ProfileManager::GetCurrent();
  return profile ? profile->GetEmail() : "";
}

// Starts the check without waiting for it, which makes it fit as the plain callback of a button.
void CheckVerification() {
  Forget(LoginNavigationHandler::InstantiateVerificationResultPopup());
}

// The address is taken by value, because SendVerificationEmail returns without waiting and the
// coroutine may outlive what it was called with.
Task<> SendMail(std::string email) {
  LoadingLease loading;
  const Reply<> reply = co_await PersonalInfoManager::Create()->SendVerificationEmail({});
  // Released by hand, so that the lease is given up before the message comes up and not at the end
  // of the function.
  loading.Release();
  if (reply.Info.ResponseCode != 200) co_return;
  PopupManager::Instance()->ShowPassive(
      TermLookup::Get("Settings/VERIFICATION_SENT_SUCCESS", EscapeMarkup(email)), MAIL_SENT_SECONDS);
}

// These match the places of the first two buttons in Warn, so the two must change together. The
// remedy stands third, at 2, which no caller takes as leave to go on.
enum WarningAnswer { CANCEL, GO_ON };

// `remedy` is the button that leads out of the state warned of.
Task<std::optional<int>> Warn(const char* title, const char* message, const char* goOn,
                              PopupButtonData remedy) {
  static constexpr PopupButtonData::Style MUTED = PopupButtonData::Style::Muted;
  return Ask(PopupWindowData{
      .Title = TermLookup::Get(title),
      .Message = TermLookup::Get(message),
      .OnFullScreenButtonClicked = [] {},
      .Buttons = {
          {.DisplayText = TermLookup::Get("Common/Cancel"), .DisplayStyle = MUTED, .TriggerOnBack = true},
          {.DisplayText = TermLookup::Get(goOn), .DisplayStyle = MUTED},
          std::move(remedy)}});
}

// Events and remedy come by value, since this coroutine may still be waiting when the plain
// functions that call it have returned.
Task<bool> WarnOfPurchase(GateEvents events, const char* message, PopupButtonData remedy) {
  Record(events.Displayed, PURCHASE_FEATURE);
  const std::optional<int> answer =
      co_await Warn("Store/IAP_WARNING_TITLE", message, "Store/CONTINUE_PURCHASE", std::move(remedy));
  // An empty answer and the remedy's 2 equal neither value. They record nothing here and end in
  // false; the remedy's callback records an event of its own.
  if (answer == CANCEL) Record(events.Cancel, PURCHASE_FEATURE);
  if (answer == GO_ON) Record(events.Continue, PURCHASE_FEATURE);
  co_return answer == GO_ON;
}
}  // namespace

// ---- To and from the login screen

void LoginNavigationHandler::OpenLogin(LoginViewState viewState) {
  Navigator::Login()->Scripts().Navigate(LoginInitializationData{viewState});
}

void LoginNavigationHandler::EnterApp() {
  if (StartupManager::IsFinished())
    NavigationManager::Instance()->NavigateHome();
  else
    Forget(StartupManager::Instance()->CoverUntilFinished());
}

// Only the second button gives true. Signing up instead opens the selection and gives false, as
// Cancel does, so the sign-in that was asked about isn't confirmed.
Task<bool> LoginNavigationHandler::AskToLeaveGuest() {
  const auto signUp = [] { OpenLogin(LoginViewState::SignupSelection); };
  co_return GO_ON == co_await Warn("Profiles/GUEST_SIGN_IN_TITLE", "Profiles/GUEST_SIGN_IN_BODY",
                                   "Profiles/GUEST_SIGN_IN_ANYWAY",
                                   {TermLookup::Get("Profiles/CREATE_ACCOUNT"), signUp});
}

// ---- The gate of features

bool LoginNavigationHandler::ShowGuestPopup(const std::string& feature) {
  if (IsRegisteredAndVerified()) return false;
  // A registered user without a verified address has no need of the login screen, so the other
  // popup offers to check the account again.
  if (IsGuest())
    TryShowGuestWarningUpdated(feature);
  else
    PopupManager::Instance()->InstantiateBlueButtons(
        {.title = TermLookup::Get("Common/Error"),
         .message = TermLookup::Get("Profiles/Must Validate Email"),
         .confirmText = TermLookup::Get("Profiles/CHECK_VERIFY"),
         .cancelText = TermLookup::Get("Common/Ok"),
         .confirmCallback = CheckVerification});
  // The same answer whichever button is pressed later: the feature stays shut for this call, and
  // the user has to start it again.
  return true;
}

void LoginNavigationHandler::TryShowGuestWarningUpdated(const std::string& feature) {
  Record(GUEST_GATE.Displayed, feature);
  // The name is copied into the callbacks, which run after this function has returned, when the
  // reference may no longer hold.
  const auto signUp = [feature] {
    OpenLogin(LoginViewState::SignupSelection);
    Record(GUEST_GATE.Continue, feature);
  };
  PopupManager::Instance()->Instantiate(
      {.title = TermLookup::Get("Profiles/GUEST_POPUP_WARNING_TITLE"),
       .message = TermLookup::Get("Profiles/GUEST_POPUP_WARNING_BODY"),
       .confirmText = TermLookup::Get("Common/Continue"),
       .cancelText = TermLookup::Get("Common/Cancel"),
       .confirmCallback = signUp,
       .cancelCallback = [feature] { Record(GUEST_GATE.Cancel, feature); }});
}

// ---- Verifying the address

Task<> LoginNavigationHandler::InstantiateVerificationResultPopup() {
  LoadingLease loading;
  // After a failed refresh the old profile can't tell whether the address is verified by now, so
  // neither result is shown.
  if (!co_await ProfileManager::Instance()->RefreshCurrentProfile(true, false, true)) co_return;
  loading.Release();
  if (IsRegisteredAndVerified()) {
    PopupManager::Instance()->ShowPassive(TermLookup::Get("Profiles/VERIFY_SUCCESS"), VERIFIED_SECONDS);
    co_return;
  }
  // Escaped for the message only. The resend button fetches the address anew through
  // SendVerificationConfirm, and SendMail escapes it there; passing this copy on would escape it
  // twice.
  const std::string email = EscapeMarkup(GetEmail());
  PopupManager::Instance()->Instantiate(
      {.title = TermLookup::Get("Common/Error"),
       .message = email.empty() ? TermLookup::Get("Profiles/VERIFY_FAIL")
                                : TermLookup::Get("Profiles/VERIFY_FAIL_WITH_EMAIL", email),
       .confirmText = TermLookup::Get("Common/Resend Email"),
       .cancelText = TermLookup::Get("Common/Cancel"),
       .confirmCallback = SendVerificationConfirm});
}

void LoginNavigationHandler::SendVerificationConfirm() {
  SendVerificationEmail(GetEmail());
}

void LoginNavigationHandler::SendVerificationEmail(std::string email) {
  Forget(SendMail(std::move(email)));
}

// ---- The gate of purchases

Task<bool> LoginNavigationHandler::CheckForIapWarningPopup() {
  if (IsRegisteredAndVerified()) co_return true;
  // A guest who presses Sign Up gives 2, so this answers false and the purchase stops while the
  // login screen opens.
  co_return co_await (IsGuest() ? ShowGuestIapWarning() : ShowUnverifiedIapWarning());
}

Task<bool> LoginNavigationHandler::ShowGuestIapWarning() {
  const auto signUp = [] {
    Record(AnalyticsConstants::GUEST_GATE_POPUP_SIGNUP, PURCHASE_FEATURE);
    OpenLogin(LoginViewState::SignupSelection);
  };
  return WarnOfPurchase(GUEST_GATE, "Store/GUEST_IAP_WARNING_BODY",
                        {TermLookup::Get("Profiles/Sign Up"), signUp});
}

// The remedy merely starts the check, and the answer is false even if the address proves to be
// verified. The purchase has to be begun again.
Task<bool> LoginNavigationHandler::ShowUnverifiedIapWarning() {
  const auto verify = [] {
    Record(AnalyticsConstants::UNVERIFIED_GATE_POPUP_VERIFY, PURCHASE_FEATURE);
    CheckVerification();
  };
  return WarnOfPurchase(UNVERIFIED_GATE, "Store/UNVERIFIED_IAP_WARNING_BODY",
                        {TermLookup::Get("Profiles/CHECK_VERIFY"), verify});
}
}  // namespace Corvid
