// Collectors: the people who collect, and what they have.
#include "sandbox/world/Collectors.h"

#include <algorithm>
#include <fmt/format.h>
#include <random>

#include "engine/base/Time.h"
#include "sandbox/Times.h"
#include "sandbox/World.h"
#include "sandbox/accounts/Accounts.h"
#include "sandbox/assets/Chance.h"
#include "sandbox/world/Customizations.h"
#include "sandbox/world/Editions.h"
#include "sandbox/world/Holdings.h"
#include "sandbox/world/Marlow.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

constexpr int COLLECTOR_COUNT = 300;
// These are places counted from 0, while the numbers in ids count from 1, so MARLOW gets
// "profile-1" and "user-1".
constexpr int MARLOW = 0, JUNO = 1;
constexpr std::string_view JUNOS_CARDS[] = {"penn-1", "lomax-9", "lisle-205"};
constexpr double OLDER_SETS = 0.075;  // of what is made of a card in the latest set

constexpr std::string_view NAMES[] = {
    "amber",  "birch",  "cedar", "clover", "comet", "copper",  "dapple", "drift",  "echo",    "ember",
    "fable",  "fern",   "flint", "gale",   "hazel", "indigo",  "ivy",    "jasper", "kestrel", "lark",
    "linden", "lumen",  "maple", "marble", "merle", "nimbus",  "olive",  "opal",   "otter",   "pebble",
    "pepper", "pine",   "plume", "quartz", "rain",  "reed",    "robin",  "rowan",  "saffron", "sage",
    "sorrel", "spruce", "sunny", "tansy",  "teal",  "thistle", "umber",  "velvet", "willow",  "wren"};
// Fifty names with six endings make 300 pairs, of which the 298 collectors after Marlow and Juno
// use places 0 to 297. With a COLLECTOR_COUNT above 302, UserName would read beyond this array.
constexpr std::string_view ENDINGS[] = {"west", "north", "lane", "field", "77", "collects"};

std::string UserName(int collector) {
  if (collector == MARLOW) return USER_NAME;
  if (collector == JUNO) return "juno.west";
  // The names go round once before the ending changes: collector 2 is "amber.west", 51 is
  // "wren.west" and 52 is "amber.north".
  const int place = collector - 2;
  return fmt::format("{}.{}", NAMES[place % std::size(NAMES)], ENDINGS[place / std::size(NAMES)]);
}

// Deals the cards of one edition out in memory, then writes down what each collector got. Print
// counts are written card by card during the dealing, but holdings and profiles wait until it is
// over, since a profile carries the sums of its holdings.
class Collectors {
 public:
  Collectors(const Edition& edition, Documents& documents)
      : edition(edition),
        documents(documents),
        now(std::int64_t(Engine::UtcNow().UnixSeconds())),
        holdings(COLLECTOR_COUNT) {}

  void Fill() {
    // The first edition is told by its address, so the constructor must be given an element of
    // Editions() and not a copy. Where marlows stays empty, Marlow gets seats and draws cards like
    // the others.
    if (&edition == &Editions().front()) marlows = MarlowsCards(edition, now);
    // Each collector has as many seats as packs opened: whoever opens more gets more.
    for (int collector = 0; collector < COLLECTOR_COUNT; ++collector)
      if (collector != MARLOW || marlows.empty())
        seats.insert(seats.end(), 4 + Chance(UserName(collector)).Pick("seats", 20), collector);
    // Cards and collectors are written in the order in which the tables keep them, which is faster.
    for (int card : InOrder(int(edition.Cards.size()), [&](int card) { return edition.Cards[card].Id; }))
      HandOut(card);
    // These ids sort as text, so "profile-10" comes before "profile-2".
    for (int collector : InOrder(COLLECTOR_COUNT, [&](int collector) { return ProfileId(collector); }))
      PutDown(collector);
  }

 private:
  struct Owned {
    int Card;
    Holding Is;
  };

  template <class IdOf>
  static std::vector<int> InOrder(int count, IdOf idOf) {
    std::vector<int> places(count);
    std::iota(places.begin(), places.end(), 0);
    std::ranges::sort(places, {}, idOf);
    return places;
  }

  std::string ProfileId(int collector) const {
    return fmt::format("{}profile-{}", edition.Prefix, collector + 1);
  }

