// The start: its steps and their retries, the whole sequence, the splash and the loading overlay.
#include "app/account/AuthorizationManager.h"
#include "app/core/config/GameConfig.h"
#include "app/core/config/SceneNames.h"
#include "app/core/device/MemoryManager.h"
#include "app/core/startup/StartupManager.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/net/MaintenanceModeManager.h"
#include "app/net/pictures/MemoryCacheManager.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/loading/SplashScreenController.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/Singleton.h"
#include "engine/device/Files.h"
#include "engine/device/Recording.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Scenes.h"
#include "tests/app/AppTest.h"

using namespace Corvid;
using enum SystemStartupType;

namespace {
// A system that fails to start so many times, the first time by throwing.
template <SystemStartupType TYPE>
struct Flaky : StartupSingleton<Flaky<TYPE>>, IStartupSystemAsync {
  // The attempt is counted before the first wait, so a caller sees it as soon as the call returns.
  // With Failures at 2, the first start throws, the second returns false and the third succeeds.
  Task<bool> StartupAsync() override {
    ++Starts;
    co_await NextFrame();
    if (Starts == 1 && Failures > 0) throw std::runtime_error("broken");
    co_return Starts > Failures;
  }
  int Failures = 0, Starts = 0;
};

class StartupTest : public AppTest {
 protected:
  template <SystemStartupType TYPE>
  Ref<Flaky<TYPE>> Register(int failures) {
    // The manager is made with the first system and then shared, so that all systems of a test
    // start together.
    if (!manager) manager = SceneObject::Make("Startup")->Add<StartupManager>();
    manager->RegisterSingletonSystem<Flaky<TYPE>>(TYPE);
    Flaky<TYPE>::Instance()->Failures = failures;
    return Flaky<TYPE>::Instance();
  }
  // The session must be stored before the boot, which is when the app looks for one.
  void BootSignedIn() {
    launch->StoreSampleSession();
    Launch::Boot();
  }
  // Waits for the text and then for the screen to come to rest before tapping. A failed assertion
  // leaves only this helper, not the test that called it.
  static void Press(const std::string& shown) {
    ASSERT_TRUE(Sees(shown)) << shown;
    Settle();
    Tap(shown);
  }
  static bool Finishes() { return Reach(&StartupManager::IsFinished); }
  static bool ShowsPopup() {
    return Scenes::Find<PopupManager>() && (FindText("OK") || FindText("Try again"));
  }

  Ref<StartupManager> manager;
};
}  // namespace

TEST_F(StartupTest, FailedSystemsAreTriedAgainByTheirRank) {
  AllowErrors();
  const auto minor = Register<MINOR>(99);
  const auto desirable = Register<DESIRABLE>(99);
  const auto significant = Register<SIGNIFICANT>(99);
  const auto major = Register<MAJOR>(99);
  const auto starts = [&] {
    return std::array{minor->Starts, desirable->Starts, significant->Starts, major->Starts};
  };
  // Not awaited yet: the call runs up to its first wait, by which time each of the four systems
  // has been started once.
  const Task<> first = manager->StartupRegisteredSystemsAsync(3, 2);
  EXPECT_EQ(starts(), (std::array{1, 1, 1, 1})) << "side by side";
  Await(first);
  EXPECT_EQ(starts(), (std::array{1, 1, 1, 1})) << "only what is critical holds a step up";

  // A critical system that needs three starts keeps the step waiting, which gives the others time
  // for their own retries.
  const auto critical = Register<CRITICAL>(2);
  const double begun = RealTime();
  Await(manager->StartupRegisteredSystemsAsync(3, 2));
  EXPECT_EQ(critical->Starts, 3);
  // The counts include the one start from the first call. Major got three more and significant
  // two, while the two lower ranks were not tried again.
  EXPECT_EQ(starts(), (std::array{1, 1, 3, 4}));
  // Three starts of the critical system have two pauses between them, and 2 seconds each, as
  // passed above, make 4.
  EXPECT_NEAR(RealTime() - begun, 4, 0.2);
}

