// AuthorizationData: the wire records of the auth service.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// A token set.
struct JwtData {
  std::string ProfileId, Jwt, JwtRefreshToken;

  // There is an access token, and all three can travel in a header.
  bool IsUsable() const;
  // For logs: never a token.
  std::string ToString() const { return "ProfileId=" + ProfileId; }
};

struct AuthorizationData {
  static constexpr const char *FACEBOOK_AUTH = "facebook", *GOOGLE_AUTH = "google", *VENZO_AUTH = "venzo",
                              *APPLE_AUTH = "apple";
  using JwtData = Corvid::JwtData;

  // A user name and its password, or a provider's user id and token.
  struct BrantleLoginRequest {
    std::optional<std::string> Identifier, AuthType, Access, DeviceLang, AppLang, ProfileId;
  };

  struct BrantleRegisterUserRequest {
    // ProfileId names the guest who becomes this user.
    std::optional<std::string> Username, AuthType, Access, DeviceLang, AppLang, Email, ProfileId;
    bool AgeVerification = false;
  };
  struct BrantleRegisterFacebookUserRequest : BrantleRegisterUserRequest {
    std::string AccessToken;
  };

  struct CreateJwtRequest {
    std::string UserName;
  };
  struct RefreshJwtRequest {
    std::string RefreshToken;
  };

  struct ValidateUsernameRequest {
    std::string Username;
  };
  struct ValidateEmailRequest {
    std::string Email;
  };
  struct ValidateResponse {
    bool IsValid = false;
  };

  struct UserExistsRequest {
    std::string AuthType, Identifier;
  };
  struct UserExistsWithAccessRequest : UserExistsRequest {
    std::string Access;
  };
  struct UserExistsResponse {
    bool UserExists = false;
    std::string UserName;
  };
};
}  // namespace Corvid
