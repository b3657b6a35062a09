/*
 * Works out what each entrant has scored by a given time, and ranks them. The constructor gathers
 * the events of the contest's games by player, with the rubric's points, and the other methods
 * only read that table. Of scores a stored entry by its holds, while DrawnScore scores a sample
 * player by a drawn lineup. Standings brings both kinds together. The object keeps references to
 * the documents and the contest, which have to outlive it.
 */
#include "sandbox/contests/Scores.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <set>

#include "sandbox/Times.h"
#include "sandbox/assets/Chance.h"
#include "sandbox/contests/Entries.h"
#include "sandbox/world/Scoring.h"

namespace Sandbox {
namespace {

// Points are rounded for each event and again for the sum, so that small errors of adding don't
// part two equal scores. 1.25 points at a worth of 1.5 are 1.875, and count as 1.88.
double InHundredths(double points) {
  return std::round(points * 100) / 100;
}

// Marlow and the first to trade with are no sample players, but enter by themselves. The last two profiles
// are a guest and an erased account.
std::vector<std::string> SamplePlayers(const World::Edition& edition, const json::object& contest) {
  constexpr int FIRST = 3, COUNT = 296, STEP = 7;  // a step that meets all of them
  const int first = Chance(contest.at("id").as_string()).Pick("first", COUNT);
  std::vector<std::string> profiles;
  // 7 and 296 have no common divisor, so no profile repeats within 296 players. With a first of
  // 290 the numbers are 293, 4, 11 and so on.
  for (int number = 0; number < contest.at("sample_players").as_int64(); ++number)
    profiles.push_back(fmt::format("{}profile-{}", edition.Prefix, FIRST + (first + number * STEP) % COUNT));
  return profiles;
}

}  // namespace

Scores::Scores(Documents& documents, const std::string& editionKey, const json::object& contest,
               Engine::DateTime now)
    : documents(documents), edition(World::EditionOf(editionKey)), contest(contest) {
  // Without events all scores are 0, which leaves the entrants of a contest that hasn't begun
  // level.
  if (!HasBegun(contest)) return;
  const json::object rubric =
      documents.Get(RUBRICS, editionKey, contest.at("scoring_rubric_id").as_string()).value();
  const json::object& worth = rubric.at("rubric").at(World::PLAYER_TYPE).as_object();
  for (const json::value& id : contest.at("game_ids").as_array()) {
    const json::object game = documents.Get(CONTEST_GAMES, editionKey, id.as_string()).value();
    for (const GameEvent& event : EventsOf(edition, game, now))
      events[edition.Players[event.Player].Id].push_back(
          {event.At, event.Type, worth.at(event.Type).to_number<double>()});
  }
}

// Seeded by contest and profile, so the lineup is the same at each call and only the events
// change. Two slots may draw the same player, who then counts in both.
double Scores::DrawnScore(std::string_view profile) const {
  const Chance lots(fmt::format("{}{}", contest.at("id").as_string(), profile));
  double score = 0;
  for (const json::value& slot : contest.at("contest_entry_slots").as_array()) {
    const std::string key = std::to_string(slot.at("number").as_int64());
    const auto found = events.find(edition.Players[lots.Pick(key, int(edition.Players.size()))].Id);
    if (found == events.end()) continue;
    const double boost = 1 + lots.Part("boost" + key);
    for (const Event& event : found->second) score += InHundredths(event.Points * boost);
  }
  return InHundredths(score);
}

std::vector<Standing> Scores::Standings() const {
  std::vector<Standing> standings;
  std::set<std::string, std::less<>> entered;
  for (const json::value& entry : EntriesOf(documents, edition.Key, contest)) {
    std::string profile(entry.at("profile_id").as_string());
    entered.insert(profile);
    standings.push_back({std::move(profile), Of(entry.as_object()).at("total").as_double()});
  }
  // A sample profile with an entry of its own is already in the list, and mustn't appear twice.
  for (const std::string& profile : SamplePlayers(edition, contest))
    if (!entered.contains(profile)) standings.push_back({profile, DrawnScore(profile)});

  // The higher score first, and equal scores by profile, so that the order doesn't vary between
  // calls.
  std::ranges::sort(standings, [](const Standing& a, const Standing& b) {
    return std::tie(b.Score, a.Profile) < std::tie(a.Score, b.Profile);
  });
  // Scores of 30, 20, 20 and 10 get the ranks 1, 2, 2 and 4.
  for (std::size_t place = 0; place < standings.size(); ++place)
    standings[place].Rank = place > 0 && standings[place].Score == standings[place - 1].Score
                                ? standings[place - 1].Rank
                                : int(place) + 1;
  return standings;
}

json::object Scores::Of(const json::object& entry) const {
  struct Scored {
    Engine::DateTime At;
    json::object Event;
  };
  std::vector<Scored> scored;
  double total = 0;
  for (const json::value& hold : entry.at("held").as_array()) {
    const auto found = events.find(std::string(hold.at("player").as_string()));
    if (found == events.end()) continue;
    const json::value* until = hold.as_object().if_contains("until");
    for (const Event& event : found->second) {
      // "from" is included and "until" isn't: when a slot changes hands at the moment of an event,
      // only the new hold can get its points.
      if (event.At < TimeOf(hold.at("from")) || (until && event.At >= TimeOf(*until))) continue;
      // "base_points" below are these points, with the card's worth already in them.
      const double points = InHundredths(event.Points * hold.at("worth").to_number<double>());
      total += points;
      scored.push_back({event.At,
                        {{"event_time", TimeText(event.At)},
                         {"base_points", points},
                         {"player_name", hold.at("name")},
                         {"type", event.Type}}});
    }
  }
  // They were gathered hold by hold, so they are out of order until here.
  std::ranges::sort(scored, {}, &Scored::At);
  json::array list;
  for (Scored& one : scored) list.push_back(std::move(one.Event));
  return {{"total", InHundredths(total)}, {"scoring_events", std::move(list)}};
}

int PlaceOf(const std::vector<Standing>& standings, std::string_view profile) {
  const auto found = std::ranges::find(standings, profile, &Standing::Profile);
  return found == standings.end() ? 0 : found->Rank;
}

}  // namespace Sandbox
