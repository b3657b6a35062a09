// Happenings: what goes on around the cards: campaigns.
#pragma once
#include "sandbox/storage/Collection.h"

namespace Sandbox {

// "status" is "coming_soon", "live", "expired" or "completed"; "journey_id" names what those who join go
// through.
inline const Collection CAMPAIGNS{"campaigns", {{"status"}, {"journey_id"}}};
// A profile's way through a campaign that it has joined.
inline const Collection JOURNEYS{"journeys", {{"profile_id"}, {"campaign_id"}}, {.Owner = "profile_id"}};

}  // namespace Sandbox