  void HandOut(int place) {
    const Card& card = edition.Cards[place];
    // The seed comes from the card's own id, so who gets a card doesn't depend on the order in
    // which cards are dealt.
    std::minstd_rand lots(Chance(card.Id).Hash("holders"));
    int copies = RARITIES[card.Parallel].CopiesMade;
    // The product is cut to a whole number, and at least one copy is left: 100 copies become 7,
    // and 10 become 1 instead of 0.
    if (card.Set > 0 || marlows.empty()) copies = std::max(1, int(copies * OLDER_SETS));

    std::vector<int> counts(COLLECTOR_COUNT);
    int made = 0;
    auto give = [&](int collector) { ++counts[collector], ++made; };
    // Marlow's copies count towards the number made, so the others share what is left. If he has
    // as many as there are to be made, the loop below deals none.
    if (!marlows.empty()) made = marlows[place].Count;
    if (std::ranges::count(JUNOS_CARDS, card.Image)) give(JUNO);
    while (made < copies) give(seats[lots() % seats.size()]);

    // A card that Marlow only wishes for is kept too, with a count of 0.
    if (!marlows.empty() && (marlows[place].Count || marlows[place].IsWishlisted))
      holdings[MARLOW].push_back({place, marlows[place]});
    // Cards dealt by lot were acquired at least one day and less than 501 days ago. The cast keeps
    // the subtraction signed.
    for (int collector = 0; collector < COLLECTOR_COUNT; ++collector)
      if (int count = counts[collector])
        holdings[collector].push_back({place,
                                       {.Count = count,
                                        .Acquired = now - DAY - std::int64_t(lots()) % (500 * DAY),
                                        .IsTradelisted = count > 2}});
    documents.Tables().Run("INSERT OR REPLACE INTO prints VALUES (?, ?, 0)", card.Id, made);
  }

  // Where few copies are made, every double is for trade. Whoever has none offers a few single cards.
  static void OfferWhatIsThere(std::vector<Owned>& cards) {
    constexpr std::size_t MOST_SINGLES = 3;
    for (Owned& owned : cards) owned.Is.IsTradelisted = owned.Is.Count > 1;
    if (std::ranges::any_of(cards, [](const Owned& owned) { return owned.Is.IsTradelisted; })) return;
    // The step spreads the offers over the list and keeps them to three at most: ten cards give a
    // step of 4 and places 0, 4 and 8. Adding 1 keeps the step above 0 when there are fewer than
    // three cards.
    for (std::size_t place = 0; place < cards.size(); place += cards.size() / MOST_SINGLES + 1)
      cards[place].Is.IsTradelisted = true;
  }

  void PutDown(int collector) {
    const std::string id = ProfileId(collector);
    int copies = 0, score = 0;
    // This replaces the marks that HandOut set for counts above 2.
    if (marlows.empty()) OfferWhatIsThere(holdings[collector]);
    for (const Owned& owned : holdings[collector]) {
      PutHolding(documents.Tables(), id, edition.Cards[owned.Card].Id, owned.Is);
      copies += owned.Is.Count;
      score += owned.Is.Count * RARITIES[edition.Cards[owned.Card].Parallel].CopyValue;
    }
    json::object profile = Profile(collector);
    profile["data"] = {{"collection_value_total", score},
                       {"collectible_instance_count", copies},
                       {"profile_tags", json::array()}};
    documents.Put(PROFILES, edition.Key, profile);
  }

  json::object Profile(int collector) const {
    const std::string name = UserName(collector);
    // The lots go by the user name, which has no edition in it, so a user draws from the same lots
    // in each edition.
    const Chance lots(name);
    json::object profile =
        NewProfile(ProfileId(collector),
                   Engine::DateTime::FromUnixSeconds(double(now - DAY * (30 + lots.Pick("since", 900)))));
    profile["coins"] = collector == MARLOW ? MARLOWS_COINS : 500 + lots.Pick("coins", 40000);
    profile["gems"] = collector == MARLOW ? MARLOWS_GEMS : lots.Pick("gems", 3000);
    profile["user"] = {
        {"id", fmt::format("user-{}", collector + 1)},     {"user_name", name}, {"auth_type", "venzo"},
        {"email", fmt::format("{}@corvid.example", name)}, {"email_on", true},  {"verified", true}};
    profile["favorite_affiliation_id"] = edition.Teams[lots.Pick("team", int(edition.Teams.size()))].Id;
    profile["trader_rating"] = collector == JUNO ? 4.9 : 3.5 + lots.Pick("rating", 16) / 10.0;
    profile["trader_rating_count"] = collector == JUNO ? 212 : 1 + lots.Pick("trades", 300);
    profile["email_opt_in"] = true;
    // The first FREE_AVATARS collectors get an avatar by their place, the rest by lot. NewProfile
    // must have made "customization_instance" an object already.
    profile["customization_instance"].as_object()["avatar"] =
        AvatarId(collector < FREE_AVATARS ? collector : lots.Pick("avatar", FREE_AVATARS));
    return profile;
  }

  const Edition& edition;
  Documents& documents;
  std::int64_t now;
  // Runs parallel to edition.Cards, so both are read with the same place.
  std::vector<Holding> marlows;  // settled in one edition, by lot in the others
  // Holds a collector's number once per seat, so a random place in it favours whoever has more
  // seats.
  std::vector<int> seats;
  std::vector<std::vector<Owned>> holdings;
};

// Collectors are made only once. From then on they are users like any other, and their things are theirs.
void FillCollectors(Documents& documents) {
  MakeHoldings(documents.Tables());
  // A single profile is enough for an edition to be passed over as a whole.
  for (const Edition& edition : Editions())
    if (documents.Count(PROFILES, edition.Key, {}) == 0) Collectors(edition, documents).Fill();
}

}  // namespace

const Theme COLLECTORS{"collectors", 1, FillCollectors, nullptr};

}  // namespace Sandbox::World
