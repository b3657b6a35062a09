/*
 * Derives the kind of account from the user's data, and from that kind the name to show.
 */
#include "app/profile/User.h"

#include "app/core/text/TermLookup.h"

namespace Corvid {
// The parameter has been moved from by then, so the type is read from the member, which is
// declared before authType and thus filled first.
User::User(UserData data)
    : data(std::move(data)),
      authType(ParseEnum<LoginAuthType>(this->data.AuthType).value_or(LoginAuthType::Unknown)) {}

std::string User::GetUsername() const {
  if (IsGuest()) return TermLookup::Get("Common/Guest");
  return IsGDPR() ? GDPR_USERNAME_DISPLAY : data.Username;
}
}  // namespace Corvid
