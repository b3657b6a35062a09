// Screens as a user meets them: opening, tabs, the way back, the bands, and a long walk through all of them.
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <random>

#include "app/account/UserChanged.h"
#include "app/core/config/SceneNames.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/startup/StartupManager.h"
#include "app/crafting/CraftingManager.h"
#include "app/launch/ScreenCatalogue.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/DeepLinkManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/routes/ScreenRegistry.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "app/ui/navigation/IInitializer.h"
#include "app/ui/navigation/LayoutContainer.h"
#include "app/ui/navigation/NavigationLock.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/OpenFeature.h"
#include "app/ui/navigation/TransitionManager.h"
#include "app/ui/popups/InputBlock.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/debug/LiveObjects.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
using Screens = LayoutDefinitions;
using testing::ElementsAre, testing::IsEmpty;

// A screen whose own view is left alone: the test's stands above it.
constexpr char PROBED[] = "AchievementDetail";

// A component for the tested scene that writes down the record each opening hands it and can hold
// up a departure. With it a test can tell a screen that was kept, which gets no second record,
// from one that was built again.
struct Probe : Component, ITypedInitializer<std::string>, IEditableInitializer {
  void Initialize(const std::string& value) override { records.push_back(value); }
  // Without a question the view lets itself be left at once. With one, the way back stays pending
  // until the test completes it: true lets the navigation go on, false keeps the screen.
  Task<bool> TryHaltAsync() override { co_return question ? co_await question->Answer() : true; }

  std::vector<std::string> records;
  // Set by a test before it goes back, and set anew for each further attempt, since each round
  // waits for an answer of its own.
  std::optional<Completion<bool>> question;
};

// Starts the app at home and gives the tests two ways of looking on: the probe in the latest
// detail screen, and the list of tabs that were announced. Open and GoBack wait until the app is
// at rest. A test that wants to act in the middle of a navigation calls Navigator or PressBack
// itself.
class NavigationTest : public AppTest {
 protected:
  // Both listeners are added after the sign-in, so home's first appearance is not in the list of
  // shown tabs. Tests rely on this when they expect that list to be empty or to begin with their
  // own first screen.
  void StartAtHome() {
    StartSignedIn();
    navigation = NavigationManager::Instance();
    // The probe is added as soon as its scene has loaded, in time for the record of that opening.
    // Each further load makes a new probe, so a test that needs an earlier one must keep its own
    // reference.
    Scenes::Loaded().Add(navigation, [this](Ref<Scene> scene) {
      if (scene->GetName() == SceneNames::GetAppSceneName(PROBED)) probe = scene->GetRoots()[0]->Add<Probe>();
    });
    LayoutContainer::TabSelectedEvent.Add(
        navigation, [this](const UrlBuilder& url) { shown.push_back(url.GetSceneName()); });
  }

  // Some screens are opened without the record that another would hand them, and complain.
  void AllowScreensAboutNothing() {
    AllowErrors("Invalid trade detail initialization data!");
    AllowErrors("failed to update contest scoring keys");
  }

  // Builds a screen with one tab that has one view. The title is passed twice: as the record that
  // the probe receives, and as the tab's title, which the next screen shows on its way back.
  static LayoutTemplateData ScreenCalled(const std::string& title) {
    LayoutTemplateData screen;
    auto tab = Screens::GetDefinition({std::string(PROBED) + "/Canvas"}, title);
    tab.SetTitle(title);
    // The outer list has an entry for each tab, the inner one the views of that tab.
    screen.middleSection.initializationData = {{tab}};
    return screen;
  }
  // Waits for the navigation and for the covering transition, as either can outlast the other,
  // then lets another 0.3 seconds pass. A failed ASSERT here leaves this helper but not the test
  // that called it.
  void Rest() const {
    ASSERT_TRUE(
        Reach([&] { return !navigation->IsNavigating() && !TransitionManager::Instance()->IsCovering(); }));
    Pass(0.3);
  }
  void Open(LayoutTemplateData screen, NavigationOptions options = {}) const {
    Navigator::Open(std::move(screen), std::move(options));
    Rest();
  }
  void GoBack() const {
    PressBack();
    Rest();
  }
  // Compares with the scene viewed last, which may also be one outside the containers, such as the
  // login.
  bool IsAt(std::string_view scene) const {
    return navigation->GetMostRecentlyViewedSceneName() == SceneNames::GetAppSceneName(scene);
  }
  // Counts the screens' containers, with the one that waits for the next screen.
  static int CountContainers() {
    // The containers share the beginning of their name, so a prefix finds them all. With home
    // alone the count is 2: home's container and the spare one.
    return int(std::ranges::count_if(Scenes::GetAll(), [](const Ref<Scene>& scene) {
      return scene->GetName().starts_with(SceneNames::MiddleLayoutContainer.Get());
    }));
  }

