// What screens inherit: when they fetch, how they tell of errors, how they open cards, and their loading
// views.
#include <gmock/gmock.h>

#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/config/SceneNames.h"
#include "app/core/text/TermLookup.h"
#include "app/net/GeneralResponseCode.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/screens/LoadingScreen.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "app/ui/screens/UpdateableScreenControllerBase.h"
#include "engine/device/Phone.h"
#include "engine/ui/Canvas.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
using testing::ElementsAre;

// A screen whose fetches the test controls: each takes a set time and then succeeds or fails as
// told. It notes when fetches begin, how often loading is shown and which cards are asked for.
class LiveScreen : public UpdateableScreenControllerBase {
 public:
  using UpdateableScreenControllerBase::canvas;
  using UpdateableScreenControllerBase::ShowCollectibleDetailsAsync;
  using UpdateableScreenControllerBase::ShowConfirmation;
  using UpdateableScreenControllerBase::ShowError;

  std::vector<double> fetches;  // when each began
  double answersAfter = 2;
  bool fails = false;
  int loadingShown = 0;
  std::vector<std::string> askedFor;

 private:
  void ShowDataLoading() override { ++loadingShown; }
  Task<bool> UpdateDataAsync(std::stop_token token) override {
    fetches.push_back(RealTime());
    // The next fetch is scheduled only if the delay ran to its end. The argument chooses the gap:
    // about 5 seconds after a failure, 30 otherwise.
    if (co_await Delay(answersAfter, Clock::Real, token)) RestartDelayedUpdateData(fails);
    co_return !fails;
  }
  Task<std::optional<CollectiblesById>> GetCollectibleDetailsAsync(std::vector<std::string> ids,
                                                                   std::stop_token token, std::string tag,
                                                                   std::string search) override {
    // Noted before the real request is made, so the test sees the ids just as the base class
    // passes them on.
    askedFor = ids;
    return UpdateableScreenControllerBase::GetCollectibleDetailsAsync(ids, token, tag, search);
  }
};

class ScreenControllerTest : public AppTest {
 protected:
  // The canvas is added before the screen, which switches it off at once; making the screen
  // visible is therefore a separate step.
  void ShowScreen() {
    const Ref<SceneObject> object = SceneObject::Make("Screen");
    object->Add<Canvas>();
    screen = object->Add<LiveScreen>();
    EXPECT_FALSE(screen->canvas->IsEnabled());
    SetVisible(true);
  }
  // Being in view means that the canvas is enabled. The step gives the screen a frame in which to
  // notice the change.
  void SetVisible(bool visible) const {
    screen->canvas->SetEnabled(visible);
    Step();
  }
  // Needs at least two fetches, since it reads the last two entries.
  double LastGap() const { return screen->fetches.back() - screen->fetches.end()[-2]; }
  // Moves the loop on in steps of a quarter second, four to the second. A fetch can therefore
  // begin a little late, which is why gaps are compared with a tolerance of 0.5.
  static void PassQuickly(int seconds) {
    for (int i = 0; i < seconds * 4; ++i) Loop::Step(0.25);
  }

  Ref<LiveScreen> screen;
};

TEST_F(ScreenControllerTest, ItFetchesAgainCountedFromTheLastBeginningWhileItIsInView) {
  ShowScreen();
  PassQuickly(31);
  // An answer takes 2 seconds, but the gap is 30 and not 32 because it is counted from the
  // beginning of the fetch.
  EXPECT_NEAR(LastGap(), 30, 0.5);
  // The second fetch began at about 30 and is still under way at 31, so it is the one that fails;
  // the third follows at about 35.
  screen->fails = true;
  PassQuickly(5);
  EXPECT_NEAR(LastGap(), 5, 0.5);

  // Out of view, neither the passing of time nor regained focus may start a fetch. Coming back
  // into view after so long starts one at once.
  SetVisible(false);
  PassQuickly(100);
  Phone::FocusChanged.Raise(true);
  PassQuickly(1);
  EXPECT_EQ(screen->fetches.size(), 3);
  SetVisible(true);
  EXPECT_EQ(screen->fetches.size(), 4);
}

TEST_F(ScreenControllerTest, RegainedFocusFetchesOnlyWhatIsDue) {
  ShowScreen();
  Phone::FocusChanged.Raise(true);  // while it fetches
  PassQuickly(10);
  // About 10 seconds after the first fetch nothing is due, so focus must not bring the next one
  // forward.
  Phone::FocusChanged.Raise(true);
  PassQuickly(10);
  EXPECT_EQ(screen->fetches.size(), 1);

  screen->loadingShown = 0;
  // One long frame leads to just before the 30 seconds are over. Focus must not show the loading
  // view here, and the fetch comes within the next second.
  Loop::Step(9.9);
  Phone::FocusChanged.Raise(true);
  EXPECT_EQ(screen->loadingShown, 0);
  PassQuickly(1);
  EXPECT_EQ(screen->fetches.size(), 2);
}

