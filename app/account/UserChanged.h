// UserChanged: another profile or edition is current. Whoever keeps a user's data drops it, and loads it
// again if only its start did. It is dispatched before those who wait for the login go on.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct UserChanged {
  std::string ProfileId;  // the new one
};
}  // namespace Corvid
