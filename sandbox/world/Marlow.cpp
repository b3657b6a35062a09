// Marlow: the user to try the app with, who has something in every state that a screen shows.
#include "sandbox/world/Marlow.h"

#include <algorithm>
#include <numeric>
#include <string_view>

#include "sandbox/assets/Chance.h"

namespace Sandbox::World {
namespace {

// Works out how many copies of each card a sample collector holds, and with which marks. Album
// first places the cards listed by hand, then draws others by lot until each parallel of the
// latest set and the rest of the edition reach their numbers, and last adds copies of plain cards
// to make up the score. This order matters, as each step starts from what the earlier ones left in
// the holdings.
constexpr int CARDS_OWNED = 1284, SCORE = 18420;
constexpr int OWNED_OF_LATEST_SET[] = {60, 42, 25, 12, 6, 1, 1, 1};  // by parallel: all of the plainest

enum Mark { None, Locked, Favorited, Wishlisted, Tradelisted, Flagged };

struct Settled {
  std::string_view Image;
  int Count;  // 0: not owned
  Mark Marked = None;
};
// Cards that Marlow has, or lacks, in every run of the sample data. Those that he got last stand first.
constexpr Settled SETTLED[] = {
    {"voss-20", 1, Favorited},
    {"marrin-4", 3},
    {"castell-5", 1, Locked},
    {"adare-17", 12, Tradelisted},
    {"pryce-4", 1},
    {"quill-3", 1, Favorited},
    {"okoro-8984", 2},
    {"temple-23", 1},
    {"ueda-16", 2, Locked},
    {"falk-57", 1},
    {"brandt-37", 1},
    {"lindqvist-71", 1, Favorited},
    {"rowan-31", 2, Tradelisted},
    {"hale-23", 1, Favorited},
    {"sorel-17", 1, Favorited},
    {"ash-2", 1, Flagged},
    {"lomax-9", 0, Wishlisted},
    {"lisle-205", 0, Wishlisted},
    {"penn-1", 0},
    {"bright-14", 0},
    {"winslow-27", 0, Wishlisted},
};

class Album {
 public:
  Album(const Edition& edition, std::int64_t now)
      : edition(edition), now(now), holdings(edition.Cards.size()) {
    settled.resize(edition.Cards.size());
  }

  std::vector<Holding> Collect() {
    for (const Settled& entry : SETTLED) Settle(entry);
    for (int parallel = 0; parallel < int(std::size(RARITIES)); ++parallel) {
      const std::vector<int> variant = edition.Sets.front().Variants[parallel].Cards;
      const int owned =
          int(std::ranges::count_if(variant, [&](int card) { return holdings[card].Count > 0; }));
      // Settled cards count towards the number: with 7 of parallel 0 already owned, 60 - 7 = 53
      // are drawn. SETTLED may not own more of a parallel than its number here, as the count
      // passed on must not be negative.
      CollectSome(variant, OWNED_OF_LATEST_SET[parallel] - owned);
    }
    std::vector<int> others(edition.Cards.size() - edition.Sets.front().Size);
    std::iota(others.begin(), others.end(), edition.Sets.front().Size);
    // The latest set accounts for 148 cards, so 1284 - 148 = 1136 come from the others. An owned
    // card of an older set in SETTLED would come on top of that.
    CollectSome(std::move(others),
                CARDS_OWNED - std::reduce(std::begin(OWNED_OF_LATEST_SET), std::end(OWNED_OF_LATEST_SET)));
    AddCopiesUpToScore();
    // A member isn't moved on return by itself. The album is left without its holdings, so it can
    // collect just once.
    return std::move(holdings);
  }

 private:
  void Settle(const Settled& entry) {
    // The edition must have a card for each image in SETTLED, since the place found serves as an
    // index as it is.
    const int card = int(std::ranges::find(edition.Cards, entry.Image, &Card::Image) - edition.Cards.begin());
    // This is set for cards he lacks too, so that no lot gives him one that is meant to be
    // missing.
    settled[card] = true;
    Holding& holding = holdings[card];
    holding = {.Count = entry.Count,
               .Acquired = entry.Count ? now - (&entry - SETTLED + 1) * 40 * MINUTE : 0,
               .IsLocked = entry.Marked == Locked,
               .IsFavorited = entry.Marked == Favorited,
               .IsWishlisted = entry.Marked == Wishlisted,
               .IsTradelisted = entry.Marked == Tradelisted,
               .IsFlagged = entry.Marked == Flagged};
  }

  // Marlow has fewer of the rarer cards, as anybody would.
  void CollectSome(std::vector<int> cards, int count) {
    std::erase_if(cards, [&](int card) { return settled[card]; });
    // Dividing by the copies made brings common cards to the front: a lot of 0.6 over 1000 copies
    // gives 0.0006 and goes before 0.1 over 50, which gives 0.002.
    std::ranges::sort(cards, {}, [&](int card) {
      return Chance(edition.Cards[card].Id).Part("Marlow") /
             RARITIES[edition.Cards[card].Parallel].CopiesMade;
    });
    for (int card : std::span(cards).first(count))
      holdings[card] = {.Count = 1,
                        .Acquired = now - DAY * (2 + Chance(edition.Cards[card].Id).Pick("day", 500))};
  }

  // Copies of the two plainest parallels make up any score that is left.
  void AddCopiesUpToScore() {
    int left = SCORE;
    std::vector<int> plain[2];
    for (int card = 0; card < int(holdings.size()); ++card) {
      const int parallel = edition.Cards[card].Parallel;
      left -= holdings[card].Count * RARITIES[parallel].CopyValue;
      if (parallel < 2 && holdings[card].Count && !settled[card]) plain[parallel].push_back(card);
    }
    const int first = RARITIES[0].CopyValue, second = RARITIES[1].CopyValue;
    // Copies of parallel 1 go first, until the rest divides evenly by the value of parallel 0. If
    // the values were 5 and 12, a rest of 37 would take one copy for 12, then five for 5.
    for (int copy = 0; left > 0 && left % first; ++copy, left -= second) ++holdings[plain[1][copy]].Count;
    for (int copy = 0; left > 0; ++copy, left -= first)
      ++holdings[plain[0][Chance("Marlow").Pick(std::to_string(copy), int(plain[0].size()))]].Count;
  }

  const Edition& edition;
  std::int64_t now;
  std::vector<Holding> holdings;
  std::vector<bool> settled;
};

}  // namespace

std::vector<Holding> MarlowsCards(const Edition& edition, std::int64_t now) {
  return Album(edition, now).Collect();
}

}  // namespace Sandbox::World
