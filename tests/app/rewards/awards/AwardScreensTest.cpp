// Set awards: what their cards say, and how they are claimed from the screens that show them.
#include <gmock/gmock.h>

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/text/TermLookup.h"
#include "app/home/ActivityManager.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/rewards/awards/AwardItemView.h"
#include "app/rewards/awards/AwardModel.h"
#include "app/rewards/awards/AwardTimeLine.h"
#include "app/rewards/awards/AwardsManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/trade/TradeManager.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/records/Record.h"
#include "engine/base/text/DateText.h"
#include "engine/scene/Content.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "sandbox/Call.h"
#include "sandbox/Server.h"
#include "sandbox/world/Trades.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {

// Follows set awards from their dates to their claiming. The first two tests need no server: one
// feeds award records and a fixed time to the time line, the other lets a single card live through
// its dates. The screen tests sign in, open a tab of the sets screen, claim by tapping or through
// the manager, and compare coins, badge and texts before and after. The fixture counts the
// celebrations that start, because a claim made on screen locks navigation until its celebration
// has been left.
TEST(AwardTimeLineTest, FollowsStatusAndDates) {
  const auto now = DateTime::FromUnixSeconds(1'800'000'000);  // 2027-01-15
  // A giveout still to come goes before the expiration date; once it is past, the expiration takes
  // over, and without one the award is in progress and has no date. An expiration in the past
  // outweighs the status "available". A granted or claimed award goes by its own earned or claimed
  // date.
  const struct {
    const char *Award, *Term;
    bool HasDate;
  } cases[] = {
      {R"({"definition_status": "available", "expiration_date": "2027-01-01T00:00:00Z"})",
       "Awards/AWARDS_EXPIRED", true},
      {R"({"definition_status": "available", "is_immediate": true, "expiration_date": "2027-02-01T00:00:00Z"})",
       "Common/Expires In", true},
      {R"({"definition_status": "available", "expiration_date": "2027-02-01T00:00:00Z",
           "timed_giveout_time": "2027-01-20T00:00:00Z"})",
       "Awards/REWARDS_IN", true},
      {R"({"definition_status": "available", "expiration_date": "2027-02-01T00:00:00Z",
           "timed_giveout_time": "2027-01-01T00:00:00Z"})",
       "Common/Expires In", true},
      {R"({"definition_status": "available", "is_immediate": true})", "", false},
      {R"({"definition_status": "available", "timed_giveout_time": "2027-01-01T00:00:00Z"})",
       "Awards/IN_PROGRESS", false},
      {R"({"definition_status": "available", "timed_giveout_time": "2027-01-20T00:00:00Z"})",
       "Awards/REWARDS_IN", true},
      {R"({"definition_status": "expired", "timed_giveout_time": "2027-01-01T00:00:00Z"})",
       "Awards/AWARDS_EXPIRED", true},
      {R"({"definition_status": "available", "instance_status": "expired"})", "Awards/AWARDS_EXPIRED", false},
      {R"({"instance_status": "granted", "earned_at": "2027-01-01T00:00:00Z"})", "Awards/EARNED", true},
      {R"({"instance_status": "claimed", "claimed_at": "2027-01-01T00:00:00Z"})", "Awards/CLAIMED", true}};
  for (const auto& [award, term, hasDate] : cases) {
    const AwardTimeLine line = AwardTimeLine::Of(AwardModel(ReadJson<AwardData>(award).value()), now);
    EXPECT_EQ(line.Term, term) << award;
    EXPECT_EQ(line.Date.has_value(), hasDate) << award;
  }
}

using AwardCardTest = AppTest;

TEST_F(AwardCardTest, SaysWhatHoldsOnceATimeHasCome) {
  SetUtcNow(UtcNow());  // from here on the clock goes with the frames
  // The award's record holds its times as text, so the offsets from now are written out in that
  // form.
  const auto in = [](double seconds) {
    return FormatDate(UtcNow() + TimeSpan::FromSeconds(seconds), "yyyy-MM-ddTHH:mm:ssZ");
  };
  const Ref<SceneObject> screen = SceneObject::Make("Screen");
  screen->Add<Canvas>();
  Clone(Content::Template("awards/Card"), screen)
      ->Get<AwardItemView>()
      ->Initialize(std::make_shared<AwardModel>(AwardData{.ExpirationTime = in(20),
                                                          .TimedGiveoutTime = in(10),
                                                          .DefinitionStatus = "available",
                                                          .Redeemable = RedeemableData()}));
  // The texts come in this order as the clock runs: the giveout is 5 seconds off at second 5, the
  // end is 5 seconds off at second 15, and at second 20 both are past. Sees waits for a text, so
  // no time has to be passed by hand.
  for (const char* text : {"Given out in 0:05", "Ends in 0:05", "Nothing more to do here"})
    EXPECT_TRUE(Sees(text)) << text;
}

