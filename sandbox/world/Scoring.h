// Scoring: what the events of a game are worth, how hot a player runs, and the games that a card tells of.
#pragma once
#include "sandbox/storage/Collection.h"
#include "sandbox/storage/Documents.h"
#include "sandbox/world/Editions.h"

namespace Sandbox {

inline const Collection RUBRICS{"scoring_rubrics", {{"is_default", Kind::Truth}}};
inline const Collection HEAT_TIERS{"contest_heat_index_tiers",
                                   {{"is_active", Kind::Truth}, {"sort_order", Kind::Number}}};

namespace World {
// The latest first.
json::array LastGames(const Edition& edition, const Player& player);
// Empty for most players.
std::string_view HeatTierOf(const Player& player);
}  // namespace World
}  // namespace Sandbox
