// Arcade: the prize wheels that there are, the one that a collector is spinning, and what the spins cost.
#pragma once
#include "sandbox/storage/Collection.h"

namespace Sandbox {

// A wheel's "prizes" are reward bundles.
// Its "play_cost" holds the prices of the first spin, the second, and so on.
inline const Collection ARCADE_DEFINITIONS{"arcade_definitions", {}};
inline const Collection ARCADE_INSTANCES{
    "arcade_instances", {{"profile_id"}, {"expires_at", Kind::Time}}, {.Owner = "profile_id"}};
// The wallets go by the id of the profile. The tickets themselves are a balance of that profile.
inline const Collection TICKET_WALLETS{"ticket_wallets", {}};

}  // namespace Sandbox
