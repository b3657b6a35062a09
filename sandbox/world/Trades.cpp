// Trades: those that Marlow has had and has going on, in every state, and what the other collectors wish for.
#include "sandbox/world/Trades.h"

#include <algorithm>
#include <fmt/format.h>

#include "engine/base/Crypto.h"
#include "engine/base/Time.h"
#include "sandbox/Times.h"
#include "sandbox/assets/Chance.h"
#include "sandbox/world/Collectors.h"
#include "sandbox/world/Holdings.h"
#include "sandbox/world/Marlow.h"
#include "sandbox/world/Theme.h"

namespace Sandbox {
namespace {

// Lists the cards that the giver holds, neither locked nor favorited, and that the receiver has
// none of; a card without an untradable mark counts as tradable. CROSS JOIN makes SQLite go
// through the giver's holdings first and look up each card. DrawSide picks by position, so without
// the order by card equal holdings could lead to different offers.
std::vector<std::string> CardsToGive(Documents& documents, const std::string& edition,
                                     const std::string& giver, const std::string& receiver) {
  std::vector<std::string> cards;
  for (Rows rows = documents.Tables().Run(
           "SELECT card FROM holdings CROSS JOIN cards ON cards.app = ?1 AND cards.id = card WHERE profile = "
           "?2 AND "
           "count > 0 AND NOT locked AND NOT favorited AND NOT ifnull(untradable, 0) AND card NOT IN (SELECT "
           "card FROM holdings WHERE profile = ?3 AND count > 0) ORDER BY card",
           edition, giver, receiver);
       rows.Next();)
    cards.emplace_back(rows.Text(0));
  return cards;
}

// A side has one to three cards.
json::object DrawSide(std::vector<std::string> cards, const Chance& lots, const std::string& side) {
  json::object drawn;
  // A Pick of 2 allows three cards. The loop ends early when the list runs out: two cards then
  // give a side of two, and no cards give an empty side, which Put refuses.
  for (int left = 1 + lots.Pick(side, 3); left > 0 && !cards.empty(); --left) {
    const auto card = cards.begin() + lots.Pick(fmt::format("{} {}", side, left), int(cards.size()));
    drawn[*card] = 1;
    // A drawn card leaves the list, so it can't come up twice and the next lot is among those
    // left.
    cards.erase(card);
  }
  return drawn;
}

}  // namespace

// Each call makes a new trade_state_id, even for the same offer.
json::object NewTrade(const std::string& id, const TradeOffer& offer, Engine::DateTime at) {
  return {{"id", id},
          {"trade_state", PENDING},
          {"trade_state_id", Engine::NewGuid()},
          {"created_at", TimeText(at)},
          {"modified_at", TimeText(at)},
          {"expires_at", TimeText(at + Engine::TimeSpan::FromHours(HOURS_TO_ANSWER))},
          {"from_id", offer.From},
          {"from_type", "profile"},
          {"to_id", offer.To},
          {"to_type", "profile"},
          {"from_collectibles", {{"definition_ids", offer.Given}}},
          {"to_collectibles", {{"definition_ids", offer.Wanted}}},
          {"comments", json::array()}};
}

json::object NewComment(std::string_view commenter, std::string_view text, Engine::DateTime at) {
  return {{"created_at", TimeText(at)},
          {"modified_at", TimeText(at)},
          {"commenter", commenter},
          {"comment", text},
          {"flagged", false}};
}

// The second list swaps the two collectors. What is given is missing from the receiver and what is
// wanted is missing from the proposer, so no card can stand on both sides.
TradeOffer DrawOffer(Documents& documents, const std::string& edition, const std::string& from,
                     const std::string& to, const Chance& lots) {
  return {.From = from,
          .To = to,
          .Given = DrawSide(CardsToGive(documents, edition, from, to), lots, "given"),
          .Wanted = DrawSide(CardsToGive(documents, edition, to, from), lots, "wanted")};
}

namespace World {
namespace {

constexpr int JUNOS_NUMBER = 2, FIRST_PARTNER = 5, LAST_KNOWN = 298;
constexpr int COPPER = 1;  // among the RARITIES

struct SampleTrade {
  std::string_view State;
  bool IsMarlows;  // who proposed it
  double HoursAgo;
  const char *Proposer = nullptr, *Receiver = nullptr;  // what they said
  int Promised = 0;                                     // the value of what the proposer would add
};
// A row's position decides its trade id, its partner and its draw. A row put in between would
// shift those after it, while Put keeps what is stored under the old ids. Pending rows have to be
// younger than HOURS_TO_ANSWER, or their expiry would already lie in the past.
constexpr SampleTrade SAMPLE_TRADES[] = {
    {PENDING, true, 2, "I have two more of these, if you like."},
    {PENDING, false, 3},
    {PENDING, true, 5},
    {PENDING, false, 9, "Would this be fair?", "Let me sleep on it."},
    {ACCEPTED, true, 26, nullptr, "A pleasure, as always."},
    {EXPIRED, false, 30},
    {DECLINED, true, 33, nullptr, "Sorry, that one stays with me."},
    {ACCEPTED, false, 50, "My last one, but you need it more."},
    {CANCELED, true, 56},
    {VOIDED, false, 70},
    {ACCEPTED, true, 98},
    {DECLINED, false, 120, "Any chance?", "Not this week."},
    {EXPIRED, true, 150},
    {ACCEPTED, false, 170},
    {ACCEPTED, true, 215},
    {CANCELED, false, 260, "I've found one elsewhere."},
    {DECLINED, true, 300},
    {ACCEPTED, true, 350, "For your gold row."},
    {EXPIRED, false, 400},
    {ACCEPTED, false, 470},
    {DECLINED, false, 530},
    {ACCEPTED, true, 610},
    {CANCELED, true, 700},
    {ACCEPTED, false, 800, nullptr, "Thank you!"},
};

class Swaps {
 public:
  Swaps(const Edition& edition, Documents& documents) : edition(edition), documents(documents) {}

