// AuthConstants: the ways to sign in, as the servers name them. Ready for requests that name a way to sign
// in.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct AuthConstants {
  static constexpr const char *VenzoAuth = "venzo", *FBAuth = "facebook", *GoogleAuth = "google",
                              *AppleAuth = "apple";
};
}  // namespace Corvid
