#include "app/services/signin/SignInServices.h"

#include "app/services/signin/LocalSignIn.h"

namespace Corvid {
SignInServices::SignInServices()
    : Google(std::make_shared<LocalGoogleSignIn>()),
      Facebook(std::make_shared<LocalFacebookLogin>()),
      Apple(std::make_shared<AppleSignInBridge>()) {}
}  // namespace Corvid
