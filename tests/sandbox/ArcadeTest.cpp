// The arcade: tickets that come by themselves, prizes that are won once, and wheels that make way for others.
#include <gmock/gmock.h>

#include "engine/base/Time.h"
#include "sandbox/Call.h"
#include "sandbox/world/Checklists.h"
#include "sandbox/world/Collectors.h"
#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {

// Plays the arcade and the set awards against a Server on sample data and checks the JSON of its
// answers. Requests go through a Client as the app's would, while Own and Complete change the
// profile directly with Server::Do to set up a case. The constructor sets the clock to the
// present, the tests move it with AdvanceClocks, and the destructor resets it for the tests that
// follow. SetAwardsTest builds on the same server, clock and profile.
class ArcadeTest : public testing::Test {
 protected:
  // Both are in seconds: one ticket comes every 1200 of them.
  static constexpr double DRIP = 20 * 60, DAY = 24 * 60 * 60;

  ArcadeTest() { Engine::SetUtcNow(Engine::UtcNow()); }
  ~ArcadeTest() override { Engine::ResetClocks(); }

  // Signs in for each call, since tokens last an hour and the tests let days pass.
  json::value Ask(const std::string& endpoint, const json::object& body = {}) {
    return Client(server, "profile-1").Post(endpoint, body).at("data");
  }
  // Returns the wheel under "arcade_instance" together with the maps that its prizes refer to, so
  // most callers pick out the wheel first.
  json::object Wheel() { return Ask("arcade://arcade_instances/find_available").as_object(); }
  // The tickets, and behind a plus the energy.
  std::string Wallet() {
    const json::value wallet = Ask("arcade://tbr/get_wallet").at("tickets");
    return json::serialize(wallet.at("number")) + '+' + json::serialize(wallet.at("arcade_energy"));
  }
  // Returns the whole answer, so that a refusal can be read from "Error", whereas Ask goes
  // straight to "data".
  json::object Spin(const json::value& wheel, const char* who = "profile-1") {
    return Client(server, who).Post("arcade://arcade_instances/play", {{"instance_id", wheel.at("id")}});
  }
  // Overwrites the number of tickets and puts the rest of the profile back as it was, energy
  // included.
  void Own(int tickets) {
    server.Do({"profile-1", "tide", {}}, [&](Call& call) {
      json::object profile = call.Get(PROFILES, call.Profile());
      profile["tickets"] = tickets;
      call.Put(PROFILES, profile);
    });
  }

  // The order of these three matters: the server needs the folder's path and the client needs the
  // server, and they are destroyed in reverse.
  SampleFolder folder;
  Server server{TEST_SETTINGS, folder.Path};
  Client marlow{server, "profile-1"};
};

TEST_F(ArcadeTest, TicketsComeOneByOneUntilTheWalletIsFull) {
  EXPECT_EQ(Wallet(), "10+0");
  // A real spin takes the wallet below its full 10 before Own sets a round number to count from.
  Spin(Wheel().at("arcade_instance"));
  Own(7);
  // 1190 seconds bring nothing; 20 more make 1210 and so one ticket, from 7 to 8. Ten further
  // periods would lead to 18, but the wallet stops at 10.
  Engine::AdvanceClocks(DRIP - 10);
  EXPECT_EQ(Wallet(), "7+0");
  Engine::AdvanceClocks(20);
  EXPECT_EQ(Wallet(), "8+0");
  Engine::AdvanceClocks(10 * DRIP);
  EXPECT_EQ(Wallet(), "10+0");
  Own(14);  // won ones find room all the same
  EXPECT_EQ(Wallet(), "14+0");
}

