// The home page as a user meets it: what a visit brings, what its sections show and where they lead.
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/home/HomeEvents.h"
#include "app/home/sections/RewardSpotlightItem.h"
#include "app/home/sections/StoreSpotlightItem.h"
#include "app/home/sections/spotlight/FeatureSpotlightView.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/ProfileService.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/rewards/free/TimedClaimableManager.h"
#include "app/rewards/free/box/MysteryBoxManager.h"
#include "app/store/Store.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "app/ui/navigation/NavigationManager.h"
#include "engine/device/Phone.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "tests/app/store/StoreTest.h"

namespace Corvid {
namespace {
// Signs a user in, waits until the home page is at rest, and then drives it by the words on the
// screen, by events sent directly and by faults set on single server addresses. The lookups start
// from a visible text and climb to the section or item around it, so they need that text to be on
// the screen. Feature switches and faults for the first load have to be set before the user comes
// home, because that visit already uses them.
class HomeTest : public StoreTest {
 protected:
  // The singleton is asked for before the sign-in, so that it exists by the time the first visit
  // brings something to celebrate.
  void ComeHome(const std::string& user = "Marlow") {
    Celebrations::Instance();
    StartSignedIn(user);
    Settle();
  }
  static void Switch(std::string_view feature, std::string state) {
    SetSetting(ConfigSection::FeatureStates, feature, std::move(state));
  }
  // Compares only the end of the name, so "SetDetail" also matches a scene whose name has
  // something in front of it.
  static bool IsAt(std::string_view scene) {
    return NavigationManager::Instance()->GetMostRecentlyViewedSceneName().ends_with(scene);
  }
  // The result of the search is used unchecked: call this only while the heading is shown.
  static Ref<FeatureSpotlightView> Section(const char* heading) {
    return FindText(heading)->GetObject()->GetAbove<FeatureSpotlightView>();
  }
  // Finds the button even while it is inactive, which lets callers ask whether it is. The reward's
  // title itself must be on the screen.
  static Ref<SceneObject> ClaimButton(const char* reward) {
    return FindText(reward)->GetObject()->GetAbove<RewardSpotlightItem>()->GetObject()->Named("Claim");
  }
};

TEST_F(HomeTest, AVisitGivesAndAsksInTurnAndOnlyThenTheBackKeyQuits) {
  ComeHome("new");
  ASSERT_TRUE(Sees("A gift to begin with"));
  // Back on the gift does not quit; a celebration and then a question still follow, and both have
  // to be dealt with before the page is free.
  PressBack();
  SkipCelebration();
  Tap("Allow all");
  EXPECT_FALSE(Phone::IsQuitting());
  Tap("Store");
  Settle();
  PressBack();
  Settle();
  EXPECT_FALSE(Phone::IsQuitting());
  Follow("home");
  Tap("@Content/Settings");
  Settle();
  PressBack();
  // This second press comes a second after the first, without waiting for the page to settle, and
  // must be swallowed. Only the press after Settle and one more second quits.
  Pass(1);
  PressBack();
  EXPECT_FALSE(Phone::IsQuitting()) << "once too often";
  Settle();
  Pass(1);
  PressBack();
  EXPECT_TRUE(Phone::IsQuitting()) << "back from what covered it";
}

TEST_F(HomeTest, NewcomersAreLedToTheArticlesOnHowToPlay) {
  ComeHome();
  EXPECT_FALSE(Shows("Get started"));
  // The first half showed that a user who is no newcomer gets no such section; the restart lets
  // the newcomer begin afresh.
  Restart();
  ComeHome("new");
  ASSERT_TRUE(Sees("A gift to begin with"));
  Tap("Claim");
  SkipCelebration();
  Tap("Allow all");
  Settle();
  EXPECT_FALSE(Shows("Your latest cards will show here.")) << "the gift held some";
  Tap("Get started");
  Settle();
  EXPECT_TRUE(Shows("How to play"));
  EXPECT_FALSE(Shows("All news"));
}

TEST_F(HomeTest, AClaimedRewardMakesRoomForTheNextOrCountsDownUntilItIsReady) {
  ComeHome();
  // Looks the button up again on each call, so the answer does not depend on an object that a
  // refresh may have replaced.
  const auto isOffered = [] { return ClaimButton("Mystery box")->IsActiveInTree(); };
  Tap(ClaimButton("Mystery box"));
  SkipCelebration();
  EXPECT_FALSE(isOffered());
  // The title opens the details, whereas the button beside it claims.
  Tap("Mystery box");
  EXPECT_TRUE(Sees("Mystery box: one pack from any of these sets"));
  // The at call throws if the box has fewer than two sets, which ends the test here instead of
  // tapping on nothing.
  Tap(MysteryBoxManager::Instance()->GetNextMysteryBoxDetails()->Summaries.at(1).SetName);
  Settle();
  EXPECT_TRUE(IsAt("SetDetail"));
  PressBack();
  Settle();
  // The time is read after the claim, when the next box has its date. Setting the clock to exactly
  // that moment also checks the limit itself: ready means from then on, not later than then.
  const DateTime ready = *MysteryBoxManager::Instance()->GetCurrentMysteryBox()->NextClaimableTime;
  SetUtcNow(ready);
  Pass(2);
  EXPECT_TRUE(isOffered());

  const auto claimable = Await(TimedClaimableManager::Instance()->FetchClaimableOnly(false));
  EXPECT_EQ(claimable.at(0).GetSpotlightTitle(), "250 coins");
  // The purse is measured just before the claim, so what the box gave earlier does not count
  // towards the 250.
  const int coins = Coins();
  Tap(ClaimButton("250 coins"));
  SkipCelebration();
  EXPECT_EQ(Coins(), coins + 250);
  EXPECT_FALSE(Shows("250 coins"));
}

TEST_F(HomeTest, AFreeRewardIsOfferedUntilTheAppKnowsThatItWasGiven) {
  AllowErrors();
  ComeHome();
  // One row for each reward: its title, the address that claims it, and the address that the app
  // asks to learn whether it is still there.
  struct {
    const char *Shown, *Claim, *Look;
  } constexpr REWARDS[] = {
      {"Mystery box", "dispensary://mystery_box_instances/claim", "dispensary://mystery_box_instances/info"},
      {"250 coins", "minigames://timed_claimables/claim", "minigames://timed_claimables/find_available"}};
  for (const auto& reward : REWARDS) {
    SCOPED_TRACE(reward.Shown);
    // Shows has to come first: a claimed reward may leave the page altogether, and ClaimButton
    // would then climb from a text that is not there. The coins go that way, while the box keeps
    // its title and loses its button.
    const auto isOffered = [&] { return Shows(reward.Shown) && ClaimButton(reward.Shown)->IsActiveInTree(); };
    const auto claim = [&] {
      Tap(ClaimButton(reward.Shown));
      Choose({"OK"});
    };
    // Without a connection the claim cannot reach the server, so the offer has to stay.
    SetOnline(false);
    claim();
    EXPECT_TRUE(isOffered());
    SetOnline(true);
    Fault(reward.Claim, "answer lost");
    // The claim's answer is lost and so are two looks after it, so the app cannot tell yet what
    // became of the claim and goes on offering. Within the next 20 seconds a look gets through and
    // the offer goes.
    Fault(reward.Look, "answer lost", 2);
    claim();
    EXPECT_TRUE(isOffered());
    Pass(20);
    EXPECT_FALSE(isOffered());
  }
}

TEST_F(HomeTest, AnAwardThatWasClaimedOnAnotherScreenIsNoLongerOffered) {
  ComeHome();
  ASSERT_TRUE(Sees("Opening Night Core"));
  Tap("@Awards/Heading/More");
  Settle();
  Tap("Claim");
  SkipCelebration();
  // Whether claiming has already led home is left open; Back is pressed only if the home page is
  // not showing.
  if (!Shows("From the store")) PressBack();
  EXPECT_TRUE(Reach([] { return Shows("From the store") && Shows("Cold Snap Prism"); }));
  EXPECT_FALSE(Shows("Opening Night Core"));
}

TEST_F(HomeTest, EachSectionIsThereGreyOrGoneAsItsFeatureSays) {
  Switch("Claim", "TempOff");
  Switch("Activity", "TempOff");
  Switch("Store", "Off");
  Switch("Missions", "Off");
  // The same state has different effects: this section and the awards vanish when paused, while
  // the wheel and the box below stay and turn grey.
  Switch("Campaigns", "TempOff");
  Switch("Home_Awards", "TempOff");
  ComeHome();
  for (const char* gone : {"From the store", "Missions", "Campaigns", "Awards"})
    EXPECT_FALSE(Shows(gone)) << gone;
  // The words are not the button, so this climbs to the item around them and goes down to the
  // button inside it.
  const auto isUsable = [](const char* shown) {
    return FindText(shown)
        ->GetObject()
        ->GetAbove<FeatureSpotlightItem>()
        ->GetObject()
        ->GetBelow<Button>()
        ->IsInteractable();
  };
  EXPECT_FALSE(isUsable("Prize wheel"));
  EXPECT_FALSE(ClaimButton("Mystery box")->Get<Button>()->IsInteractable());
}

TEST_F(HomeTest, APurchaseRenewsTheOffersAndKeepsTheirPage) {
  ComeHome();
  const Ref<SnapScrollView> pages = Section("From the store")->GetObject()->GetBelow<SnapScrollView>();
  ASSERT_GT(pages->GetItemCount(), 1);
  // Leaves the first page, since a view that had jumped back to the start could not be told from
  // one that stayed there.
  pages->JumpToIndex(1);
  int filled = 0;
  // Counts the cells added from here on. Zero at the end means that the renewed offers did not
  // fill the view anew, which would have been visible as a flicker or a jump.
  pages->CellAdded.Add(&*pages, [&](const auto&, int) { ++filled; });
  Fault("store://showcase_products", "late 1");
  // The event is sent directly with an empty item, so the reload is tested without a purchase
  // being made.
  GlobalEventDispatcher::Dispatch(
      ProductPurchasedEvent(std::make_shared<StoreItem>(StoreItemData(), "", ""), 1));
  Settle();
  EXPECT_EQ(pages->GetItemIndex(), 1);
  EXPECT_EQ(filled, 0);
}

TEST_F(HomeTest, AQuestionStaysWhereTheUserLeftItAndGoesWithItsAnswer) {
  ComeHome();
  // Takes back the choice about mails, so that there is something to ask; the refresh then brings
  // the cleared value into the app's own profile.
  ASSERT_TRUE(Await(ProfileService::Instance()->PostEmailOptInChoiceAsync(std::nullopt)));
  Await(ProfileManager::Instance()->RefreshCurrentProfile(true, false, false));
  Tap("Not Really");
  // Leaving the page and returning must not start the question over: the next tap needs the
  // answers that followed "Not Really".
  for (const char* place : {"Store", "Home"}) {
    Tap(place);
    Settle();
  }
  Tap("Social");
  Settle();
  EXPECT_FALSE(Shows("or leave a review"));
  Tap("No");
  Settle();
  // The choice is optional, and an empty one does not equal false, so this fails if the answer was
  // not saved.
  EXPECT_EQ(ProfileManager::GetCurrent()->GetEmailOptIn(), false);
  EXPECT_FALSE(Shows("A question for you"));
}

TEST_F(HomeTest, AnOlderLoadThatStillRunsDoesNotCoverWhatHasCome) {
  Fault("store://showcase_products", "late 9");
  // ComeHome would wait for the page to settle; here the first load, held back for nine seconds,
  // must still be running when the event starts the second.
  StartSignedIn();
  ASSERT_TRUE(Reach([] { return Shows("From the store"); }));
  GlobalEventDispatcher::Dispatch(
      ProductPurchasedEvent(std::make_shared<StoreItem>(StoreItemData(), "", ""), 1));
  const Ref<SceneObject> section = Section("From the store")->GetObject();
  ASSERT_TRUE(Reach([&] { return bool(section->GetBelow<StoreSpotlightItem>()); }));
  // The placeholders belong to the load that still runs, yet they must not return over items that
  // the newer one has brought.
  EXPECT_FALSE(section->Named("Blanks")->IsActiveInTree());
}

TEST_F(HomeTest, WhatCantBeFetchedSaysSoAndTheHomeScreenStandsAllTheSame) {
  AllowErrors();
  Fault("store://showcase_products", "status 500");
  Fault("collectibles://collectible_binder/recently_acquired", "status 500");
  Fault("articles://*", "status 500", 3);
  // Counts how often the home screen reports that it has loaded. As a singleton it outlives the
  // local scope, so the listener registered with this stays valid.
  struct Loads : Singleton<Loads> {
    Loads() {
      GlobalEventDispatcher::Of<HomeScreenLoadedEvent>().Add(this, [this](const auto&) { ++Count; });
    }
    int Count = 0;
  };
  // Created before the visit, or the event that it counts could pass unheard.
  Loads::Instance();
  ComeHome();
  EXPECT_EQ(Section("From the store")->GetObject()->Named("Failure")->IsActiveInTree(), true);
  EXPECT_EQ(Section("Recently collected")->GetObject()->Named("Failure")->IsActiveInTree(), true);
  EXPECT_EQ(Section("News")->GetObject()->Named("Failure")->IsActiveInTree(), true);
  EXPECT_FALSE(Shows("That didn't work")) << "it has been said in place";
  EXPECT_GT(Loads::Instance()->Count, 0);

  Pass(10);
  const auto cards =
      Await(CollectibleManager::Instance()->GetCollectiblesByIdAndProfileAsync({"card-1"}, "profile-1"));
  // Set again because the earlier fault was used up by the visit. The section's own request fails
  // once more, so what it shows can only come from the cards in the event.
  Fault("collectibles://collectible_binder/recently_acquired", "status 500");
  GlobalEventDispatcher::Dispatch(RedemptionAcquiredEvent{.Collectibles = cards.value()});
  Settle();
  EXPECT_FALSE(Section("Recently collected")->GetObject()->Named("Failure")->IsActiveInTree());
  EXPECT_FALSE(Shows("That didn't work")) << "what it showed stays";
}
}  // namespace
}  // namespace Corvid
