/*
 * Makes up the latest games of a player on request, and stores the rubrics and heat tiers of each
 * edition. The event table serves both sides: Game adds up points from the same column that the
 * default rubric publishes, so a card's points agree with that rubric. The tier table likewise
 * feeds both the stored tiers and HeatTierOf. Games aren't stored here but worked out anew at each
 * call, from keys made of team, day and player.
 */
#include "sandbox/world/Scoring.h"

#include <fmt/format.h>

#include "engine/base/Time.h"
#include "sandbox/Times.h"
#include "sandbox/assets/Chance.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

constexpr int GAMES_TOLD = 5;
constexpr int EVENING = 19;  // the hour

struct HeatTier {
  const char* Id;
  const char* Name;
  int Color;
  double From, To;  // points a game
  double Multiplier;
};
// From belongs to a tier and To doesn't, so 17 points are "Hot" and 13.9 have no tier. Keep the
// ranges touching, or players in a gap lose theirs.
constexpr HeatTier TIERS[] = {
    {"heat-1", "Warm", 0xFFD24D, 14, 17, 1.05},
    {"heat-2", "Hot", 0xFF9A4D, 17, 20, 1.15},
    {"heat-3", "Blazing", 0xFF6B6B, 20, 100, 1.25},
};

json::object Game(const Edition& edition, const Player& player, int daysAgo) {
  const std::string key = fmt::format("{}-game-{}", edition.Teams[player.Team].Id, daysAgo);
  // Opponent and scores hang on the team and the day alone, so team-mates tell of the same game.
  // The player's id is added only for what he did in it.
  const Chance game(key), part(key + player.Id);
  const int teams = int(edition.Teams.size());
  // The draw runs from 0 to teams - 2, so the step is at least 1 and never gets back to the own
  // team. With 8 teams, team 6 and a draw of 3 meet team (6 + 1 + 3) % 8 = 2. It takes two teams
  // or more.
  int home = player.Team, away = (home + 1 + game.Pick("opponent", teams - 1)) % teams;
  // On odd days the player's team is the guest, yesterday's game included.
  if (daysAgo % 2) std::swap(home, away);

  json::object counts;
  double points = 0;
  for (const EventKind& event : EVENT_KINDS) {
    const int count = part.Pick(event.Key, event.Most + 1);
    // Events that didn't happen are left out of the stats. Fouls count below zero: one goal and
    // two fouls make 6 - 4 = 2 points.
    if (count) counts[event.Key] = count;
    points += count * event.Points;
  }
  // The time is counted back from midnight today: for daysAgo 1 that is 24 - 19 = 5 hours, or
  // 19:00 yesterday.
  return {
      {"game_key", key},
      {"game_at", TimeText(Engine::UtcNow().Date() - Engine::TimeSpan::FromHours(24 * daysAgo - EVENING))},
      {"status", "final"},
      {"home", edition.Teams[home].Name()},
      {"home_score", 2 + game.Pick("home", 6)},
      {"away", edition.Teams[away].Name()},
      {"away_score", 2 + game.Pick("away", 6)},
      {"game_points", points},
      {"stats", json::object{{PLAYER_TYPE, std::move(counts)}}}};
}

// The member pointer picks the column of EVENT_KINDS, so one function writes both rubrics.
json::object Rubric(const char* id, const char* name, double EventKind::* points) {
  json::object worth;
  for (const EventKind& event : EVENT_KINDS) worth[event.Key] = event.*points;
  return {{"id", id},
          {"name", name},
          {"is_default", id == std::string_view(DEFAULT_RUBRIC)},
          {"rubric", json::object{{PLAYER_TYPE, worth}}}};
}

void FillScoring(Documents& documents) {
  const json::object rubrics[] = {Rubric(DEFAULT_RUBRIC, "Standard", &EventKind::Points),
                                  Rubric(DEFENCE_RUBRIC, "Defence first", &EventKind::DefencePoints)};
  for (const Edition& edition : Editions()) {
    std::vector<json::object> tiers;
    // "sort_order" is the size of the list before the tier joins it: 0, 1, 2 in the order of
    // TIERS.
    for (const HeatTier& tier : TIERS)
      tiers.push_back({{"id", tier.Id},
                       {"app", edition.Key},
                       {"display_name", tier.Name},
                       {"lower_bound", tier.From},
                       {"upper_bound", tier.To},
                       {"heat_multiplier", tier.Multiplier},
                       {"color", tier.Color},
                       {"icon", "heat"},
                       {"sort_order", tiers.size()},
                       {"is_active", true}});
    documents.Replace(HEAT_TIERS, edition.Key, tiers);
    documents.Replace(RUBRICS, edition.Key, rubrics);
  }
}

}  // namespace

json::array LastGames(const Edition& edition, const Player& player) {
  json::array games;
  for (int daysAgo = 1; daysAgo <= GAMES_TOLD; ++daysAgo) games.push_back(Game(edition, player, daysAgo));
  return games;
}

// The view points to a literal in TIERS, so it stays valid for as long as the program runs.
std::string_view HeatTierOf(const Player& player) {
  for (const HeatTier& tier : TIERS)
    if (player.PointsAGame >= tier.From && player.PointsAGame < tier.To) return tier.Id;
  return {};
}

const Theme SCORING{"scoring", 2, FillScoring, nullptr};

}  // namespace Sandbox::World
