// The first steps of new accounts, from the first-run pages to the end of the tutorial, however it ends.
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/core/config/SceneNames.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/startup/StartupManager.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/core/text/TermLookup.h"
#include "app/guide/GuideInteractionItem.h"
#include "app/guide/GuideManager.h"
#include "app/home/sections/RewardSpotlightItem.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/rewards/awards/AwardsController.h"
#include "app/rewards/awards/AwardsManager.h"
#include "app/rewards/celebration/RedemptionCelebrationManager.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/tooltips/TooltipManager.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "sandbox/Call.h"
#include "sandbox/Server.h"
#include "sandbox/world/Guides.h"
#include "tests/app/store/StoreTest.h"

namespace Corvid {
namespace {
// These tests lead a new account through the first-run pages and the guide, and check that the app
// is free again however the guide ends. Begin goes up to the first reward, FollowIt walks on to
// the end, and ExpectNothingIsHeld looks for locks, tooltips and screens left behind. Press waits
// for words and taps them, while Claim taps at once, so it can also try what the guide should not
// allow yet. The tests at the end deal with accounts that get only short introductions.
class GuideTest : public AppTest {
 protected:
  // The base class has set up the app by now, and this starts it again with the tutorial.
  GuideTest() { Restart({"tutorial"}); }

  // Taps where the words stand, even if a tooltip's ground lies over them.
  static void Press(const char* term) {
    ASSERT_TRUE(Sees(TermLookup::Get(term))) << term << "\n" << DescribeScreen();
    // The words may still be moving when they are first seen, and a tap goes to where they stand
    // at that moment.
    Settle();
    Tap(FindText(TermLookup::Get(term))->GetObject());
  }
  // Enters as a guest and goes up to the guide's first step.
  static void Begin() {
    Start();
    Press("FTUE/SKIP");
    Press("FTUE/CONTINUE_AS_GUEST");
    Press("Settings/PRIVACY_REJECT_ALL");
    ASSERT_TRUE(Sees(TermLookup::Get("Guide/WELCOME"))) << DescribeScreen();
    // While the guide runs, the back button must not lead out of it, and the first run isn't
    // marked as completed.
    EXPECT_FALSE(BackButtonManager::Instance()->IsListening());
    EXPECT_FALSE(VenzoPlayerPrefs::FtueCompleted.GetValue());
    Press("Guide/LETS_GO");
    Claim("250 coins");  // too early: what to press isn't shown yet
    ASSERT_TRUE(Sees(TermLookup::Get("Guide/REWARD"))) << DescribeScreen();
    Settle();
  }
  static void Claim(const std::string& reward) {
    // The words and the button lie in the same item, so the way goes up from the words to the item
    // and down to its button.
    Tap(FindText(reward)->GetObject()->GetAbove<RewardSpotlightItem>()->GetObject()->Named("Claim"));
  }
  // Taps through whatever celebrates, until these words come.
  static void CelebrateUntil(const char* term) {
    // The number of celebrations isn't fixed, so this gives them up to 40 rounds of a second each.
    for (int i = 0; i < 40 && !FindText(TermLookup::Get(term)); ++i) {
      // A tap is made only while a celebration is there and the words are not, since one tap too
      // many could land on the guide's next step.
      if (Scenes::Find<RedemptionCelebrationManager>() && !FindText(TermLookup::Get(term)))
        Tap(Vector2{270, 700});
      Pass(1);
    }
    EXPECT_TRUE(FindText(TermLookup::Get(term))) << term << "\n" << DescribeScreen();
  }
  static void FollowIt() {
    Begin();
    Claim("Mystery box");  // it is covered
    // The tap on the covered box has changed nothing, and the guide still waits at the same step.
    EXPECT_TRUE(FindText(TermLookup::Get("Guide/REWARD")));
    Claim("250 coins");
    CelebrateUntil("Guide/BOX");
    Settle();
    Claim("Mystery box");  // the question comes first
    Settle();
    // The box must not have been opened by that tap, because the guide first asks about a
    // reminder.
    EXPECT_FALSE(Shows("Next card"));
    Press("Guide/REMIND_ME");
    ASSERT_TRUE(Sees(TermLookup::Get("Guide/AWARD"))) << DescribeScreen();
    Settle();
    Tap(FindText("First steps")->GetObject());
    CelebrateUntil("Guide/TO_STORE");
    Settle();
    Press("NavMenu/STORE");
    ASSERT_TRUE(Sees(TermLookup::Get("Guide/PRODUCT"))) << DescribeScreen();
    // This opens the product the guide points at; the step for buying comes only after it.
    Tap("Lucky Dip");
    ASSERT_TRUE(Sees(TermLookup::Get("Guide/BUY"))) << DescribeScreen();
    Settle();
    Tap("Free");
    CelebrateUntil("Guide/DONE");
    Press("Help/GOT_IT");
    Press("Common/DISMISS");  // the invitation to sign up
  }
  // Goes through what the guide may have held: loading screen, navigation, back button,
  // celebrations, tooltips and the skip button's scene. It ends by moving to another scene, so
  // checks of the current one belong before it.
  static void ExpectNothingIsHeld() {
    Settle();
    EXPECT_FALSE(GuideManager::Instance()->IsRunning());
    EXPECT_FALSE(LoadingManager::Instance()->IsFullScreenLoadingScreenDisplayed());
    EXPECT_FALSE(NavigationManager::Instance()->IsNavigationLocked());
    EXPECT_TRUE(BackButtonManager::Instance()->IsListening());
    EXPECT_FALSE(RedemptionCelebrationManager::LockSequenceFlow);
    EXPECT_EQ(TooltipManager::Instance()->GetMode(), TooltipManager::Mode::None);
    EXPECT_FALSE(Scenes::IsLoaded(SceneNames::SkipButton.Get()));
    EXPECT_TRUE(VenzoPlayerPrefs::FtueCompleted.GetValue());

    // Flags alone could mislead, so a link is followed for real. It arrives only if navigation
    // works again.
    NavigationManager::Instance()->SetDeepLink("awards", DeepLinkSource::NOTIFICATION);
    EXPECT_TRUE(Reach([] {
      return NavigationManager::Instance()->GetMostRecentlyViewedSceneName() ==
             SceneNames::SetAwardProgress.Get();
    }));
  }
};

TEST_F(GuideTest, ANewcomerIsLedToAFirstPack) {
  FollowIt();
  ExpectNothingIsHeld();

  // It doesn't come back.
  Restart({"tutorial"});
  Start();
  EXPECT_FALSE(GuideManager::Instance()->HasFTUEGuide());
}

TEST_F(GuideTest, SoIsOneInTheSecondEdition) {
  // The app was already started by the fixture, and this start adds the second edition to the
  // tutorial.
  Restart({"tutorial", "summit"});
  FollowIt();
  ExpectNothingIsHeld();
}

TEST_F(GuideTest, ANewcomerSkipsIt) {
  const auto skip = [] {
    Press("FTUE/SKIP");
    Press("Common/Yes");
    Press("Common/DISMISS");
    ExpectNothingIsHeld();
  };
  Begin();
  Fault("campaigns://guide/skip", "status 500");
  skip();  // unheard by the server: it ends for this run
  Restart({"tutorial"});
  Start();
  // The server never heard of the first skip, so the guide is back after the restart, without the
  // first-run pages that Begin goes through. The fault is used up, so this time the skip is kept.
  Press("Guide/LETS_GO");
  skip();
  Restart({"tutorial"});
  Start();
  EXPECT_FALSE(GuideManager::Instance()->HasFTUEGuide());
}

TEST_F(GuideTest, IfItComesLateItBeginsWhenHomeIsNextShown) {
  AllowErrors();
  Fault("campaigns://guide/get_available_definitions", "answer lost", 99);
  Start();
  Press("FTUE/SKIP");
  Press("FTUE/CONTINUE_AS_GUEST");
  Press("Settings/PRIVACY_REJECT_ALL");
  Settle();
  // The line is back while home is already open. The 40 seconds after it give the guide time to
  // arrive, and it still has to wait.
  ClearFaults();
  Pass(40);
  EXPECT_FALSE(Shows(TermLookup::Get("Guide/WELCOME"))) << "nobody is interrupted";
  // Leaving home and coming back is what lets it begin.
  Choose({TermLookup::Get("NavMenu/STORE"), "Home"});
  EXPECT_TRUE(Sees(TermLookup::Get("Guide/WELCOME"))) << DescribeScreen();
}

TEST_F(GuideTest, AnAwardIsBroughtIntoViewForItsStep) {
  StartSignedIn();
  const AwardModels awards = Await(AwardsManager::Instance()->GetClaimableAwards()).value();
  // The second award is used below, so there must be at least two. The first wouldn't do, since a
  // carousel that never moved would show it too.
  ASSERT_GT(awards.size(), 1u);
  const Ref<SceneObject> stage = SceneObject::Make("Stage");
  stage->Add<Canvas>();
  const auto carousel =
      Clone(Content::Template("../tests/app/guide/AwardCarousel"), stage)->Get<AwardsController>();
  carousel->Initialize(awards, {}, false);
  Settle();
  GuideBlueprintSO step;
  step.ProductId = awards[1]->GetDefinitionId();
  // The step goes to the anchors of all the awards, and the one whose award it names has to
  // answer. Items count from 0, so the second award is at index 1.
  for (const auto& anchor : carousel->GetObject()->GetAllBelow<GuideInteractionItem>())
    anchor->ShowTooltip(step);
  Settle();
  EXPECT_EQ(TooltipManager::Instance()->GetMode(), TooltipManager::Mode::Tracked);
  EXPECT_EQ(carousel->GetObject()->GetBelow<SnapScrollView>()->GetItemIndex(), 1);
}

TEST_F(GuideTest, AServerErrorEndsIt) {
  AllowErrors();
  Begin();
  Fault("minigames://timed_claimables/claim", "status 500");
  Claim("250 coins");
  // The error is shown as a message and has to be confirmed. After that the guide is over, though
  // most of its steps were never reached.
  Press("Common/Ok");
  Press("Common/DISMISS");
  ExpectNothingIsHeld();
}

TEST_F(GuideTest, WhatHomeTellsInPlaceDoesNotEndIt) {
  AllowErrors();
  Begin();
  const auto cards =
      Await(CollectibleManager::Instance()->GetCollectiblesByIdAndProfileAsync({"card-1"}, "profile-1"))
          .value();
  // The cards are fetched beforehand, and the fault hits only the list of recent ones. That error
  // belongs to a part of home, so the guide goes on.
  Fault("collectibles://collectible_binder/recently_acquired", "status 500");
  GlobalEventDispatcher::Dispatch(RedemptionAcquiredEvent{.Collectibles = cards});
  Settle();
  EXPECT_TRUE(GuideManager::Instance()->IsRunning()) << DescribeScreen();
}

using IntroductionTest = StoreTest;

// The name is an alias of the store's fixture, so these accounts start without the tutorial.
TEST_F(IntroductionTest, TradesAndTheBoxSayWhatTheyAreOnce) {
  // Sample collectors joined before there were any guides.
  GetSandbox().Do({"profile-1", "tide"}, [](Sandbox::Call& call) {
    for (const char* id : {"guide-Trade", "guide-Notification"}) {
      auto guide = call.Get(Sandbox::GUIDES, id);
      // The guides are dated back to 2020, so that they are older than the sample collectors'
      // accounts.
      guide["created_at"] = "2020-01-01T00:00:00Z";
      call.Put(Sandbox::GUIDES, guide);
    }
  });
  const auto meetsOnce = [](const char* place, const char* explanation, const char* wayBack) {
    // The first visit has to show the explanation and the second must not. Only the first has
    // something to dismiss, so the button is tapped just then.
    for (int visit = 0; visit < 2; ++visit) {
      Choose({place});
      Pass(1);
      EXPECT_EQ(Shows(TermLookup::Get(explanation)), visit == 0) << DescribeScreen();
      if (visit == 0) Choose({TermLookup::Get("Help/GOT_IT")});
      Choose({wayBack});
    }
  };
  Enter("home");
  meetsOnce("Trades", "Guide/TRADE_BODY", "Home");
  // The box is claimed first, and the celebration is cleared away before the same words are used
  // to open its details.
  Tap(FindText("Mystery box")->GetObject()->GetAbove<RewardSpotlightItem>()->GetObject()->Named("Claim"));
  SkipCelebration();
  meetsOnce("Mystery box", "Guide/BOX_DETAILS", "Close");
}
}  // namespace
}  // namespace Corvid