TEST_F(StartupTest, TheAppStartsEndsAndStartsAgainSignedIn) {
  StartSignedIn();
  EXPECT_FALSE(Scenes::IsLoaded(SceneNames::Splash.Get()));
  EXPECT_EQ(CountLogged(""), 0) << "a sound start warns of nothing";
  EXPECT_THROW(Launch(data.Path), std::runtime_error);  // one at a time
  launch.reset();
  // Ending the app must leave no object and no task behind, or the next start in this process
  // would meet them.
  EXPECT_EQ(Object::Count(), 0);
  EXPECT_EQ(TaskCore::Count(), 0);

  Restart();
  // No session is stored this time: the one from the first start has to be found again.
  Launch::Boot();
  EXPECT_TRUE(Finishes());
}

TEST_F(StartupTest, TheAppCanEndAtAnyMomentOfItsStart) {
  // Ends the start after 1, 2, 3, 5, 7, 10, 14, 19, 26 and 35 frames, densest at the beginning.
  for (int frames = 1; frames < 40; frames += 1 + frames / 3) {
    BootSignedIn();
    for (int i = 0; i < frames; ++i) Step();
    launch.reset();
    EXPECT_EQ(Object::Count() + TaskCore::Count(), 0) << frames;
    Restart();
  }
}

TEST_F(StartupTest, WithoutNetworkTheUserIsAskedUntilItIsBack) {
  AllowErrors();
  SetOnline(false);
  BootSignedIn();
  ASSERT_TRUE(Sees("Try again"));
  // Four failed attempts are logged before the user is asked.
  EXPECT_EQ(CountLogged("to start system of type=AuthorizationManager"), 4);
  // Removing the popup counts as an answer for the start that waits on it, so another round of
  // four follows and the count reaches 8.
  PopupManager::Instance()->ClearAllPopups();  // nobody is left waiting for it
  EXPECT_TRUE(Reach([&] { return CountLogged("to start system of type=AuthorizationManager") == 8; }));
  SetOnline(true);
  Press("Try again");
  EXPECT_TRUE(Finishes());
}

TEST_F(StartupTest, WithoutServersTheUserIsAskedUntilTheyAreBack) {
  AllowErrors();
  Fault("*", "cut off", Sandbox::Faults::ALWAYS);
  BootSignedIn();
  ASSERT_TRUE(Sees("Try again"));
  EXPECT_TRUE(Shows("No connection")) << "and not a fault of ours";
  // A server that can't be reached must not be taken for one under maintenance, so this system
  // doesn't count as failed.
  EXPECT_EQ(CountLogged("to start system of type=MaintenanceModeManager"), 0)
      << "no answer is no maintenance";
  ClearFaults();
  Press("Try again");
  EXPECT_TRUE(Finishes());
}

TEST_F(StartupTest, AnExceptionBetweenTheStepsIsAFailureLikeAnyOther) {
  AllowErrors();
  BootSignedIn();
  ASSERT_TRUE(Reach(&StartupManager::IsAtLogin));
  // Takes away a manager that the start still needs after the login, so that the code between two
  // steps throws. It has to be created again before the retry can succeed.
  MaintenanceModeManager::Instance().Destroy();
  ASSERT_TRUE(Sees("Try again"));
  MaintenanceModeManager::Create();
  Press("Try again");
  EXPECT_TRUE(Finishes());
}

TEST_F(StartupTest, TheStartGoesOnWithoutAnyOfItsScenes) {
  AllowErrors();
  SetSetting(ConfigSection::Scenes, "PreInitializationStartupScenes", "[]");
  SetSetting(ConfigSection::Scenes, "PostInitializationStartupScenes", "[Missing]");
  // There is no check besides this call: the start has to get through with an empty list of scenes
  // before it and an unknown scene after it.
  StartSignedIn();
}

