// Showcases: the curated collections, cards that collectors have put together under a name.
#pragma once
#include "sandbox/accounts/Relations.h"

namespace Sandbox {

// These limits are low enough for a tester to reach.
inline constexpr int MOST_COLLECTIONS = 10, MOST_CARDS_IN_COLLECTION = 40;

// Likes, ownership and limits aren't in the documents that Showcases.cpp writes, but come from the
// SQL given here. Likes are counted from the relations that point at the collection's id.
// "total_count" is the length of the card list, while "owned_count" takes in just those cards of
// which ":me" holds at least one: of 18 cards with 5 held, it is 5 beside 18. The CROSS JOIN makes
// SQLite walk the list first and look up the holdings for each card. The last two columns are
// constants, 40 and 10, the same in each row.
inline const Collection CURATED_COLLECTIONS{
    "curated_collections",
    {{"owner_profile_id"},
     {"name"},
     {"featured"},
     {"created_at", Kind::Time},
     {"modified_at", Kind::Time},
     {"collectible_definition_ids", Kind::List},
     {"num_likers",
      Kind::Number,
      {},
      "SELECT count(*) FROM relations WHERE target = ROW.id AND kind = 'like'"},
     {"liked_by_me",
      Kind::Truth,
      {},
      "EXISTS (SELECT 1 FROM relations WHERE profile = :me AND kind = 'like' AND target = ROW.id)"},
     {"total_count", Kind::Number, {}, "json_array_length(ROW.collectible_definition_ids)"},
     {"owned_count",
      Kind::Number,
      {},
      "SELECT count(*) FROM json_each(ROW.collectible_definition_ids) AS shown CROSS JOIN holdings "
      "ON profile = :me AND card = shown.value AND count > 0"},
     {"max_collectibles_per_cc", Kind::Number, {}, std::to_string(MOST_CARDS_IN_COLLECTION)},
     {"max_curated_collections", Kind::Number, {}, std::to_string(MOST_COLLECTIONS)}},
    {.Search = {"name"}}};
// The computed columns that every answered collection has.
inline const std::vector<std::string_view> COLLECTION_COUNTS = {"num_likers",
                                                                "liked_by_me",
                                                                "total_count",
                                                                "owned_count",
                                                                "max_collectibles_per_cc",
                                                                "max_curated_collections"};

}  // namespace Sandbox
