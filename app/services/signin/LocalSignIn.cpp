#include "app/services/signin/LocalSignIn.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/text/EmailUtility.h"
#include "app/core/text/TermLookup.h"
#include "app/services/LocalServices.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/choosers/InputFieldPopup.h"
#include "engine/base/Crypto.h"
#include "engine/base/text/Text.h"

namespace Corvid {
static constexpr std::string_view REFUSED_DOMAIN = "@refused.example";

ProviderIdentity MakeLocalIdentity(const std::string& provider, const std::string& email) {
  const std::string key = ConfigManager::Get(ConfigSection::Application, "RequestSigningKey", std::string());
  const std::string userId = Sha256Hex(email);
  return {userId, Base64(HmacSha256(key, provider + ":" + userId)), email};
}

// Empty when the user cancels, or the popup is cleared.
static Task<std::string> AskForAddress(const std::string& service) {
  const auto answer = std::make_shared<Completion<std::string>>(nullptr, "");
  const Ref<InputFieldPopup> popup = PopupManager::Instance()->InstantiateInputFieldPopup(
      {.title = TermLookup::Get("Profiles/LOCAL_SIGN_IN_TITLE", service),
       .description = TermLookup::Get("Profiles/LOCAL_SIGN_IN_BODY", service),
       .confirmText = TermLookup::Get("Common/Continue"),
       .placeholderText = TermLookup::Get("Profiles/EMAIL"),
       .cancelCallback = [answer] { answer->Complete(""); }});
  if (!popup) return answer->Answer();
  popup->SetConfirmCallback([answer, popup](const std::string& typed) {
    const std::string email = ToLower(Trim(typed));
    if (!EmailUtility::IsValid(email))
      return popup->ShowWarningText(TermLookup::Get("Profiles/EMAIL_INVALID"));
    answer->Complete(email);
    popup.Try(&InputFieldPopup::Close);
  });
  return answer->Answer();
}

static Task<ProviderAnswer> AskWhoSignsIn(std::string service) {
  if (!LocalServices::HasSandbox())
    co_return ProviderAnswer{.Error = TermLookup::Get("Error/AUTH_INVALID_AUTH_TYPE")};
  const std::string email = co_await AskForAddress(service);
  if (email.empty()) co_return ProviderAnswer();
  if (email.ends_with(REFUSED_DOMAIN))
    co_return ProviderAnswer{.Error = TermLookup::Get("Profiles/LOCAL_SIGN_IN_REFUSED", service)};
  co_return ProviderAnswer{MakeLocalIdentity(ToLower(service), email)};
}

Task<ProviderAnswer> LocalGoogleSignIn::SignIn(Configuration) {
  return AskWhoSignsIn("Google");
}

Task<std::string> LocalFacebookLogin::LogIn(std::vector<std::string> readPermissions) {
  const ProviderAnswer answer = co_await AskWhoSignsIn("Facebook");
  user = answer.Identity;
  granted = std::move(readPermissions);
  co_return answer.Error;
}

std::optional<IFacebookLogin::AccessToken> LocalFacebookLogin::GetAccessToken() const {
  if (!user) return std::nullopt;
  return AccessToken{user->UserId, user->AuthToken, granted};
}

Task<IFacebookLogin::Profile> LocalFacebookLogin::ReadProfile(std::string, std::string) {
  co_return Profile{user ? user->Email : ""};
}
}  // namespace Corvid