TEST_F(ScreenControllerTest, ItShowsOneErrorAtATimeAndTriesAgainAfterIt) {
  StartSignedIn();
  // Only this message may be logged as an error; the one given with NO_INTERNET below must not
  // reach the log.
  AllowErrors("the list broke");
  ShowScreen();
  screen->ShowError(GeneralResponseCode::UNKNOWN_ERROR, "the list broke", "No list");
  EXPECT_TRUE(FindText("No list"));
  // The second error takes the place of the first. For NO_INTERNET the given title is dropped in
  // favour of the common one about the connection.
  screen->ShowError(GeneralResponseCode::NO_INTERNET, "never logged", "No list");
  EXPECT_FALSE(FindText("No list"));
  EXPECT_TRUE(FindText(TermLookup::Get("Common/Cannot Connect")));
  Pass(0.5);
  Tap(TermLookup::Get("Common/Ok"));
  PassQuickly(6);
  // The screen's fetches do not fail here, yet the gap is the short one: an error that was shown
  // leads to an early new try.
  EXPECT_NEAR(LastGap(), 5, 0.5);

  bool wasCancelled = false;
  screen->ShowConfirmation(
      {.onCanceled = [&] { wasCancelled = true; }, .confirmText = "Common/Yes", .cancelText = "Common/No"});
  Pass(0.5);
  Tap("No");
  EXPECT_TRUE(wasCancelled);

  // An error reported while the screen is out of view opens no popup.
  SetVisible(false);
  screen->ShowError(0, "", "Unseen");
  EXPECT_FALSE(FindText("Unseen"));
}

// A screen's last answer may come while another one is on its way.
TEST_F(ScreenControllerTest, ItsPopupLeadsBackFromNoOtherScreen) {
  StartSignedIn();
  Open(LayoutDefinitions::GetStoreScreen());
  ShowScreen();
  // The case of being elsewhere comes first because it must leave the store open; the other one
  // navigates away from it.
  for (const bool isElsewhere : {true, false}) {
    SetVisible(true);
    screen->ShowError(0, "", "It is gone", [this] { screen->NavigateBack(); });
    // The popup is already open when the screen goes out of view, so its button can still be
    // tapped. NavigateBack must then do nothing.
    SetVisible(!isElsewhere);
    Tap("OK");
    Settle();
    EXPECT_EQ(CurrentScene(), isElsewhere ? "Store" : "HomeMenu");
  }
}

TEST_F(ScreenControllerTest, CardsOpenInDetailUnlessTheScreenWasLeftMeanwhile) {
  StartSignedIn();
  ShowScreen();
  const auto navigation = NavigationManager::Instance();
  // "marrin-4" is in the list twice and index 2 means "quill-3", so dropping the repeat must not
  // disturb the order of the rest.
  const std::vector<std::string> ids{"voss-20", "marrin-4", "quill-3", "marrin-4"};
  // The task is kept and not awaited yet, so that the screen can be hidden while the details are
  // still on their way.
  const Task<> left = screen->ShowCollectibleDetailsAsync(ids, 2, {}, "test");
  EXPECT_TRUE(LoadingManager::Instance()->IsFullScreenLoadingScreenDisplayed());
  SetVisible(false);
  Await(left);
  // A call that is given up must also release the navigation lock, or the app could not navigate
  // afterwards.
  EXPECT_FALSE(navigation->IsNavigating() || navigation->IsNavigationLocked());

  SetVisible(true);
  Await(screen->ShowCollectibleDetailsAsync(ids, 2, {}, "test"));
  EXPECT_THAT(screen->askedFor, ElementsAre("voss-20", "marrin-4", "quill-3"));
  // The details call can return before the change of scene is over, so the scene's name is read
  // only once navigation has settled.
  Await(navigation->WhenSettled());
  EXPECT_EQ(navigation->GetMostRecentlyViewedSceneName(), SceneNames::CollectibleDetail.Get());
}

TEST_F(ScreenControllerTest, AnAreaBorrowsOneLoadingViewHoweverOftenItAsks) {
  ASSERT_TRUE(Await(Launch::Open("scenes/Loading")));
  const Ref<SceneObject> area = SceneObject::Make("Area");
  area->Add<Canvas>();
  const auto loading = area->Add<LoadingScreenController>();
  loading->ShowDefault();
  // Asking again, even for another type, must not add a second view to the area; hiding then takes
  // the one view out of it.
  loading->Show(LoadingScreenType::Texture, false);
  EXPECT_EQ(area->GetAllBelow<LoadingScreen>().size(), 1);
  loading->Hide();
  EXPECT_FALSE(loading->IsLoading() || area->GetBelow<LoadingScreen>());
}
}  // namespace
}  // namespace Corvid
