// The books: nothing appears or vanishes, the sums agree, and every kind of reward arrives.
#include <gmock/gmock.h>
#include <random>

#include "sandbox/UserText.h"
#include "sandbox/books/Books.h"
#include "sandbox/books/Ledger.h"
#include "sandbox/books/SetAwards.h"
#include "sandbox/world/Checklists.h"
#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {
using testing::IsEmpty;

// Puts gifts, payments, takings and trades through a server on its own sample folder, then checks
// what they left behind. Work enters in two ways: Do runs a function inside a call for a profile,
// and marlow sends requests as the app would. Ask reads the tables directly, so the totals that
// calls keep up can be held against sums made afresh from the rows. The server needs the folder's
// path and the client needs the server, so the members must stay in the order in which they are
// declared.
class BooksTest : public testing::Test {
 protected:
  // Handed to Pay, Take and HandOver as the code to refuse with when the profile has too little,
  // so a test can tell that case from refusals with a code of their own, such as MODEL_VALIDATION.
  static constexpr int TOO_LITTLE = 12345;

  // The refusal's code, 0 when it went through.
  int Do(const std::string& profile, const std::function<void(Call&)>& work) {
    // A refusal thrown by the work comes out of server.Do and becomes a number here. Any other
    // exception passes through and fails the test.
    try {
      server.Do({profile, "tide", {}}, work);
      return 0;
    } catch (const Refusal& refusal) {
      return refusal.Code;
    }
  }
  json::object Give(const json::object& bundle) {
    json::object grant;
    // The grant is copied out because the call is over when Do returns. After a refusal the
    // expectation fails and the grant stays empty.
    EXPECT_EQ(Do("profile-1", [&](Call& call) { grant = call.Give(bundle, "test"); }), 0);
    return grant;
  }
  std::int64_t Ask(const std::string& sql) {
    std::int64_t number = 0;
    server.Do([&](Documents& documents) {
      // Reads the first column of the first row. A query without rows gives 0, the same as a count
      // of nothing.
      if (Rows rows = documents.Tables().Run(sql); rows.Next()) number = rows.Number(0);
    });
    return number;
  }
  // The user's notifications without those about the day's trade offers.
  json::array Pushes() {
    // Asking uses the pushes up: a second request straight after the first no longer brings them.
    json::array pushes = marlow.Post("outside://pushes").at("data").at("pushes").as_array();
    pushes.erase(std::remove_if(pushes.begin(), pushes.end(),
                                [](const json::value& push) { return push.at("kind") == "trade_received"; }),
                 pushes.end());
    return pushes;
  }

  SampleFolder folder;
  Server server{TEST_SETTINGS, folder.Path};
  Client marlow{server, "profile-1"};
};

