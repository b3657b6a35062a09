// Crafts: the recipes that turn cards into rewards, in sets, and those that collectors have started.
#pragma once
#include "sandbox/storage/Collection.h"

namespace Sandbox {

// Each set holds its recipes. A set with "turns" is open every so many days, for a day.
inline const Collection CRAFTING_SETS{"crafting_sets", {{"crafting_set_order", Kind::Number}}};
// A craft is kept from its start until its reward is claimed.
inline const Collection CRAFTS{
    "crafts", {{"profile_id"}, {"craft_id"}, {"ends_at", Kind::Time}}, {.Owner = "profile_id"}};

}  // namespace Sandbox
