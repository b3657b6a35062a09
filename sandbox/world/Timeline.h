// Timeline: the wall on which collectors post what they have: cards, avatars and trophies, their lists, their
// curated collections.
#pragma once
#include "sandbox/storage/Collection.h"

namespace Sandbox {

inline constexpr std::size_t LONGEST_TIMELINE_POST = 200, MOST_ITEMS_IN_POST = 20;

// Whoever has flagged a post no longer sees it.
inline constexpr std::string_view FLAGGED_POST = "post_flag";

// The "likers" are profiles, the latest first. The "items" are {id: type}. Older posts have the ids of their
// cards in "collectible_definition_ids" instead.
// The "list_type" is "wish", "trade" or "curated", or isn't there.
inline const Collection TIMELINE_POSTS{
    "timeline_posts",
    {{"profile_id"},
     {"created_at", Kind::Time},
     {"modified_at", Kind::Time},
     {"list_type"},
     {"post_text"},
     {"likers", Kind::List},
     {"num_likers", Kind::Number, {}, "json_array_length(ROW.likers)"},
     {"user_name",
      Kind::Text,
      {},
      "SELECT user_name FROM profiles WHERE profiles.app = ROW.app AND profiles.id = ROW.profile_id"}},
    {.Search = {"user_name", "post_text"}, .Owner = "profile_id"}};

}  // namespace Sandbox
