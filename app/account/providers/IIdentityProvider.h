// IIdentityProvider: turns a press on an outside provider's button into a finished outcome.
#pragma once
#include "app/account/LoginType.h"
#include "app/services/signin/SignInServices.h"

namespace Corvid {
class IIdentityProvider {
 public:
  // Existing means signed in, and New that there is no account yet and the user came to sign up. None means
  // that the user gave up, or was told what went wrong. The provider shows the loading overlay itself.
  virtual Task<LoginType> Authenticate(bool signup) = 0;
  // The identity of the last attempt, for the sign-up that follows "New".
  virtual ProviderIdentity GetIdentity() const = 0;

 protected:
  ~IIdentityProvider() = default;
};
}  // namespace Corvid