TEST_F(BooksTest, NothingAppearsOrVanishesInRandomMoves) {
  const std::string allCoins =
      "SELECT sum(document ->> 'coins') FROM documents WHERE collection = 'profiles'";
  // The sample data already holds coins and copies, so those two start from what is there. The
  // burned copies and the ledger lines are expected to start at 0.
  std::int64_t coins = Ask(allCoins), copies = Ask("SELECT sum(count) FROM holdings"), burned = 0, lines = 0;
  // The fixed seed makes every run draw the same moves, so a failure can be repeated. Adding or
  // reordering a draw changes all moves after it.
  std::minstd_rand lots(7);
  const auto anyProfile = [&] { return "profile-" + std::to_string(1 + lots() % 3); };
  int refusals = 0;
  for (int move = 0; move < 300; ++move) {
    // Kind 0 gives coins and cards, 1 pays and burns cards, 2 pays and trades them, 3 only pays.
    // Amounts run from 0 to 8999 and counts from 0 to 3, so moves of nothing are among them.
    const int amount = int(lots() % 9000), count = int(lots() % 4), kind = int(lots() % 4);
    const json::object cards = {{"card-" + std::to_string(1 + lots() % 12), count}};
    // A refusal in the second step takes the first one back.
    const int code = Do(anyProfile(), [&](Call& call) {
      if (kind == 0) return void(call.Give({{"coins", amount}, {"collectibles", cards}}, "gift"));
      // The payment goes first so that a refused Take or HandOver comes after coins have left. If
      // they were not put back, the sum of coins below would be too small.
      call.Pay({.Coins = amount}, "fee", TOO_LITTLE);
      if (kind == 1) call.Take(cards, "craft", TOO_LITTLE);
      if (kind == 2) call.HandOver(cards, anyProfile(), "trade", TOO_LITTLE);
    });
    if (code != 0) {
      ASSERT_EQ(code, TOO_LITTLE);
      ++refusals;
      continue;
    }
    // These totals are kept only for moves that went through. A trade changes who has a card but
    // not how many copies there are, so kind 2 adds 0 to the copies.
    coins += kind == 0 ? amount : -amount;
    copies += kind == 0 ? count : kind == 1 ? -count : 0;
    burned += kind == 1 ? count : 0;
    // A gift is one line even with coins and cards in it. A fee is one line, burning adds a
    // second, and a trade adds two to its fee: kinds 0 to 3 make 1, 2, 3 and 1 lines.
    lines += kind == 3 ? 1 : kind + 1;
  }
  // With too few refusals the taking back would hardly be tried, with too many hardly anything
  // would move.
  EXPECT_THAT(refusals, testing::AllOf(testing::Gt(30), testing::Lt(200)));
  EXPECT_EQ(Ask(allCoins), coins);
  EXPECT_EQ(Ask("SELECT sum(count) FROM holdings"), copies);
  EXPECT_EQ(Ask("SELECT sum(burned) FROM prints"), burned);
  EXPECT_EQ(Ask("SELECT count(*) FROM ledger"), lines);
  // A holding that was used up keeps its row with a count of 0, and none falls below that.
  EXPECT_EQ(Ask("SELECT min(count) FROM holdings"), 0);
  EXPECT_GE(Ask("SELECT min(document ->> 'coins') FROM documents WHERE collection = 'profiles'"), 0);
  // The full join keeps cards that are in one table only. Their missing side is null, and IS NOT
  // counts null against a number as a difference, where <> would drop the row.
  EXPECT_EQ(Ask("SELECT count(*) FROM (SELECT card, sum(count) AS copies FROM holdings GROUP BY card) "
                "FULL JOIN prints USING (card) WHERE copies IS NOT active"),
            0);
  // The totals stored with each profile must equal those worked out from its holdings. Each copy
  // adds its parallel's bonus to the value, so 3 copies with a bonus of 20 add 60.
  EXPECT_EQ(Ask(R"(
      SELECT count(*) FROM profiles WHERE id IN ('profile-1', 'profile-2', 'profile-3')
      AND (collectible_instance_count, collection_value_total) IS NOT (
        SELECT sum(count), sum(count * (document ->> 'collection_value_bonus')) FROM holdings
        JOIN cards ON cards.app = 'tide' AND cards.id = card
        JOIN documents AS d ON collection = 'parallels' AND d.app = 'tide' AND d.id = parallel_id
        WHERE profile = profiles.id))"),
            0);
}

TEST_F(BooksTest, WhatCannotBeIsRefused) {
  // A negative amount would turn a payment into a gift, so it is refused as invalid and not as too
  // little. The three umlauts take six bytes in UTF-8 but pass a limit of 3, as characters are
  // counted.
  const std::pair<std::function<void(Call&)>, int> cases[] = {
      {[](Call& call) { call.Take({{"card-4", 1}}, "locked", TOO_LITTLE); }, TOO_LITTLE},
      {[](Call& call) { call.Take({{"card-7", -1}}, "minted", TOO_LITTLE); }, MODEL_VALIDATION},
      {[](Call& call) { call.Pay({.Gems = -5}, "minted", TOO_LITTLE); }, MODEL_VALIDATION},
      {[](Call& call) { call.Pay({.Tickets = 1}, "spin", TOO_LITTLE); }, TOO_LITTLE},
      {[](Call& call) { call.Give({{"coins", 5}, {"packs", {{"no-pack", 1}}}}, "slip"); }, NOT_FOUND},
      {[](Call& call) { CheckUserText(call.GetSettings(), "  ", {.Longest = 3, .TooShort = 1}); }, 1},
      {[](Call& call) { CheckUserText(call.GetSettings(), "four", {.Longest = 3, .TooLong = 2}); }, 2},
      {[](Call& call) { CheckUserText(call.GetSettings(), "äöü", {.Longest = 3}); }, 0}};
  for (const auto& [work, code] : cases) EXPECT_EQ(Do("profile-1", work), code) << &work - &cases[0].first;
  // The unknown pack stands in one bundle with 5 coins, and not even those leave a line.
  EXPECT_EQ(Ask("SELECT count(*) FROM ledger"), 0);
}

