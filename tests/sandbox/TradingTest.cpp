// Trades: cards change hands whole or not at all, by rules that the server keeps itself.
#include <gmock/gmock.h>
#include <random>

#include "engine/base/Time.h"
#include "sandbox/accounts/Accounts.h"
#include "sandbox/accounts/Relations.h"
#include "sandbox/world/Collectors.h"
#include "sandbox/world/Trades.h"
#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {
using Engine::TimeSpan;

// Plays trades between sample collectors against a whole server and checks the codes, the states
// of the trades and the cards held afterwards. Offer and Act send requests through Ask, while
// Find, Number, Have and MakeReal reach into the server's data directly to prepare or inspect it.
// Time is moved by Wait and does not pass by itself in any amount that matters, so expiry and the
// answers of sample collectors are tested by waiting, listing the trades with an empty path, and
// then reading their states.
class TradingTest : public testing::Test {
 protected:
  static constexpr const char *MARLOW = "profile-1", *JUNO = "profile-2", *THIRD = "profile-3";

  // The clock belongs to the process and not to the server, so without this the hours waited here
  // would carry over into the next test.
  ~TradingTest() override { Engine::ResetClocks(); }

  static void Wait(double hours) { Engine::SetUtcNow(Engine::UtcNow() + TimeSpan::FromHours(hours)); }

  // Sends a request as this profile, and once more if its answer is lost.
  json::object Ask(const std::string& profile, const std::string& path, const json::value& body) {
    const Client client(server, profile);
    const Request request = client.Signed("POST", "trading://trades" + path, body);
    Answer answer = server.Handle(request);
    // The very same signed request goes out again, not a new one for the same act. The random test
    // relies on the server not carrying it out twice: a repeated create would leave an offer that
    // its list does not know.
    if (answer.Way == Delivery::Lost) answer = server.Handle(request);
    return json::parse(answer.Body).as_object();
  }
  int CodeOf(const json::object& answer) {
    const json::value* error = answer.if_contains("Error");
    return error ? int(error->at("venzo_code").as_int64()) : 0;
  }
  // The side named by from gives the cards in given and asks for those in wanted. Both map a
  // card's id to a number of copies, such as card-30 to 1.
  json::object Offer(const std::string& from, const std::string& to, const json::object& given,
                     const json::object& wanted, const char* comment = "") {
    return Ask(
        from, "/create",
        {{"to_id", to}, {"from_definition_ids", given}, {"to_definition_ids", wanted}, {"comment", comment}});
  }
  json::object Act(const std::string& profile, const std::string& path, const json::object& filter) {
    return Ask(profile, path, {{"filter_fields", filter}});
  }
  json::object Find(const std::string& id) {
    json::object trade;
    server.Do({MARLOW, "tide", {}}, [&](Call& call) { trade = call.Get(TRADES, id); });
    return trade;
  }

  std::int64_t Number(const std::string& sql) {
    std::int64_t number = 0;
    server.Do([&](Documents& documents) {
      if (Rows rows = documents.Tables().Run(sql); rows.Next()) number = rows.Number(0);
    });
    return number;
  }
  void Have(const std::string& profile, const std::string& card, int count) {
    server.Do({profile, "tide", {}},
              [&](Call& call) { call.Give({{"collectibles", {{card, count}}}}, "test"); });
  }
  // Gives a sample collector a password, which keeps them from answering trades by themselves.
  void MakeReal(const std::string& profile) {
    server.Do([&](Documents& documents) {
      // The account is read whole and stored back, so that only its password changes.
      Account account = Accounts(documents).OfProfile("tide", profile).value();
      account.PasswordHash = "unknown";
      Accounts(documents).Store(account);
    });
  }

  SampleFolder folder;
  Server server{TEST_SETTINGS, folder.Path};
};

