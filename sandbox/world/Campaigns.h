// Campaigns: each with the journey that those who join it go through.
#pragma once
#include "sandbox/storage/Collection.h"

namespace Sandbox {

// A campaign is held again and again: first from "first_start_at" on, for so many "days", then anew each
// "every_days". Its "journey" is a row of tiers.
inline const Collection CAMPAIGNS{"campaigns", {{"journey_id"}}};
// A profile's way through a campaign that it has joined, in the run that began at "run". It holds only the
// tiers that the profile has reached, with the "counts" of what they require.
inline const Collection JOURNEYS{"journeys",
                                 {{"profile_id"}, {"campaign_id"}, {"journey_id"}, {"run", Kind::Time}},
                                 {.Owner = "profile_id"}};

}  // namespace Sandbox
