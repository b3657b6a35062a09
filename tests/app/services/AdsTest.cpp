// Videos and offers that pay, and the debugger that finds nothing left of them.
#include <gmock/gmock.h>

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/rewards/wheel/ArcadeManager.h"
#include "app/services/ads/AdUnitsProvider.h"
#include "app/services/ads/MediationAdPlacements.h"
#include "app/services/ads/RewardedAdService.h"
#include "app/services/debug/InGameDebugger.h"
#include "app/store/StoreService.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/device/VideoPlayer.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/SceneObject.h"
#include "tests/app/AppTest.h"
#include "tests/app/services/Journal.h"

namespace Corvid {
namespace {
// Plays rewarded videos and offers with the built-in ads and compares coins, gems, popups and
// journals with what each outcome should bring. The fixture signs in and counts celebrations. A
// test then starts a film, ends it through the helpers and, where a reward is celebrated, leaves
// the celebration before it goes on. The debugger is used to show that repeated videos leave no
// scene objects behind, and has a test of its own on objects made by hand.
class AdsTest : public AppTest {
 protected:
  void SetUp() override {
    // Set before the app starts, so that the ads are the built-in ones from the first moment.
    SetSetting(ConfigSection::Ads, "useBuiltinAds", "true");
    StartSignedIn();
    Settle();
    GlobalEventDispatcher::Of<RedemptionCelebrationStartedEvent>().Add(
        ProfileManager::Instance(), [this](const RedemptionCelebrationStartedEvent&) { ++celebrations; });
  }

  static int Coins() { return ProfileManager::GetCurrent()->GetCoins(); }
  static bool Says(const char* term) { return bool(FindText(TermLookup::Get(term))); }
  static void WaitForFilm() { ASSERT_TRUE(Sees(TermLookup::Get("Services/FILM_RUNNING"))); }
  // Steps a second at a time until the closing text shows, for 60 steps at most. Running out of
  // steps isn't a failure here, it shows in the checks that follow.
  static void WatchToTheEnd() {
    WaitForFilm();
    for (int second = 0; second < 60 && !Says("Services/FILM_SEEN"); ++second) Loop::Step(1);
  }
  // Closes the film before or after the reward's answer, which never comes within the frame of the back key.
  static void Finish(bool closesFirst) {
    WatchToTheEnd();
    // With no request left open the reward's answer has been taken, so the back key surely comes
    // after it.
    if (!closesFirst) Reach([] { return Http::CountOpen() == 0; });
    PressBack();
  }
  // The number is the running total since the test began, not the celebrations since the last
  // call. Waiting for the navigation lock to go keeps the next taps from being lost under the
  // celebration.
  void LeaveCelebration(int number) {
    ASSERT_TRUE(Reach([&] { return celebrations >= number; }));
    Pass(0.2);
    PressBack();
    Reach([] { return !NavigationManager::Instance()->IsNavigationLocked(); });
    Settle();
  }

