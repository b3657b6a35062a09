/*
 * Finds the outside provider for a kind of account, and works out how a sign-in came about from
 * the session as it stood before.
 */
#include "app/account/login/BaseSignController.h"

#include "app/account/AuthorizationManager.h"
#include "app/account/providers/AppleLoginManager.h"
#include "app/account/providers/FacebookLoginManager.h"
#include "app/account/providers/GoogleLoginManager.h"
#include "app/profile/ProfileManager.h"

namespace Corvid {
bool BaseSignController::IsLoggedInAsGuest() {
  const auto profile = ProfileManager::GetCurrent();
  return profile && profile->IsGuest() && AuthorizationManager::IsLoggedIn();
}

LoginType BaseSignController::GetSigninType() {
  // Asked first, so that a guest whose session has expired counts as a relogin too.
  if (AuthorizationManager::Instance()->HasJwtExpired()) return LoginType::ExistingRelogin;
  return IsLoggedInAsGuest() ? LoginType::ExistingFromGuest : LoginType::Existing;
}

Ref<IIdentityProvider> BaseSignController::GetProvider(AuthType authType) {
  if (authType == AuthType::Facebook) return FacebookLoginManager::Instance();
  if (authType == AuthType::Google) return GoogleLoginManager::Instance();
  if (authType == AuthType::Apple) return AppleLoginManager::Instance();
  return {};
}

Task<LoginType> BaseSignController::Authenticate(AuthType authType, bool signup) {
  // Taken before the provider runs, since a login replaces the session that it is read from. A
  // guest who enters an old account gets Existing from the provider and ExistingFromGuest here.
  const LoginType signin = GetSigninType();
  // Facebook, Google and Apple alone have a provider to call; other kinds mustn't come here.
  const LoginType outcome = co_await GetProvider(authType)->Authenticate(signup);
  co_return outcome == LoginType::Existing ? signin : outcome;
}
}  // namespace Corvid