  Ref<NavigationManager> navigation;
  Ref<Probe> probe;  // the latest
  std::vector<std::string> shown;
};

// Home and eight more screens are asked for, but six are kept: Depth 3 to Depth 8. The seventh
// container is the spare one.
TEST_F(NavigationTest, SixScreensAreKeptAndTheLastWayBackLeadsHome) {
  StartAtHome();
  for (int depth = 1; depth <= 8; ++depth) Open(ScreenCalled(fmt::format("Depth {}", depth)));
  EXPECT_EQ(navigation->CountScreens(), 6);
  EXPECT_EQ(CountContainers(), 7);

  // At Depth 8 the way back reads "Depth 7". The last round starts at Depth 4, reads "Depth 3" and
  // goes there, so all six kept screens have been visited.
  for (int behind = 7; behind >= 3; --behind) {
    EXPECT_TRUE(FindText(fmt::format("Depth {}", behind))) << "the way back names where it leads";
    GoBack();
  }
  // Depth 3 is the oldest screen that was kept. Its way back no longer names Depth 2, and it leads
  // home although home itself had been dropped from the stack.
  EXPECT_FALSE(FindText("Depth 2"));
  GoBack();
  EXPECT_TRUE(IsAt("HomeMenu"));
  EXPECT_EQ(CountContainers(), 2);
}

TEST_F(NavigationTest, AScreenThatIsReturnedToIsThereAtOnceAsItWas) {
  StartAtHome();
  int arrivals = 0;
  Open(ScreenCalled("First"), {.callback = [&](auto) { ++arrivals; }});
  const Ref<Probe> first = probe;
  Open(Screens::GetSettingsScreen());
  // The screen below is hidden but not destroyed, which is why the first probe can still be used
  // here and after the return.
  EXPECT_FALSE(first->GetObject()->Get<Canvas>()->IsShown());

  shown.clear();
  Navigator::NavigateBack();
  // Two frames are enough for the old screen to begin to appear. If it had to be loaded again, its
  // opacity could not be above zero so soon.
  Step();
  Step();
  EXPECT_GT(first->GetObject()->Get<Group>()->GetOpacity(), 0);
  Rest();
  // The return announces the tab once more, but gives the view no second record and does not
  // repeat the callback of the first opening.
  EXPECT_THAT(shown, ElementsAre(PROBED));
  EXPECT_THAT(first->records, ElementsAre("First"));
  EXPECT_EQ(arrivals, 1);
}

TEST_F(NavigationTest, ContainersOpenOneAfterTheOtherAndWaitForTheOverlay) {
  StartAtHome();
  std::vector<std::string> arrived;
  // The callback keeps its own copy of the title because it runs long after this call has
  // returned. The list of arrivals is shared by reference and outlives all three requests.
  const auto ask = [&](const std::string& title, bool replaces = false) {
    Navigator::Open(ScreenCalled(title), {.callback = [&arrived, title](auto) { arrived.push_back(title); },
                                          .removeCurrentFromStack = replaces});
  };
  ask("A");
  ask("B");
  ask("C", true);
  {
    // A was asked for before the lease was taken, so it still arrives. B and C stay in the queue
    // for as long as the lease lives, here two seconds, and follow when the block ends.
    const LoadingLease loading;
    Pass(2);
    EXPECT_THAT(arrived, ElementsAre("A"));
  }
  Rest();
  EXPECT_THAT(arrived, ElementsAre("A", "B", "C"));
  // Home, A and C. C removes the screen that is current when its turn comes, which is B and not
  // the one that was current when C was asked for.
  EXPECT_EQ(navigation->CountScreens(), 3);
  EXPECT_TRUE(FindText("A")) << "C took the place of B";
}