TEST_F(TradingTest, NoCardAppearsOrVanishesAndEveryOfferEndsInOneState) {
  const std::string collectors[] = {MARLOW, JUNO, THIRD};
  // If one of the three answered by themselves, trades would end that the loop below has not
  // counted.
  for (const std::string& collector : collectors) MakeReal(collector);
  // Marlow starts with cards 30 and 33, Juno with 31 and 34, the third with 32 and 35, eight
  // copies of each. The total is taken only after this, since from here on cards may move but not
  // change in number.
  for (int card = 0; card < 6; ++card) Have(collectors[card % 3], "card-" + std::to_string(30 + card), 8);
  const std::int64_t copies = Number("SELECT sum(count) FROM holdings");

  // The fixed seed gives the same moves in each run, which the least counts expected below depend
  // on. An extra draw anywhere in the loop changes all moves after it.
  std::minstd_rand lots(24);
  const auto cards = [&] {
    return json::object{{"card-" + std::to_string(30 + lots() % 6), 1 + lots() % 3}};
  };
  std::vector<std::string> offers;
  std::map<std::string, int> done;
  for (int move = 0; move < 400; ++move) {
    const std::size_t who = lots() % 3;
    // The step is 1 or 2 round a ring of three, so nobody picks themselves: from 2 it leads to 0
    // or 1.
    const std::string &me = collectors[who], &other = collectors[(who + 1 + lots() % 2) % 3];
    if (lots() % 4 == 0) server.Fault("trading://*", {Trouble::AnswerLost});
    // Of eight kinds, 0 to 2 make an offer, 3 waits up to nine hours and then updates, 4 updates
    // at once, 5 cancels or declines, and 6 and 7 accept.
    const int kind = int(lots() % 8);
    if (offers.empty() || kind < 3) {
      const json::object answer = Offer(me, other, cards(), cards());
      if (CodeOf(answer) == 0) offers.emplace_back(answer.at("data").at("id").as_string());
      continue;
    }
    if (kind == 3) Wait(double(lots() % 10));
    // Picks among the four newest offers, or fewer if there are not yet four: of ten, index 9 down
    // to 6. Older ones are left alone and can expire.
    const std::string& id = offers[offers.size() - 1 - lots() % std::min<std::size_t>(offers.size(), 4)];
    const json::object trade = Find(id);
    // Whoever moves may have no part in this trade. The partner is then its maker, and the act
    // counts only if the server lets it through.
    const json::value& partner = trade.at(trade.at("from_id").as_string() == me ? "to_id" : "from_id");
    const std::pair<const char*, json::object> acts[] = {
        {"/update",
         {{"id", id}, {"to_id", partner}, {"from_definition_ids", cards()}, {"to_definition_ids", cards()}}},
        {"/cancel", {{"id", id}}},
        {"/decline", {{"id", id}}},
        {"/accept", {{"id", id}, {"trade_state_id", trade.at("trade_state_id")}}}};
    const auto& [path, filter] = acts[kind < 5 ? 0 : kind == 5 ? 1 + lots() % 2 : 3];
    if (CodeOf(Act(me, path, filter)) == 0) ++done[path];
  }
  EXPECT_THAT(done,
              testing::Each(testing::Field(&std::pair<const std::string, int>::second, testing::Ge(5))));
  // The check above says nothing of a path that never succeeded, as it has no entry; four entries
  // prove that each kind of act did.
  EXPECT_EQ(done.size(), 4u);

  // One hour past the limit, even an offer made by the last move has run out.
  Wait(HOURS_TO_ANSWER + 1);
  Act(MARLOW, "", {});
  std::map<std::string, int> ends;
  for (const std::string& id : offers) ++ends[std::string(Find(id).at("trade_state").as_string())];
  EXPECT_EQ(ends["pending"], 0);
  EXPECT_GT(ends["expired"], 5);
  EXPECT_EQ(ends["accepted"], done["/accept"]);
  EXPECT_EQ(ends["canceled"], done["/cancel"]);
  EXPECT_EQ(ends["declined"], done["/decline"]);
  // Each side gives and gets, once.
  EXPECT_EQ(Number("SELECT count(*) FROM ledger WHERE source LIKE 'trade/%'"), 4 * ends["accepted"]);
  EXPECT_EQ(Number("SELECT sum(count) FROM holdings"), copies);
  // Zero and not less: nobody gave away more than they had, and a row stays when its last copy is
  // gone.
  EXPECT_EQ(Number("SELECT min(count) FROM holdings"), 0);
}