  void Fill() {
    const std::string marlow = MarlowsProfile(edition);
    for (int i = 0; i < int(std::size(SAMPLE_TRADES)); ++i) {
      const SampleTrade& sample = SAMPLE_TRADES[i];
      // Ids begin at trade-3 because the two offers made by hand below use trade-1 and trade-2. So
      // row 0 is trade-3 with profile-5, and row 1 is trade-4 with profile-12.
      const std::string partner = IdOf(FIRST_PARTNER + 7 * i),
                        id = fmt::format("{}trade-{}", edition.Prefix, i + 3);
      const std::string &from = sample.IsMarlows ? marlow : partner,
                        &to = sample.IsMarlows ? partner : marlow;
      Put(id, DrawOffer(documents, edition.Key, from, to, Chance(id)), sample);
    }
    OfferInBulk();
    // Compares addresses, which works because FillTrades and this class pass the edition on by
    // reference; a copy would never match.
    if (&edition == &Editions().front()) OfferThreeForThree();
    for (int number = JUNOS_NUMBER; number <= LAST_KNOWN; ++number) Wish(IdOf(number));
  }

 private:
  std::string IdOf(int number) const { return fmt::format("{}profile-{}", edition.Prefix, number); }

  std::string CardOf(std::string_view image) const {
    return std::ranges::find(edition.Cards, image, &Card::Image)->Id;
  }

  // Juno's offer is the newest of Marlow's trades.
  void OfferThreeForThree() {
    TradeOffer offer{.From = IdOf(JUNOS_NUMBER), .To = MarlowsProfile(edition)};
    for (const char* image : {"penn-1", "lomax-9", "lisle-205"}) offer.Given[CardOf(image)] = 1;
    for (const char* image : {"lindqvist-71", "rowan-31", "adare-17"}) offer.Wanted[CardOf(image)] = 1;
    Put(edition.Prefix + "trade-1", offer,
        {PENDING, false, 1. / 3, "Lindqvist is the last Cobalt I need. Happy to add a Copper if you like.",
         nullptr, RARITIES[COPPER].CopyValue});
  }

