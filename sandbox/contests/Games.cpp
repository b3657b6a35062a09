/*
 * Makes up a contest's fixtures and what the players do in them, with all chances drawn by id and
 * key instead of being stored. MakeGame pairs two teams and gives the game its id; EventsOf later
 * takes that id, the teams and the start from the stored game and draws the same events each time.
 * The moment asked for only cuts the list off and has no part in the draws.
 */
#include "sandbox/contests/Games.h"

#include <algorithm>
#include <fmt/format.h>

#include "sandbox/Times.h"
#include "sandbox/assets/Chance.h"
#include "sandbox/world/Scoring.h"

namespace Sandbox {

json::object MakeGame(const World::Edition& edition, const std::string& contestId, int number,
                      Engine::DateTime start) {
  constexpr int GAMES_FOR_ONE_CANCELLED = 25;
  const std::string id = fmt::format("{}-game-{}", contestId, number + 1);
  // With 6 teams a round is 3 games. If the first pick is 1, games 0 to 2 are 1-2, 3-4 and 5-0,
  // and games 3 to 5 are 1-4, 3-0 and 5-2. The number of teams has to be even: the odd distance
  // then keeps a team from meeting itself.
  const int teams = int(edition.Teams.size()), round = number / (teams / 2);
  const int home = (Chance(contestId).Pick("first", teams) + 2 * number) % teams,
            away = (home + 1 + 2 * round) % teams;
  return {{"id", id},
          {"start_time", TimeText(start)},
          {"home_name", edition.Teams[home].Name()},
          {"home_external_team_key", edition.Teams[home].Id},
          {"away_name", edition.Teams[away].Name()},
          {"away_external_team_key", edition.Teams[away].Id},
          {"external_game_key", "live-" + id},
          {"is_cancelled", Chance(id).Pick("cancelled", GAMES_FOR_ONE_CANCELLED) == 0}};
}

// The 6000 seconds in the "status" of CONTEST_GAMES are these same 100 minutes, so the two have to
// change together.
Engine::DateTime EndOf(const json::object& game) {
  return TimeOf(game.at("start_time")) + Engine::TimeSpan::FromMinutes(GAME_MINUTES);
}

std::vector<GameEvent> EventsOf(const World::Edition& edition, const json::object& game,
                                Engine::DateTime until) {
  constexpr int QUIET_GAMES = 3;  // for each in which a player does something of a kind
  std::vector<GameEvent> events;
  const Engine::DateTime start = TimeOf(game.at("start_time"));
  if (game.at("is_cancelled").as_bool() || until < start) return events;

  const std::string id(game.at("id").as_string());
  const json::string &home = game.at("home_external_team_key").as_string(),
                     &away = game.at("away_external_team_key").as_string();
  for (int place = 0; place < int(edition.Players.size()); ++place) {
    const World::Player& player = edition.Players[place];
    const std::string& team = edition.Teams[player.Team].Id;
    if (home != team && away != team) continue;
    const Chance lots(id + player.Id);
    for (const World::EventKind& kind : World::EVENT_KINDS) {
      // For a kind with a Most of 2 the draw is out of 12: 1 or 2 is the count, while 0 and 3 to
      // 11 bring nothing.
      const int count = lots.Pick(kind.Key, (kind.Most + 1) * (QUIET_GAMES + 1));
      if (count > kind.Most) continue;
      for (int number = 0; number < count; ++number) {
        const int minute = lots.Pick(fmt::format("{}{}", kind.Key, number), GAME_MINUTES);
        events.push_back({start + Engine::TimeSpan::FromMinutes(minute), place, kind.Key});
      }
    }
  }
  // An event at exactly "until" stays in.
  std::erase_if(events, [&](const GameEvent& event) { return event.At > until; });
  std::ranges::sort(events, {}, &GameEvent::At);
  return events;
}

}  // namespace Sandbox
