// Scoring: the rubrics by which games count, the tiers of the heat index, and the games themselves.
#include "sandbox/world/Scoring.h"

#include "sandbox/Service.h"
#include "sandbox/contests/Games.h"

namespace Sandbox {
namespace {

// Answers searches for rubrics, active heat tiers, games and game scores. Games and their scores
// start from the same query, which carries the present time. The scores aren't read from the game:
// they are counted from its events up to now, so they grow while it runs.
Reply ActiveTiers(Call& call) {
  Query query = call.Asked();
  // Set over whatever the caller asked for, so inactive tiers can't be requested.
  query.Filter["is_active"] = true;
  return call.Page(HEAT_TIERS, query, {"contest_heat_index_tiers"});
}

json::value FindRubric(Call& call) {
  const json::value id = call.Filter("id");
  return {{"scoring_rubric", call.Get(RUBRICS, id.is_string() ? id.as_string() : "")}};
}

Query AskedGames(Call& call) {
  Query query = call.Asked();
  // Binds the time for the search and, through the query's values, for the computed status in
  // FindGameStats.
  query.Values[":now"] = call.Now().UnixSeconds();
  return query;
}

Reply FindGames(Call& call) {
  return call.Page(CONTEST_GAMES, AskedGames(call), {"games", {"status"}});
}

// A team's score is what its players have scored by now.
json::value FindGameStats(Call& call) {
  constexpr std::string_view COMPUTED[] = {"status"};
  const World::Edition& edition = World::EditionOf(call.Edition());
  const Query query = AskedGames(call);
  const Found found = call.All().Find(CONTEST_GAMES, call.Edition(), query);
  // The rows come back as JSON text with the status worked out, and are parsed again to be read
  // here.
  const json::value games =
      json::parse(call.All().Texts(CONTEST_GAMES, call.Edition(), found.Ids, COMPUTED, query.Values));
  json::array stats;
  for (const json::value& game : games.as_array()) {
    json::object stat{{"external_game_key", game.at("external_game_key")}, {"status", game.at("status")}};
    // A game in any other state gets no scores at all, which tells it apart from one standing at 0
    // to 0.
    if (game.at("status") == "in_progress" || game.at("status") == "finished") {
      int home = 0, away = 0;
      for (const GameEvent& event : EventsOf(edition, game.as_object(), call.Now())) {
        if (event.Type != World::GOAL) continue;
        // The event names its player by index, and the player his team by index.
        const std::string& team = edition.Teams[edition.Players[event.Player].Team].Id;
        // A goal that isn't the home team's counts for the away team: two by the home team's
        // players and one by another's give 2 and 1.
        ++(game.at("home_external_team_key").as_string() == team ? home : away);
      }
      stat["home_score"] = home;
      stat["away_score"] = away;
    }
    stats.push_back(std::move(stat));
  }
  return {{"game_stats", std::move(stats)}};
}

void Scoring(Service& service) {
  service.Find("scoring_rubrics/find", RUBRICS);
  service.Post("scoring_rubrics/find_one", FindRubric);
  service.Post("contest_heat_index_tiers/find_active", ActiveTiers);
  service.Post("games/find", FindGames);
}

const ServiceFile SCORING_FILE{"contests", Scoring};
const ServiceFile GAME_STATS{"statistics",
                             [](Service& service) { service.Post("game_stats/find", FindGameStats); }};

}  // namespace
}  // namespace Sandbox
