// Checklists: cards with all that they refer to, and the sets that they make up.
#pragma once
#include "sandbox/storage/Collection.h"
#include "sandbox/world/SetAwards.h"

namespace Sandbox {

inline const Collection LEAGUES{"leagues", {{"name"}, {"sort_key", Kind::Number}}};
inline const Collection AFFILIATIONS{"affiliations",
                                     {{"name"}, {"league_id"}, {"external_key"}, {"sort_key", Kind::Number}},
                                     {.Search = {"name"}}};
inline const Collection DESIGNATIONS{"designations", {{"name"}, {"sort_key", Kind::Number}}};
inline const Collection PARALLEL_TIERS{"parallels", {{"name"}, {"sort_key", Kind::Number}}};
inline const Collection TEMPLATES{"templates", {{"key", Kind::Number}}};
inline const Collection UI_TEMPLATES{"ui_templates", {}};
inline const Collection MESH_TEMPLATES{"mesh_templates", {}};

// Counts, marks and needs are computed for two profiles: ":me" acts, and ":owner" is the one whose binder is
// read. ":ids" is the list by which "ordered_ids" sorts.
extern const Collection CARDS;
// The counts and marks that every answered card has.
inline const std::vector<std::string_view> CARD_COUNTS_AND_MARKS = {
    "owned_count", "my_owned_count", "active_count", "printed_count", "burned_count",
    "locked",      "favorited",      "wishlisted",   "tradelisted",   "flagged"};

inline const Collection SETS{
    "sets",
    {{"name"}, {"year"}, {"publish_status"}, {"modified_at", Kind::Time}, {"created_at", Kind::Time}},
    {.Search = {"name"}}};
inline const Collection WAVES{"waves", {{"set_id"}, {"publish_status"}}};
// "owned_collectibles" counts the cards that ":me" has, "missing_collectibles" the others. A CROSS JOIN looks
// each card up, where a JOIN may walk through all that are held.
inline const Collection VARIANTS{
    "variants",
    {{"set_id"},
     {"wave_id"},
     {"publish_status"},
     {"card_ids", Kind::List},
     {"owned_collectibles",
      Kind::Number,
      {},
      "SELECT count(*) FROM json_each(ROW.card_ids) AS wanted CROSS JOIN holdings "
      "ON profile = :me AND card = wanted.value AND count > 0"},
     {"missing_collectibles",
      Kind::Number,
      {},
      "SELECT count(*) FROM json_each(ROW.card_ids) AS wanted LEFT JOIN holdings "
      "ON profile = :me AND card = wanted.value WHERE ifnull(count, 0) = 0"},
     {"set_award_definition", Kind::List, {}, AwardsOfVariant("ROW.id")}}};

}  // namespace Sandbox
