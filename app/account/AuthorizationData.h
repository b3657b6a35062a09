// AuthorizationData: the wire records of the auth service.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// The tokens of one session, and the profile that they stand for.
struct JwtData {
  std::string ProfileId, Jwt, JwtRefreshToken;

  // True when there is an access token, and all three texts can travel in a header.
  bool IsUsable() const;
  // Written to logs, so it never names a token.
  std::string ToString() const { return "ProfileId=" + ProfileId; }
};

struct AuthorizationData {
  static constexpr const char *FACEBOOK_AUTH = "facebook", *GOOGLE_AUTH = "google", *VENZO_AUTH = "venzo",
                              *APPLE_AUTH = "apple";
  using JwtData = Corvid::JwtData;

  // Access is a password for a user name, or a provider's token for a user id.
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