TEST_F(ArcadeTest, EveryPrizeIsWonOnceForItsPrice) {
  const json::value wheel = Wheel().at("arcade_instance");
  // A wheel belongs to the profile that it was found for, and another's spin is refused without
  // touching the owner's wallet.
  EXPECT_EQ(Spin(wheel, "profile-2").at("Error").at("venzo_code"), 10005);

  EXPECT_EQ(Wallet(), "10+0");
  Own(0);
  EXPECT_EQ(Spin(wheel).at("Error").at("venzo_code"), 13500);
  // The watched ad gives one energy, which pays for a spin although there are no tickets.
  marlow.Post("outside://ad_watched", {{"ad_type", "arcade_energy"}});
  EXPECT_EQ(Wallet(), "0+1");
  std::set<std::int64_t> won{Spin(wheel).at("data").at("prize_index").as_int64()};
  EXPECT_EQ(Wallet(), "0+0");

  Own(100);
  // With the spin paid by energy these seven make eight, one for each prize. The set refuses a
  // place that it already holds, so a prize won twice fails here.
  for (int spin = 1; spin < 8; ++spin) {
    const json::object play = Spin(wheel).at("data").as_object();
    const std::int64_t place = play.at("prize_index").as_int64();
    EXPECT_TRUE(won.insert(place).second);
    EXPECT_TRUE(play.at("arcade_instance").at("prizes").at(place).at("claimed").as_bool());
  }
  // The seven prices add up to 14, and 100 - 14 + 2 = 88.
  EXPECT_EQ(Wallet(), "88+0");  // 1, 1, 2, 2, 2, 3 and 3 tickets, and 2 of them won
  // There are tickets enough, so this code is about the emptied wheel, unlike 13500 above.
  EXPECT_EQ(Spin(wheel).at("Error").at("venzo_code"), 13501);

  // A second past the day, a new wheel has taken the old one's place, and the old one is refused
  // like a stranger's.
  Engine::AdvanceClocks(DAY + 1);
  const json::value next = Wheel().at("arcade_instance");
  EXPECT_NE(next.at("id"), wheel.at("id"));
  EXPECT_EQ(Spin(wheel).at("Error").at("venzo_code"), 10005);
  EXPECT_TRUE(Spin(next).contains("data"));
}

TEST_F(ArcadeTest, AWheelNamesAllThatItsPrizesRefersTo) {
  const json::object found = Wheel();
  for (const json::value& prize : found.at("arcade_instance").at("prizes").as_array()) {
    const json::object& bundle = prize.at("redeemable").as_object();
    // The keys in a bundle are ids and the values are counts. Each id must be found in the map
    // that came with the wheel; a bundle with neither collectibles nor packs is passed over.
    for (const auto& [key, map] :
         {std::pair{"collectibles", "unopenable_collectibles_map"}, {"packs", "packs_map"}})
      if (bundle.contains(key))
        for (const auto& [id, count] : bundle.at(key).as_object())
          EXPECT_TRUE(found.at(map).as_object().contains(id)) << id;
  }
  EXPECT_EQ(found.at("customizations_map").as_object().size(), 1);
}

class SetAwardsTest : public ArcadeTest {
 protected:
  // Asks the server anew at each call, so that awards claimed or fallen due since the last one are
  // counted rightly.
  json::array Granted() {
    return Ask("collections://set_award_instance/find", {{"filter_fields", {{"instance_status", "granted"}}}})
        .at("set_award_instances")
        .as_array();
  }
  // Gives Marlow all cards of a variant, which is named by the numbers of its set and its parallel.
  void Complete(const std::string& variant) {
    server.Do({"profile-1", "tide", {}}, [&](Call& call) {
      const json::object document = call.Get(VARIANTS, variant);
      json::object cards;
      // One of each card is enough to complete the variant.
      for (const json::value& card : document.at("card_ids").as_array()) cards[card.as_string()] = 1;
      call.Give({{"collectibles", cards}}, "test");
    });
  }
};

