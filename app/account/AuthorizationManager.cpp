#include "app/account/AuthorizationManager.h"

#include <fmt/format.h>

#include "app/account/AuthorizationService.h"
#include "app/account/LoginNavigationHandler.h"
#include "app/account/login/BaseSignController.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/core/log/AppLog.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/core/text/TermLookup.h"
#include "app/home/DiscoveryManager.h"
#include "app/net/ErrorCodes.h"
#include "app/net/NetworkUtility.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/ProfileService.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "app/ui/popups/PopupRefusal.h"
#include "app/ui/popups/errors/ServerErrors.h"
#include "engine/base/OnExit.h"
#include "engine/device/Preferences.h"

namespace Corvid {
namespace {
using Prefs = VenzoPlayerPrefs;

constexpr const char *RELOGIN_TERM = "Profiles/RELOGIN_DUE_TO_INACTIVITY",
                     *NO_PROFILE_TERM = "Profiles/PROFILE_IS_GONE";
const PlayerPrefRecord<bool> HAS_WARNED_COMMENT_RULES("HAS_WARNED_COMMENT_RULES");

// The session is kept apart from the manager, since requests are made before there is one.
struct Session : Singleton<Session> {
  JwtData Tokens;
  std::optional<Completion<bool>> Login;    // somebody waits for it
  bool HasProfile = false;                  // it was fetched since the last login
  std::map<int, Ref<PopupPanel>> Refusals;  // their popups, by code
};

JwtData GetTokens() {
  const Ref<Session> session = Session::Instance();
  return session ? session->Tokens : JwtData();
}

void ForgetTokens() {
  Session::Instance()->Tokens = {};
  Session::Instance()->HasProfile = false;
  for (const auto* record :
       {&Prefs::p_BrantleProfileId, &Prefs::p_BrantleToken, &Prefs::p_BrantleRefreshToken})
    record->Clear();
}

void ShowServerError(const ServerErrorMessage& error) {
  if (const Ref<PopupManager> popups = PopupManager::Instance()) popups->DisplayServerErrorPopup(error.Type);
}

// A refusal is shown once, however many requests meet it while the user reads.
void ShowRefusal(int code, const char* term) {
  const Ref<PopupManager> popups = PopupManager::Instance();
  if (!popups || Session::Instance()->Refusals[code]) return;
  Session::Instance()->Refusals[code] =
      popups->Instantiate({.title = TermLookup::Get("Common/Error"), .message = TermLookup::Get(term)});
}

// Tells the user of a refusal, or that no usable answer came.
void TellFailure(const ResponseInfo& reply) {
  if (reply || AuthorizationManager::HandleAuthError(reply.GetError())) return;
  if (const Ref<PopupManager> popups = PopupManager::Instance())
    popups->DisplayServerErrorPopup(reply, "AuthorizationManager got no answer");
}

// Every session enters the app here, a new one as well as a stored one. False when the profile didn't come,
// or, after a login in another edition, this edition's settings for cards.
Task<bool> Admit() {
  const Ref<CollectibleManager> cards = CollectibleManager::Instance();
  if (cards && !co_await cards->EnsureBinderSettings()) co_return false;
  const Ref<ProfileManager> profiles = ProfileManager::Instance();
  if (!co_await profiles->FetchBundleCurrentProfile()) co_return false;
  co_await profiles->GetPreferences();
  if (!AuthorizationManager::IsLoggedIn()) co_return false;
  Session::Instance()->HasProfile = true;
  if (auto login = std::exchange(Session::Instance()->Login, std::nullopt)) login->Complete(true);
  co_return true;
}

// The words for a session that no further try can lead into the app. Null while one may.
Task<const char*> WhyItIsOver(AuthorizationManager::LoginResult renewal) {
  if (renewal.Error && renewal.Error->VenzoCode == ErrorCodes::REFRESH_JWT_EXPIRED) co_return RELOGIN_TERM;
  if (!renewal.Success || AuthorizationManager::IsAdmitted()) co_return nullptr;
  const bool isGone = co_await ProfileService::Instance()->IsGone(Prefs::p_BrantleProfileId.GetValue());
  co_return isGone ? NO_PROFILE_TERM : nullptr;
}

// Requests that failed with the session would lay their own errors over this message.
Task<PopupAnswer> TellOfEnd(const char* why) {
  const Ref<PopupManager> popups = PopupManager::Instance();
  popups.Try(&PopupManager::ClearAllPopups);
  popups.Try(&PopupManager::SetServerErrorPopupEnabled, false);
  const OnExit loud([popups] { popups.Try(&PopupManager::SetServerErrorPopupEnabled, true); });
  const Task<PopupAnswer> answer =
      Ask({.message = TermLookup::Get(why), .confirmText = TermLookup::Get("Common/Ok")});
  const PopupRefusal others;
  co_return co_await answer;
}

// The sign-in opens also when the message is refused or cleared, as maintenance does: there is no other way
// on.
Task<> TellAndOpenSignIn(const char* why) {
  const PopupAnswer answer = co_await TellOfEnd(why);
  if (AuthorizationManager::IsLoggedIn()) co_return;
  if (answer == PopupAnswer::Confirmed) PopupManager::Instance()->ClearAllPopups();
  LoginNavigationHandler::OpenLogin(LoginViewState::Signin);
}

template <class Body>
Body ForCurrentProfile(Body request) {
  if (const auto current = ProfileManager::GetCurrent()) request.ProfileId = current->GetId();
  return request;
}
}  // namespace

// ---- The tokens

bool AuthorizationManager::IsLoggedIn() {
  return !Prefs::p_Name.GetValue().empty() && !Prefs::p_BrantleToken.GetValue().empty();
}

bool AuthorizationManager::IsAdmitted() {
  const Ref<Session> session = Session::Instance();
  return session && session->HasProfile && ProfileManager::GetCurrent();
}

std::string AuthorizationManager::GetJwt() {
  return GetTokens().Jwt;
}
void AuthorizationManager::SetJwt(std::string token) {
  Session::Instance()->Tokens.Jwt = std::move(token);
}
std::string AuthorizationManager::GetRefreshJwt() {
  return GetTokens().JwtRefreshToken;
}
void AuthorizationManager::SetRefreshJwt(std::string token) {
  Session::Instance()->Tokens.JwtRefreshToken = std::move(token);
}
std::string AuthorizationManager::GetJwtProfileId() {
  return GetTokens().ProfileId;
}

JwtData AuthorizationManager::GetStoredJwt() {
  return {Prefs::p_BrantleProfileId.GetValue(), Prefs::p_BrantleToken.GetValue(),
          Prefs::p_BrantleRefreshToken.GetValue()};
}

void AuthorizationManager::UpdateJwt(const std::optional<JwtData>& jwtData, bool updatePlayerPrefs) {
  if (!jwtData) return AppLog::LogError("Trying to update JWT with invalid JwtData");
  AppLog::Log(fmt::format("New tokens for {}: {}, stored={}", GameConfig::GetAppString(), jwtData->ToString(),
                          updatePlayerPrefs));
  JwtData& tokens = Session::Instance()->Tokens;
  tokens = {jwtData->ProfileId.empty() ? tokens.ProfileId : jwtData->ProfileId, jwtData->Jwt,
            jwtData->JwtRefreshToken};
  if (!updatePlayerPrefs) return;
  if (!jwtData->ProfileId.empty()) Prefs::p_BrantleProfileId.SetValue(jwtData->ProfileId);
  if (!jwtData->Jwt.empty()) Prefs::p_BrantleToken.SetValue(jwtData->Jwt);
  if (!jwtData->JwtRefreshToken.empty()) Prefs::p_BrantleRefreshToken.SetValue(jwtData->JwtRefreshToken);
  // The tokens are stored now, not at the frame's end: the first request with the new set spends the stored
  // refresh token.
  Secrets.StoreChanges();
}

bool AuthorizationManager::HasWarnedCommentRules() const {
  return HAS_WARNED_COMMENT_RULES.GetValue();
}
void AuthorizationManager::SetHasWarnedCommentRules(bool value) {
  HAS_WARNED_COMMENT_RULES.SetValue(value);
}

// ---- How a session begins

Task<bool> AuthorizationManager::StartupAsync() {
  if (!NetworkUtility::IsInternetReachable()) co_return false;
  PopupManager::Instance().Try(&PopupManager::SetServerErrorPopupEnabled, true);
  const OnExit quiet([] { PopupManager::Instance().Try(&PopupManager::SetServerErrorPopupEnabled, false); });
  NavigationManager::Instance().Try(&NavigationManager::Initialize);

  if (IsLoggedIn()) co_await ResumeStoredSession();
  if (!IsLoggedIn()) co_await WaitForLoginFlow();
  co_return IsAdmitted();
}

// The renewal also names the profile anew, so that a spoilt id does no lasting harm.
Task<> AuthorizationManager::ResumeStoredSession() {
  UpdateJwt(GetStoredJwt(), false);
  if (!GetStoredJwt().IsUsable()) SetJwt("");  // it would stop the renewal too
  const LoginResult renewal = co_await Relogin();
  if (const char* why = co_await WhyItIsOver(renewal)) co_return Forget(EndSession(why));
  if (!renewal.Error) co_return;
  HandleAuthError(renewal.Error);
  co_await Admit();  // the stored access token may still be good
}

// Asking takes a second at least, so that a popup that is refused or cleared can't make the caller spin.
Task<> AuthorizationManager::AskToResume() {
  const AnyTask second = Delay(1, Clock::Real);
  co_await AskToTryAgain();
  co_await Until([] { return !PopupManager::IsAppCovered(); });
  if (!IsLoggedIn() || IsAdmitted()) co_return;
  const LoadingLease loading;
  co_await Outcome{second};
  co_await ResumeStoredSession();
}

Task<bool> AuthorizationManager::WaitForLoginFlow() {
  std::optional<Completion<bool>>& login = Session::Instance()->Login;
  if (!login) login.emplace(nullptr);
  return login->Answer();
}

// The device keeps one session, so a guest's is lost with this one. The question comes once the server has
// found the account, and without the overlay, which would run out while the guest thinks.
Task<AuthorizationManager::LoginResult> AuthorizationManager::SignIn(
    AuthorizationData::BrantleLoginRequest request) {
  LoadingLease loading;
  const Task<Reply<JwtData>> call = AuthorizationService::SignIn(std::move(request));
  if (co_await call && BaseSignController::IsLoggedInAsGuest()) {
    loading.Release();
    if (!co_await LoginNavigationHandler::AskToLeaveGuest()) co_return LoginResult();
    loading = LoadingLease();
  }
  co_return co_await FinishLogin(call);
}

Task<AuthorizationManager::LoginResult> AuthorizationManager::RegisterUser(
    AuthorizationData::BrantleRegisterUserRequest request) {
  return FinishLogin(AuthorizationService::RegisterUser(ForCurrentProfile(std::move(request))));
}

Task<AuthorizationManager::LoginResult> AuthorizationManager::RegisterUser(
    AuthorizationData::BrantleRegisterFacebookUserRequest request) {
  return FinishLogin(AuthorizationService::RegisterUser(ForCurrentProfile(std::move(request))));
}

Task<bool> AuthorizationManager::RegisterGuest() {
  co_return (co_await FinishLogin(AuthorizationService::RegisterGuest())).Success;
}

// The device keeps the tokens of the bundle's own edition, which the next start runs: a login in another one
// leads back there. After false the user has been told, and the session is as it was.
static Task<bool> StoreSession(JwtData tokens) {
  const JwtData former = GetTokens();
  if (GameConfig::IsDefaultAppSet()) ForgetTokens();  // what the new set lacks must not be the former user's
  AuthorizationManager::UpdateJwt(tokens, GameConfig::IsDefaultAppSet());
  if (GameConfig::IsDefaultAppSet()) co_return true;

  const GameConfig::AppName running = GameConfig::GetApp();
  GameConfig::SetApp(GameConfig::GetDefaultApp());
  const std::optional<JwtData> own = co_await AuthorizationService::Instance()->ArkletJwt();
  GameConfig::SetApp(running);
  AuthorizationManager::UpdateJwt(own.value_or(former), own.has_value());
  if (own) co_await GameConfig::SwitchToDefaultApp();
  co_return own.has_value();
}

Task<AuthorizationManager::LoginResult> AuthorizationManager::FinishLogin(Task<Reply<JwtData>> call) {
  const Reply<JwtData> reply = co_await call;
  if (!reply) {
    TellFailure(reply);
    co_return LoginResult{false, reply.GetError()};
  }
  if (!co_await StoreSession(*reply.Data)) co_return LoginResult();
  Session::Instance()->HasProfile = false;
  co_await Admit();
  while (IsLoggedIn() && !IsAdmitted()) co_await AskToResume();
  co_return LoginResult{IsAdmitted()};
}

// ---- How it is renewed

Task<AuthorizationManager::LoginResult> AuthorizationManager::Relogin() {
  const Reply<JwtData> reply =
      co_await AuthorizationService::RefreshJWT({Prefs::p_BrantleRefreshToken.GetValue()});
  if (!reply) co_return LoginResult{false, reply.GetError()};
  UpdateJwt(reply.Data, true);
  co_await Admit();
  co_return LoginResult{true};
}

Task<bool> AuthorizationManager::RenewJwt(std::string refusedJwt) {
  if (renewal.IsDone()) {
    if (refusedJwt != GetJwt()) co_return true;
    renewal = Renew(refusedJwt);
  }
  co_return co_await renewal;
}

Task<bool> AuthorizationManager::Renew(std::string refusedJwt) {
  const std::optional<JwtData> tokens = co_await AuthorizationService::Instance()->RefreshJwt();
  const bool isSameSession = GetJwt() == refusedJwt;
  if (!tokens || !isSameSession) co_return false;
  // While another edition runs, the stored set is still that of the bundle's own.
  const std::string stored = Prefs::p_BrantleToken.GetValue();
  UpdateJwt(tokens, stored.empty() || stored == refusedJwt);
  co_return true;
}

// ---- How it ends

Task<> AuthorizationManager::JwtExpired() {
  return EndSession(RELOGIN_TERM);
}

Task<> AuthorizationManager::EndSession(const char* why) {
  if (!IsLoggedIn()) co_return;
  hasJwtExpired = true;
  const Task<> nextLogin = LogOutCurrentUser();
  Forget(TellAndOpenSignIn(why));
  co_await nextLogin;
}

Task<> AuthorizationManager::LogOutCurrentUser() {
  ForgetTokens();
  Prefs::p_Name.Clear();
  DiscoveryManager::Instance().Try(&DiscoveryManager::SetDiscoveryManagerStatus, false);
  co_await WaitForLoginFlow();
  DiscoveryManager::Instance().Try(&DiscoveryManager::SetDiscoveryManagerStatus, true);
}

// ---- Questions before a sign-up

Task<std::optional<Reply<AuthorizationData::ValidateResponse>>> AuthorizationManager::ValidateUsername(
    std::string username) {
  Reply<ValidateResponse> reply = co_await AuthorizationService::ValidateUsername({std::move(username)});
  TellFailure(reply);
  if (reply || reply.ErrorCode == ErrorCodes::USERNAME_TAKEN ||
      reply.ErrorCode == ErrorCodes::INVALID_USERNAME)
    co_return reply;
  co_return std::nullopt;
}

Task<std::optional<Reply<AuthorizationData::ValidateResponse>>> AuthorizationManager::ValidateEmail(
    std::string email) {
  Reply<ValidateResponse> reply = co_await AuthorizationService::ValidateEmail({std::move(email)});
  TellFailure(reply);
  if (reply) co_return reply;
  co_return std::nullopt;
}

Task<AuthorizationManager::UserLookup> AuthorizationManager::CheckIfUserExists(std::string authType,
                                                                               std::string identifier,
                                                                               std::optional<int> timeout,
                                                                               std::string access) {
  const auto reply =
      co_await AuthorizationService::CheckIfUserExists({{authType, identifier}, access}, timeout);
  if (reply) co_return UserLookup{true, reply.Data->UserExists, reply.Data->UserName};
  ShowServerError(GetErrorMessage(reply));
  co_return UserLookup();
}

// ---- Refusals in the user's words

bool AuthorizationManager::HandleAuthError(const std::optional<Error>& error) {
  using namespace ErrorCodes;
  static const std::map<int, const char*> TERMS = {
      {REFRESH_JWT_EXPIRED, RELOGIN_TERM},
      {INVALID_AUTH_TYPE, "Error/AUTH_INVALID_AUTH_TYPE"},
      {BLOCKED_DEVICE, "Error/AUTH_BLOCKED_DEVICE"},
      {BLOCKED_EMAIL, "Error/AUTH_BLOCKED_EMAIL"},
      {MISSING_AGE_VERIFICATION, "Error/AUTH_MISSING_AGE_VERIFICATION"},
      {AUTH_IN_USE, "Error/AUTH_AUTH_IN_USE"},
      {USERNAME_TAKEN, "Error/AUTH_USERNAME_TAKEN"},
      {INVALID_USERNAME, "Error/AUTH_INVALID_USERNAME"},
      {PROFANITY, "Error/AUTH_PROFANITY"},
      {INVALID_EMAIL_FORMAT, "Error/AUTH_INVALID_EMAIL_FORMAT"},
      {PASSWORD_WHITESPACE, "Error/AUTH_PASSWORD_WHITESPACE"},
      {PASSWORD_NUMBER, "Error/AUTH_PASSWORD_NUMBER"},
      {PASSWORD_LOWER, "Error/AUTH_PASSWORD_LOWER"},
      {PASSWORD_UPPER, "Error/AUTH_PASSWORD_UPPER"},
      {PASSWORD_LENGTH, "Error/AUTH_PASSWORD_LENGTH"},
      {NO_USER_FOR_CREDENTIALS, "Error/AUTH_NO_USER_FOR_CREDENTIALS"},
      {INVALID_CREDENTIALS, "Error/AUTH_INVALID_CREDENTIALS"},
      {EXTERNAL_AUTH_ERROR, "Error/AUTH_EXTERNAL_AUTH_ERROR"},
  };
  if (!error) return false;
  if (const auto term = TERMS.find(error->VenzoCode); term != TERMS.end()) {
    ShowRefusal(term->first, term->second);
    return true;
  }
  const ServerErrorMessage kind = GetErrorMessage(Response{.Error = error});
  if (kind.Type == ServerErrorType::GENERAL_ERROR)
    AppLog::LogWarning(
        fmt::format("Unhandled Venzo Error Code={}. Showing generic error popup.", error->VenzoCode));
  ShowServerError(kind);
  return true;
}
}  // namespace Corvid