TEST_F(StartupTest, TheServersClockIsTakenAtTheStartAndOnReturning) {
  const auto setAhead = [this](double seconds) {
    Switch([=](Sandbox::Switches& switches) { switches.ClockOffset = TimeSpan::FromSeconds(seconds); });
  };
  const auto isAhead = [](double seconds) {
    // Ten seconds of tolerance cover the time that passes meanwhile, and are still far from the
    // 120 between the two offsets.
    return std::abs((DateTimeUtility::UtcNow() - UtcNow()).TotalSeconds() - seconds) < 10;
  };
  setAhead(60);
  StartSignedIn();
  EXPECT_TRUE(isAhead(60));
  setAhead(-60);
  // Regaining the focus makes the app ask for the server's time again, without a new start.
  Phone::FocusChanged.Raise(true);
  EXPECT_TRUE(Reach([&] { return isAhead(-60); }));
}

TEST_F(StartupTest, AMajorSystemThatStaysDownIsToldAtTheEnd) {
  AllowErrors();
  Fault("discovery://on_app_opened", "status 500", Sandbox::Faults::ALWAYS);
  StartSignedIn();
  EXPECT_EQ(CountLogged("Failed to startup following systems: DiscoveryManager"), 1);
  // The start completes all the same, and the user is told afterwards by a popup.
  EXPECT_TRUE(ShowsPopup());
}

TEST_F(StartupTest, ASwitchOfTheEditionTakesTheSessionAlongAndBack) {
  StartSignedIn();
  const std::string stored = VenzoPlayerPrefs::p_BrantleToken.GetValue();
  EXPECT_TRUE(Await(ProfileManager::Instance()->FetchAssociatedProfiles()));
  EXPECT_TRUE(Await(GameConfig::SwitchApp(GameConfig::AppName::Summit)));
  EXPECT_EQ(ProfileManager::GetCurrentId(), "summit-profile-1");
  // The token in use changes with the edition, but the stored one stays as it was, which is what
  // makes the way back possible.
  EXPECT_NE(AuthorizationManager::GetJwt(), stored);
  EXPECT_EQ(VenzoPlayerPrefs::p_BrantleToken.GetValue(), stored);
  Await(GameConfig::SwitchToDefaultApp());
  EXPECT_EQ(AuthorizationManager::GetJwt(), stored);

  AllowErrors();
  EXPECT_FALSE(Await(GameConfig::SwitchApp(GameConfig::AppName::Orbit)));
  // Now the edition itself is supported, but the exchange of the token fails, and the switch must
  // report that too.
  Fault("auth://auth/arklet_app_jwt", "status 500");
  EXPECT_FALSE(Await(GameConfig::SwitchApp(GameConfig::AppName::Summit)));
}

TEST_F(StartupTest, TheSplashAsksBeforeADownloadAndOffersItAgain) {
  AllowErrors("Could not");
  data.Write("offered/cards/kit/Fresh.json", "{}");
  // A plain file under the folder's name keeps the download from being written, so it stops after
  // the user has agreed to it.
  data.Write("delivered", "a file where the folder belongs");
  Restart({"remote"});
  BootSignedIn();
  ASSERT_TRUE(Sees("There is new content"));
  Press("Download");
  ASSERT_TRUE(Sees("The download stopped"));
  EXPECT_FALSE(HasAsset("kit/Fresh"));
  Files::Delete("delivered");
  // The back button here takes up the offer to try again. With the file gone the download
  // succeeds, as the asset below shows.
  PressBack();
  EXPECT_TRUE(Finishes());
  EXPECT_TRUE(HasAsset("kit/Fresh"));

  Restart({"remote"});
  // Nobody presses Download in this start, so it could not finish if the splash asked once more.
  Launch::Boot();
  EXPECT_TRUE(Finishes()) << "what has arrived isn't asked for again";
}

