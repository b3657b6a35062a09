// Trades: a collector's offers and those made to them, with what the two say about each.
#include <algorithm>

#include "engine/base/Crypto.h"
#include "sandbox/Service.h"
#include "sandbox/UserText.h"
#include "sandbox/accounts/Profiles.h"
#include "sandbox/accounts/Relations.h"
#include "sandbox/assets/Chance.h"
#include "sandbox/services/trading/Offers.h"
#include "sandbox/world/Checklists.h"
#include "sandbox/world/Collectors.h"

namespace Sandbox {
namespace {

constexpr std::size_t LONGEST_COMMENT = 200;
constexpr int MOST_STARS = 5;

// ---- As they are answered

std::string OtherOf(const Call& call, const json::object& trade) {
  return std::string(
      trade.at(trade.at("from_id").as_string() == call.Profile() ? "to_id" : "from_id").as_string());
}

json::object SeenTrade(Call& call, json::object trade) {
  std::vector<std::string> cards;
  for (const char* side : {"from_collectibles", "to_collectibles"})
    for (const auto& [card, count] : trade.at(side).at("definition_ids").as_object())
      cards.emplace_back(card);
  const json::string me(call.Profile());
  trade["binder_definitions"] = json::parse(
      call.All().Texts(CARDS, call.Edition(), cards, CARD_COUNTS_AND_MARKS, {{":me", me}, {":owner", me}}));
  trade["other_profile"] = SeenProfile(call, OtherOf(call, trade));
  for (const char* own : {"ratings", "countered", "promised", "returned_in"}) trade.erase(own);
  return trade;
}

json::object Done(const json::object& trade) {
  return {{"count", 1}, {"id", trade.at("id")}};
}

// ---- Finding them

std::string AskedId(const Call& call) {
  const json::value id = call.Filter("id");
  return id.is_string() ? std::string(id.get_string()) : call.Text("id");
}

json::object OwnTrade(Call& call) {
  const std::optional<json::object> trade = call.All().Get(TRADES, call.Edition(), AskedId(call));
  if (!trade || (trade->at("from_id").as_string() != call.Profile() &&
                 trade->at("to_id").as_string() != call.Profile()))
    throw Refusal(TRADE_NOT_FOUND, "There is no such trade.");
  return *trade;
}

json::object OpenTrade(Call& call) {
  json::object trade = OwnTrade(call);
  const json::value& state = trade.at("trade_state");
  for (const auto& [closed, code] : {std::pair{CANCELED, TRADE_CANCELED},
                                     {EXPIRED, TRADE_EXPIRED},
                                     {DECLINED, TRADE_DECLINED},
                                     {VOIDED, TRADE_VOIDED},
                                     {ACCEPTED, TRADE_NOT_FOUND}})
    if (state.as_string() == closed) throw Refusal(code, "This trade has ended.");
  return trade;
}

// An open trade in which the acting profile has this role: the proposer, "from_id", or the receiver, "to_id".
json::object OpenTradeAs(Call& call, const char* role) {
  json::object trade = OpenTrade(call);
  if (trade.at(role).as_string() != call.Profile())
    throw Refusal(TRADE_NOT_FOUND, "The other side has to do this.");
  return trade;
}

json::value FindTrades(Call& call) {
  // A request that selects comments is about a single trade.
  const json::value* selected = call.Body().if_contains("select_fields");
  if (selected && selected->is_array() && std::ranges::count(selected->get_array(), json::value("comment")))
    return SeenTrade(call, OwnTrade(call));

  CloseVoid(call);
  Query query = call.Asked();
  query.Where = "(ROW.from_id = :me OR ROW.to_id = :me)";
  const Found found = call.All().Find(TRADES, call.Edition(), query);
  json::array trades;
  for (const std::string& id : found.Ids) trades.push_back(SeenTrade(call, call.Get(TRADES, id)));
  return {{"trades", std::move(trades)}, {"total_count", found.Total}};
}

json::value CountPending(Call& call) {
  CloseVoid(call);
  const json::object waiting = {{"to_id", json::string(call.Profile())}, {"trade_state", PENDING}};
  return {{"count", call.All().Count(TRADES, call.Edition(), {.Filter = waiting})}};
}

// ---- Changing them

json::object CardsIn(const json::value* cards) {
  if (cards && cards->is_object()) return cards->get_object();
  throw Refusal(MISSING_FIELD, "Both sides have to name cards with their counts.");
}

void AddComment(Call& call, json::object& trade, std::string_view text) {
  CheckUserText(call.GetSettings(), text,
                {.Longest = LONGEST_COMMENT, .TooLong = COMMENT_TOO_LONG, .BadWord = INAPPROPRIATE_COMMENT});
  trade["comments"].as_array().push_back(NewComment(call.Profile(), text, call.Now()));
  call.Did(Deed::Commented, {"trading"});
}

json::value CreateTrade(Call& call) {
  json::object trade = {{"id", Engine::NewGuid()}, {"comments", json::array()}};
  if (const std::string comment = call.Text("comment", ""); !comment.empty())
    AddComment(call, trade, comment);
  Propose(call, trade,
          {.To = call.Text("to_id", ""),
           .Given = CardsIn(call.Body().if_contains("from_definition_ids")),
           .Wanted = CardsIn(call.Body().if_contains("to_definition_ids"))});
  call.Did(Deed::TradeSent, {std::string(trade.at("id").as_string())});
  return SeenTrade(call, std::move(trade));
}

// Either side may change a trade, and then waits for the other's answer.
json::value UpdateTrade(Call& call) {
  json::object trade = OpenTrade(call);
  const json::value given = call.Filter("from_definition_ids"), wanted = call.Filter("to_definition_ids");
  if (call.Filter("to_id") != json::string(OtherOf(call, trade)))
    throw Refusal(PARTNER_NOT_FOUND, "A trade keeps its two collectors.");
  Propose(call, trade, {.To = OtherOf(call, trade), .Given = CardsIn(&given), .Wanted = CardsIn(&wanted)});
  return SeenTrade(call, std::move(trade));
}

json::value AcceptTrade(Call& call) {
  json::object trade = OpenTradeAs(call, "to_id");
  if (call.Filter("trade_state_id") != trade.at("trade_state_id"))
    throw Refusal(TRADE_NOT_FOUND, "This offer has changed: look at it again.");
  Accept(call, trade);
  return Done(trade);
}

json::value DeclineTrade(Call& call) {
  json::object trade = OpenTradeAs(call, "to_id");
  Close(call, trade, DECLINED);
  return Done(trade);
}

json::value CancelTrade(Call& call) {
  json::object trade = OpenTradeAs(call, "from_id");
  Close(call, trade, CANCELED);
  return Done(trade);
}

json::value CommentTrade(Call& call) {
  json::object trade = OwnTrade(call);
  CheckPartner(call, OtherOf(call, trade));
  AddComment(call, trade, call.Text("comment", ""));
  call.Put(TRADES, trade);
  return Done(trade);
}

// Each of the two collectors has one vote a trade. A later vote takes the place of the first.
json::value RateTrade(Call& call) {
  json::object trade = OwnTrade(call);
  const json::value* update = call.Body().if_contains("update_fields");
  const json::value* stars =
      update && update->is_object() ? update->get_object().if_contains("rating") : nullptr;
  if (!stars || !stars->is_int64() || stars->get_int64() < 1 || stars->get_int64() > MOST_STARS)
    throw Refusal(MODEL_VALIDATION, "A rating has one to five stars.");
  if (const json::string& state = trade.at("trade_state").as_string(); state != ACCEPTED && state != DECLINED)
    throw Refusal(MODEL_VALIDATION, "Only an offer that was answered can be rated.");

  json::object& ratings = trade.emplace("ratings", json::object()).first->value().as_object();
  json::object trader = call.Get(PROFILES, OtherOf(call, trade));
  const auto count = trader.at("trader_rating_count").to_number<std::int64_t>();
  const json::value* former = ratings.if_contains(call.Profile());
  const std::int64_t votes = former ? count : count + 1;
  const double sum = trader.at("trader_rating").to_number<double>() * double(count) +
                     double(stars->get_int64() - (former ? former->as_int64() : 0));
  trader["trader_rating"] = sum / double(votes);
  trader["trader_rating_count"] = votes;
  call.Put(PROFILES, trader);
  ratings[call.Profile()] = *stars;
  call.Put(TRADES, trade);
  return Done(trade);
}

void Trades(Service& service) {
  service.Post("trades", FindTrades);
  service.Get("trades/pending_count", CountPending);
  service.Post("trades/create", CreateTrade);
  service.Post("trades/update", UpdateTrade);
  service.Post("trades/accept", AcceptTrade);
  service.Post("trades/decline", DeclineTrade);
  service.Post("trades/cancel", CancelTrade);
  service.Post("trades/comment", CommentTrade);
  service.Post("trades/rate", RateTrade);
  service.Post("trades/trade_value", [](Call& call) -> json::value { return ValueOf(call, OwnTrade(call)); });
}

const ServiceFile TRADES_FILE{"trading", Trades};

// ---- What a day brings

// Only sample collectors make the day's offers: nobody who can sign in makes one without knowing.
std::string AnyPartner(Call& call, const Chance& lots) {
  Query query =
      ByName("", {.Where = "ROW.id NOT IN (SELECT target FROM relations WHERE profile = :me AND kind "
                           "= :ignores) AND ROW.id NOT IN (SELECT profile FROM relations WHERE "
                           "target = :me AND kind = :ignores)"});
  query.Values = {{":me", json::string(call.Profile())}, {":ignores", json::string(IGNORES)}};
  std::vector<std::string> ids = call.All().Find(PROFILES, call.Edition(), query).Ids;
  while (!ids.empty()) {
    const auto lot = ids.begin() + lots.Pick("partner", int(ids.size()));
    if (*lot != call.Profile() && IsSampleCollector(call, *lot)) return *lot;
    ids.erase(lot);
  }
  return {};
}

// Newcomers have nothing to trade yet, and get no offers. Nobody sends a second one while the first waits, or
// a day that comes again after a wrong clock would bring the same ones twice.
void BringOffer(Call& call, const Chance& lots) {
  const std::string from = AnyPartner(call, lots);
  const json::object waiting{{"from_id", from}, {"to_id", call.Profile()}, {"trade_state", PENDING}};
  if (from.empty() || call.Count(TRADES, {.Filter = waiting}) > 0) return;
  const TradeOffer offer = DrawOffer(call.All(), call.Edition(), from, call.Profile(), lots);
  if (offer.Given.empty() || offer.Wanted.empty()) return;
  Call partner = call.As(from);
  json::object trade = {{"id", Engine::NewGuid()}, {"comments", json::array()}};
  Propose(partner, trade, offer);
}

const Daily DAYS_OFFERS{"trade_offers", Daily::ForProfile, [](Call& call, const Chance& lots) {
                          if (!call.All().Get(PROFILES, call.Edition(), call.Profile()))
                            return;  // without the sample data there are no profiles
                          for (const char* offer : {"first", "second"})
                            BringOffer(call, Chance(std::to_string(lots.Hash(offer))));
                        }};

}  // namespace
}  // namespace Sandbox