// Signs in before each test and counts the celebrations that start, so that a test can wait for
// one and tell how many there were.
class AwardScreensTest : public AppTest {
 protected:
  void SetUp() override {
    StartSignedIn();
    GlobalEventDispatcher::Of<RedemptionCelebrationStartedEvent>().Add(
        ProfileManager::Instance(), [this](const RedemptionCelebrationStartedEvent&) { ++celebrations; });
  }
  static void Open(LayoutDefinitions::SetsScreenType tab) {
    Navigator::Open(LayoutDefinitions::GetSetsScreen(tab));
    Settle();
  }
  // The number is the count of celebrations since SetUp, not an index: 1 waits for the first.
  // Navigation stays locked for a while after the back key, so the next tap has to wait until it
  // is free. A failed ASSERT here leaves this helper but not the test that called it.
  void LeaveCelebration(int number) {
    ASSERT_TRUE(Reach([&] { return celebrations >= number; }));
    Pass(0.2);
    PressBack();
    Reach([] { return !NavigationManager::Instance()->IsNavigationLocked(); });
    Settle();
  }
  static int Coins() { return ProfileManager::GetCurrent()->GetCoins(); }
  // Empty when no count could be had, so a comparison with a number fails then instead of passing
  // by chance.
  static std::optional<int> Badge() {
    return Await(ActivityManager::Instance()->GetRoosterCount(ActivityType::Awards, true));
  }

  int celebrations = 0;
};

TEST_F(AwardScreensTest, AVariantsAwardIsClaimedInPlaceOfItsHeader) {
  // Both are read before the claim, since the checks below look at the difference and not at fixed
  // totals.
  const int coins = Coins(), waiting = Badge().value();
  Open(LayoutDefinitions::SetsScreenType::SETS);
  // The taps lead down from the set to one variant, and Settle lets the next text appear before it
  // is tapped.
  for (const char* text : {"Opening Night", "Daybreak", "Daybreak - Core"}) {
    Tap(text);
    Settle();
  }
  EXPECT_TRUE(FindText("Opening Night Core"));
  EXPECT_TRUE(AwardsManager::DoesVariantHaveClaimableAward("variant-1-1"));
  Tap("Claim");
  LeaveCelebration(1);
  EXPECT_EQ(Coins(), coins + 1500);
  EXPECT_FALSE(FindText("Claim"));
  EXPECT_TRUE(FindText(TermLookup::Get("Awards/OVER")));
  // The manager has to forget the award along with the screen, or the variant would go on offering
  // it.
  EXPECT_FALSE(AwardsManager::DoesVariantHaveClaimableAward("variant-1-1"));
  EXPECT_EQ(Badge(), waiting - 1);
}

TEST_F(AwardScreensTest, ClaimingTwiceGrantsOnceAndAFailureLeavesTheAward) {
  const int coins = Coins(), waiting = Badge().value();
  Open(LayoutDefinitions::SetsScreenType::AWARDS);
  AllowErrors("failed to claim award");
  // Given without a count, the fault strikes once: the next claim below goes through.
  Fault("collections://set_award_instance/claim", "status 500");
  Tap("Claim");
  EXPECT_TRUE(Sees("OK"));
  PopupManager::Instance()->ClearAllPopups();

  // Opened after the failed try, so that only requests from here on are counted.
  RequestLog requests(GetSandbox());
  const Ref<SceneObject> claim = FindText("Claim")->GetObject()->GetParent();
  Tap(claim);
  Tap(*AimAt("@Search", Settle).Pixel);
  LeaveCelebration(1);
  // One request for both taps. The coins rise by one award's 1500, which also shows that the
  // failed try granted nothing.
  EXPECT_EQ(requests.Take("set_award_instance/claim").size(), 1);
  EXPECT_EQ(Coins(), coins + 1500);
  EXPECT_EQ(Badge(), waiting - 1);
}

