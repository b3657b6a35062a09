// AuthConstants: the ways to sign in, as the servers name them.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct AuthConstants {
  static constexpr const char *VenzoAuth = "venzo", *FBAuth = "facebook", *GoogleAuth = "google",
                              *AppleAuth = "apple";
};
}  // namespace Corvid
