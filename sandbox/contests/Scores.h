// Scores: what a contest's games have brought its entrants up to some time, and so their places.
//
// Who of the sample collectors is in it, and with which players, is drawn from the contest's id.
#pragma once
#include <unordered_map>

#include "sandbox/contests/Games.h"

namespace Sandbox {

struct Standing {
  std::string Profile;
  double Score = 0;
  int Rank = 1;  // entrants with as many points share a rank
};

class Scores {
 public:
  Scores(Documents& documents, const std::string& edition, const json::object& contest, Engine::DateTime now);

  // An entry's points as the app reads them: the total, and each event that brought some of it.
  json::object Of(const json::object& entry) const;
  // All entrants, the best first.
  std::vector<Standing> Standings() const;

 private:
  struct Event {
    Engine::DateTime At;
    std::string_view Type;
    double Points;  // by the contest's rubric
  };

  double DrawnScore(std::string_view profile) const;

  Documents& documents;
  const World::Edition& edition;
  const json::object& contest;
  std::unordered_map<std::string, std::vector<Event>> events;  // by the player's id
};

// The place in the standings, from 1. 0 when the profile isn't among them.
int PlaceOf(const std::vector<Standing>& standings, std::string_view profile);

}  // namespace Sandbox
