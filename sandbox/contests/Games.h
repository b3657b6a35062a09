// Games: those of the real teams, by which contests are scored. What happens in one is drawn from its id, so
// it is known up to any moment.
#pragma once
#include "sandbox/storage/Documents.h"
#include "sandbox/world/Editions.h"

namespace Sandbox {

inline constexpr int GAME_MINUTES = 100;

// The "status" of a game is that at the time ":now".
inline const Collection CONTEST_GAMES{"contest_games",
                                      {{"start_time", Kind::Time},
                                       {"external_game_key"},
                                       {"is_cancelled", Kind::Truth},
                                       {"status",
                                        Kind::Text,
                                        {},
                                        "CASE WHEN ROW.is_cancelled THEN 'canceled' "
                                        "WHEN :now < ROW.start_time THEN 'pending' "
                                        "WHEN :now < ROW.start_time + 6000 THEN 'in_progress' "
                                        "ELSE 'finished' END"}}};

// Makes the contest's game of this number, from 0. Every team plays before one plays again.
json::object MakeGame(const World::Edition& edition, const std::string& contestId, int number,
                      Engine::DateTime start);
Engine::DateTime EndOf(const json::object& game);

struct GameEvent {
  Engine::DateTime At;
  int Player;             // a place among the edition's players
  std::string_view Type;  // as the rubrics name it
};
// The game's events, the earliest first.
std::vector<GameEvent> EventsOf(const World::Edition& edition, const json::object& game,
                                Engine::DateTime until);

}  // namespace Sandbox