TEST_F(BooksTest, AGrantNamesEveryKindOfRewardAndItsDeedsAreHeard) {
  std::vector<std::string> heard;
  // Listens as long as it exists and writes into heard, which is declared before it and so
  // outlives it.
  const DeedListener listener{[&](Call&, Deed deed, const std::vector<std::string>& ids) {
    for (const std::string& id : ids) heard.push_back(std::string(deed.InMissions) + " " + id);
  }};
  const json::object grant = Give(json::parse(R"({
      "coins": 150, "gems": 10, "tickets": 2, "packs": {"pack-1": 2}, "collectibles": {"card-7": 2},
      "profile_tags_added": ["early"], "trophies": ["trophy-12"],
      "customization_unlocks": {"avatar": ["avatar-12"]}})")
                                      .as_object());

  const json::value& profile = grant.at("user_profile");
  // The profile is told as it is after the grant: 24850 coins from the sample data and the 150
  // given here.
  EXPECT_EQ(profile.at("coins"), 25000);
  EXPECT_EQ(profile.at("data").at("profile_tags"), json::array{"early"});
  EXPECT_EQ(profile.at("customization_instance"), grant.at("customization_instance"));
  EXPECT_EQ(grant.at("customization_instance").at("avatar_unlocked"), json::array{"avatar-12"});
  EXPECT_EQ(grant.at("pack_instance_ids").as_object().size(), 2);
  // Copies are listed one by one, and the second of card-7 tells 5 owned: the 3 from before and
  // these 2.
  EXPECT_EQ(grant.at("collectible_instances").at(1).at("collectible_definition").at("owned_count"), 5);
  EXPECT_EQ(grant.at("trophy_instances").at(0).at("trophy_definition").at("display_name"), "Champion");
  // Each copy of a card is a deed of its own, while coins, packs and tags are not heard of. The
  // order is left open.
  EXPECT_THAT(heard, testing::UnorderedElementsAre("collectible card-7", "collectible card-7",
                                                   "trophy_earned trophy-12", "customization avatar-12"));
  Do("profile-1", [](Call& call) {
    call.Pay({.Tickets = 2}, "test", TOO_LITTLE);
    // The grant above was also booked as "test", yet one is expected and not two.
    EXPECT_EQ(Ledger(call).Count("test"), 1);
    EXPECT_EQ(Ledger(call).Count("test", call.Now() + Engine::TimeSpan::FromHours(1)), 0);
    EXPECT_LT(call.Now() - Ledger(call).Last("test").value(), Engine::TimeSpan::FromMinutes(1));
    // The ledger is read per profile, so another one finds no last time.
    Call juno = call.As("profile-2");
    EXPECT_FALSE(Ledger(juno).Last("test"));
  });
}

TEST_F(BooksTest, TheLastCardOfAVariantEarnsItsAwardOnceAndIsPushedUnlessThatIsOff) {
  // Gives one copy of every card in the variant that the named card belongs to, whether the
  // profile has it or not.
  const auto complete = [&](const char* oneOfItsCards) {
    json::object cards;
    Do("profile-1", [&](Call& call) {
      const json::object variant =
          call.Get(VARIANTS, call.Get(CARDS, oneOfItsCards).at("set_meta").at("variant_id").as_string());
      for (const json::value& card : variant.at("card_ids").as_array()) cards[card.as_string()] = 1;
    });
    Give({{"collectibles", cards}});
  };
  const std::string awards = "SELECT count(*) FROM set_award_instances WHERE profile_id = 'profile-1'";
  const std::int64_t before = Ask(awards);
  Give({{"collectibles", {{"card-7", 1}}}});
  EXPECT_EQ(Ask(awards), before);
  complete("card-27");
  // The variant is complete by now, so the same cards again must not earn a second award.
  complete("card-27");
  EXPECT_EQ(Ask(awards), before + 1);
  const json::array pushes = Pushes();
  ASSERT_EQ(pushes.size(), 1);
  EXPECT_EQ(pushes[0].at("kind"), "set_award_granted");
  EXPECT_THAT(Pushes(), IsEmpty());

  Do("profile-1", [](Call& call) {
    call.Put(NOTIFICATION_PREFERENCES,
             {{"id", "profile-1"}, {"notification_settings", {{"set_award_granted", false}}}});
  });
  // Another variant is completed with its push switched off: the award still counts, only the
  // message stays away.
  complete("card-10");
  EXPECT_EQ(Ask(awards), before + 2);
  EXPECT_THAT(Pushes(), IsEmpty());
}