TEST_F(SetAwardsTest, AnAwardIsClaimedOnceByItsOwner) {
  const json::array granted = Granted();
  ASSERT_FALSE(granted.empty());
  EXPECT_EQ(marlow.Get("collections://set_award_instance/claimable_count").at("data").at("count"),
            granted.size());
  const json::value award = granted.front();
  EXPECT_EQ(award.at("set_award_definition").at(0).at("instance_status"), "granted");

  const json::object claim{{"set_award_instance_id", award.at("id")}};
  // Juno tries while the award is still open, so her refusal is about whose it is and not about an
  // earlier claim.
  Client juno(server, "profile-2");
  EXPECT_EQ(juno.Post("collections://set_award_instance/claim", claim).at("Error").at("venzo_code"), 10005);
  const json::object claimed =
      marlow.Post("collections://set_award_instance/claim", claim).at("data").as_object();
  EXPECT_EQ(claimed.at("set_award_instance").at("instance_status"), "claimed");
  EXPECT_TRUE(claimed.at("redemption_result").as_object().contains("user_profile"));
  EXPECT_TRUE(marlow.Post("collections://set_award_instance/claim", claim).contains("Error"));
  // Of the three claims only the first by Marlow counted, so exactly one award has gone.
  EXPECT_EQ(Granted().size(), granted.size() - 1);
}

// The app begins the tutorial anew at each start until its award is claimed.
TEST_F(SetAwardsTest, ANewcomerHasOneAndTheTutorialUntilItIsClaimed) {
  Client newcomer(server);
  newcomer.Token = newcomer.Post("auth://auth/register_guest").at("data").at("jwt").as_string();
  // Sends the request at each call, since the number has to fall after the claim.
  const auto countGuides = [&] {
    const json::object answer = newcomer.Get("campaigns://guide/get_available_definitions");
    return answer.at("data").at("guide_definitions").as_array().size();
  };
  const std::size_t guides = countGuides();
  const json::object found = newcomer.Post("collections://set_award_instance/find");
  const json::array& awards = found.at("data").at("set_award_instances").as_array();
  ASSERT_EQ(awards.size(), 1u);
  newcomer.Post("collections://set_award_instance/claim", {{"set_award_instance_id", awards[0].at("id")}});
  EXPECT_EQ(countGuides(), guides - 1);
}

TEST_F(SetAwardsTest, TimedOnesComeAtTheirTimeAndEndedOnesNever) {
  const std::size_t before = Granted().size();
  Complete("variant-1-4");  // given out in six days
  Complete("variant-1-6");  // over
  EXPECT_EQ(Granted().size(), before);
  Complete("variant-1-5");  // given out since two days
  EXPECT_EQ(Granted().size(), before + 1);
  // The extra minute puts the clock past the moment when the award of variant-1-4 falls due. The
  // count then includes that one and variant-1-5, while variant-1-6 stays out for good.
  Engine::AdvanceClocks(6 * DAY + 60);
  EXPECT_EQ(Granted().size(), before + 2);
}

TEST_F(SetAwardsTest, ProgressIsAboutOpenAwardsThatLackCards) {
  const auto ask = [&](const json::object& filter) {
    return marlow.Post("collections://set_award/progress", {{"filter_fields", filter}, {"page_count", 0}})
        .at("data")
        .at("awards_in_progress")
        .as_array();
  };
  // Sets without a single card and complete ones must both be left out, so progress lies strictly
  // between 0 and the number of cards.
  for (const json::value& entry : ask({})) {
    const json::value& award = entry.at("set_award_definition").at(0);
    EXPECT_GT(entry.at("progress").as_int64(), 0);
    EXPECT_LT(entry.at("progress").as_int64(), award.at("variant").at("max_card_count").as_int64());
    EXPECT_EQ(award.at("definition_status"), "available");
  }
  const json::array copper = ask({{"title", {{"like", "night copper"}}}});
  ASSERT_EQ(copper.size(), 1);
  EXPECT_EQ(copper[0].at("set_name"), "Opening Night");
  // Progress is a number of cards, not a percentage, as the comparison with max_card_count above
  // shows.
  EXPECT_EQ(copper[0].at("progress"), 42);
}

}  // namespace
}  // namespace Sandbox
