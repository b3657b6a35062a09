// Campaigns: they come again and again, and a journey pays only for what was done in time.
#include <gtest/gtest.h>

#include "engine/base/Time.h"
#include "sandbox/Call.h"
#include "sandbox/Deeds.h"
#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {

// Takes a profile through campaigns by reporting deeds directly to the server and asking for the
// outcome as the app does. Time passes through PassDays, which moves the process's clock, so the
// order of deeds, days and claims is what each test is about. Which journeys are joined and how
// far they have come at the start is sample data, fresh for each test.
class CampaignsTest : public testing::Test {
 protected:
  CampaignsTest() { Engine::SetUtcNow(Engine::UtcNow()); }
  // Stands in the destructor because that also runs when an ASSERT ends a test early; later tests
  // would otherwise start days ahead.
  ~CampaignsTest() override { Engine::ResetClocks(); }

  // Counts from the clock as it was last set, so calls add up: 20 and then 8 make day 28.
  static void PassDays(double days) {
    Engine::SetUtcNow(Engine::UtcNow() + Engine::TimeSpan::FromDays(days));
  }

  json::object Ask(const char* what, const json::object& body) {
    // Each request gets a new client, so nothing a client holds has to last over the days that
    // pass.
    return Client(server, "profile-1").Post(std::string("campaigns://journeys/") + what, body);
  }
  bool Succeeds(const char* what, const json::object& body) { return Ask(what, body).contains("data"); }
  json::object Tier(const char* journey) {
    return Ask("current_tier", {{"journey_id", journey}}).at("data").at("current_tier").as_object();
  }
  std::string StatusOfTier(const char* journey) {
    return Tier(journey).at("tier_instance").at("status").as_string().c_str();
  }
  // For the first objective of the tier that was reached.
  json::object ClaimOf(const char* journey) {
    // Reads the tier that is current now, so after a successful claim the same call names the next
    // tier. The journey is claimed by its instance's id, not by the definition's id it was looked
    // up with.
    const json::object tier = Tier(journey).at("tier_instance").as_object();
    return {{"journey_id", tier.at("journey_instance_id")},
            {"tier_instance_id", tier.at("id")},
            {"objective_instance_id", tier.at("objective_instances").at(0).at("id")}};
  }
  // A campaign's status as the hub tells it, and whether it was joined: "live joined".
  std::string Campaign(std::string_view id) {
    // Joined is told by the presence of a field, not by the status, so a run can be expired and
    // still joined.
    const json::object hub = Client(server, "profile-1").Get("campaigns://campaigns/my_hub");
    for (const json::value& campaign : hub.at("data").at("my_hub").as_array())
      if (campaign.at("id").as_string() == id)
        return campaign.at("status").as_string().c_str() +
               std::string(campaign.as_object().contains("joined_journey") ? " joined" : "");
    return "";
  }
  void Do(Deed deed, const std::vector<std::string>& ids) {
    server.Do({"profile-1", "tide", {}}, [&](Call& call) { call.Did(deed, ids); });
  }

  SampleFolder folder;
  Server server{TEST_SETTINGS, folder.Path};
};

TEST_F(CampaignsTest, ARunEndsWithItsJourneysAndTheNextBeginsAnew) {
  // The days are steps from one entry to the next, so these are looks at day 0, 20, 28 and 36. On
  // day 36 the campaign is live again but no longer joined.
  const std::pair<double, const char*> LATER[] = {
      {0, "live joined"}, {20, "expired joined"}, {8, "coming_soon"}, {8, "live"}};
  for (const auto& [days, status] : LATER) {
    PassDays(days);
    EXPECT_EQ(Campaign("campaign-1"), status);
  }
}

TEST_F(CampaignsTest, OnlyWhatATierAsksForCountsAndOnlyInTime) {
  const char* journey = "journey-definition-1";
  const auto counts = [&] {
    // One flat list, objective by objective and requirement by requirement, so the expected
    // numbers depend on that order.
    std::vector<int> all;
    const json::object tier = Tier(journey);
    for (const json::value& objective : tier.at("tier_instance").at("objective_instances").as_array())
      for (const json::value& requirement : objective.at("requirement_instances").as_array())
        all.push_back(requirement.at("completed_count").to_number<int>());
    return all;
  };
  Do(Deed::CardCollected, {"card-1", "card-1"});
  Do(Deed::ItemPurchased, {"product-2"});
  Do(Deed::ItemPurchased, {"product-1"});
  Do(Deed::TradeAccepted, {"any"});
  Do(Deed::WheelSpun, {"any"});
  EXPECT_EQ(counts(), (std::vector{8, 1, 2, 1}));

  PassDays(20);
  // The same deed as at the beginning, now after the tier's time: the four numbers must stay as
  // they were.
  Do(Deed::CardCollected, {"card-1", "card-1"});
  EXPECT_EQ(counts(), (std::vector{8, 1, 2, 1}));
  EXPECT_EQ(StatusOfTier(journey), "failed");
}