TEST_F(TradingTest, WhatIsNotAllowedIsRefused) {
  MakeReal(JUNO);
  // Marlow's 20 are just what the largest allowed offer gives, so 21 is one too many. Juno's 600
  // make sure that asking for 501 is refused for the number itself and not because she lacks them.
  Have(MARLOW, "card-30", 20);
  Have(JUNO, "card-31", 600);
  const std::string untradable = [&] {
    std::string id;
    server.Do([&](Documents& documents) {
      Rows rows = documents.Tables().Run("SELECT id FROM cards WHERE app = 'tide' AND untradable LIMIT 1");
      rows.Next();
      id = rows.Text(0);
    });
    return id;
  }();
  // With a copy in hand, the refusal can only be about the card and not about a missing copy,
  // which has a code of its own.
  Have(MARLOW, untradable, 1);
  server.Do([](Documents& documents) {
    Relations(documents).Set("profile-4", IGNORES, MARLOW, true);
    Relations(documents).Set(MARLOW, IGNORES, "profile-5", true);
  });

  const json::object one = {{"card-30", 1}}, theirs = {{"card-31", 1}};
  const struct {
    const char* To;
    json::object Given, Wanted;
    int Code;
  } cases[] = {{JUNO, one, theirs, 0},
               {JUNO, {{"card-30", 20}}, {{"card-31", 500}}, 0},
               {JUNO, {{"card-30", 1}}, {{"card-31", 501}}, 10001},
               {JUNO, {{"card-30", 9}, {"card-1", 1}}, theirs, 10001},
               {JUNO, one, {}, 10001},
               {JUNO, {{"card-30", 21}}, theirs, 12003},
               {JUNO, {{untradable, 1}}, theirs, 12004},
               {JUNO, {{"card-3", 1}}, theirs, 12004},  // locked
               {"nobody", one, theirs, 12010},
               {MARLOW, one, theirs, 12010},
               {"profile-300", one, theirs, 12014},
               {"profile-4", one, theirs, 12015},
               {"profile-5", one, theirs, 12016}};
  // The first two offers both stand although together they give 21 of Marlow's 20 copies of
  // card-30: an offer sets no cards aside.
  for (const auto& [to, given, wanted, code] : cases)
    EXPECT_EQ(CodeOf(Offer(MARLOW, to, given, wanted)), code) << to << json::serialize(given) << code;
  EXPECT_EQ(CodeOf(Offer(MARLOW, JUNO, one, theirs, std::string(201, 'a').c_str())), 12013);

  const json::object trade = Offer(MARLOW, JUNO, one, theirs).at("data").as_object();
  // Keeps the state id of the first version, to be sent again after the trade has changed.
  const json::object old = {{"id", trade.at("id")}, {"trade_state_id", trade.at("trade_state_id")}};
  EXPECT_EQ(CodeOf(Act(MARLOW, "/accept", old)), 12009);
  EXPECT_EQ(CodeOf(Act(THIRD, "/decline", old)), 12009);
  Act(MARLOW, "/update",
      {{"id", trade.at("id")},
       {"to_id", JUNO},
       {"from_definition_ids", one},
       {"to_definition_ids", {{"card-31", 2}}}});
  // Juno may answer this trade, but the id she sends belongs to the terms before the update. So
  // nobody accepts cards other than those they saw. Cancelling with the same old id still works.
  EXPECT_EQ(CodeOf(Act(JUNO, "/accept", old)), 12009);
  EXPECT_EQ(CodeOf(Act(MARLOW, "/cancel", old)), 0);
  EXPECT_EQ(CodeOf(Act(JUNO, "/decline", old)), 12005);
}