TEST_F(AwardScreensTest, WhatWasClaimedOnAnotherDeviceIsToldAsHad) {
  Open(LayoutDefinitions::SetsScreenType::AWARDS);
  const Ref<AwardsManager> awards = AwardsManager::Instance();
  // Both lists are fetched before either claim, so their first entries are the same award; fetched
  // after the claim, the second list would no longer hold it.
  const auto here = Await(awards->GetClaimableAwards())->front();
  const auto there = Await(awards->GetClaimableAwards())->front();
  EXPECT_FALSE(Await(awards->ClaimAward(there))->IsUnseen);
  // Allowed only now, as the claim before it has to pass without an error.
  AllowErrors("failed to claim award");
  // The second claim still brings a result, marked as unseen, and the user is told in words
  // instead of seeing a celebration.
  EXPECT_TRUE(Await(awards->ClaimAward(here))->IsUnseen);
  EXPECT_TRUE(Sees("You've already claimed this reward."));
}

TEST_F(AwardScreensTest, WhatIsClaimedOnOneTabIsNotOfferedOnTheOther) {
  Open(LayoutDefinitions::SetsScreenType::SETS);
  EXPECT_TRUE(FindText("Opening Night Core"));
  for (const char* text : {"Awards", "Claim"}) Tap(text);
  LeaveCelebration(1);
  AllowErrors("failed to claim award");
  // This time the claim's answer gets lost, so the screen shows an error for an award that may
  // have been granted. The Sets tab must not offer it again on the strength of that error.
  Fault("collections://set_award_instance/claim", "answer lost");
  for (const char* text : {"Claim", "OK", "Sets"}) Tap(text);
  Settle();
  EXPECT_FALSE(FindText("Opening Night Core"));
  EXPECT_FALSE(FindText("Claim"));
}

TEST_F(AwardScreensTest, ProgressIsSearchedAndLeadsToTheSetAndTheTrophies) {
  Open(LayoutDefinitions::SetsScreenType::AWARDS);
  Tap(TermLookup::Get("Awards/SEARCH_HINT"));
  // The words need not be the whole name: "night copper" finds Opening Night Copper. The line
  // break sends the search off.
  Type("night copper\n");
  Settle();
  EXPECT_TRUE(FindText("42 / 48"));
  Tap("Opening Night Copper");
  EXPECT_TRUE(Sees("Daybreak - Copper"));
  PressBack();
  Settle();
  Type("");
  Tap("Trophies");
  EXPECT_TRUE(Sees("Long Road"));

  PressBack();
  Settle();
  // The count is high enough for repeated requests to fail too, so the screen has to give up and
  // show its failure text.
  Fault("collections://set_award/progress", "status 500", 100);
  AllowErrors();
  Open(LayoutDefinitions::SetsScreenType::AWARDS);
  EXPECT_TRUE(Sees(TermLookup::Get("Lists/FAILED_TITLE")));
}

TEST_F(AwardScreensTest, ACardFromATradeCountsWhenTheScreenIsSeenAgain) {
  Open(LayoutDefinitions::SetsScreenType::AWARDS);
  Tap(TermLookup::Get("Awards/SEARCH_HINT"));
  Type("second half core\n");
  Settle();
  EXPECT_TRUE(FindText("19 / 50"));
  // The trade is made while another screen covers the awards, so the new number can come only from
  // the screen's being shown again.
  Navigator::Open(LayoutDefinitions::GetSettingsScreen());
  Settle();
  std::string offer;
  // Accepting a trade needs the id of its present state, which is read straight from the sandbox
  // here.
  GetSandbox().Do({ProfileManager::GetCurrentId(), "tide"}, [&](Sandbox::Call& call) {
    offer = call.Get(Sandbox::TRADES, "trade-1").at("trade_state_id").as_string();
  });
  EXPECT_TRUE(Await(TradeManager::Instance()->AcceptTradeAsync("trade-1", offer, {})).IsDone);
  PressBack();
  Settle();
  // The card from the trade raises 19 to 20, and the search is still in force after the return.
  EXPECT_TRUE(FindText("20 / 50"));
}

}  // namespace
}  // namespace Corvid