// The last tier asks for a trophy, which the one before gives.
TEST_F(CampaignsTest, TheRoadToTheFinalLeadsThereAlsoOverAWeekendAway) {
  const char* journey = "journey-definition-1";
  Do(Deed::CardCollected, {"card-1", "card-2", "card-3", "card-4"});
  Do(Deed::ItemPurchased, {"product-2"});
  // An ASSERT, since the later steps make sense only once this tier is behind.
  ASSERT_TRUE(Succeeds("claim_tier", ClaimOf(journey)));
  // The second tier's deeds are done four days later and must still be in time.
  PassDays(4);
  Do(Deed::Crafted, {"any"});
  Do(Deed::MysteryBoxOpened, {"any"});
  ASSERT_TRUE(Succeeds("claim_tier", ClaimOf(journey)));
  Do(Deed::ContestJoined, {"any"});
  EXPECT_TRUE(Succeeds("claim_tier", ClaimOf(journey)));
  EXPECT_EQ(Campaign("campaign-1"), "completed joined");
}

TEST_F(CampaignsTest, APreviewEndsWhileTheRunGoesOn) {
  // The same request is sent twice, so only the seven days between can change the answer.
  const json::object fair = {{"journey_id", "journey-definition-5"}, {"campaign_id", "campaign-5"}};
  EXPECT_FALSE(Succeeds("join", fair));
  PassDays(7);
  EXPECT_TRUE(Succeeds("join", fair));
}

TEST_F(CampaignsTest, ARewardIsClaimedOnceByWhoseItIs) {
  // Read once and used throughout: the ids keep naming this round even after the restart. The
  // reward is already earned in the sample data, so no deed comes first.
  const json::object claim = ClaimOf("journey-definition-7");
  EXPECT_TRUE(Client(server, "profile-2").Post("campaigns://journeys/claim_tier", claim).contains("Error"));
  EXPECT_TRUE(Succeeds("claim_tier", claim));
  EXPECT_FALSE(Succeeds("claim_tier", claim));
  EXPECT_TRUE(Succeeds("restart", {{"journey_id", "journey-definition-7"}, {"campaign_id", "campaign-7"}}));
  EXPECT_FALSE(Succeeds("claim_tier", claim)) << "that was the round before";
  // After the claim one restart goes through, but not another directly after it.
  EXPECT_FALSE(Succeeds("restart", {{"journey_id", "journey-definition-7"}, {"campaign_id", "campaign-7"}}));
}

TEST_F(CampaignsTest, WhatWasEarnedWaitsForItsClaimAndTheNextRunForThat) {
  PassDays(70);  // by now it is the second run after that
  // The unclaimed reward keeps the old run in the hub, although a later one is already under way.
  EXPECT_EQ(Campaign("campaign-7"), "expired joined");
  const json::object claim = ClaimOf("journey-definition-7");
  const json::object answer = Ask("claim_tier", claim);
  ASSERT_TRUE(answer.contains("data")) << answer;
  // The claim lets go of the old run, and the hub shows the current one, not yet joined.
  EXPECT_EQ(Campaign("campaign-7"), "live");
  const json::value& shown = answer.at("data").at("my_journey").at("journey_id");
  EXPECT_TRUE(Succeeds("current_tier", {{"journey_id", shown}})) << "its page is still open";

  EXPECT_TRUE(Succeeds("join", {{"journey_id", "journey-definition-7"}, {"campaign_id", "campaign-7"}}));
  EXPECT_EQ(Campaign("campaign-7"), "live joined");
  EXPECT_FALSE(Succeeds("claim_tier", claim));
  // The new run has a tier of its own, for which nothing has been done yet.
  EXPECT_FALSE(Succeeds("claim_tier", ClaimOf("journey-definition-7")));
}
}  // namespace
}  // namespace Sandbox
