// FreeRewards: what collectors get for coming back: the mystery box, claimables that return with each period,
// and bonuses that are given once.
#pragma once
#include "sandbox/storage/Collection.h"

namespace Sandbox {

// Only the first mystery box is in use. Of its "contents" each box holds one pack.
inline const Collection MYSTERY_BOXES{"mystery_boxes", {}};
inline const Collection TIMED_CLAIMABLES{"timed_claimables", {{"sort_order", Kind::Number}}};
inline const Collection BONUS_DEFINITIONS{"bonus_definitions", {{"created_at", Kind::Time}}};

}  // namespace Sandbox
