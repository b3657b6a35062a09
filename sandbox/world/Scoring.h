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
// What happens in a game, as rubrics name it.
struct EventKind {
  const char* Key;
  double Points;         // by the usual rubric
  double DefencePoints;  // by the one for those who defend
  int Most;              // by one player
};
inline constexpr const char *PLAYER_TYPE = "player", *GOAL = "goal";
inline constexpr EventKind EVENT_KINDS[] = {
    {GOAL, 6, 3, 2}, {"assist", 3, 2, 2}, {"steal", 1.5, 4, 4}, {"block", 1, 4, 4}, {"foul", -2, -3, 3},
};
inline constexpr const char *DEFAULT_RUBRIC = "rubric-1", *DEFENCE_RUBRIC = "rubric-2";

// The games that a card of this player tells of, the latest first.
json::array LastGames(const Edition& edition, const Player& player);
// The player's heat tier. Empty for most players.
std::string_view HeatTierOf(const Player& player);
}  // namespace World
}  // namespace Sandbox
