/*
 * Sends the requests that open, renew or check a session, and hands the replies back. Whatever
 * brings tokens passes through WithUsableTokens, so a set that can't be used arrives as a failure.
 * Storing the tokens is left to the caller. GenerateJwt and ArkletJwt show a popup on failure; the
 * other methods leave that to the caller too.
 */
#include "app/account/AuthorizationService.h"

#include "app/account/AuthorizationManager.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/settings/AppSettings.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/net/Call.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/text/Terms.h"

namespace Corvid {
template <class T>
static Task<Reply<T>> PostTo(Endpoint endpoint, RequestBody body, std::optional<int> timeout = {}) {
  // Only an absent timeout is replaced by the configured one: a caller's 0 counts as given.
  if (!timeout)
    timeout = ConfigManager::Get(ConfigSection::UI, "ConvertAnonymousUserTimeoutSec",
                                 AuthorizationService::DefaultTimeout);
  return Call<T>(std::move(endpoint), body, {}, {}, {.Timeout = timeout});
}

// With tokens that can't be sent, every later request would fail: such an answer is as good as unreadable.
static Task<Reply<JwtData>> WithUsableTokens(Task<Reply<JwtData>> call) {
  Reply<JwtData> reply = co_await call;
  if (!reply || reply.Data->IsUsable()) co_return reply;
  reply.Code = GeneralResponseCode::UNKNOWN_ERROR;
  reply.Message = "the answer has no usable tokens";
  // RefreshJwt and ArkletJwt pass on Data alone, so it must be emptied: otherwise their callers
  // would take the bad set for new tokens.
  reply.Data.reset();
  co_return reply;
}

static Task<Reply<JwtData>> PostForTokens(Endpoint endpoint, RequestBody body) {
  return WithUsableTokens(PostTo<JwtData>(std::move(endpoint), body));
}

template <class Body>
static Task<Reply<JwtData>> Register(Endpoint endpoint, Body request) {
  // A language chosen in the app goes before that of Terms.
  const std::string chosen = AppSettings::language.GetValue();
  request.AppLang = chosen.empty() ? Terms::GetLanguage() : chosen;
  request.DeviceLang = Terms::NameDeviceLanguage();
  return PostForTokens(std::move(endpoint), request);
}

static void TellFailure(const ResponseInfo& reply, const char* description) {
  if (!reply && PopupManager::Instance())
    PopupManager::Instance()->DisplayServerErrorPopup(reply, description);
}

Task<Reply<JwtData>> AuthorizationService::CreateJwt() {
  return PostForTokens(Keeps(CreateJwtEndpoint), Data::CreateJwtRequest{VenzoPlayerPrefs::p_Name.GetValue()});
}

Task<std::optional<JwtData>> AuthorizationService::GenerateJwt(
    std::function<void(const std::optional<JwtData>&)> callback) {
  // Unusable tokens count as a failed try too. Two failures and then a success show no popup;
  // three failures show one, as the user is told after the loop.
  static constexpr int MOST_TRIES = 3;
  Reply<JwtData> reply;
  for (int tries = 0; tries < MOST_TRIES && !reply && !reply.IsCancelled(); ++tries)
    reply = co_await CreateJwt();
  TellFailure(reply, "AuthorizationService failed to setup JWT");
  if (callback) callback(reply.Data);
  co_return reply.Data;
}

Task<std::optional<JwtData>> AuthorizationService::RefreshJwt() {
  // Sends the refresh token in memory, whereas Relogin sends the stored one. The two can differ
  // while another edition runs.
  co_return (co_await RefreshJWT({AuthorizationManager::GetRefreshJwt()})).Data;
}

Task<std::optional<JwtData>> AuthorizationService::ArkletJwt() {
  // This is a GET without a body, so it goes round PostTo and passes no configured timeout.
  const Reply<JwtData> reply = co_await WithUsableTokens(
      Call<JwtData>(Keeps(ArkletAppJWTEndpoint), {}, {}, {}, {.Verb = HttpVerb::Get}));
  TellFailure(reply, "AuthorizationService failed to refresh JWT");
  co_return reply.Data;
}

Task<Reply<JwtData>> AuthorizationService::SignIn(Data::BrantleLoginRequest request) {
  request.AppLang = request.DeviceLang = Terms::NameDeviceLanguage();
  return PostForTokens(Keeps(LoginEndpoint), request);
}

Task<Reply<JwtData>> AuthorizationService::RegisterGuest() {
  return Register(Keeps(RegisterGuestEndpoint), Data::BrantleLoginRequest());
}

// When the answer was lost, the account may have been made: then the new credentials open it.
Task<Reply<JwtData>> AuthorizationService::RegisterUser(Data::BrantleRegisterUserRequest request) {
  const Reply<JwtData> reply = co_await Register(Adds(RegisterUserEndpoint), request);
  // A refusal is final, so only a lost answer leads on to the login. That needs a user name with
  // its password: a provider's token belongs to a user id, which this request doesn't hold.
  if (!reply.IsUnanswered() || request.AuthType != Data::VENZO_AUTH) co_return reply;
  const Reply<JwtData> signedIn = co_await SignIn(
      {.Identifier = request.Username, .AuthType = request.AuthType, .Access = request.Access});
  // If the login fails as well, the caller gets the reply to the registration, not the login's
  // refusal.
  co_return signedIn ? signedIn : reply;
}

Task<Reply<JwtData>> AuthorizationService::RegisterUser(Data::BrantleRegisterFacebookUserRequest request) {
  return Register(Adds(RegisterUserEndpoint), std::move(request));
}

Task<Reply<JwtData>> AuthorizationService::RefreshJWT(const Data::RefreshJwtRequest& request) {
  return PostForTokens(Keeps(RefreshJwtEndpoint), request);
}

Task<Reply<AuthorizationData::ValidateResponse>> AuthorizationService::ValidateUsername(
    const Data::ValidateUsernameRequest& request) {
  return PostTo<Data::ValidateResponse>(Asks(ValidateUsernameEndpoint), request);
}

Task<Reply<AuthorizationData::ValidateResponse>> AuthorizationService::ValidateEmail(
    const Data::ValidateEmailRequest& request) {
  return PostTo<Data::ValidateResponse>(Asks(ValidateEmailEndpoint), request);
}

Task<Reply<AuthorizationData::UserExistsResponse>> AuthorizationService::CheckIfUserExists(
    const Data::UserExistsWithAccessRequest& request, std::optional<int> timeout) {
  // The base reference picks the record without an access key. With an empty Access the body holds
  // just auth_type and identifier; otherwise access is sent too.
  const Data::UserExistsRequest& withoutAccess = request;
  return PostTo<Data::UserExistsResponse>(
      Asks(UserExistsEndpoint), request.Access.empty() ? RequestBody(withoutAccess) : RequestBody(request),
      timeout);
}
}  // namespace Corvid
