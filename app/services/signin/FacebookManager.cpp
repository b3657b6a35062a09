#include "app/services/signin/FacebookManager.h"

#include "app/core/log/AppLog.h"

namespace Corvid {
static constexpr const char *PROFILE_KEY = "public_profile", *GAMING_PROFILE_KEY = "gaming_profile",
                            *EMAIL_KEY = "email";
static constexpr const char* FACEBOOK_USER_INFO = "id,name,email";

static std::shared_ptr<IFacebookLogin> GetService() {
  return SignInServices::Instance()->Facebook;
}

static bool IsProfilePermission(const std::string& permission) {
  return permission == PROFILE_KEY || permission == GAMING_PROFILE_KEY;
}

Task<bool> FacebookManager::StartupAsync() {
  GetService()->Initialize();
  co_return true;
}

Task<ProviderAnswer> FacebookManager::Login() {
  usersFacebookEmail.clear();
  const std::string error = co_await GetService()->LogIn({PROFILE_KEY, GAMING_PROFILE_KEY, EMAIL_KEY});
  const auto token = GetService()->GetAccessToken();
  if (!token) co_return ProviderAnswer{.Error = error};
  if (std::ranges::none_of(token->Permissions, IsProfilePermission)) {
    AppLog::Log("Could not find users public_profile.");
    co_return ProviderAnswer{.Error = error};
  }
  const IFacebookLogin::Profile profile = co_await GetService()->ReadProfile("/me", FACEBOOK_USER_INFO);
  usersFacebookEmail = profile.Email;
  co_return ProviderAnswer{GetIdentity(), profile.Error};
}

bool FacebookManager::IsLoggedIn() const {
  return GetService()->GetAccessToken().has_value();
}

void FacebookManager::Logout() {
  GetService()->LogOut();
}

ProviderIdentity FacebookManager::GetIdentity() const {
  const auto token = GetService()->GetAccessToken();
  return token ? ProviderIdentity{token->UserId, token->TokenString, usersFacebookEmail} : ProviderIdentity();
}
}  // namespace Corvid
