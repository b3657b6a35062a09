// Crafts: the recipes that turn cards into rewards, in sets, and those that collectors have started.
#pragma once
#include "sandbox/storage/Collection.h"

namespace Sandbox {

// Each holds its recipes. One with "turns" is open every so many days, for a day.
inline const Collection CRAFTING_SETS{"crafting_sets", {{"crafting_set_order", Kind::Number}}};
// From a craft's start until its reward is claimed.
inline const Collection CRAFTS{
    "crafts", {{"profile_id"}, {"craft_id"}, {"ends_at", Kind::Time}}, {.Owner = "profile_id"}};

}  // namespace Sandbox