// The stack is home, A, B and C once C has entered. Both requests wait for that and then take one
// screen each, C and B, which leaves two. Had they looked at the stack when they were made, C
// would not have been counted properly.
TEST_F(NavigationTest, BackRequestsLookAtTheStackWhenTheirTurnComes) {
  StartAtHome();
  Open(ScreenCalled("A"));
  Open(ScreenCalled("B"));
  Navigator::Open(ScreenCalled("C"));
  Step();
  PressBack();  // while C enters
  Navigator::NavigateBack();
  Pass(2);
  EXPECT_EQ(navigation->CountScreens(), 2);
  EXPECT_EQ(navigation->GetMiddleSceneTitle(), "A");

  // The first request leads from A to home. The second finds nothing left to go back to when its
  // turn comes, and still answers true.
  Navigator::NavigateBack();
  EXPECT_TRUE(Await(Navigator::TryNavigateBackAsync())) << "with nothing to go back to";
  EXPECT_TRUE(IsAt("HomeMenu"));
}

TEST_F(NavigationTest, AScreenTakesNoTapsUntilItHasArrived) {
  StartAtHome();
  Open(ScreenCalled("A"));
  Navigator::Open(ScreenCalled("B"));
  Pass(0.1);
  // The place of the button is read from B's own container while B is still entering, so that the
  // same point can be tapped before and after the arrival.
  const Vector2 wayBack = NavigationManager::FindMiddleLayoutContainer(navigation->GetCurrentSceneName())
                              ->GetObject()
                              ->Named("Back")
                              ->Get<Rectangle>()
                              ->GetOnScreen()
                              .Center();
  // The first tap falls while B enters and is ignored, so home, A and B remain. The second falls
  // after the rest and takes B away, which leaves two.
  for (const int screens : {3, 2}) {
    Tap(wayBack);
    Rest();
    EXPECT_EQ(navigation->CountScreens(), screens);
  }
}

TEST_F(NavigationTest, AScreenAskedForOnTheWayBackFollowsWithoutTheTransition) {
  StartAtHome();
  Open(ScreenCalled("A"));
  Navigator::NavigateBack();
  Navigator::Open(ScreenCalled("B"));
  // The wait ends at whichever comes first, the end of the navigation or a covering transition.
  // The next line then tells which of the two it was.
  Reach([&] { return !navigation->IsNavigating() || TransitionManager::Instance()->IsCovering(); });
  EXPECT_FALSE(TransitionManager::Instance()->IsCovering());
  EXPECT_EQ(navigation->GetMiddleSceneTitle(), "B");
}

TEST_F(NavigationTest, ARecordOfTheWrongTypeIsLoggedAndCountsAsNone) {
  AllowErrors("was opened with");
  StartAtHome();
  Open(ScreenCalled("A"));
  // Both calls go through the untyped interface, where the value is still a std::any and has to be
  // turned into the string that the view takes. Neither an empty value nor an int can be, so the
  // view gets an empty string each time, and the int is named in the log.
  probe.As<IInitializer>()->Initialize(std::any());
  probe.As<IInitializer>()->Initialize(7);
  EXPECT_THAT(probe->records, ElementsAre("A", "", ""));
  EXPECT_EQ(CountLogged("was opened with a int"), 1);
}

TEST_F(NavigationTest, AViewMayRefuseToBeLeft) {
  StartAtHome();
  Open(ScreenCalled("Editor"));
  const Ref<Probe> editor = probe;
  // The refusal comes first, because the editor has to be still there for the second round.
  for (const bool mayLeave : {false, true}) {
    editor->question.emplace(&*editor);
    GoBack();
    // While the question is open nothing has moved: home and the editor are both on the stack.
    EXPECT_EQ(navigation->CountScreens(), 2);
    editor->question->Complete(mayLeave);
    Rest();
    EXPECT_EQ(IsAt("HomeMenu"), mayLeave);
  }

  // This question is never answered. The store clears the stack all the same, and the request that
  // was waiting must end with false instead of hanging for ever.
  Open(ScreenCalled("Editor"));
  probe->question.emplace(&*probe);
  const Task<bool> back = Navigator::TryNavigateBackAsync();
  Open(Screens::GetStoreScreen(), {.clearStack = true});
  EXPECT_FALSE(Await(back)) << "its screen went while it was asked";
  EXPECT_TRUE(IsAt("Store"));
}

TEST_F(NavigationTest, ATabTellsOnceThatItIsOnScreenAndLendsItsTitle) {
  StartAtHome();
  Open(Screens::GetTradeScreen());
  Tap("Trade list");
  Tap("Trade list");
  Open(Screens::GetArticlesScreen());
  // The way back carries the title of the tab that was open, not that of the tab the screen was
  // opened with.
  EXPECT_TRUE(FindText("Trade list"));
  GoBack();
  // Trade comes from the opening and the first TradeWishList from the first tap. The second tap on
  // the same tab adds nothing, while the return from the articles announces the tab again.
  EXPECT_THAT(shown, ElementsAre("Trade", "TradeWishList", "Articles", "TradeWishList"));
}

