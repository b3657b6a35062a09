/*
 * Takes a user whom an outside provider has identified through the account check, the question
 * whether to use the account found, and the sign-in to it. CheckAccountAndSignIn leads, calling
 * WantsAccount and then SignIn, and a step that fails or is refused ends in LoginType::None. The
 * overlay lease comes from WaitForProvider, and the provider hands it over with the identity.
 */
#include "app/account/providers/ProviderSignIn.h"

#include "app/account/AuthorizationManager.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/text/TermLookup.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "engine/draw/text/Markup.h"

namespace Corvid {
// Used for the account check when the configuration has no value under the provider's TimeoutKey.
static constexpr int DefaultLoginRequestsTimeout = 30;
static constexpr double PATIENCE_SECONDS = 15 * 60;

LoadingLease WaitForProvider() {
  return LoadingLease({.Timeout = PATIENCE_SECONDS});
}

void ShowSignInError(const char* term) {
  PopupManager::Instance()->Instantiate(
      {.title = TermLookup::Get("Profiles/Sign-In Error"), .message = TermLookup::Get(term)});
}

static Task<bool> WantsAccount(const char* foundTerm, std::string userName) {
  // Any answer but Confirmed counts as no. The name is escaped so that markup characters in it
  // show as plain text.
  co_return PopupAnswer::Confirmed ==
      co_await Ask({.message = TermLookup::Get(foundTerm, EscapeMarkup(userName)),
                    .confirmText = TermLookup::Get("Common/Login"),
                    .cancelText = TermLookup::Get("Common/Cancel")});
}

static Task<LoginType> SignIn(ProviderSignIn provider, ProviderIdentity identity) {
  // An incomplete identity goes neither to the server nor to analytics.
  if (!identity.IsComplete()) {
    PopupManager::Instance()->DisplayServerErrorPopup();
    co_return LoginType::None;
  }
  const auto [success, error] = co_await AuthorizationManager::Instance()->SignIn(
      {.Identifier = identity.UserId, .AuthType = provider.AuthType, .Access = identity.AuthToken});
  AnalyticsManager::TrackSignIn(success, provider.Source, error ? error->Reason : "");
  co_return success ? LoginType::Existing : LoginType::None;
}

Task<LoginType> CheckAccountAndSignIn(ProviderSignIn provider, ProviderIdentity identity, bool signup,
                                      LoadingLease overlay) {
  const AuthorizationManager::UserLookup account =
      co_await AuthorizationManager::Instance()->CheckIfUserExists(
          provider.AuthType, identity.UserId,
          ConfigManager::Get(ConfigSection::UI, provider.TimeoutKey, DefaultLoginRequestsTimeout),
          provider.ChecksWithToken ? identity.AuthToken : "");
  overlay.Release();
  // A failed lookup says nothing about the account, so Exists isn't read and OnDeclined isn't
  // called.
  if (!account.Success) co_return LoginType::None;
  // An account that exists leads on to the sign-in question even when the user came to sign up;
  // only a missing one answers New.
  if (!account.Exists && signup) co_return LoginType::New;

  if (!account.Exists)
    ShowSignInError("Profiles/ACCOUNT_DOES_NOT_EXIST");
  else if (co_await WantsAccount(provider.FoundTerm, account.UserName))
    co_return co_await SignIn(provider, identity);
  // Reached when there is no account or the user refused it. A sign-in that was tried has returned
  // above, whatever its result.
  if (provider.OnDeclined) provider.OnDeclined();
  co_return LoginType::None;
}
}  // namespace Corvid
