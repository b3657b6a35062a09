// UserActed: a call that Adds (see Endpoint.h) has ended, and wasn't refused. What the user did may have
// fulfilled something elsewhere.
#pragma once

namespace Corvid {
struct UserActed {};
}  // namespace Corvid
