// Editions: the plan of everything that is collected, drawn by lot around the cards that the tables settle.
#include "sandbox/world/Editions.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <fmt/format.h>
#include <numeric>

#include "sandbox/assets/Chance.h"
#include "sandbox/world/Names.h"

namespace Sandbox::World {
namespace {

// AddSet counts back from here, 27 days for each place, so a set put at the head of a table moves
// the dates of those after it.
constexpr auto LATEST_RELEASE = std::chrono::sys_days{std::chrono::year{2025} / 11 / 28};
constexpr std::chrono::days BETWEEN_RELEASES{27};
constexpr int LEAST_SIZE_FOR_WAVES = 100;
constexpr int FIRST_OF_SECOND_WAVE = 2;  // the first wave brings the two plainest parallels

// Plans one edition in a fixed order: leagues, teams with their players, then sets, because cards
// are dealt from the finished list of players. Lots are drawn by ids, and ids come from places, so
// reordering players or cards changes what they draw.
class Planner {
 public:
  explicit Planner(const EditionEntry& table) : table(table) {
    edition.Key = table.Key;
    edition.Prefix = table.Prefix;
    edition.HasContests = table.HasContests;
    edition.HasWheel = table.HasWheel;
  }

  Edition Plan() {
    for (std::string_view name : table.Leagues)
      edition.Leagues.push_back({Id("league", edition.Leagues.size()), std::string(name), Initials(name)});
    AddTeams();
    for (const SetEntry& entry : table.Sets) AddSet(entry);
    // A member would be copied without the move. It leaves the planner without its plan, so Plan()
    // is for a single call.
    return std::move(edition);
  }

 private:
  std::string Id(std::string_view kind, std::size_t place) const {
    return fmt::format("{}{}-{}", edition.Prefix, kind, place + 1);
  }

  static std::string Initials(std::string_view name) {
    std::string initials(1, name[0]);
    for (std::size_t at = 1; at < name.size(); ++at)
      if (name[at - 1] == ' ') initials += name[at];
    return initials;
  }

  void AddTeams() {
    // Teams join leagues in blocks, so their number must be a multiple of the number of leagues:
    // of 12 teams in 2 leagues, 0 to 5 go to the first and 6 to 11 to the second.
    const int teamsALeague = int(table.Teams.size() / table.Leagues.size());
    int surname = 0;
    for (const TeamEntry& entry : table.Teams) {
      const int team = int(edition.Teams.size());
      edition.Teams.push_back(
          {Id("team", team), entry.Location, entry.Nickname, entry.Color, team / teamsALeague});
      int players = 0;
      // A star names its team by the first letter of the location, so these letters must differ
      // within an edition.
      for (const StarEntry& star : table.Stars)
        if (star.Team == entry.Location[0])
          AddPlayer(team, star.FirstName, star.Surname, star.Position), ++players;
      for (; players < table.PlayersATeam; ++players) {
        // This is the id that AddPlayer is about to give, since the list hasn't grown yet.
        const Chance lots(Id("player", edition.Players.size()));
        AddPlayer(team, std::string(FirstName(lots.Pick("name", 60))), Surname(surname++),
                  players % int(std::size(POSITIONS)));
      }
    }
    // Waits until the players exist, since PlayerOf searches their list. A star with 0 points
    // keeps the drawn ones.
    for (const StarEntry& star : table.Stars) {
      if (!star.Points) continue;
      Player& player = edition.Players[PlayerOf(star)];
      player.Points = star.Points;
      player.PointsAGame = star.PointsAGame;
    }
  }

  void AddPlayer(int team, std::string firstName, std::string surname, int position) {
    std::string id = Id("player", edition.Players.size());
    const Chance lots(id);
    const int points = 60 + lots.Pick("points", 340);
    // The average is kept to two decimals: 300 points in 18 games make 16.67.
    const double aGame = std::round(100.0 * points / (16 + lots.Pick("games", 10))) / 100;
    edition.Players.push_back(
        {std::move(id), std::move(firstName), std::move(surname), team, position, points, aGame});
  }

  // Takes the first player with the surname, so a star's surname must be unique, even among the
  // invented ones. If there is none, the result is the size of the list, which is no valid index.
  int PlayerOf(const StarEntry& star) const {
    return int(std::ranges::find(edition.Players, star.Surname, &Player::Surname) - edition.Players.begin());
  }

  void AddSet(const SetEntry& entry) {
    const int place = int(edition.Sets.size());
    const auto released = LATEST_RELEASE - place * BETWEEN_RELEASES;
    const std::chrono::year_month_day date(released);
    // Place 5 falls on 16 July 2025 and so in series 2, place 6 on 19 June and so in series 1.
    edition.Sets.push_back({.Id = Id("set", place),
                            .Name = entry.Name,
                            .Color = entry.Color,
                            .Year = int(date.year()),
                            .Series = unsigned(date.month()) > 6 ? 2 : 1,
                            .Size = entry.Size,
                            .Released = Engine::DateTime::FromUnixSeconds(released.time_since_epoch() /
                                                                          std::chrono::seconds(1))});
    AddWaves(edition.Sets.back());
    AddCards(place);
  }

