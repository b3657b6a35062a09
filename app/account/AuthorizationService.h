// AuthorizationService: the client of the auth service. It decides and stores nothing: AuthorizationManager
// does.
#pragma once
#include "app/account/AuthorizationData.h"
#include "app/net/ResponseInfo.h"
#include "app/net/Service.h"

namespace Corvid {
class AuthorizationService : public Service<AuthorizationService> {
 public:
  using Data = AuthorizationData;

  static constexpr const char* CreateJwtEndpoint = "auth://auth/jwt";
  static constexpr const char* RefreshJwtEndpoint = "auth://auth/refresh_jwt";
  static constexpr const char* LoginEndpoint = "auth://auth/signin";
  static constexpr const char* ArkletAppJWTEndpoint = "auth://auth/arklet_app_jwt";
  static constexpr const char* ValidateUsernameEndpoint = "auth://auth/validate_username";
  static constexpr const char* ValidateEmailEndpoint = "auth://auth/validate_email";
  static constexpr const char* RegisterGuestEndpoint = "auth://auth/register_guest";
  static constexpr const char* RegisterUserEndpoint = "auth://auth/register_user";
  static constexpr const char* UserExistsEndpoint = "auth://auth/exists";
  static constexpr int DefaultTimeout = 30;  // seconds

  // Both ask for a further token set for the signed-in user.
  // GenerateJwt tries three times, then tells the user.
  Task<Reply<JwtData>> CreateJwt();
  Task<std::optional<JwtData>> GenerateJwt(std::function<void(const std::optional<JwtData>&)> callback = {});
  // Renews the session with the refresh token in memory.
  Task<std::optional<JwtData>> RefreshJwt();
  // The user's token set for the edition that runs now. The user is told of a failure.
  Task<std::optional<JwtData>> ArkletJwt();

  // These fill in the device's and the app's language themselves.
  static Task<Reply<JwtData>> SignIn(Data::BrantleLoginRequest request);
  static Task<Reply<JwtData>> RegisterGuest();
  static Task<Reply<JwtData>> RegisterUser(Data::BrantleRegisterUserRequest request);
  static Task<Reply<JwtData>> RegisterUser(Data::BrantleRegisterFacebookUserRequest request);

  static Task<Reply<JwtData>> RefreshJWT(const Data::RefreshJwtRequest& request);
  static Task<Reply<Data::ValidateResponse>> ValidateUsername(const Data::ValidateUsernameRequest& request);
  static Task<Reply<Data::ValidateResponse>> ValidateEmail(const Data::ValidateEmailRequest& request);
  // An empty access text isn't sent.
  static Task<Reply<Data::UserExistsResponse>> CheckIfUserExists(
      const Data::UserExistsWithAccessRequest& request, std::optional<int> timeout = {});
};
}  // namespace Corvid
