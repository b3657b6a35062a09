// Offers: the life of a trade.
#include "sandbox/services/trading/Offers.h"

#include <algorithm>
#include <fmt/format.h>

#include "engine/base/Crypto.h"
#include "sandbox/Times.h"
#include "sandbox/accounts/Relations.h"
#include "sandbox/assets/Chance.h"
#include "sandbox/books/Books.h"
#include "sandbox/world/Checklists.h"
#include "sandbox/world/Collectors.h"

namespace Sandbox {
namespace {

// Propose checks an offer, stores it as a pending trade and sets its expiry and, for a sample
// collector, the time of their answer. Accept repeats the checks, as cards and relations may have
// changed since, hands over both sides and leaves the final state to Close. Expiry, refusal and
// voiding end in Close too, which also cancels both timers. When an offer answers an earlier one,
// a "countered" record keeps what that was worth to its maker, and AnswerOffer measures the new
// offer by it.
constexpr int MOST_COPIES = 9, MOST_OF_ONE_FOR_ONE = 500;

std::string TextAt(const json::object& trade, std::string_view key) {
  return std::string(trade.at(key).as_string());
}

bool IsOpen(const json::object& trade) {
  return trade.at("trade_state").as_string() == PENDING;
}

const json::object& SideOf(const json::object& trade, const char* side) {
  return trade.at(side).at("definition_ids").as_object();
}

// A side has nine copies at most. Only one card for one other may change hands in bulk.
void CheckSides(const TradeOffer& offer) {
  // The sizes count different cards, not copies. So 500 copies of one card for 500 of another
  // pass, while two different cards on one side bring the limit for both sides down to 9.
  const bool isBulk = offer.Given.size() == 1 && offer.Wanted.size() == 1;
  for (const json::object* side : {&offer.Given, &offer.Wanted}) {
    int copies = 0;
    for (const auto& [card, amount] : *side) {
      if (AmountOf(amount) == 0) throw Refusal(MODEL_VALIDATION, "A card is offered once or more.");
      copies += AmountOf(amount);
    }
    if (copies == 0) throw Refusal(MODEL_VALIDATION, "Both sides have to give something.");
    if (copies > (isBulk ? MOST_OF_ONE_FOR_ONE : MOST_COPIES))
      throw Refusal(MODEL_VALIDATION, "This is more than a trade may hold.");
  }
}

bool HasAll(Call& call, const std::string& profile, const json::object& cards) {
  // The query looks for what is lacking. The left join keeps wanted cards that the profile has
  // never held, and their count reads as 0, so a row means that some card falls short and no row
  // means that all are there. An empty list always passes.
  return !call.All()
              .Tables()
              .Run(
                  "SELECT 1 FROM json_each(?) AS wanted LEFT JOIN holdings ON profile = ? AND card = "
                  "wanted.key WHERE ifnull(count, 0) < wanted.value",
                  json::serialize(cards), profile)
              .Next();
}

void CheckCards(Call& call, const std::string& profile, const json::object& cards) {
  if (!HasAll(call, profile, cards))
    throw Refusal(DOESNT_OWN_CARDS, "One of you doesn't have all of these cards.");
  // Runs after the amounts were checked, so a missing card is reported as missing. In SQLite,
  // CROSS JOIN also fixes the order: the few wanted cards are gone through first, and the tables
  // are searched for each.
  const bool isHeldBack =
      call.All()
          .Tables()
          .Run(
              "SELECT 1 FROM json_each(?) AS wanted CROSS JOIN cards ON cards.app = ? AND cards.id = "
              "wanted.key CROSS JOIN holdings ON profile = ? AND card = wanted.key WHERE locked OR "
              "ifnull(untradable, 0)",
              json::serialize(cards), call.Edition(), profile)
          .Next();
  if (isHeldBack) throw Refusal(CARDS_NOT_FREE, "Some of these cards are locked, or can't be traded.");
}

// Looks at amounts only. A card that was locked after the offer doesn't make the trade void, but
// CheckCards still stops its acceptance.
bool StillHolds(Call& call, const json::object& trade) {
  return HasAll(call, TextAt(trade, "from_id"), SideOf(trade, "from_collectibles")) &&
         HasAll(call, TextAt(trade, "to_id"), SideOf(trade, "to_collectibles"));
}

// Adds up copies times the bonus of each card's parallel: 3 copies at a bonus of 20 make 60. A
// card that isn't found, or whose parallel has no document or bonus, adds nothing.
int CollectionValue(Call& call, const json::object& cards) {
  Rows sum = call.All().Tables().Run(
      "SELECT ifnull(sum(given.value * (document ->> 'collection_value_bonus')), 0) FROM json_each(?1) AS "
      "given CROSS JOIN cards ON cards.app = ?2 AND cards.id = given.key CROSS JOIN documents AS d ON "
      "collection = "
      "'parallels' AND d.app = ?2 AND d.id = parallel_id",
      json::serialize(cards), call.Edition());
  // A sum without grouping gives exactly one row, also for no cards, so the result of Next needs
  // no test.
  sum.Next();
  return int(sum.Number(0));
}

// ---- Counter-offers

// A counter-offer takes the place of the offer that it answers. What that was worth to its maker stays, less
// what they have promised to add, and so does the best card that they asked for.
void KeepCountered(Call& call, json::object& trade, const std::string& maker) {
  // A new trade has no maker yet, and whoever replaces an offer of their own counters nobody.
  // Neither changes the record.
  if (!trade.contains("from_id") || TextAt(trade, "from_id") != maker) return;
  Call theirs = call.As(maker);
  const json::value* promised = trade.if_contains("promised");
  // ValueOf judges for the acting profile, hence the call as the maker. If they gave 10 and asked
  // for 30, the offer was worth 20 to them; with 5 promised, 15 is kept.
  const double worth = ValueOf(theirs, trade) - (promised ? promised->to_number<double>() : 0);
  // Compares single copies, so a large amount of a cheap card doesn't win. The result is used
  // without a test for an empty side, which CheckSides doesn't let through.
  const auto best = std::ranges::max_element(SideOf(trade, "to_collectibles"), {}, [&](const auto& card) {
    return CollectionValue(call, json::object{{card.key(), 1}});
  });
  trade["countered"] = {{"worth", worth}, {"best_card", best->key()}};
}

bool HasFailed(const json::object& trade) {
  return !IsOpen(trade) && trade.at("trade_state").as_string() != ACCEPTED;
}

// Whoever got an offer that has failed may send it back unchanged, in a new trade, and that counts as a
// counter-offer. Only one does: not another while it waits, nor after it was accepted.
void KeepReturned(Call& call, json::object& trade, const TradeOffer& offer) {
  for (const std::string& id :
       call.All()
           .Find(TRADES, call.Edition(), {.Filter = {{"from_id", offer.To}, {"to_id", offer.From}}})
           .Ids) {
    json::object former = call.Get(TRADES, id);
    const json::value* returned = former.if_contains("returned_in");
    // The sides have to match crosswise: what was given then is wanted now. A former offer that
    // was returned before counts again only if that return has failed as well.
    if (SideOf(former, "from_collectibles") != offer.Wanted ||
        SideOf(former, "to_collectibles") != offer.Given || !HasFailed(former) ||
        (returned && !HasFailed(call.Get(TRADES, std::string(returned->as_string())))))
      continue;
    former["returned_in"] = trade.at("id");
    call.Put(TRADES, former);
    // The search took only trades made by offer.To, so KeepCountered is sure to set the record
    // read on the next line. The former trade was stored before, so the record goes into the new
    // trade alone.
    KeepCountered(call, former, offer.To);
    trade["countered"] = former.at("countered");
    return;
  }
}

// Who has made an offer loses as much again for the card that they wanted most. Others lose nothing.
double LeastWorth(const json::object& trade) {
  const json::value* own = trade.if_contains("countered");
  const bool bringsBest =
      own && SideOf(trade, "from_collectibles").contains(own->at("best_card").as_string());
  // If the former offer was worth -20 to its maker, one that brings the best card may go down to
  // -20. If it was worth 15, the bound is still 0, not 15.
  return bringsBest ? std::min(0., own->at("worth").to_number<double>()) : 0;
}

// ---- Sample collectors answer by themselves

// A sample collector accepts an offer that can be carried out and is worth it to them.
void AnswerOffer(Call& call, const std::string& id) {
  json::object trade = call.Get(TRADES, id);
  // The trade may have been closed since the answer was planned.
  if (!IsOpen(trade)) return;
  if (!StillHolds(call, trade)) return Close(call, trade, VOIDED);
  if (ValueOf(call, trade) < LeastWorth(trade)) return Close(call, trade, DECLINED);
  // Accept checks more than StillHolds, such as locked cards and blocks. What it refuses becomes a
  // declined offer instead of one that stays open.
  try {
    Accept(call, trade);
  } catch (const Refusal&) {
    Close(call, trade, DECLINED);
  }
}

const Moment OFFER_ANSWERED{"offer_answered", AnswerOffer};

void LetAnswer(Call& call, const std::string& receiver, const std::string& id) {
  constexpr int SLOWEST_MINUTES = 30;
  // Comes before the test of the receiver: in a counter-offer the receiver changes, and an answer
  // planned for the former one would otherwise still come.
  OFFER_ANSWERED.Cancel(call, id);
  if (!IsSampleCollector(call, receiver)) return;
  // Pick gives 0 to 29, so the answer takes 1 to 30 minutes. The trade's id and the time settle
  // the number.
  const int minutes = 1 + Chance(id).Pick(TimeText(call.Now()), SLOWEST_MINUTES);
  // The moment is set in the receiver's name, so that AnswerOffer values and accepts the trade as
  // they would.
  Call then = call.As(receiver);
  OFFER_ANSWERED.Set(then, id, call.Now() + Engine::TimeSpan::FromMinutes(minutes));
}

void Expire(Call& call, const std::string& id) {
  json::object trade = call.Get(TRADES, id);
  if (IsOpen(trade)) Close(call, trade, EXPIRED);
}

}  // namespace

const Moment OFFER_EXPIRES{"offer_expires", Expire};

bool IsSampleCollector(Call& call, std::string_view profile) {
  const std::optional<Account> account = Accounts(call.All()).OfProfile(call.Edition(), profile);
  return account && account->Kind == WITH_PASSWORD && account->PasswordHash.empty();
}

// Accept calls this as well, so a block or an erased account since the offer still prevents the
// trade. Trading with oneself gets the same refusal as an unknown partner.
void CheckPartner(Call& call, const std::string& partner) {
  const std::optional<Account> account = Accounts(call.All()).OfProfile(call.Edition(), partner);
  if (!account || partner == call.Profile())
    throw Refusal(PARTNER_NOT_FOUND, "There is no such collector to trade with.");
  if (account->Kind == ERASED) throw Refusal(PARTNER_UNABLE_TO_TRADE, "This collector can't trade any more.");
  const Relations relations(call.All());
  if (relations.Has(partner, IGNORES, call.Profile()))
    throw Refusal(PARTNER_BLOCKED_YOU, "This collector has blocked you.");
  if (relations.Has(call.Profile(), IGNORES, partner))
    throw Refusal(YOU_BLOCKED_PARTNER, "You have blocked this collector.");
}

void Propose(Call& call, json::object& trade, TradeOffer offer) {
  offer.From = call.Profile();
  CheckPartner(call, offer.To);
  CheckSides(offer);
  CheckCards(call, offer.From, offer.Given);
  CheckCards(call, offer.To, offer.Wanted);

  const std::string id = TextAt(trade, "id");
  // Has to run before the loop below, as KeepCountered reads the former offer from the trade that
  // the loop overwrites.
  trade.contains("from_id") ? KeepCountered(call, trade, offer.To) : KeepReturned(call, trade, offer);
  // A counter-offer keeps the comments and the first created_at of its trade. Other fields of a
  // new trade replace the old ones, including the state.
  for (auto& [key, value] : NewTrade(id, offer, call.Now()))
    if (key != "comments" && !(key == "created_at" && trade.contains(key))) trade[key] = value;
  call.Put(TRADES, trade);
  OFFER_EXPIRES.Set(call, id, call.Now() + Engine::TimeSpan::FromHours(HOURS_TO_ANSWER));
  LetAnswer(call, offer.To, id);
  call.Push(offer.To, PushKind::trade_received,
            {"An offer for you", call.ActingAccount().Name + " would like to trade.", "trade"});
}

void Accept(Call& call, json::object& trade) {
  const std::string proposer = TextAt(trade, "from_id"), source = "trade/" + TextAt(trade, "id");
  const json::object &given = SideOf(trade, "from_collectibles"), &wanted = SideOf(trade, "to_collectibles");
  CheckPartner(call, proposer);
  // Comes before CheckCards, so that missing cards are reported as a void trade and not as a lack
  // of cards.
  if (!StillHolds(call, trade)) throw Refusal(TRADE_VOIDED, "Some of these cards are gone.");
  CheckCards(call, proposer, given);
  CheckCards(call, call.Profile(), wanted);
  // HandOver takes cards from the acting profile, so the proposer's side needs a call in their
  // name.
  Call other = call.As(proposer);
  other.HandOver(given, call.Profile(), source, DOESNT_OWN_CARDS);
  call.HandOver(wanted, proposer, source, DOESNT_OWN_CARDS);
  Close(call, trade, ACCEPTED);
  call.Did(Deed::TradeAccepted, {TextAt(trade, "id")});
  other.Did(Deed::TradeAccepted, {TextAt(trade, "id")});
}

void Close(Call& call, json::object& trade, std::string_view state) {
  const std::string id = TextAt(trade, "id"), proposer = TextAt(trade, "from_id");
  trade["trade_state"] = state;
  trade["trade_state_id"] = Engine::NewGuid();
  trade["modified_at"] = TimeText(call.Now());
  trade["finalized_by"] = call.Profile();
  trade["finalized_by_type"] = "profile";
  call.Put(TRADES, trade);
  OFFER_EXPIRES.Cancel(call, id);
  OFFER_ANSWERED.Cancel(call, id);
  // Offers that expire or become void end without a message to the proposer.
  if (state != ACCEPTED && state != DECLINED) return;
  const bool isYes = state == ACCEPTED;
  call.Push(
      proposer, isYes ? PushKind::trade_accepted : PushKind::trade_declined,
      {isYes ? "Your offer was accepted" : "Your offer was declined",
       call.ActingAccount().Name + (isYes ? " has traded with you." : " would rather not trade."), "trade"});
}

void CloseVoid(Call& call) {
  const Query open{.Filter = {{"trade_state", PENDING}},
                   .Where = "(ROW.from_id = :me OR ROW.to_id = :me)",
                   .Values = {{":me", json::string(call.Profile())}}};
  // Goes through offers both made and received, since cards that have left the collector may be
  // missing from either.
  for (const std::string& id : call.All().Find(TRADES, call.Edition(), open).Ids)
    if (json::object trade = call.Get(TRADES, id); !StillHolds(call, trade)) Close(call, trade, VOIDED);
}

double ValueOf(Call& call, const json::object& trade) {
  const int given = CollectionValue(call, SideOf(trade, "from_collectibles")),
            wanted = CollectionValue(call, SideOf(trade, "to_collectibles"));
  // What one side gains, the other loses: with 30 given and 10 wanted, the offer is worth 20 to
  // its receiver and -20 to its maker.
  return trade.at("from_id").as_string() == call.Profile() ? wanted - given : given - wanted;
}

}  // namespace Sandbox