  // The set is already in the list, so a size of 1 means that it is the latest. AddCards files
  // cards under the variants made here, and uses a parallel as the index of its variant.
  void AddWaves(Set& set) {
    const bool isLatest = edition.Sets.size() == 1;
    const std::string waves = fmt::format("wave-{}", edition.Sets.size());
    const std::string variants = fmt::format("variant-{}", edition.Sets.size());
    const bool hasTwo = set.Size >= LEAST_SIZE_FOR_WAVES;
    if (!hasTwo) set.Waves.push_back({Id(waves, set.Waves.size()), "", true});
    if (hasTwo)
      set.Waves.push_back({Id(waves, set.Waves.size()), isLatest ? "Daybreak" : "Early Print", true});
    if (hasTwo)
      set.Waves.push_back({Id(waves, set.Waves.size()), isLatest ? "Nightfall" : "Late Print", true});
    if (isLatest) set.Waves.push_back({Id(waves, set.Waves.size()), "Moonrise", false});
    for (int parallel = 0; parallel < int(std::size(RARITIES)); ++parallel)
      set.Variants.push_back(
          {Id(variants, parallel), hasTwo && parallel >= FIRST_OF_SECOND_WAVE, parallel, {}});
  }

  // How many cards of each parallel a checklist has: rounded shares, the plainest takes what remains.
  static std::vector<int> Counts(int size) {
    const int whole = std::transform_reduce(std::begin(RARITIES), std::end(RARITIES), 0, std::plus(),
                                            [](const Rarity& rarity) { return rarity.Share; });
    std::vector<int> counts;
    for (const Rarity& rarity : RARITIES)
      counts.push_back(std::max(1, int(std::lround(double(size) * rarity.Share / whole))));
    // Rounding and the minimum of 1 can miss the size. With shares of 60, 30 and 10, a size of 25
    // gives 15, 8 and 3, which is 26, so the plainest drops to 14.
    counts[0] += size - std::accumulate(counts.begin(), counts.end(), 0);
    return counts;
  }

  void AddCards(int place) {
    Set& set = edition.Sets[place];
    const Chance lots(set.Id);
    std::vector<int> remaining = Counts(set.Size);
    // Indexed by card number, which starts at 1, hence the extra slot. Null marks a number without
    // a star.
    std::vector<const StarEntry*> stars(set.Size + 1);
    for (const StarEntry& star : table.Stars) {
      if (star.Set != place) continue;
      stars[star.Number] = &star;
      // Stars use up their parallel's count, so that the whole set keeps its shares. A parallel
      // mustn't have more stars than its count, as the rest is used as a length below.
      --remaining[star.Parallel];
    }
    std::vector<int> parallels;
    for (int parallel = 0; parallel < int(remaining.size()); ++parallel)
      parallels.insert(parallels.end(), remaining[parallel], parallel);
    Shuffle(parallels, lots, "parallel");

    std::vector<int> players;
    // Whoever has a star card in this set gets no second card in it. The others must be at least
    // as many as the ordinary cards, which take one player each.
    for (int player = 0; player < int(edition.Players.size()); ++player)
      if (std::ranges::none_of(stars, [&](auto* star) { return star && PlayerOf(*star) == player; }))
        players.push_back(player);
    Shuffle(players, lots, "player");

    for (int number = 1; number <= set.Size; ++number) {
      const StarEntry* star = stars[number];
      Card card{.Id = Id("card", edition.Cards.size()), .Number = number, .Set = place};
      card.Image = star ? star->Image : card.Id;
      card.Parallel = card.Variant = star ? star->Parallel : parallels.back();
      card.Player = star ? PlayerOf(*star) : players.back();
      // A star's boost of 0 means that it is drawn too. BoostOf reads the id and the parallel, so
      // both are set before.
      card.Boost = star && star->Boost ? star->Boost : BoostOf(card);
      if (!star) parallels.pop_back(), players.pop_back();
      set.Variants[card.Variant].Cards.push_back(int(edition.Cards.size()));
      edition.Cards.push_back(std::move(card));
    }
  }

  // Boosts are exact hundredths, so that a contest's limit of 1.5 takes a card of 1.5.
  static double BoostOf(const Card& card) {
    // Adds up to four steps of 0.05: from 1.2, three steps make 1.35. The rounding removes what
    // the sum is off by in binary.
    const double boost = RARITIES[card.Parallel].BoostFrom + Chance(card.Id).Pick("boost", 5) * 0.05;
    return std::round(boost * 100) / 100;
  }

  static void Shuffle(std::vector<int>& numbers, const Chance& lots, std::string_view key) {
    // Settles places from the end, swapping each with a drawn place at or before it. The key
    // includes the places left, as in "player40", so no two steps share a draw.
    for (int left = int(numbers.size()); left > 1; --left)
      std::swap(numbers[left - 1], numbers[lots.Pick(fmt::format("{}{}", key, left), left)]);
  }

  const EditionEntry& table;
  Edition edition;
};

}  // namespace

const std::vector<Edition>& Editions() {
  // Planned at the first call and kept until the program ends, so references into the list stay
  // valid.
  static const std::vector<Edition> editions = [] {
    std::vector<Edition> planned;
    for (const EditionEntry& table : EditionTable()) planned.push_back(Planner(table).Plan());
    return planned;
  }();
  return editions;
}

const Edition& EditionOf(std::string_view key) {
  const auto edition = std::ranges::find(Editions(), key, &Edition::Key);
  // An unknown key is an error for the caller to handle; there is no default edition.
  if (edition == Editions().end()) throw std::invalid_argument(fmt::format("No edition is called '{}'", key));
  return *edition;
}

}  // namespace Sandbox::World