  // A bulk trade swaps copies of one card for copies of another.
  void OfferInBulk() {
    TradeOffer offer{.From = IdOf(JUNOS_NUMBER + 1), .To = MarlowsProfile(edition)};
    const auto copies = [&](const std::string& profile, std::string_view except) -> json::object {
      // Takes the unlocked card with the most copies, the first by id among equals, and offers at
      // most four of them: seven copies give 4, three give 3.
      Rows most = documents.Tables().Run(
          "SELECT card, min(count, 4) FROM holdings WHERE profile = ? AND card != ? AND NOT locked ORDER BY "
          "count DESC, card",
          profile, except);
      most.Next();
      return {{most.Text(0), most.Number(1)}};
    };
    offer.Given = copies(offer.From, "");
    // The given side has a single card; leaving it out here keeps a card from being swapped for
    // itself.
    offer.Wanted = copies(offer.To, offer.Given.begin()->key());
    Put(edition.Prefix + "trade-2", offer, {PENDING, false, 1});
  }

  void Put(const std::string& id, const TradeOffer& offer, const SampleTrade& sample) {
    // A stored trade keeps whatever state it has reached, so filling again changes nothing in it.
    // A trade with an empty side isn't made at all.
    if (documents.Get(TRADES, edition.Key, id) || offer.Given.empty() || offer.Wanted.empty()) return;
    const Engine::DateTime at = Engine::UtcNow() - Engine::TimeSpan::FromHours(sample.HoursAgo);
    json::object trade = NewTrade(id, offer, at);
    trade["trade_state"] = sample.State;
    trade["promised"] = sample.Promised;
    // Taken after the last new key is in, since adding a key can move the values of a Boost.JSON
    // object and leave this reference dangling.
    json::array& comments = trade["comments"].as_array();
    if (sample.Proposer) comments.push_back(NewComment(offer.From, sample.Proposer, at));
    if (sample.Receiver)
      comments.push_back(NewComment(offer.To, sample.Receiver, at + Engine::TimeSpan::FromMinutes(20)));
    documents.Put(TRADES, edition.Key, trade);
    // Only a pending trade can still run out. The moment is read back from the trade's own text,
    // so both name the same time.
    if (sample.State == PENDING)
      OFFER_EXPIRES.Set(documents, {offer.To, edition.Key, {}}, id, TimeOf(trade["expires_at"]));
  }

  // Collectors wish for cards that they lack.
  void Wish(const std::string& profile) {
    constexpr int MOST_WISHES = 12;
    if (!documents.Tables().Run("SELECT 1 FROM holdings WHERE profile = ? AND count > 0", profile).Next())
      return;
    const Chance lots(profile);
    // A wish that collides with a row already there is dropped, so cards that are held stay
    // untouched and a card drawn twice counts once. A collector may end up with fewer wishes than
    // lots.
    for (int left = lots.Pick("wishes", MOST_WISHES); left > 0; --left)
      documents.Tables().Run(
          "INSERT INTO holdings VALUES (?, ?, 0, 0, 0, 0, 1, 0, 0) ON CONFLICT DO NOTHING", profile,
          edition.Cards[lots.Pick(fmt::format("wish {}", left), int(edition.Cards.size()))].Id);
  }

  const Edition& edition;
  Documents& documents;
};

// The offers and wishes go by the holdings, so those have to be filled before.
void FillTrades(Documents& documents) {
  for (const Edition& edition : Editions()) Swaps(edition, documents).Fill();
}

}  // namespace

const Theme TRADING{"trading", 1, FillTrades, nullptr};

}  // namespace World
}  // namespace Sandbox