TEST_F(NavigationTest, TabsOfFeaturesThatAreOffDoNotExist) {
  using enum HeaderMode;
  // The wanted number counts the tabs as if all three were there, and has to be translated when
  // some are missing. In the third row 2 is wanted but only two tabs exist, so 2 itself would be
  // past the end, yet the trade list is found. In the fourth the list is off, so its number falls
  // back to Trade, and a single tab gets the default header.
  const struct {
    const char *feed, *trade, *list;
    int wanted;
    size_t tabs;
    HeaderMode header;
    const char* first;
  } CASES[] = {{"On", "On", "On", 1, 3, Tabs, "Trade"},
               {"Off", "On", "On", 1, 2, Tabs, "Trade"},
               {"Off", "On", "On", 2, 2, Tabs, "TradeWishList"},
               {"Off", "On", "Off", 2, 1, Default, "Trade"},
               {"On", "TempOff", "Off", 1, 2, Tabs, "Feed"}};
  for (const auto& each : CASES) {
    SetSetting(ConfigSection::FeatureStates, "Feed", each.feed);
    SetSetting(ConfigSection::FeatureStates, "Trade", each.trade);
    SetSetting(ConfigSection::FeatureStates, "TradeList", each.list);
    const auto middle = Screens::GetTradeLayoutData(each.wanted).middleSection;
    // The call to at throws when the starting index lies outside the tabs, so a number that was
    // not translated cannot pass unnoticed.
    const auto& first = middle.initializationData.at(size_t(middle.startingUrlSceneIndex)).front();
    EXPECT_EQ(middle.initializationData.size(), each.tabs);
    EXPECT_EQ(middle.layoutContainerData.headerMode, each.header);
    EXPECT_EQ(first.url->GetSceneName(), each.first);
    EXPECT_EQ(first.tabIndex, middle.startingUrlSceneIndex);
  }

  StartAtHome();
  // A feature that is switched off for a time leaves the user at home, whether its screen is
  // opened directly or through OpenFeature, which answers false.
  SetSetting(ConfigSection::FeatureStates, "Store", "TempOff");
  Open(Screens::GetStoreScreen(), {.clearStack = true});
  EXPECT_FALSE(OpenFeature("Store", "", {}, Screens::GetSettingsScreen()));
  EXPECT_TRUE(IsAt("HomeMenu"));
  EXPECT_EQ(navigation->GetMiddleSceneTitle(), "Home");
}

TEST_F(NavigationTest, AnUnknownWayInOrAMissingViewHoldsNothingUp) {
  StartAtHome();
  AllowErrors("Unable to find destination game object");
  LayoutTemplateData broken = ScreenCalled("Broken");
  // The scene exists but has no object of this name, so the container opens and its view cannot be
  // found.
  broken.middleSection.initializationData[0][0].url->SetUrl(std::string(PROBED) + "/Canvas/Nobody");
  // Neither transition name is known. The opening must come to an end all the same, or Rest would
  // run into its limit.
  Open(broken, {.transitionInName = "Sideways", .transitionOutName = "Upward"});
  EXPECT_EQ(CountLogged("Unable to find destination game object"), 1);
  Open(ScreenCalled("Silent"), {.transitionInName = TRANSITION_IN_NO_ANIMATION});
  // The broken screen keeps its place in the stack: the first step back leads from Silent to it,
  // the second leads home.
  GoBack();
  GoBack();
  EXPECT_TRUE(IsAt("HomeMenu"));
}

TEST_F(NavigationTest, ASceneThatStandsAloneComesAndGoesBehindTheTransition) {
  StartAtHome();
  // The transition starts at once while the login has yet to load, so the user does not see the
  // change of scenes.
  Navigator::Login()->Scripts().Navigate();
  EXPECT_TRUE(TransitionManager::Instance()->IsPlaying());
  EXPECT_FALSE(Scenes::IsLoaded(SceneNames::Login.Get()));
  Rest();
  EXPECT_EQ(navigation->GetCurrentURL(), "/" + SceneNames::Login.Get() + "/Canvas/Scripts");
  // The way back unloads the scene, since a scene that stands alone is not kept as the screens in
  // containers are.
  Navigator::NavigateBack();
  Rest();
  EXPECT_FALSE(Scenes::IsLoaded(SceneNames::Login.Get()));
  EXPECT_TRUE(IsAt("HomeMenu"));
}

