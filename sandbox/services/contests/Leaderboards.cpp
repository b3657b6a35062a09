// Leaderboards: the entrants of a contest by their points, and the real players of the heat index.
#include <algorithm>
#include <fmt/format.h>

#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/accounts/Relations.h"
#include "sandbox/contests/Contests.h"
#include "sandbox/contests/Scores.h"
#include "sandbox/world/Collectors.h"
#include "sandbox/world/Scoring.h"

namespace Sandbox {
namespace {

// One page of a list. The first page is 1.
struct Window {
  // Both values are raised to at least 1, so Of can subtract from the page without going below 0.
  // The page is passed in because JumpTo works it out itself, and "page_count" is the number of
  // entries on a page.
  Window(const Call& call, int page)
      : Page(std::max(1, page)), Size(std::max(1, call.Number("page_count"))) {}

  // The span points into the given vector, so that vector has to outlive it.
  template <class T>
  std::span<const T> Of(const std::vector<T>& all) const {
    // The start is held to the length of the list. Of 25 items in tens, page 3 starts at 20 and
    // holds 5, and page 4 starts at 25 and is empty instead of out of range.
    const std::size_t first = std::min(all.size(), std::size_t(Page - 1) * std::size_t(Size));
    return std::span(all).subspan(first, std::min(all.size() - first, std::size_t(Size)));
  }

  int Page, Size;
};

// The total is that of the whole list, not of the entries on this page.
json::value Leaderboard(json::array entries, int page, std::size_t total) {
  return {{"leaderboard", {{"entries", std::move(entries)}, {"page", page}, {"total_count", total}}}};
}

// ---- Contests

// Before a contest starts, nobody has a place in it.
std::vector<Standing> StandingsOf(Call& call, const json::object& contest) {
  // The standings are ranked before any are filtered out, so ranks stay those of the whole
  // contest: a list of followed profiles may read 3, 8, 20.
  std::vector<Standing> standings = Scores(call.All(), call.Edition(), contest, call.Now()).Standings();
  const Relations relations(call.All());
  if (call.Text("filter_type", "") == "following")
    std::erase_if(standings, [&](const Standing& standing) {
      // The reader's own standing is treated like the others and goes too, unless such a relation
      // exists for it.
      return !relations.Has(call.Profile(), FOLLOWS, standing.Profile);
    });
  return standings;
}

json::value PageOfContest(Call& call, const json::object& contest, const std::vector<Standing>& standings,
                          int page) {
  const Window window(call, page);
  json::array entries;
  // Profiles are loaded only for the standings on this page, however many have entered.
  for (const Standing& standing : window.Of(standings)) {
    const json::object profile = call.Get(PROFILES, standing.Profile);
    json::object entry{
        {"profile_id", standing.Profile},
        {"profile",
         {{"user", {{"user_name", profile.at("user").at("user_name")}}},
          {"customization_instance", {{"avatar", profile.at("customization_instance").at("avatar")}}}}}};
    // Before the start the entrants are listed without rank or score.
    if (HasBegun(contest)) {
      entry["rank"] = standing.Rank;
      entry["score"] = standing.Score;
    }
    entries.push_back(std::move(entry));
  }
  return Leaderboard(std::move(entries), window.Page, standings.size());
}

// ---- The heat index

json::value PageOfPlayers(Call& call) {
  const World::Edition& edition = World::EditionOf(call.Edition());
  // Pointers into the edition's own players, which saves copying them; they hold only as long as
  // that list stays unchanged.
  std::vector<const World::Player*> players;
  for (const World::Player& player : edition.Players)
    if (!World::HeatTierOf(player).empty()) players.push_back(&player);
  std::ranges::sort(players, [](const World::Player* a, const World::Player* b) {
    // The points are compared crosswise, b before a, which puts the highest first. Equal points
    // fall back to the smaller id, so the order is the same for each page asked for.
    return std::tie(b->PointsAGame, a->Id) < std::tie(a->PointsAGame, b->Id);
  });

  // The filter may be absent, a single tier or an array of tiers; all three are handled below.
  const json::value tiers = call.Filter("heat_index_tier");
  std::vector<json::object> ranked;
  // The place goes on counting past players whom the filter leaves out. If only the first and
  // fifth match, they keep ranks 1 and 5.
  for (std::size_t place = 0; place < players.size(); ++place) {
    const World::Player& player = *players[place];
    const World::Position& position = World::POSITIONS[player.Position];
    const json::value tier = json::string(World::HeatTierOf(player));
    if (!tiers.is_null() && tiers != tier &&
        !(tiers.is_array() && std::ranges::count(tiers.get_array(), tier) > 0))
      continue;
    ranked.push_back({{"id", "heat-" + player.Id},
                      {"app", edition.Key},
                      {"type", "contest_player"},
                      {"subtype", "heat_index"},
                      {"source", "overall"},
                      {"score", player.PointsAGame},
                      {"rank", place + 1},
                      {"rank_order", place + 1},
                      {"modified_at", TimeText(call.Now().Date())},
                      {"created_at", TimeText(edition.Sets.front().Released)},
                      {"meta",
                       {{"heat_index_tier", tier},
                        {"contest_player",
                         {{"id", player.Id},
                          {"full_name", player.FirstName + " " + player.Surname},
                          {"position", position.Name},
                          {"primary_position", position.Abbreviation},
                          {"team_id", edition.Teams[player.Team].Id}}}}}});
  }
  // The page is cut after filtering, so the total counts only the players of the wanted tiers.
  const Window window(call, call.Number("page"));
  const std::span<const json::object> page = window.Of(ranked);
  return Leaderboard(json::array(page.begin(), page.end()), window.Page, ranked.size());
}

// ---- Both

json::object AskedContest(Call& call) {
  // The contest's id comes in the "source" filter, and only a string is taken as one.
  const json::value source = call.Filter("source");
  return call.Get(CONTESTS, source.is_string() ? source.as_string() : "");
}

json::value GetPage(Call& call) {
  // Decided before the contest is looked up, since the heat index belongs to none.
  if (call.Filter("type") == "contest_player") return PageOfPlayers(call);
  const json::object contest = AskedContest(call);
  return PageOfContest(call, contest, StandingsOf(call, contest), call.Number("page"));
}

// Answers the page with the asked profile, or the first when the profile has no place.
json::value JumpTo(Call& call) {
  const json::object contest = AskedContest(call);
  // The place is sought in the list as filtered, the same one that is paged below, so the page
  // number fits it.
  const std::vector<Standing> standings = StandingsOf(call, contest);
  const auto found = std::ranges::find(standings, call.Text("jump_to_profile_id"), &Standing::Profile);
  const int place = found == standings.end() ? 0 : int(found - standings.begin());
  // Places count from 0 and pages from 1: place 27 with 10 to a page is 1 + 27 / 10 = page 3. The
  // size is raised to at least 1 as in Window, which keeps both in step and avoids dividing by 0.
  return PageOfContest(call, contest, standings, 1 + place / std::max(1, call.Number("page_count")));
}

void Leaderboards(Service& service) {
  service.Post("leaderboard_entries/get", GetPage);
  service.Post("leaderboard_entries/jump_to", JumpTo);
}

const ServiceFile LEADERBOARDS{"leaderboards", Leaderboards};

}  // namespace
}  // namespace Sandbox