TEST_F(StartupTest, TheFirstScreenComesWithItsSounds) {
  const auto loudspeaker = std::make_shared<RecordingLoudspeaker>();
  // Must be in place before the start, or the first sounds would go unrecorded.
  Sound::Use(loudspeaker);
  StartSignedIn();
  ASSERT_TRUE(Reach([&] { return loudspeaker->All.size() == 2; }));
  EXPECT_EQ(loudspeaker->All.back().Name, "sounds/Uncover.wav");
}

TEST_F(StartupTest, TheOverlayCountsItsRequestsAndGivesUpAfterTheLongest) {
  StartSignedIn();
  const Ref<LoadingManager> loading = LoadingManager::Instance();
  const auto isUp = [&] {
    // Checked with each question: navigation is locked exactly while the overlay is displayed.
    EXPECT_EQ(NavigationManager::Instance()->IsNavigationLocked(),
              loading->IsFullScreenLoadingScreenDisplayed());
    return loading->IsFullScreenLoadingScreenDisplayed();
  };
  LoadingLease slow({.Timeout = 5, .Text = "One moment"});
  EXPECT_TRUE(FindText("One moment"));
  loading->ShowFullScreenLoadingScreen(1);
  // The first call ends the request made on the line before and the second finds none, which is
  // logged. Neither closes the lease, which only its holder can release.
  for (int i = 0; i < 2; ++i) loading->HideFullScreenLoadingScreen();
  EXPECT_EQ(CountLogged("it is not currently showing"), 1);
  // The overlay is still up 6.5 seconds on, past the lease's timeout of 5, and gone after 7.5.
  Pass(6.5);
  EXPECT_TRUE(isUp());
  Pass(1);
  EXPECT_FALSE(isUp());
  EXPECT_TRUE(ShowsPopup());

  std::optional<LoadingLease> next(std::in_place);
  // This lease has already timed out, so its release must not be counted against the new one.
  slow.Release();
  EXPECT_TRUE(isUp()) << "a late answer closes nobody else's request";
  next.reset();
  EXPECT_FALSE(isUp());
}

TEST_F(StartupTest, MemoryWarningsInQuickSuccessionFreeMoreAndMore) {
  const auto phone = std::make_shared<RecordingPhone>();
  Phone::Use(phone);
  using enum DeviceMemoryLevel;
  // The values sit on both sides of two bounds: 1000 is still Low and 1001 is not, 2000 is still
  // Med and 2001 is High.
  for (const auto& [megabytes, level] : {std::pair(1000, Low), {1001, MedLow}, {2000, Med}, {2001, High}}) {
    phone->MemoryNow = megabytes;
    EXPECT_EQ(MemoryManager::GetDeviceMemoryLevel(), level);
  }

  AllowErrors("Running low on memory");
  Await(MemoryManager::Create()->StartupAsync());
  const Ref<MemoryCacheManager> pictures = MemoryCacheManager::Create();
  for (int i = 0; i < 8; ++i) pictures->SaveToCache(std::to_string(i), Texture::Make(1, 1));
  // Each pair holds the seconds since the warning before and the share to be freed. The gap alone
  // doesn't decide: 50 seconds give 75 percent and, at the next warning, 90. After 400 quiet
  // seconds the share falls back to 75, not to 50.
  for (const auto& [gap, share] :
       {std::pair(0, 50), {10, 50}, {10, 75}, {50, 75}, {100, 75}, {50, 75}, {50, 90}, {400, 75}}) {
    const std::string line = fmt::format("Cleaning up memory ({}%)", share);
    // The same share comes up several times, so each round compares with the count just before it.
    const int before = CountLogged(line);
    Loop::Step(gap);
    Phone::LowMemory.Raise();
    EXPECT_EQ(CountLogged(line), before + 1) << "after " << gap << " s";
    // Only the first round has no gap: half of the eight pictures are freed and four stay.
    if (gap == 0) EXPECT_EQ(pictures->GetCurrentCount(), 4);
    Step();
  }
}