TEST_F(NavigationTest, AScreenThatHasWaitedDoesNotOpenOverTheLogin) {
  StartAtHome();
  Navigator::Open(ScreenCalled("A"));
  Navigator::Open(ScreenCalled("B"));
  Navigator::Login()->Scripts().Navigate();
  Rest();
  // Both hold at once: the login is the scene viewed last, and B is the current middle screen.
  EXPECT_TRUE(IsAt("Login"));
  EXPECT_EQ(navigation->GetMiddleSceneTitle(), "B");
}

TEST_F(NavigationTest, ARouteWithoutASceneLeavesTheUserWhereTheyAre) {
  StartAtHome();
  AllowErrors("There is no scene");
  LayoutTemplateData gone = ScreenCalled("Gone");
  // The layout is sound and its scene is missing, so the second way fails for the same reason as
  // the plain URL.
  gone.middleSection.initializationData[0][0].url->SetUrl("Nowhere/Canvas/Scripts");
  const std::function<void()> ways[] = {
      [] { Navigator::Url()->NavigateToUrl("Nowhere/Canvas/Scripts", {.clearStack = true}); },
      [&] { Navigator::Open(gone, {.clearStack = true}); }};
  // The counter rises by one for each way, so each must log exactly one error: 1 after the first,
  // 2 after the second. Both ask for the stack to be cleared, and home must survive that.
  for (int errors = 0; const auto& go : ways) {
    go();
    EXPECT_TRUE(Sees("This page can't be opened. Update the app, then try again."));
    EXPECT_EQ(CountLogged("There is no scene"), ++errors);
    // The message is removed before the next round, which would otherwise find the old one.
    PopupManager::Instance()->ClearAllPopups();
    Rest();
    EXPECT_TRUE(IsAt("HomeMenu"));
  }
}

TEST_F(NavigationTest, AnImpatientWayHomeOpensItOnce) {
  StartAtHome();
  Navigator::Open(Screens::GetStoreScreen(), {.clearStack = true});
  PressBack();
  PressBack();
  Rest();
  // With the stack cleared only the store is left, so the way back from it leads home. The second
  // press is made before the first has been carried out and must not open home again.
  EXPECT_THAT(shown, ElementsAre("Store", "HomeMenu"));
}

TEST_F(NavigationTest, ALinkFromBeforeTheStartIsFollowedUnderTheOverlayAndNeverLeavesTheAppBlank) {
  AllowErrors("Bad deeplink");
  launch->StoreSampleSession();
  Launch::Boot();
  // The test does not use StartAtHome, because the links have to arrive while the start is still
  // running. It waits only until both managers exist.
  ASSERT_TRUE(Reach([] { return NavigationManager::Instance() && LoadingManager::Instance(); }));
  navigation = NavigationManager::Instance();
  Forget(StartupManager::Instance()->CoverUntilFinished());
  // Two links are set one after the other, and the later one leads nowhere. One error is logged,
  // and the user must still end up at home.
  navigation->SetDeepLink("home", DeepLinkSource::NOTIFICATION);
  navigation->SetDeepLink("nowhere", DeepLinkSource::NOTIFICATION);
  ASSERT_TRUE(Reach(&StartupManager::IsFinished));
  EXPECT_EQ(CountLogged("Bad deeplink"), 1);
  EXPECT_TRUE(IsAt("HomeMenu"));
  Settle();  // home fetches the privacy choice under the overlay
  EXPECT_FALSE(navigation->IsNavigationLocked());
}

