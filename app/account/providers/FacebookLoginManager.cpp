/*
 * Runs the Facebook login and passes the resulting identity to the account check shared with other
 * providers. Authenticate ends any earlier session, asks FacebookManager to log in, and stops with
 * LoginType::None on an error or a missing identity. No identity is stored here; GetIdentity asks
 * FacebookManager each time.
 */
#include "app/account/providers/FacebookLoginManager.h"

#include <fmt/format.h>

#include "app/account/AuthorizationData.h"
#include "app/account/providers/ProviderSignIn.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/services/AnalyticsManager.h"
#include "app/services/signin/FacebookManager.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "engine/draw/text/Markup.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(FacebookLoginManager)

static constexpr const char* SOURCE = "Facebook";

static void ShowFacebookError(const std::string& error) {
  // The error text comes from outside, so it is escaped to keep its characters from being read as
  // markup by the popup.
  PopupManager::Instance()->Instantiate({.title = TermLookup::Get("Common/Error"),
                                         .message = EscapeMarkup(error),
                                         .cancelText = TermLookup::Get("Common/Cancel")});
  AppLog::Log(fmt::format("ErrorMessage: `{}`", error));
  AnalyticsManager::TrackSignIn(false, SOURCE, error);
  AppLog::Log("FACEBOOK ERROR: " + error);
}

Task<LoginType> FacebookLoginManager::Authenticate(bool signup) {
  const Ref<FacebookManager> facebook = FacebookManager::Instance();
  // An earlier session is closed first, so the login below starts from a logged out state and not
  // with the previous account.
  if (facebook->IsLoggedIn()) {
    AppLog::Log("FacebookLoginManager.Authenticate FB is logged in. Logging Out");
    facebook->Logout();
  }
  AnalyticsManager::TrackRegistrationEvent(
      signup ? AnalyticsConstants::REGISTRATION_FACEBOOK_BUTTON_CLICKED_NEW
             : AnalyticsConstants::REGISTRATION_FACEBOOK_BUTTON_CLICKED_EXISTING);
  // One lease covers both waits: it is moved into the account check after a successful login, and
  // on an early return it ends with this coroutine.
  LoadingLease overlay = WaitForProvider();
  const ProviderAnswer answer = co_await facebook->Login();
  if (!answer.Error.empty()) ShowFacebookError(answer.Error);
  // An answer with neither error nor identity ends the attempt without a popup. Past this line the
  // identity is present and can be dereferenced.
  if (!answer.Error.empty() || !answer.Identity) co_return LoginType::None;

  const LoginType outcome = co_await CheckAccountAndSignIn({.AuthType = AuthorizationData::FACEBOOK_AUTH,
                                                            .Source = SOURCE,
                                                            .TimeoutKey = "FacebookLoginRequestsTimeoutSec",
                                                            .ChecksWithToken = true},
                                                           *answer.Identity, signup, std::move(overlay));
  // The logged success flag is true only for LoginType::Existing; any other outcome logs false but
  // is returned to the caller unchanged.
  AppLog::Log(fmt::format("Facebook Login success({}) FBMgr.IsLoggedIn({})", outcome == LoginType::Existing,
                          facebook->IsLoggedIn()));
  co_return outcome;
}

ProviderIdentity FacebookLoginManager::GetIdentity() const {
  return FacebookManager::Instance()->GetIdentity();
}
}  // namespace Corvid