TEST_F(TradingTest, SampleCollectorsAnswerByValueAndRatingsCount) {
  Have(MARLOW, "card-30", 1);
  Have(JUNO, "card-30", 9);
  const auto stateAfterAnswer = [&](int given, int wanted) {
    const std::string id(
        Offer(MARLOW, JUNO, {{"card-7", given}}, {{"card-30", wanted}}).at("data").at("id").as_string());
    // That is 36 minutes, enough for a sample collector to answer; the listing follows before the
    // state is read.
    Wait(.6);
    Act(MARLOW, "", {});
    return std::pair(id, Find(id).at("trade_state"));
  };
  Have(MARLOW, "card-7", 9);
  const auto [bad, no] = stateAfterAnswer(1, 9);
  const auto [good, yes] = stateAfterAnswer(9, 1);
  EXPECT_EQ(no, "declined");
  EXPECT_EQ(yes, "accepted");

  // The accepted trade took nine copies of card-7, so the next offer needs new ones. It repeats
  // the terms that Juno just took, which shows that only the withdrawal keeps her from accepting.
  Have(MARLOW, "card-7", 9);
  const json::object withdrawn =
      Offer(MARLOW, JUNO, {{"card-7", 9}}, {{"card-30", 1}}).at("data").as_object();
  Act(MARLOW, "/cancel", {{"id", withdrawn.at("id")}});
  Wait(.6);
  Act(MARLOW, "", {});
  EXPECT_EQ(Find(withdrawn.at("id").as_string().c_str()).at("trade_state"), "canceled");

  const auto rating = [](const std::string& id, int stars) {
    return json::object{{"filter_fields", {{"id", id}}}, {"update_fields", {{"rating", stars}}}};
  };
  const auto rate = [&](int stars) {
    Ask(MARLOW, "/rate", rating(good, stars));
    json::object profile;
    server.Do({JUNO, "tide", {}}, [&](Call& call) { profile = call.Get(PROFILES, JUNO); });
    return std::pair(profile.at("trader_rating").to_number<double>(), profile.at("trader_rating_count"));
  };
  EXPECT_LT(rate(1).first, 4.9);
  EXPECT_GT(rate(5).first, 4.9);  // in place of the first one
  // Three ratings of one trade count once; if each were added, this would be 215.
  EXPECT_EQ(rate(5).second, 213);

  const json::object offer = Offer(MARLOW, JUNO, {{"card-7", 1}}, {{"card-30", 1}}).at("data").as_object();
  Act(MARLOW, "/cancel", offer);
  EXPECT_EQ(CodeOf(Ask(MARLOW, "/rate", rating(std::string(offer.at("id").as_string()), 5))), 10001);
}