TEST_F(NavigationTest, TheLastNoticeTappedUnderALockIsFollowedAfterwards) {
  StartAtHome();
  // Emplacing a new lock destroys the old one first, so each tap under a lock opens a short gap in
  // which nothing may slip through.
  std::optional<NavigationLock> lock;
  const auto tapUnderLock = [&](const char* link, DeepLinkSource source) {
    lock.emplace();
    navigation->SetDeepLink(link, source);
  };
  const auto release = [&] {
    lock.reset();
    Rest();
    Settle();
  };
  // Four links arrive under the lock, from three kinds of sources. Of the two notifications the
  // later one counts, and the links from the other sources are not kept, so the store alone is
  // shown in the end.
  tapUnderLock("missions", DeepLinkSource::NOTIFICATION);
  tapUnderLock("store", DeepLinkSource::NOTIFICATION);
  tapUnderLock("awards", DeepLinkSource::ENGAGEMENT);
  Forget(DeepLinkManager::Instance()->Navigate("news", DeepLinkSource::MISSION));
  // The lock is free for an instant within one frame. After a second nothing may have been shown,
  // so the waiting link has to look again at the lock when it is about to be followed.
  lock.reset();
  lock.emplace();
  Pass(1);
  EXPECT_THAT(shown, IsEmpty());
  release();
  EXPECT_THAT(shown, ElementsAre("Store"));

  tapUnderLock("missions", DeepLinkSource::NOTIFICATION);
  lock.reset();
  // This link arrives when the lock is gone but before the waiting one has been followed. The
  // newer one wins.
  navigation->SetDeepLink("awards", DeepLinkSource::NOTIFICATION);
  release();
  EXPECT_TRUE(IsAt("SetAwardProgress"));

  tapUnderLock("missions", DeepLinkSource::NOTIFICATION);
  // A change of user drops the link that waits, so the screen of the step before remains.
  GlobalEventDispatcher::Dispatch(UserChanged{"profile-2"});
  release();
  EXPECT_TRUE(IsAt("SetAwardProgress")) << "the notice was another user's";
}

TEST_F(NavigationTest, TheBandsShowTheUserAndLeadEverywhere) {
  StartAtHome();
  EXPECT_TRUE(FindText("Marlow"));
  EXPECT_TRUE(FindText("24.8K"));

  Tap("Store");
  Rest();
  Tap("Menu");
  Rest();
  EXPECT_TRUE(FindText("Settings"));
  // The menu lies above the store, and this press has to be used up by it. If it went on to the
  // navigation, the user would be home.
  GoBack();
  EXPECT_FALSE(FindText("Settings"));
  EXPECT_TRUE(IsAt("Store")) << "the back key closes the menu, and nothing else";

  Tap("Menu");
  Rest();
  Tap("Awards");
  Rest();
  EXPECT_TRUE(IsAt("SetAwardProgress"));
  // A target in the menu replaces the stack and does not add to it, so neither the store nor home
  // remains below.
  EXPECT_EQ(navigation->CountScreens(), 1);
}

TEST_F(NavigationTest, EachHalfOfThePurseLeadsToMore) {
  StartAtHome();
  // The first tap opens the currency store. The second is made while it is open and must add
  // nothing, which leaves home and the store.
  for (int taps = 0; taps < 2; ++taps) {
    Tap("@Gems/Amount");
    Settle();
  }
  EXPECT_TRUE(IsAt("CurrencyStore"));
  EXPECT_EQ(navigation->CountScreens(), 2) << "no button leads to where the user is";

  Tap("@Coins/Amount");
  EXPECT_TRUE(Sees("Try an app"));
}

struct BackKeyUser : Component {
  bool OnBack() {
    ++presses;
    // The other handler is removed while the manager is in the middle of a press, so the manager's
    // list changes under its own walk.
    if (dismisses) BackButtonManager::Instance()->RemoveHandler({dismisses, &BackKeyUser::OnBack});
    return takes;
  }
  int presses = 0;
  bool takes = false;
  Ref<BackKeyUser> dismisses;
};

TEST_F(NavigationTest, TheBackKeyGoesDownItsHandlersUntilOneTakesIt) {
  const Ref<SceneObject> host = SceneObject::Make("Keys");
  const auto keys = host->Add<BackButtonManager>();
  const auto top = host->Add<BackKeyUser>(), dismissed = host->Add<BackKeyUser>(),
             taker = host->Add<BackKeyUser>(), bottom = host->Add<BackKeyUser>();
  // The latest handler is asked first, so the order becomes top, dismissed, taker. Top is added
  // twice but must be asked once per press, and its second adding puts it in front.
  for (const auto& user : {top, taker, dismissed, top}) keys->AddHandler({user, &BackKeyUser::OnBack});
  // An appended handler goes to the far end, below those that were added before it.
  keys->AppendHandler({bottom, &BackKeyUser::OnBack});
  top->dismisses = dismissed;
  taker->takes = true;
  {
    // This press reaches nobody. Otherwise top and taker would have counted two.
    const BackKeyOff off;
    PressBack();
  }
  PressBack();
  // Top is asked and removes the next handler before its turn, so that one counts 0. Taker answers
  // true and ends the walk, so bottom counts 0 as well.
  EXPECT_THAT((std::vector{top->presses, dismissed->presses, taker->presses, bottom->presses}),
              ElementsAre(1, 0, 1, 0));
}

