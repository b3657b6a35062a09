// Collectors: the people who collect. A user has a profile in each edition; what a profile owns is in its
// holdings, and "data" keeps their sums.
#pragma once
#include "sandbox/storage/Collection.h"

namespace Sandbox {

inline const Collection PROFILES{
    "profiles",
    {{"user_id", Kind::Text, "user.id"},
     {"user_name", Kind::Text, "user.user_name"},
     {"auth_type", Kind::Text, "user.auth_type"},
     {"created_at", Kind::Time},
     {"favorite_affiliation_id"},
     {"trader_rating", Kind::Number},
     {"trader_rating_count", Kind::Number},
     {"collection_value_total", Kind::Number, "data.collection_value_total"},
     {"collectible_instance_count", Kind::Number, "data.collectible_instance_count"},
     {"profile_tags", Kind::List, "data.profile_tags"}},
    {.Search = {"user_name"}}};

// The preferences go by the id of their profile.
inline const Collection PROFILE_PREFERENCES{"profile_preferences", {}};

}  // namespace Sandbox