TEST_F(BooksTest, PacksOpenOnceForTheirOwnerAndFollowTheirOdds) {
  const auto open = [&](Client& client, const json::array& ids) {
    return client.Post("packs://pack_instances/open", {{"pack_instance_ids", ids}});
  };
  Client juno(server, "profile-2");
  EXPECT_EQ(open(juno, {"unopened-1"}).at("Error").at("venzo_code"), 10009);
  // Naming a pack twice refuses the whole request, so the count of 3 below has not gone down.
  EXPECT_EQ(open(marlow, json::array{"unopened-1", "unopened-1"}).at("Error").at("venzo_code"), 10009);
  EXPECT_EQ(marlow.Get("packs://pack_instances/unopened_count").at("count"), 3);

  json::array ids;
  const json::object grant = Give({{"packs", {{"pack-1", 40}}}});
  for (const auto& [id, kind] : grant.at("pack_instance_ids").as_object()) ids.emplace_back(id);
  const json::object answer = open(marlow, ids);
  int plainest = 0;
  // Keeps the count first seen for each card. emplace does not overwrite, so every later copy is
  // compared with that one.
  std::map<std::string, json::value> owned;
  for (const json::value& pack : answer.at("data").at("instance_data").as_array()) {
    EXPECT_EQ(pack.at("collectible_instances").as_array().size(), 6);
    for (const json::value& copy : pack.at("collectible_instances").as_array()) {
      const json::value& card = copy.at("collectible_definition");
      plainest += card.at("parallel") == 0;
      // In each pack a card has its count after the last one.
      EXPECT_EQ(owned.emplace(card.at("id").as_string(), card.at("owned_count")).first->second,
                card.at("owned_count"));
    }
  }
  const double odds = answer.at("data")
                          .at("pack_definitions")
                          .at("pack-1")
                          .at("parallel_buckets")
                          .at(0)
                          .at("odds")
                          .as_double();
  // 40 packs of 6 make 240 cards, so odds of 70 percent would mean 168. For independent draws the
  // standard deviation is at most about 8, which leaves 45 far outside ordinary luck.
  EXPECT_NEAR(plainest, 240 * odds / 100, 45);
  EXPECT_EQ(marlow.Get("packs://pack_instances/unopened_count").at("count"), 3);
}

TEST_F(BooksTest, OnlyWhatIsFreeOrUnlockedCanBeWorn) {
  const auto select = [&](const char* type, const char* id) {
    return marlow.Post("users://customization_instances/select",
                       {{"customization_type", type}, {"customization_selection", id}});
  };
  EXPECT_TRUE(select("avatar", "avatar-12").contains("Error"));
  // A title is refused as an avatar: the id has to belong to the type it is selected for.
  EXPECT_TRUE(select("avatar", "title-first-1").contains("Error"));
  Give({{"customization_unlocks", {{"avatar", json::array{"avatar-12"}}}}});
  select("avatar", "avatar-12");
  // The answer shows everything that is worn, so it also proves that the avatar chosen before
  // stayed on.
  const json::value worn = select("user_title1", "title-first-2").at("data").at("customization_instance");
  EXPECT_EQ(worn.at("avatar"), "avatar-12");
  EXPECT_EQ(worn.at("user_title1_definition").at(0).at("name"), "Lucky");
}

}  // namespace
}  // namespace Sandbox