  int celebrations = 0;
};

TEST_F(AdsTest, EachFinishedVideoIsPaidAndCelebratedOnceAndNoOtherEver) {
  const int coins = Coins(), gems = ProfileManager::GetCurrent()->GetGems();
  const std::function<void()> roads[] = {StoreService::AdvertiseWithVideos,
                                         [] { RewardedAdService::Instance()->ShowCoinsVideo(); }};
  int finished = 0;
  for (const auto& show : roads) {
    for (const bool closesFirst : {false, true}) {
      // The held-back answer makes sure that the film is closed while the reward is still on its
      // way.
      if (closesFirst) Fault("outside://ad_watched", "late 0.5");
      show();
      Finish(closesFirst);
      LeaveCelebration(++finished);
      // The total grows by 250 with each finished film, so a reward paid twice shows at once:
      // after the third it must be 750 above the start.
      EXPECT_EQ(Coins(), coins + 250 * finished);
      // The address tells the first road from the second, so the loop has to take its elements by
      // reference. Only the store's road leads back to the free coins.
      EXPECT_EQ(Says("Store/FREE_COINS"), &show == roads);
      PopupManager::Instance()->ClearAllPopups();
    }
    // A film left before its end pays nothing, which the totals of the next rounds and of the end
    // confirm.
    show();
    WaitForFilm();
    PressBack();

    // The first fault keeps the film from playing at all. The second strikes after it has been
    // watched, when the reward is asked for, so only that one has a film to finish.
    for (const auto& [endpoint, term] : {std::pair{"assets://videos/*", "Services/FILM_FAILED"},
                                         {"outside://ad_watched", "Services/REWARD_FAILED"}}) {
      Fault(endpoint, "status 404");
      show();
      if (std::string_view(endpoint).starts_with("outside")) Finish(false);
      EXPECT_TRUE(Sees(TermLookup::Get(term)));
      PopupManager::Instance()->ClearAllPopups();
    }
  }
  RewardedAdService::Instance()->ShowGemsVideo();
  Finish(false);
  LeaveCelebration(++finished);
  // Two roads with two orders of closing make four, and the gems video is the fifth. It adds 5
  // gems and no coins, so the coins stay at 4 times 250.
  EXPECT_EQ(celebrations, 5);
  EXPECT_EQ(Coins(), coins + 1000);
  EXPECT_EQ(ProfileManager::GetCurrent()->GetGems(), gems + 5);
  EXPECT_EQ(ReadJournal("engagement", "currency_given").size(), 5u);
  EXPECT_EQ(ReadJournal("engagement", "mediation_ads.show").size(), 2u);
  // The six shows are those of the second road, two finished, one skipped and two failed, and then
  // the gems video. The store's road adds none to this list.
  std::vector<std::string> shows;
  for (const Json& show : ReadJournal("engagement", "rewarded_ads.show"))
    shows.emplace_back(show.at("values").at("metadata").as_string());
  const auto ended = [](const char* how) { return testing::HasSubstr(how); };
  EXPECT_THAT(shows, testing::ElementsAre(ended("Finished"), ended("Finished"), ended("Skipped"),
                                          ended("Failed"), ended("Failed"), ended("Finished")));
  EXPECT_EQ(ReadJournal("ads", "show").at(0).at("user"),
            R"({"profile_id":"profile-1","app":"tide","ad_type":"coins","os":"android"})");

  // The first snapshot comes after both roads have been used, so what they set up once and keep is
  // in both snapshots. Ten more shows, two finished and eight closed early, must then add no scene
  // object that stays.
  const Ref<InGameDebugger> debugger = InGameDebugger::Setup();
  debugger->GenerateSnapshot(1, ObjectType::All);
  for (int i = 0; i < 10; ++i) {
    roads[i % 2]();
    if (i < 2) {
      Finish(false);
      LeaveCelebration(++finished);
    } else {
      WaitForFilm();
      PressBack();
    }
    PopupManager::Instance()->ClearAllPopups();
  }
  Settle();
  debugger->GenerateSnapshot(2, ObjectType::All);
  EXPECT_TRUE(debugger->GenerateDiff(1, 2).GetIds(ObjectType::SceneObject).empty())
      << debugger->ReportDiff(ObjectType::SceneObject);
}

// The film has been paid for but is still open when another user's profile arrives. Neither the
// closing text nor the celebration may pass over to that user.
TEST_F(AdsTest, TheNextUserIsNotCelebratedForAVideoOfTheFormer) {
  StoreService::AdvertiseWithVideos();
  WatchToTheEnd();
  Reach([] { return Http::CountOpen() == 0; });
  launch->StoreSampleSession("juno.west");
  ASSERT_TRUE(Await(ProfileManager::Instance()->FetchBundleCurrentProfile()));
  Settle();
  EXPECT_FALSE(Says("Services/FILM_SEEN"));
  // Raised by hand, as the reward would be if it came in only after the change of user.
  AdServices::Instance()->Mediation->Rewarded.Raise({"DefaultRewardedVideo", "Coins", 250});  // a late one
  Pass(0.2);
  EXPECT_EQ(celebrations, 0);
  EXPECT_TRUE(ReadJournal("engagement", "currency_given").empty());
}

// Three videos are allowed, and the cap is read before each one to show that it falls only after
// the third. Energy is reported through its own event, so the count of celebrations stays at 0.
TEST_F(AdsTest, EnergyIsNotCelebratedAndEndsAtTheDailyLimit) {
  int energy = 0;
  ArcadeManager::Instance()->arcadeEnergyAcquired.Add(ProfileManager::Instance(), [&] { ++energy; });
  for (int seen = 1; seen <= 3; ++seen) {
    EXPECT_FALSE(AdServices::Instance()->Mediation->IsRewardedVideoPlacementCapped("ArcadeEnergy"));
    AdUnitsProvider::GetWatchToEarnProvider()->ShowVideoPlacement("ArcadeEnergy");
    Finish(false);
    EXPECT_TRUE(Reach([&] { return energy == seen; }));
  }
  EXPECT_EQ(celebrations, 0);
  EXPECT_TRUE(AdServices::Instance()->Mediation->IsRewardedVideoPlacementCapped("ArcadeEnergy"));

  // The limit has to outlast a restart, otherwise closing the app would bring new videos.
  Restart();
  StartSignedIn();
  AdUnitsProvider::GetWatchToEarnProvider()->ShowVideoPlacement("ArcadeEnergy");
  EXPECT_TRUE(Sees(TermLookup::Get("Store/NO_VIDEOS_MESSAGE")));
}

TEST_F(AdsTest, OffersPayOnceAndTheOverlayGoesOnEveryOutcome) {
  const auto expectNone = [] {
    StoreService::AdvertiseWithAppDownloads();
    EXPECT_TRUE(Sees(TermLookup::Get("Store/NO_OFFERS_MESSAGE")));
    // The overlay locks navigation, so a lock that stayed behind would leave the user stuck.
    EXPECT_FALSE(NavigationManager::Instance()->IsNavigationLocked());
    PopupManager::Instance()->ClearAllPopups();
  };
  AllowErrors("Placement Name: show_offer_wall");
  Fault("outside://offers", "status 404");
  expectNone();

  const int coins = Coins();
  StoreService::AdvertiseWithAppDownloads();
  Tap("500");
  Tap("1,200");
  EXPECT_FALSE(NavigationManager::Instance()->IsNavigationLocked());
  // The last offer is answered only after the back key has closed the wall, and must be paid all
  // the same: 500 + 1,200 + 2,000 = 3,700. With all three taken the wall has none left to show.
  Fault("outside://offer_completed", "late 0.5");
  Tap("2,000");
  PressBack();
  Settle();
  EXPECT_EQ(Coins(), coins + 3700);
  expectNone();
}

using DebuggerTest = AppTest;

TEST_F(DebuggerTest, ReportsWhatWasMadeBetweenTwoSnapshotsAndIsStillThere) {
  const Ref<InGameDebugger> debugger = InGameDebugger::Setup();
  // Made before the first snapshot, so it appears in the report only as the parent of what came
  // later.
  const Ref<SceneObject> root = SceneObject::Make("Root");
  debugger->GenerateSnapshot(1, ObjectType::All);
  const Ref<SceneObject> kept = SceneObject::Make("Kept", root), lost = SceneObject::Make("Lost", root);
  kept->Add<VideoPlayer>();
  const auto texture = Texture::Make(1024, 512);
  texture->Name = "Wide";
  debugger->GenerateSnapshot(2, ObjectType::All);
  debugger->GenerateDiff(1, 2);
  // One object is handed over twice on purpose. A single removal further down must still leave
  // nothing tracked, so a repeat isn't kept as a second entry.
  for (const Ref<SceneObject>& object : {kept, lost, kept}) debugger->AddTrackObject(object);
  // Destroyed after the second snapshot but before the report, which therefore counts one object
  // and not two. The tracker moves it to the lost ones.
  lost.Destroy();

  const std::string report =
      debugger->ReportDiff(ObjectType::SceneObject | ObjectType::Texture2D | ObjectType::Component);
  // The texture was made as 1024 by 512 and is printed the other way round. At 4 bytes a pixel it
  // takes 1024 * 512 * 4 = 2,097,152 bytes, which is the 2Mb in the line.
  for (const char* line :
       {"all: sceneObjects: *** Engine.SceneObject ***\nKept (0kb) -> Root\nMemory Usage: 0kb\nCount: 1\n",
        "Wide : 512x1024 : RGBA32  (2Mb)", "VideoPlayer (0kb) on Kept -> Root\n"})
    EXPECT_THAT(report, testing::HasSubstr(line));
  debugger->RemoveTrackObject(kept);
  EXPECT_TRUE(debugger->GetTrackedObjects().empty());
  EXPECT_EQ(debugger->GetLostTrackedObjects().size(), 1u);
}
}  // namespace
}  // namespace Corvid
