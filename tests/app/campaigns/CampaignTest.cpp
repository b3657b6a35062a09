// Campaigns, as a collector joins them, plays their journeys, and loses the connection on the way.
#include "app/campaigns/screens/CampaignInfoView.h"
#include "app/home/ActivityManager.h"
#include "app/rewards/wheel/ArcadeManager.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/popups/Popup.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/Time.h"
#include "engine/scene/SceneObject.h"
#include "tests/app/store/StoreTest.h"

namespace Corvid {
namespace {
// Plays campaigns through the app's own screens, from the hub into a journey and its tiers, with
// the purse, store and popups that StoreTest brings along. Tests move the clock to end journeys,
// and set faults on single requests to see what a collector is told. A fault must be in place
// before the tap that sends its request. "status 500" makes a request fail, while after "answer
// lost" the server has done the work and the app doesn't hear of it, so coins and progress may
// have changed all the same.
class CampaignTest : public StoreTest {
 protected:
  // Climbs from the campaign's name to its item in the hub and goes down again by a fixed path.
  // The name has to be on screen, as the result of the search is used unchecked.
  static Ref<SceneObject> FindLeaveButton(const char* campaign) {
    return FindText(campaign)->GetObject()->GetAbove<CampaignHubItem>()->GetObject()->Child(
        "Body/Leave/Button");
  }
  static void Claim() {
    Tap("Claim");
    SkipCelebration();
  }
  // Compares only the end of the scene's name, so a path in front of it does no harm.
  static bool IsAt(const char* scene) {
    return NavigationManager::Instance()->GetMostRecentlyViewedSceneName().ends_with(scene);
  }
  static size_t CountPopups() { return PopupManager::Instance()->GetObject()->GetAllBelow<Popup>().size(); }
  static std::optional<int> Badge() {
    return Await(ActivityManager::Instance()->GetRoosterCount(ActivityType::Campaigns, true));
  }
  // Returns nothing because ASSERT_TRUE needs a void function to leave.
  static void SpinTheWheel() {
    Follow("wheel");
    Tap("Spin");
    const auto celebrations = Celebrations::Instance();
    ASSERT_TRUE(Reach([&] {
      // Back is pressed only while a celebration is open, that is, while more have begun than
      // ended. At any other moment it would leave the wheel's screen.
      if (celebrations->Begun > celebrations->Ended) PressBack();
      return !ArcadeManager::Instance()->isPlaying && celebrations->Begun == celebrations->Ended;
    }));
    Settle();
  }
};

TEST_F(CampaignTest, AJourneyIsPlayedToItsEndAndBegunAgain) {
  Enter("campaigns");
  Choose({"Rookie week", "Join the campaign"});
  ASSERT_TRUE(Shows("Your first pack")) << DescribeScreen();
  EXPECT_TRUE(Shows("0 / 3"));

  // Its store has a free pack. Opening that is what the tier asks for.
  Choose({"Second Half Lucky Dip", "@Items/Price"});
  SkipCelebration();
  EXPECT_FALSE(Shows("Second Half Lucky Dip")) << "a finished tier sells nothing";
  // Read after the pack is opened and before the claim, so that the 250 are the tier's reward
  // alone.
  const int coins = Coins();
  Claim();
  EXPECT_EQ(Coins(), coins + 250);
  EXPECT_TRUE(Shows("Say hello")) << DescribeScreen();

  SpinTheWheel();
  PressBack();
  Settle();
  Claim();
  EXPECT_TRUE(Shows("Card rush")) << DescribeScreen();

  // The pack that it paid holds enough cards for the first step. The others are never reached.
  SetUtcNow(UtcNow() + TimeSpan::FromDays(3));
  ASSERT_TRUE(Sees("Claim")) << DescribeScreen();
  const int before = Coins();
  Claim();
  EXPECT_EQ(Coins(), before + 100);
  EXPECT_TRUE(Shows("3 / 3"));

  AllowErrors("RestartJourney");
  // The restart reaches the server and only its answer goes missing. The journey must still stand
  // at its first tier with 0 / 3.
  Fault("campaigns://journeys/restart", "answer lost");
  Choose({"Start again"});
  EXPECT_TRUE(Shows("Your first pack"));
  EXPECT_TRUE(Shows("0 / 3"));
  EXPECT_FALSE(Shows("Start again"));
}

TEST_F(CampaignTest, AClaimCountsOnceAndAFailedOneChangesNothing) {
  Enter("campaigns");
  EXPECT_EQ(Badge(), 1);
  EXPECT_FALSE(FindLeaveButton("Pack rally")->IsActiveInTree()) << "the reward would be lost";
  Choose({"Pack rally"});
  AllowErrors("ClaimJourneyTier");
  // Without a count a fault strikes one request, so the second claim below goes through with no
  // ClearFaults.
  Fault("campaigns://journeys/claim_tier", "status 500");
  const int coins = Coins();
  Choose({"Claim"});
  EXPECT_EQ(Coins(), coins);
  Choose({"OK"});
  Claim();
  EXPECT_EQ(Coins(), coins + 800);
  EXPECT_EQ(Badge(), 0);
  EXPECT_TRUE(Shows("Reward claimed"));
}

TEST_F(CampaignTest, HomeLeadsToTheRewardOfAnEarlierRunUntilItIsClaimed) {
  Enter("campaigns");
  // After 31 days the campaign is in a new run, while the reward of the run before still waits to
  // be claimed.
  SetUtcNow(UtcNow() + TimeSpan::FromDays(31));
  Follow("home");
  const int coins = Coins();
  Choose({"Pack rally"});
  AllowErrors("ClaimJourneyTier");
  Fault("campaigns://journeys/claim_tier", "answer lost");
  Choose({"Claim", "OK"});
  // The answer was lost but the claim was not: the 800 coins are there once the message is closed.
  EXPECT_EQ(Coins(), coins + 800);
  PressBack();
  Settle();
  EXPECT_TRUE(Shows("Pack rally"));
  EXPECT_FALSE(Shows("Tiers 1 / 2")) << "that was the earlier run";
}

TEST_F(CampaignTest, ATiersStoreSaysWhatIsMissingForAPurchase) {
  LeaveCoins(2000);
  Enter("campaigns");
  // The price is 2,800 and the purse holds 2000, hence the 800 that are missing.
  Choose({"Road to the final", "2,800", "2,800"});
  EXPECT_TRUE(Shows("You need 800 more to buy this.")) << DescribeScreen();
  Choose({"Cancel"});
  EXPECT_FALSE(Shows("Not enough coins"));
  EXPECT_EQ(Coins(), 2000);
}

TEST_F(CampaignTest, ATiersStoreAsksAgainWhenThePurseWasOutOfDate) {
  AllowErrors();
  Enter("campaigns");
  Fault("campaigns://journeys/tier_purchase", "answer lost");
  // Nine failures in a row keep the app from learning what the lost purchase did to the purse, so
  // it goes on showing 1240.
  Fault("users://profiles/find_one", "answer lost", 9);
  Choose({"Road to the final", "120", "120", "OK", "120"});
  EXPECT_EQ(Gems(), 1240);
  ClearFaults();
  Choose({"120"});
  EXPECT_TRUE(Shows("Buy this?")) << DescribeScreen();
  // One purchase was paid for, the one whose answer was lost. 1000 here would mean that the last
  // tap had bought again instead of asking.
  EXPECT_EQ(Gems(), 1240 - 120);
}

TEST_F(CampaignTest, WhatDoesNotComeSaysSo) {
  Enter("home");
  AllowErrors("returned null data");
  Fault("campaigns://campaigns/my_hub", "status 500");
  Follow("campaigns");
  EXPECT_TRUE(Shows("The list didn't load"));
  Choose({"Try again"});
  EXPECT_TRUE(Shows("Your campaigns"));

  PressBack();
  Settle();
  Follow("campaigns");
  Fault("campaigns://campaigns/overview", "status 500");
  Choose({"Rookie week"});
  // An overview that fails is told in one popup and leaves the collector in the hub. The hub's
  // list and a journey say it in their own place, with a button to try again.
  EXPECT_EQ(CountPopups(), 1u);
  Choose({"OK"});
  EXPECT_TRUE(IsAt("CampaignHub"));

  Fault("campaigns://journeys/my_journey", "status 500");
  Choose({"Road to the final"});
  EXPECT_TRUE(Shows("This journey didn't load"));
  Choose({"Try again"});
  EXPECT_TRUE(Shows("Two ways up"));
}

TEST_F(CampaignTest, GuestsJoinOnlyWhatIsOpenToThem) {
  Enter("campaigns", "guest");
  Choose({"Reject all", "Road to the final", "Join the campaign"});
  EXPECT_TRUE(Shows("This needs an account"));
  Choose({"Cancel"});
  EXPECT_TRUE(IsAt("CampaignHub"));
  Choose({"Rookie week", "Join the campaign"});
  EXPECT_TRUE(Shows("Your first pack"));
}

TEST_F(CampaignTest, WhoGoesElsewhereWhileJoiningStaysThere) {
  Enter("campaigns");
  Choose({"Rookie week"});
  // The answer comes while the store is open, as Pass(3) outlasts the delay of 2. It must not pull
  // the collector into the journey.
  Fault("campaigns://journeys/join", "late 2");
  Tap("Join the campaign");
  Follow("store");
  Pass(3);
  Settle();
  EXPECT_TRUE(IsAt("Store"));
  PressBack();
  Settle();
  Choose({"Join the campaign"});
  EXPECT_TRUE(Shows("Your first pack"));
}

TEST_F(CampaignTest, AFailureThatWasClearedAwayLeadsNobodyBackFromElsewhere) {
  Enter("campaigns");
  AllowErrors();
  Choose({"Rookie week"});
  Fault("campaigns://journeys/join", "status 500");
  Choose({"Join the campaign"});
  // The deep link clears away the popup of the failed join. The failure that follows in the
  // missions has to close by its own OK, without carrying out the first popup's way back.
  NavigationManager::Instance()->SetDeepLink("missions", DeepLinkSource::NOTIFICATION);
  Settle();
  Fault("quests://*claim*", "status 500");
  Choose({"Claim", "OK"});
  EXPECT_EQ(CountPopups(), 0u);
  EXPECT_TRUE(IsAt("Missions")) << DescribeScreen();
}

TEST_F(CampaignTest, WhoseJoiningWentThroughUnheardIsLedOn) {
  Enter("campaigns");
  Choose({"Rookie week"});
  AllowErrors("JoinJourney");
  Fault("campaigns://journeys/join", "answer lost");
  Choose({"Join the campaign"});
  EXPECT_TRUE(Shows("Your first pack"));
  EXPECT_EQ(CountPopups(), 0u);
}

TEST_F(CampaignTest, AJourneyThatEndsWhileItIsHiddenSaysSo) {
  Enter("campaigns");
  Choose({"Road to the final"});
  Follow("store");
  // The journey lies under the store while 20 days go by, and has to notice its end when it comes
  // back into view.
  SetUtcNow(UtcNow() + TimeSpan::FromDays(20));
  PressBack();
  Settle();
  EXPECT_TRUE(Shows("This journey is over")) << DescribeScreen();
  EXPECT_TRUE(Shows("Ended 1 day ago"));
  SetUtcNow(UtcNow() + TimeSpan::FromDays(1));
  // The text counts on while it is being looked at, with no return to the screen.
  EXPECT_TRUE(Sees("Ended 2 days ago"));
}

TEST_F(CampaignTest, WhoLeavesGoesOnLaterWhereTheyWere) {
  Enter("campaigns");
  const Ref<SceneObject> leave = FindLeaveButton("Road to the final");
  // Taken before the tap, because leaving changes the list and the button may no longer be there.
  const Vector2 place = leave->Get<Rectangle>()->GetOnScreen().Center();
  Tap(leave);
  // Waits until the loading screen is gone and so is the progress of the campaign that was left.
  // Only then does the second tap meet the changed list.
  ASSERT_TRUE(Reach(
      [] { return !LoadingManager::Instance()->IsFullScreenLoadingScreenDisplayed() && !Shows("2 / 5"); }));
  Tap(place);  // by now it would leave the next one
  Settle();
  EXPECT_TRUE(Shows("2 / 3"));
  Choose({"Road to the final", "Join the campaign"});
  // Progress outlives leaving: joining again goes on at 2 / 5 and not at 0.
  EXPECT_TRUE(Shows("2 / 5"));
}
}  // namespace
}  // namespace Corvid
