/*
 * Gives the members of the auth records the keys under which they travel, and judges whether a set
 * of tokens can be used. A record that derives from another names it with BASE instead of listing
 * its fields again. Keys differ between records: the refresh token is refresh_jwt in JwtData, but
 * refresh_token in the request that spends it.
 */
#include "app/account/AuthorizationData.h"

#include <algorithm>

#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(JwtData, FIELD(ProfileId, "profile_id"), FIELD(Jwt, "jwt"), FIELD(JwtRefreshToken, "refresh_jwt"))
RECORD(AuthorizationData::BrantleLoginRequest, FIELD(Identifier, "identifier"), FIELD(AuthType, "auth_type"),
       FIELD(Access, "access"), FIELD(DeviceLang, "device_lang"), FIELD(AppLang, "app_lang"),
       FIELD(ProfileId, "profile_id"))
RECORD(AuthorizationData::BrantleRegisterUserRequest, FIELD(Username, "user_name"),
       FIELD(AuthType, "auth_type"), FIELD(Access, "access"), FIELD(DeviceLang, "device_lang"),
       FIELD(AppLang, "app_lang"), FIELD(Email, "email"), FIELD(ProfileId, "profile_id"),
       FIELD(AgeVerification, "age_verification"))
RECORD(AuthorizationData::BrantleRegisterFacebookUserRequest, FIELD(AccessToken, "access_token"),
       BASE(AuthorizationData::BrantleRegisterUserRequest))
RECORD(AuthorizationData::CreateJwtRequest, FIELD(UserName, "user_name"))
RECORD(AuthorizationData::RefreshJwtRequest, FIELD(RefreshToken, "refresh_token"))
RECORD(AuthorizationData::ValidateUsernameRequest, FIELD(Username, "user_name"))
RECORD(AuthorizationData::ValidateEmailRequest, FIELD(Email, "user_name"))  // the servers call it so
RECORD(AuthorizationData::ValidateResponse, FIELD(IsValid, "valid"))
RECORD(AuthorizationData::UserExistsRequest, FIELD(AuthType, "auth_type"), FIELD(Identifier, "identifier"))
RECORD(AuthorizationData::UserExistsWithAccessRequest, FIELD(Access, "access"),
       BASE(AuthorizationData::UserExistsRequest))
RECORD(AuthorizationData::UserExistsResponse, FIELD(UserExists, "exists"), FIELD(UserName, "user_name"))

bool JwtData::IsUsable() const {
  // The letter is taken as unsigned, since a signed char would make bytes from 0x80 up negative,
  // and so control characters.
  const auto isControl = [](unsigned char letter) { return letter < ' ' || letter == 0x7F; };
  // Joining the texts lets one pass check all three. An empty ProfileId or refresh token passes,
  // but a line feed (10, below 32) in either fails the set.
  return !Jwt.empty() && std::ranges::none_of(ProfileId + Jwt + JwtRefreshToken, isControl);
}
}  // namespace Corvid