TEST_F(NavigationTest, EveryScreenHasItsScene) {
  StartAtHome();
  for (const std::string& name : ScreenCatalogue::GetNames()) EXPECT_TRUE(Content::HasScene(name)) << name;
}

TEST_F(NavigationTest, ASecondRoundThroughAllScreensAddsNoSceneObject) {
  StartAtHome();
  AllowScreensAboutNothing();
  // Counts live scene objects by their full path, which is built by putting each ancestor in
  // front: Icon with the ancestors Card and Row becomes Row/Card/Icon.
  const auto count = [] {
    std::map<std::string, int> places;  // those of the same name in the same place
    for (const LiveObject& object : LiveObjects()) {
      if (object.Is != LiveObject::Kind::SceneObject) continue;
      std::string place = object.Name;
      for (const std::string& above : object.Ancestors) place = above + "/" + place;
      ++places[place];
    }
    return places;
  };
  // Each round ends at home with no popup open, so that both counts are taken in the same state.
  const auto goRound = [&] {
    for (const std::string& name : ScreenCatalogue::GetNames()) {
      Open(*ScreenCatalogue::Find(name));
      PopupManager::Instance()->ClearAllPopups();
    }
    navigation->NavigateHome();
    Rest();
    Settle();
    return count();
  };
  // The first round may fill caches and pools. Whatever the second adds on top of that would grow
  // with each further round.
  const std::map<std::string, int> first = goRound();
  std::map<std::string, int> more = goRound();
  // A place that exists after the first round alone is created here with zero and becomes
  // negative. With 3 objects before and 5 after, 2 remain and fail the test.
  for (const auto& [place, number] : first) more[place] -= number;
  // Effects of cards are pooled, so their number only tells how many were seen at once.
  const auto isEffect = [](const std::string& place) {
    // The name may stand anywhere in the path, so the parts below an effect are left out along
    // with it.
    return std::ranges::any_of(std::array{"Aura", "Comet", "Sparkles", "Sheen"},
                               [&](const char* effect) { return place.find(effect) != place.npos; });
  };
  std::erase_if(more, [&](const auto& entry) { return entry.second <= 0 || isEffect(entry.first); });
  EXPECT_THAT(more, testing::IsEmpty());
}

TEST_F(NavigationTest, EveryControlCanBeTappedInALowWindow) {
  // Set before the start, so that home too is laid out for the low window from the beginning.
  Screen::SetPixels({540, 960});
  StartAtHome();
  for (const std::string& name : ScreenCatalogue::GetWays()) {
    const ScreenCatalogue::Way way = *ScreenCatalogue::FindWay(name);
    // Each way starts on a cleared stack, so its taps do not depend on the way before it.
    Navigator::Open(way.Start, {.clearStack = true});
    Settle();
    for (const std::string& target : way.Taps) {
      Tap(target);
      Settle();
    }
    // Popups that the taps opened would cover the controls of the screen, so they go before the
    // search.
    PopupManager::Instance()->ClearAllPopups();
    Settle();
    std::vector<std::string> buried = FindBuried(Settle);
    // A card to be chosen lies under its mark on purpose.
    std::erase_if(buried, [](const std::string& each) { return each.starts_with("@FlatController/"); });
    EXPECT_THAT(buried, testing::IsEmpty()) << name;
  }
}

TEST_F(NavigationTest, AWindowThatWasWideShowsWhatItDidBefore) {
  StartAtHome();
  for (const std::string screen : {"Store", "ContestLineupEditor", "ContestPrizes"}) {
    Open(*ScreenCatalogue::Find(screen));
    if (screen == "Store") Tap("Collector's Chest");
    Settle();
    const std::string before = DescribeScreen();
    // The window becomes wide and then narrow again. Only the narrow state is compared, so
    // anything the wide layout moved, hid or added must have been undone.
    for (const double width : {1200, 540}) {
      Screen::SetPixels({width, 1170});
      Settle();
    }
    EXPECT_EQ(DescribeScreen(), before);
  }
}

