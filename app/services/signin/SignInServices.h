// SignInServices: the outside services that tell the app who a user is. A platform puts its own in place of
// the local forms.
#pragma once
#include "app/Corvid.h"
#include "engine/base/Singleton.h"

namespace Corvid {
// What a service knows of a user.
struct ProviderIdentity {
  std::string UserId, AuthToken, Email;

  bool IsComplete() const { return !UserId.empty() && !AuthToken.empty(); }
};

// An answer with neither identity nor error means that the user has cancelled.
struct ProviderAnswer {
  std::optional<ProviderIdentity> Identity;
  std::string Error;
};

class IGoogleSignIn {
 public:
  struct Configuration {
    std::string WebClientId;
    bool UseGameSignIn = false, ForceTokenRefresh = true, RequestEmail = true, RequestIdToken = true;
  };

  virtual ~IGoogleSignIn() = default;
  virtual Task<ProviderAnswer> SignIn(Configuration configuration) = 0;
  virtual void SignOut() = 0;
};

class IFacebookLogin {
 public:
  struct AccessToken {
    std::string UserId, TokenString;
    std::vector<std::string> Permissions;  // those that were granted
  };
  struct Profile {
    std::string Email, Error;
  };

  virtual ~IFacebookLogin() = default;
  virtual void Initialize() = 0;
  // Answers what went wrong. Empty after a success, or when the user has cancelled.
  virtual Task<std::string> LogIn(std::vector<std::string> readPermissions) = 0;
  virtual void LogOut() = 0;
  // Unset while nobody is logged in.
  virtual std::optional<AccessToken> GetAccessToken() const = 0;
  virtual Task<Profile> ReadProfile(std::string path, std::string fields) = 0;
};

// The bridge answers through AppleLoginManager's callbacks, on any thread.
// This platform has none, so nothing begins.
class AppleSignInBridge {
 public:
  virtual ~AppleSignInBridge() = default;
  virtual void BeginLogin() {}
  virtual void BeginCredentialQuery(const std::string& /*userId*/) {}
};

struct SignInServices : Singleton<SignInServices> {
  SignInServices();

  std::shared_ptr<IGoogleSignIn> Google;
  std::shared_ptr<IFacebookLogin> Facebook;
  std::shared_ptr<AppleSignInBridge> Apple;
};
}  // namespace Corvid
