/*
 * Runs a Google sign-in from the button press to a LoginType. Authenticate drops the user of an
 * earlier attempt, asks Google's service through AskService, keeps the answer in the GoogleSession
 * singleton and passes it to CheckAccountAndSignIn. GetIdentity reads the same session when a
 * sign-up follows, until SignOutGoogleUser clears it.
 */
#include "app/account/providers/GoogleLoginManager.h"

#include <fmt/format.h>

#include "app/account/AuthorizationData.h"
#include "app/account/providers/ProviderSignIn.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/net/NetworkUtility.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(GoogleLoginManager)

namespace {
// The service keeps its user longer than a login screen stands.
struct GoogleSession : Singleton<GoogleSession> {
  std::optional<ProviderIdentity> User;
};

// The reason goes to the log alone. The user sees a general text, or the server error popup when
// there is no internet.
void ShowServiceError(const std::string& reason) {
  AppLog::Log(reason.empty() ? "Google Sign In Failed!" : reason);
  if (!NetworkUtility::IsInternetReachable()) return PopupManager::Instance()->DisplayServerErrorPopup();
  PopupManager::Instance()->Instantiate(
      {.title = TermLookup::Get("Common/Error"), .message = TermLookup::Get("Error/GoogleSignInError")});
}
}  // namespace

Task<LoginType> GoogleLoginManager::Authenticate(bool signup) {
  SignOutGoogleUser();
  LoadingLease overlay = WaitForProvider();
  const std::optional<ProviderIdentity> user = co_await AskService();
  if (!user) co_return LoginType::None;
  // Stored before the account check, since New sends the caller to GetIdentity, and a declined
  // account makes SignOutGoogleUser look here for a user to sign out.
  GoogleSession::Instance()->User = user;
  co_return co_await CheckAccountAndSignIn({.AuthType = AuthorizationData::GOOGLE_AUTH,
                                            .Source = "Google",
                                            .TimeoutKey = "GoogleLoginRequestsTimeoutSec",
                                            .OnDeclined = SignOutGoogleUser},
                                           *user, signup, std::move(overlay));
}

Task<std::optional<ProviderIdentity>> GoogleLoginManager::AskService() {
  try {
    const ProviderAnswer answer = co_await SignInServices::Instance()->Google->SignIn(
        {.WebClientId = ConfigManager::Get(ConfigSection::Google, "SignInId", std::string())});
    if (answer.Identity && !answer.Identity->UserId.empty()) co_return answer.Identity;
    // An identity without a user id counts as an error even when no reason came with it. Neither
    // identity nor error means that the user cancelled, which is only logged.
    if (answer.Identity || !answer.Error.empty())
      ShowServiceError(answer.Error);
    else
      AppLog::Log("Google Sign In Canceled!");
  } catch (const Cancelled&) {
    // Caught ahead of std::exception, so that giving up shows no popup.
    AppLog::Log("Google Sign In Canceled!");
  } catch (const std::exception& error) {
    AppLog::Log(fmt::format("Error logging into google auth {}", error.what()));
    ShowSignInError("Profiles/UNABLE_TO_COMPLETE_PROCESS");
  }
  co_return std::nullopt;
}

ProviderIdentity GoogleLoginManager::GetIdentity() const {
  return GoogleSession::Instance()->User.value_or(ProviderIdentity());
}

void GoogleLoginManager::SignOutGoogleUser() {
  // The exchange empties the session while testing it, so a second call finds nobody and leaves
  // the service alone.
  if (std::exchange(GoogleSession::Instance()->User, std::nullopt))
    SignInServices::Instance()->Google->SignOut();
}
}  // namespace Corvid
