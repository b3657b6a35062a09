// AuthorizationManager: the user's session with the backend: how it begins, is renewed and ends.
//
// Nobody is inside the app without a session and its profile. IsAdmitted tells whether both are there;
// screens, links and the start all go by it, so whoever opens a screen needn't ask.
#pragma once
#include "app/account/AuthorizationData.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/net/ResponseInfo.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class AuthorizationManager : public StartupSingleton<AuthorizationManager>, public IStartupSystemAsync {
 public:
  using ValidateResponse = AuthorizationData::ValidateResponse;
  struct LoginResult {
    bool Success = false;
    std::optional<Corvid::Error> Error;  // unset too when no answer came
  };
  struct UserLookup {
    bool Success = false, Exists = false;
    std::string UserName;
  };

  // The start-up's login step: renews the stored session, or waits until somebody has signed in.
  Task<bool> StartupAsync() override;

  // Whether the device holds a session.
  static bool IsLoggedIn();
  // Whether the profile of the session has come too.
  static bool IsAdmitted();
  // The tokens in memory, which requests use.
  static std::string GetJwt();
  static void SetJwt(std::string token);
  static std::string GetRefreshJwt();
  static void SetRefreshJwt(std::string token);
  // The profile for which the tokens in memory stand.
  static std::string GetJwtProfileId();
  // The tokens on the device, which belong to the bundle's own edition.
  static JwtData GetStoredJwt();
  static void UpdateJwt(const std::optional<JwtData>& jwtData, bool updatePlayerPrefs);
  // Answers when the next user is admitted.
  static Task<bool> WaitForLoginFlow();

  // Whether a session has ended in this run without the user's doing.
  bool HasJwtExpired() const { return hasJwtExpired; }
  // Whether the user has accepted the guidelines for posting. The answer outlasts a session.
  bool HasWarnedCommentRules() const;
  void SetHasWarnedCommentRules(bool value);

  // These tell the user of a failure themselves. A login that the server has accepted is kept, and the user
  // asked to try again until the profile has come, or the server knows it no more. After a success, whoever
  // waited for the login has gone on.
  //
  // A guest who signs in leaves the collection behind, and is asked first: a no is a failure without an
  // error. The loading overlay is this call's own.
  Task<LoginResult> SignIn(AuthorizationData::BrantleLoginRequest request);
  // A guest who is signed in becomes the new user, and keeps the collection.
  Task<LoginResult> RegisterUser(AuthorizationData::BrantleRegisterUserRequest request);
  Task<LoginResult> RegisterUser(AuthorizationData::BrantleRegisterFacebookUserRequest request);
  Task<bool> RegisterGuest();

  // Renews the stored session by its refresh token. The user isn't told of a refusal.
  Task<LoginResult> Relogin();
  // For a request whose access token was refused. True when there is a newer token to send it with. All who
  // ask meanwhile share one renewal.
  Task<bool> RenewJwt(std::string refusedJwt);
  // Both answer once somebody has signed in again.
  Task<> JwtExpired();
  Task<> LogOutCurrentUser();

  // Nothing after a failure, of which the user was told.
  // A name that is taken or invalid still gives an answer.
  Task<std::optional<Reply<ValidateResponse>>> ValidateUsername(std::string username);
  Task<std::optional<Reply<ValidateResponse>>> ValidateEmail(std::string email);
  Task<UserLookup> CheckIfUserExists(std::string authType, std::string identifier,
                                     std::optional<int> timeout = {}, std::string access = {});

  // Puts a refusal into words for the user. False when there is none.
  static bool HandleAuthError(const std::optional<Error>& error);

 private:
  // If no way leads into the app any more, this has ended the session afterwards, and told the user why.
  Task<> ResumeStoredSession();
  Task<> AskToResume();
  Task<> EndSession(const char* why);
  Task<LoginResult> FinishLogin(Task<Reply<JwtData>> call);
  Task<bool> Renew(std::string refusedJwt);

  Task<bool> renewal;
  bool hasJwtExpired = false;
};
}  // namespace Corvid