TEST_F(NavigationTest, ARandomWalkThroughAllScreensLeavesNothingBehind) {
  StartAtHome();
  AllowErrors("Bad deeplink");
  AllowScreensAboutNothing();
  Await(CraftingManager::Instance()->GetHubFromServer());  // it counts down to the next recipes from now on
  // What exists at home before the walk is the measure for the end, so both lists are taken before
  // the first step.
  const size_t scenes = Scenes::GetAll().size();
  std::vector<std::string> waiting = WhoWaits();
  // The walk may claim home's two free rewards, which then count down to the next ones.
  const auto countdown = std::ranges::find_if(
      waiting, [](const std::string& who) { return who.find("Countdown.cpp") != std::string::npos; });
  // Ends the test if there is no countdown at home, since the iterator is read on the next line.
  ASSERT_NE(countdown, waiting.end());
  // Two more entries are needed because the subset check matches them one to one. The text is
  // copied first, since growing the vector could invalidate the iterator.
  waiting.insert(waiting.end(), 2, std::string(*countdown));
  const std::vector<std::string> names = ScreenCatalogue::GetNames();
  const char* const LINKS[] = {"home",
                               "sets",
                               "sets:set-2",
                               "sets:gone",
                               "store",
                               "inbox",
                               "trade",
                               "missions",
                               "threads",
                               "currencystore",
                               "product:product-1",
                               "article:article-1",
                               "article:gone",
                               "campaigns:campaign-1",
                               "contests:lineup:contest-1",
                               "contests:scoring:contest-2",
                               "curated_collections:details:collection-1",
                               "timeline",
                               "ads:menu",
                               "nowhere"};
  // A fixed seed makes each run take the same walk, so a failure can be repeated. The remainder is
  // used instead of a library distribution, whose results may differ between standard libraries.
  std::mt19937 chance(6);
  const auto below = [&](size_t count) { return size_t(chance() % count); };

  size_t opened = 0;
  for (int step = 0; step < 3000; ++step) {
    // Of twenty equally likely numbers, 0 to 2 open a screen, 3 follows a link, 4 to 7 press back,
    // 8 to 13 tap somewhere, and 14 to 19 let one to six frames pass. Most steps therefore meet a
    // navigation that is still under way.
    const size_t kind = below(20);
    // The screens are taken in catalogue order and not by chance, so none is left out once there
    // have been as many openings as names.
    if (kind < 3)
      Navigator::Open(*ScreenCatalogue::Find(names[opened++ % names.size()]),
                      {.clearStack = below(10) == 0, .removeCurrentFromStack = below(8) == 0});
    else if (kind < 4)
      navigation->SetDeepLink(LINKS[below(std::size(LINKS))], DeepLinkSource(below(2)));
    else if (kind < 8)
      PressBack();
    else if (kind < 14)  // mostly where the bands and the first rows are
      Tap(Vector2{double(below(540)), below(3) == 0 ? double(below(1170))
                                      : below(2)    ? 60.0
                                                    : 1000.0 + below(130)});
    else
      for (size_t frames = 1 + below(6); frames > 0; --frames) Loop::Step(0.1);
    // One more than the six that are kept at rest, because the walk does not wait for a screen to
    // settle before it counts.
    ASSERT_LE(navigation->CountScreens(), 7);
  }
  // Makes sure that the walk was long enough to ask for each screen in the catalogue at least
  // once.
  EXPECT_GT(opened, names.size());

  // The app is brought back to the state in which the first lists were taken. Popups go before the
  // way home, so that none stands in its way.
  Rest();
  PopupManager::Instance()->ClearAllPopups();
  navigation->NavigateHome();
  Rest();
  Settle();
  EXPECT_TRUE(IsAt("HomeMenu"));
  // A lock, a deaf back key or an input block that a step failed to give back would show here.
  EXPECT_FALSE(navigation->IsNavigationLocked());
  EXPECT_TRUE(BackButtonManager::Instance()->IsListening());
  EXPECT_FALSE(InputBlock::IsBlocking());
  EXPECT_EQ(Scenes::GetAll().size(), scenes);
  std::vector<std::string> stillWaiting = WhoWaits();
  // These managers go on counting down to the next craft that ends, and to the next missions.
  std::erase_if(stillWaiting, [](const std::string& who) {
    return who.find("CraftingManager") != std::string::npos ||
           who.find("MissionManager") != std::string::npos;
  });
  EXPECT_THAT(stillWaiting, testing::IsSubsetOf(waiting)) << DescribeScreen();
  // A last real tap has to lead somewhere, which also finds an obstacle that the checks above do
  // not ask about.
  Tap("Collection");
  EXPECT_TRUE(Reach([&] { return IsAt("UserCollection"); })) << "nothing blocks the input";
}
}  // namespace
}  // namespace Corvid
