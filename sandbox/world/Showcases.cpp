// Showcases: the curated collections, cards that collectors have put together under a name.
#include "sandbox/world/Showcases.h"

#include <algorithm>
#include <fmt/format.h>

#include "engine/base/Time.h"
#include "sandbox/Times.h"
#include "sandbox/assets/Chance.h"
#include "sandbox/assets/Parallels.h"
#include "sandbox/world/Editions.h"
#include "sandbox/world/Marlow.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

// Fills each edition with sample curated collections: six written out by hand, then one drawn by
// lot for each collector from 3 to 59. Fill describes them, Choose picks their cards, and Add
// numbers them by a running count and stores them with their likes. The order of calls in Fill
// therefore decides the ids, and one that is already stored with a date is passed over. The likes
// are kept as relations between profiles and not in the document.
constexpr int MARLOWS_NUMBER = 1, COLLECTORS_WITH_ONE = 60, MOST_LIKES = 40, GOLD = 6;

struct Showcase {
  int Owner = MARLOWS_NUMBER;  // collectors go by the number in their profile's id
  std::string Name;
  std::vector<std::string> Cards;
  std::string Featured = {};
  int Likes = 0;
  bool MarlowLikes = false;
};

class Showcases {
 public:
  Showcases(const Edition& edition, Documents& documents) : edition(edition), documents(documents) {}

  // The six showcases written out here take numbers 1 to 6, so owner 3 gets collection-7 and owner
  // 59 gets collection-63. One inserted further up would shift the ids of those after it.
  void Fill() {
    const auto newest = [](const Card& card) { return card.Set == 0; };
    const auto golden = [](const Card& card) { return card.Parallel == GOLD; };
    Add(Marlows("My favourites", 32, newest, 12));
    Add({.Owner = 2,
         .Name = "All in gold",
         .Cards = Choose("All in gold", 18, golden),
         .Likes = 34,
         .MarlowLikes = true});
    Add(Marlows("Golden shelf", MOST_CARDS_IN_COLLECTION, golden, 3));
    Add(Marlows("Night games", 9, [](const Card& card) { return card.Number % 7 == 0; }, 0));
    Showcase unfinished =
        Marlows("Still looking", 6, [](const Card& card) { return card.Parallel > GOLD; }, 0);
    // Marlows features the first card. Cleared here, it stays empty, because Add chooses a
    // featured card for other owners but not for Marlow.
    unfinished.Featured.clear();
    Add(std::move(unfinished));
    Add({.Name = "For the weekend"});
    for (int owner = 3; owner < COLLECTORS_WITH_ONE; ++owner) Add(ByLot(owner));
  }

 private:
  std::string Profile(int number) const { return fmt::format("{}profile-{}", edition.Prefix, number); }

  // Takes up to count of the cards that fit, in an order made by hashing the name with each card's
  // id. Two names thus shuffle the same cards differently. If fewer cards fit, the list is
  // shorter, and it may be empty.
  std::vector<std::string> Choose(const std::string& name, int count,
                                  const std::function<bool(const Card&)>& fits) const {
    std::vector<const Card*> cards;
    for (const Card& card : edition.Cards)
      if (fits(card)) cards.push_back(&card);
    std::ranges::sort(cards, {}, [&](const Card* card) { return Chance(card->Id).Hash(name); });
    std::vector<std::string> ids;
    for (const Card* card : cards)
      if (int(ids.size()) < count) ids.push_back(card->Id);
    return ids;
  }

  Showcase Marlows(const std::string& name, int count, const std::function<bool(const Card&)>& fits,
                   int likes) const {
    Showcase showcase{.Name = name, .Cards = Choose(name, count, fits), .Likes = likes};
    if (!showcase.Cards.empty()) showcase.Featured = showcase.Cards.front();
    return showcase;
  }

  // A drawn showcase is about a team, a parallel or a set.
  Showcase ByLot(int owner) const {
    const Chance lots("showcase of " + Profile(owner));
    const int team = lots.Pick("team", int(edition.Teams.size()));
    const int parallel = lots.Pick("parallel", int(std::size(RARITIES)));
    const int set = lots.Pick("set", int(edition.Sets.size()));
    Showcase showcase{
        .Owner = owner, .Likes = lots.Pick("likes", MOST_LIKES), .MarlowLikes = lots.Pick("Marlow", 4) == 0};
    std::function<bool(const Card&)> fits;
    switch (lots.Pick("theme", 3)) {
      case 0:
        showcase.Name = fmt::format("{} for ever", edition.Teams[team].Nickname);
        fits = [=, this](const Card& card) { return edition.Players[card.Player].Team == team; };
        break;
      case 1:
        showcase.Name = fmt::format("A wall of {}", PARALLELS[parallel].Name);
        fits = [=](const Card& card) { return card.Parallel == parallel; };
        break;
      default:
        showcase.Name = fmt::format("The best of {}", edition.Sets[set].Name);
        fits = [=](const Card& card) { return card.Set == set; };
    }
    // Gives 3 to 26 cards. The profile and not the showcase's name goes into the order, so two
    // owners with the same theme don't show the same choice.
    showcase.Cards = Choose(Profile(owner), 3 + lots.Pick("size", 24), fits);
    return showcase;
  }

  // A showcase that is there already belongs to its owner, and stays as it is.
  void Add(Showcase showcase) {
    // The count goes up before the check for a stored showcase, so those passed over still use up
    // their number.
    const std::string id = fmt::format("{}collection-{}", edition.Prefix, ++count);
    // Older files hold two showcases that are nothing but a name.
    const auto held = documents.Get(CURATED_COLLECTIONS, edition.Key, id);
    // A document without "created_at" is written anew under the same id.
    if (held && held->contains("created_at")) return;
    if (showcase.Featured.empty() && showcase.Owner != MARLOWS_NUMBER && !showcase.Cards.empty())
      showcase.Featured = showcase.Cards.front();

    const Engine::DateTime now = Engine::UtcNow();
    const Chance lots(id);
    // The age is 2 to 301 days, and the change is drawn below it: with an age of 10 it lies 0 to 9
    // days back, so it comes after the creation.
    const int age = 2 + lots.Pick("age", 300);
    json::object document{
        {"id", id},
        {"owner_profile_id", Profile(showcase.Owner)},
        {"name", showcase.Name},
        {"created_at", TimeText(now - Engine::TimeSpan::FromDays(age))},
        {"modified_at", TimeText(now - Engine::TimeSpan::FromDays(lots.Pick("change", age)))},
        {"collectible_definition_ids", json::array(showcase.Cards.begin(), showcase.Cards.end())}};
    if (!showcase.Featured.empty()) document["featured"] = showcase.Featured;
    documents.Put(CURATED_COLLECTIONS, edition.Key, document);

    Relations relations(documents);
    // The likers are the collectors numbered right after the owner: owner 2 with 34 likes gets 3
    // to 36. That leaves out both the owner and Marlow, whose like is set on its own below.
    for (int liker = 0; liker < showcase.Likes; ++liker)
      relations.Set(Profile(showcase.Owner + 1 + liker), LIKES, id, true);
    if (showcase.MarlowLikes) relations.Set(Profile(MARLOWS_NUMBER), LIKES, id, true);
  }

  const Edition& edition;
  Documents& documents;
  int count = 0;
};

void FillShowcases(Documents& documents) {
  for (const Edition& edition : Editions()) Showcases(edition, documents).Fill();
}

}  // namespace

const Theme SHOWCASES{"showcases", 1, FillShowcases, nullptr};

}  // namespace Sandbox::World