// Juno would give a Gold, a Cobalt and a Core for a Jade, a Core and the Cobalt that she needs, and has
// promised a Copper too.
TEST_F(TradingTest, WhoHasMadeAnOfferTakesACounterOfferThatIsAsGood) {
  const std::string id = "trade-1", gold = "card-18", needed = "card-19", jade = "card-66", core = "card-31";
  // Juno made this sample trade, so the from side is hers. In the cases below Marlow is the one
  // who sends, and Given and Wanted are seen from his side.
  const json::object offer = Find(id), hers = offer.at("from_collectibles").at("definition_ids").as_object(),
                     marlows = offer.at("to_collectibles").at("definition_ids").as_object();
  // Works on a copy of the first list. A card that is already in it keeps its count, since insert
  // does not replace a key.
  const auto with = [](json::object cards, const json::object& more) {
    for (const auto& card : more) cards.insert(card);
    return cards;
  };
  const json::object copper = {{"card-62", 1}}, coppers = {{"card-62", 1}, {"card-71", 1}};
  for (const char* collector : {MARLOW, JUNO})
    for (const auto& card : with(with(hers, marlows), with(coppers, {{core, 1}})))
      Have(collector, std::string(card.key()), 9);

  const struct {
    const char* What;
    json::object Given, Wanted;
    const char* State;
  } cases[] = {{"more than she asked for", with(marlows, {{core, 1}}), hers, "accepted"},
               {"her Copper", marlows, with(hers, copper), "accepted"},
               {"two Coppers", marlows, with(hers, coppers), "declined"},
               {"what she needs for one card", {{needed, 1}}, {{gold, 1}}, "accepted"},
               {"what she needs for everything", {{needed, 1}}, hers, "declined"},
               {"her Gold without what she needs", {{jade, 1}}, {{gold, 1}}, "declined"},
               {"other cards of equal value", {{core, 1}}, {{"card-413", 1}}, "accepted"}};
  for (const auto& [what, given, wanted, state] : cases) {
    // Puts the trade back as Juno first made it, because the case before has ended it. The cards
    // that changed hands stay where they are, which the nine copies allow for.
    server.Do({MARLOW, "tide", {}}, [&](Call& call) { call.Put(TRADES, offer); });
    // The second counter-offer is measured by hers too, not by the first.
    for (const json::object& cards : {json::object{{core, 1}}, given})
      EXPECT_EQ(
          CodeOf(Act(
              MARLOW, "/update",
              {{"id", id}, {"to_id", JUNO}, {"from_definition_ids", cards}, {"to_definition_ids", wanted}})),
          0)
          << what;
    Wait(.6);
    Act(MARLOW, "", {});
    EXPECT_EQ(Find(id).at("trade_state"), state) << what;
  }
}

TEST_F(TradingTest, WhoHasMadeAnOfferTakesItWhenItComesBackButOnce) {
  const json::object offer = Find("trade-1"),
                     hers = offer.at("from_collectibles").at("definition_ids").as_object(),
                     marlows = offer.at("to_collectibles").at("definition_ids").as_object();
  for (const json::object* cards : {&hers, &marlows})
    for (const auto& card : *cards)
      for (const char* collector : {MARLOW, JUNO}) Have(collector, std::string(card.key()), 9);
  const auto sendBack = [&] {
    return std::string(Offer(MARLOW, JUNO, marlows, hers).at("data").at("id").as_string());
  };
  // Sent while her own offer is still open, so it does not count as that offer coming back and is
  // declined in the end.
  const std::string besideHers = sendBack();
  Act(MARLOW, "/decline", {{"id", "trade-1"}});
  // An offer that Marlow withdraws himself does not use up her one acceptance.
  Act(MARLOW, "/cancel", {{"id", sendBack()}});
  // Both wait for an answer at the same time, and only the earlier may be accepted; the third
  // comes after that acceptance.
  const std::string returned = sendBack(), second = sendBack();
  Wait(.6);
  Act(MARLOW, "", {});
  const std::string third = sendBack();
  Wait(.6);
  Act(MARLOW, "", {});
  EXPECT_EQ(Find(returned).at("trade_state"), "accepted");
  for (const std::string& other : {besideHers, second, third})
    EXPECT_EQ(Find(other).at("trade_state"), "declined");
}

TEST_F(TradingTest, MarlowHasTradesInEveryStateAndEachDayBringsTwoOffers) {
  const auto count = [&](const json::object& filter) {
    return Act(MARLOW, "", filter).at("data").at("total_count").as_int64();
  };
  for (const std::string_view state : {PENDING, ACCEPTED, CANCELED, DECLINED, VOIDED, EXPIRED})
    EXPECT_GT(count({{"trade_state", state}}), 0) << state;
  // An empty filter counts trades in all states, so offers that expire during the day do not lower
  // the number and the difference is just what the day brought.
  const std::int64_t all = count({});
  EXPECT_GT(all, 20);
  Wait(24);
  EXPECT_EQ(count({}), all + 2);
  EXPECT_EQ(Client(server, MARLOW).Get("trading://trades/pending_count").at("count"), 2);
}
}  // namespace
}  // namespace Sandbox
