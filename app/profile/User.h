// User: the account behind a profile, with its kind and the name that is shown for it.
#pragma once
#include "app/account/LoginAuthType.h"
#include "app/profile/ProfileData.h"

namespace Corvid {
class User {
 public:
  static constexpr const char *GDPR_USERNAME_PREFIX = "VENZO_GDPR_", *GDPR_USERNAME_DISPLAY = "UNKNOWN*1B";

  explicit User(UserData data = {});

  const UserData& GetData() const { return data; }
  const std::string& GetId() const { return data.UserId; }
  // Guests and erased accounts have no name of their own.
  std::string GetUsername() const;
  LoginAuthType GetAuthType() const { return authType; }
  bool IsGuest() const { return authType == LoginAuthType::Anonymous; }
  bool IsGDPR() const { return authType == LoginAuthType::GDPR; }

 private:
  UserData data;
  LoginAuthType authType;
};
}  // namespace Corvid
