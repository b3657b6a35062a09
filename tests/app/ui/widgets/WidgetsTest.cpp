// The widgets and gestures that screens are put together from, under a user's finger.
#include <gmock/gmock.h>

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/home/ActivityManager.h"
#include "app/net/OldAnswers.h"
#include "app/shelf/input/ClickHandler.h"
#include "app/shelf/input/DoubleClickHandler.h"
#include "app/shelf/input/PointerEventLink.h"
#include "app/shelf/layout/ExtendedGridLayoutGroup.h"
#include "app/shelf/widgets/SteppedMeter.h"
#include "app/ui/input/GyroscopeManager.h"
#include "app/ui/input/LinkOpener.h"
#include "app/ui/kit/Meter.h"
#include "app/ui/widgets/Searchbar.h"
#include "app/ui/widgets/SkipButtonController.h"
#include "app/ui/widgets/TipCycler.h"
#include "app/ui/widgets/figures/ActivityRooster.h"
#include "app/ui/widgets/figures/ComplexMeter.h"
#include "app/ui/widgets/figures/DynamicGraph.h"
#include "app/ui/widgets/figures/RatingStars.h"
#include "app/ui/widgets/figures/TimerView.h"
#include "app/ui/widgets/tabs/BaseTabItem.h"
#include "app/ui/widgets/tabs/TabBarController.h"
#include "engine/device/Recording.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
using testing::DoubleNear, testing::ElementsAre, testing::IsEmpty, testing::Pointwise;

// Puts single widgets on a screen, touches them as a user would and compares what they show or
// report. Show clones a template into place, handlers write what they hear into heard, and Heard
// hands that over and empties it, so each check sees what came since the last one. The fixtures
// for badges and tilt build on this one: the first keeps the requests for counts open until a test
// answers them, the second feeds readings from a recording sensor.
class WidgetsTest : public AppTest {
 protected:
  WidgetsTest() {
    screen->Add<Canvas>();
    // Makes place 40 narrower than the screen: 500 wide and 20 in from the left. The widths and
    // edges expected of the stepped meter and the grid rest on this.
    Rectangle::Of(*place)->SetExtraSize({-40, -1110});
  }
  template <class T>
  Ref<T> Show(const std::string& name) const {
    return Clone(Content::Template(name), place)->Get<T>();
  }
  static std::string Says(const Ref<Component>& widget, std::string_view path) {
    const Ref<Text> label = widget->GetObject()->Child(path)->Get<Text>();
    // A hidden label reads as empty, so an expected "" covers both a blank label and one that
    // isn't shown.
    return label->IsActive() ? label->GetText() : "";
  }
  template <class... A>
  void Note(Engine::Event<A...>& event, const std::string& what) {
    event.Add(&*screen, [this, what](A...) { heard.push_back(what); });
  }
  std::vector<std::string> Heard() { return std::exchange(heard, {}); }

  const Ref<SceneObject> screen = SceneObject::Make("Screen"), place = SceneObject::Make("Place", screen);
  std::vector<std::string> heard;
};

TEST_F(WidgetsTest, TabsTellTheirOwnerWhoHighlightsThem) {
  using enum BaseTabItem::TabState;
  const auto bar = Show<TabBarController>("kit/TabBarController");
  // The bar leaves highlighting to its owner. Without the call to HighlightTab here, the second
  // tap on "Feed" would be reported as well.
  const Handler<void(int)> choose(&*screen, [this, bar](int index) {
    heard.push_back(std::to_string(index));
    bar->HighlightTab(index);
  });
  for (const std::string name : {"Trades", "Feed", "Wishes", "Awards"})
    bar->AddButton(name, choose, {}, name == "Awards");
  // Leaves "Wishes" and "Awards" closed to clicks, so neither ForceClick(2) nor a tap on "Wishes"
  // is heard below.
  for (int i = 0; i < 4; ++i) bar->SetInteractivityOfTab(i, i < 2);
  const auto states = [&] {
    return std::vector{bar->GetTabItem(0)->GetState(), bar->GetTabItem(1)->GetState(),
                       bar->GetTabItem(2)->GetState()};
  };
  EXPECT_FALSE(FindText("Awards"));

  bar->ForceClick(0);
  bar->ForceClick(2);
  for (const char* name : {"Feed", "Feed", "Wishes"}) Tap(name);
  EXPECT_THAT(Heard(), ElementsAre("0", "1"));
  EXPECT_THAT(states(), ElementsAre(Interactable, Highlighted, NotInteractable));

  const Vector2 first = Rectangle::Of(*FindText("Trades")->GetObject())->GetOnScreen().Center();
  Pointer::Drag(first, first + Vector2{25, 0});
  Pass(1);
  EXPECT_THAT(Heard(), IsEmpty()) << "a drag scrolls";
  // A tab that takes no clicks can still be highlighted by its owner, and "Feed" goes back to
  // Interactable.
  bar->HighlightTab(2);
  EXPECT_THAT(states(), ElementsAre(Interactable, Interactable, Highlighted));

  bar->SetCounterOfTab(1, 0);
  EXPECT_TRUE(FindText("Feed (0)"));
  // There are four tabs, 0 to 3. Index 4 logs this error and gives an empty reference.
  AllowErrors("Index : 4 is out of range");
  EXPECT_FALSE(bar->GetTabItem(4));
}

TEST_F(WidgetsTest, ASearchIsCommittedOnceWhenTheFieldIsLeft) {
  const auto bar = Show<Searchbar>("kit/Searchbar");
  bar->OnValueSet.Add(&*screen, [this](std::string text) { heard.push_back(text); });
  const Ref<SceneObject> clear = bar->GetObject()->Child("Clear");
  EXPECT_FALSE(clear->IsActive());
  bar->Activate();
  Type("voss");
  EXPECT_THAT(Heard(), IsEmpty());
  Type("\n");
  Tap(clear);
  bar->SetValue("reed");
  bar->Clear(true);
  // Typing alone reports nothing. Enter, the clear button and SetValue report once each, and
  // Clear(true) empties the field silently.
  EXPECT_THAT(Heard(), ElementsAre("voss", "", "reed"));
  EXPECT_FALSE(clear->IsActive());
}

TEST_F(WidgetsTest, AnExpandingSearchEndsWhenItIsClosedButNotWhenItsScreenGoes) {
  const Ref<SceneObject> row = Show<Component>("samples/ExpandingSearchbar")->GetObject();
  row->GetBelow<Searchbar>()->OnValueSet.Add(&*screen, [this](std::string text) { heard.push_back(text); });
  const auto search = [&] {
    Tap(row->Child("Toggle"));
    Type("voss\n");
    Pass(1);
  };
  search();
  Tap(row->Child("Toggle"));
  Pass(1);
  search();
  // Goes while the search is still open. The second after it gives a late report time to come, and
  // the list must still end with "voss".
  row->Destroy();
  Pass(1);
  EXPECT_THAT(Heard(), ElementsAre("voss", "", "voss"));
}

TEST_F(WidgetsTest, ClicksDoubleClicksAndHoldsAreToldApart) {
  // Lets place itself receive the touches that the handlers on it wait for.
  place->Add<Picture>()->TakesTouches = true;
  const auto clicks = place->Add<ClickHandler>();
  Note(clicks->OnSingleClick, "single");
  Note(clicks->OnDoubleClick, "double");
  Note(clicks->OnClickAndHold, "hold");
  // The other kind hears through a link.
  const auto other = SceneObject::Make("Other", screen)->Add<DoubleClickHandler>();
  place->Add<PointerEventLink>()->SetLink(other->GetObject());
  Note(other->OnClick, "one");
  Note(other->OnDoubleClick, "two");
  const auto tapTwice = [&](double pause) {
    Tap(place);
    Pass(pause);
    Tap(place);
    // A first tap can't be called single until the time for a second one has run out, so both
    // handlers get a second to decide.
    Pass(1);
    return Heard();
  };
  EXPECT_THAT(tapTwice(0.1), ElementsAre("double", "two"));
  EXPECT_THAT(tapTwice(0.4), ElementsAre("single", "one", "single", "one"));

  const Vector2 middle = Rectangle::Of(*place)->GetOnScreen().Center();
  // A drag that ends where it began is a press held still for 0.6 s. ClickHandler calls it a hold,
  // while DoubleClickHandler, which knows no holds, reports a click.
  Pointer::Drag(middle, middle, 0.6);
  Pass(2);
  EXPECT_THAT(Heard(), ElementsAre("hold", "one"));
}

TEST_F(WidgetsTest, LinksOpenOnlyPagesAndMail) {
  const auto browser = std::make_shared<RecordingBrowser>();
  Browser::Use(browser);
  const auto opener = Show<LinkOpener>("kit/LinkText");
  const Ref<Text> label = opener->GetObject()->Get<Text>();
  // Tap hits the middle of place, so the link's text has to be there.
  label->SetAlign(Align::Center);
  // The handler decides which addresses may be written to: it refuses the last one of the list, so
  // no mail is opened for it.
  opener->AddSendEmailHandler({&*screen, [](std::string address) { return address == "help@example.com"; }});
  // The first is a page although it has an "@" in its query, so that sign alone doesn't make a
  // mail address. The file and the script must not reach the browser.
  for (const std::string id : {"https://example.com/?to=a@example.com", "file:///etc/passwd",
                               "javascript:alert(1)", "help@example.com", "news@example.com"}) {
    label->SetText("<link=\"" + id + "\">read on</link>");
    Tap(place);
  }
  EXPECT_THAT(browser->Opened, ElementsAre("https://example.com/?to=a@example.com",
                                           testing::HasSubstr("example.com?subject=")));
}

TEST_F(WidgetsTest, MetersShowAnyProgress) {
  const auto meter = Show<ComplexMeter>("kit/ComplexMeter");
  // A total of 0 gives 0.0% rather than a division by zero. With 3 of 2 the percentage stops at
  // 100, while the count tells the real numbers.
  for (const auto& [current, total, shown] :
       {std::tuple{0, 0, "0 / 0 0.0%"}, {1, 8, "1 / 8 12.5%"}, {3, 2, "3 / 2 100.0%"}}) {
    meter->SetProgress(current, total);
    EXPECT_EQ(Says(meter, "Line/Count") + " " + Says(meter, "Line/Percent"), shown);
  }

  const auto steps = Show<SteppedMeter>("samples/SteppedMeter");
  const auto fills = [](const Ref<SteppedMeter>& of) {
    std::vector<double> values;
    for (const Ref<Meter>& pip : of->GetObject()->GetAllBelow<Meter>()) values.push_back(pip->GetValue());
    return values;
  };
  steps->SetStepCount(5);
  steps->SetValue(0.6);
  // The value outlives a change of the count: 0.6 of 4 steps is 2.4, so two pips are full and the
  // third is at 0.4. The clone checked next has to carry both over.
  steps->SetStepCount(4);
  EXPECT_THAT(fills(Clone(steps)), Pointwise(DoubleNear(1e-9), {1., 1., 0.4, 0.}));
  // Three gaps of 6 leave 482 of the 500, which makes each of the four pips 120.5 wide.
  EXPECT_NEAR(Rectangle::Of(*steps->GetObject()->GetChildren().back())->GetWidth(), (500 - 3 * 6) / 4., 1e-9);
  steps->SetStepCount(0);
  EXPECT_THAT(fills(steps), IsEmpty());
}

TEST_F(WidgetsTest, StarsShowARatingAndTakeOne) {
  const auto stars = Show<RatingStars>("kit/RatingStars");
  const auto fillOf = [&](const char* star) {
    return stars->GetObject()->Child(star)->Child("Fill")->Get<Picture>()->GetFill();
  };
  stars->e_SetRatingInt.Add(&*screen, [this](int rating) { heard.push_back(std::to_string(rating)); });
  stars->SetRatingCount(3.5, 12);
  Step();
  // Of 3.5 stars the fourth is half full. Tapping a star reports its number until touches are
  // switched off.
  EXPECT_THAT((std::vector{fillOf("Three"), fillOf("Four"), fillOf("Five")}), ElementsAre(1, 0.5, 0));
  Tap(stars->GetObject()->Child("Two"));
  stars->TouchEnable(false);
  Tap(stars->GetObject()->Child("Five"));
  EXPECT_THAT(Heard(), ElementsAre("2"));
}

TEST_F(WidgetsTest, BarsStandOnTheZeroLineOrHangFromIt) {
  const auto graph = Show<DynamicGraph>("kit/Graph");
  const auto spans = [&](const std::vector<double>& values) {
    graph->Generate(values);
    std::vector<double> ends;
    for (const auto& bar : graph->GetObject()->GetAllBelow<DynamicGraphBar>()) {
      // Shifts the boxes so that Y counts from the middle of the screen, which is 1170 high.
      const Box box = Rectangle::Of(*bar->GetObject()->Child("Bar"))->GetOnScreen().Moved({0, -585});
      ends.insert(ends.end(), {box.Bottom(), box.Top()});
    }
    return ends;
  };
  // The bars come in reverse order of the values. The range from -1 to 6 fills -70 to 70, so one
  // unit is 20 and zero lies at -50. Every bar reaches 1 past that line, which leaves a strip of 2
  // for the value 0. The 6 ends at -50 + 120 = 70.
  EXPECT_THAT(spans({6, -1, 0}), ElementsAre(-51, -49, -70, -49, -51, 70));
  EXPECT_THAT(spans({0}), ElementsAre(-1, 1));
}

TEST_F(WidgetsTest, AGridCentresItsLastLine) {
  const auto grid = place->Add<ExtendedGridLayoutGroup>();
  grid->SetColumns(3);
  const auto leftOfLast = [&](int count, Align align) {
    place->DestroyChildren();
    for (int i = 0; i < count; ++i) SceneObject::Make("Cell", place);
    grid->SetAlign(align);
    return Rectangle::Of(*place->GetChildren().back())->GetOnScreen().Left() - 20;
  };
  // Cells are 100 wide, so a full line of three takes 300. The seventh cell stands alone in its
  // line and is centred at 100; two cells begin at 50, which puts the last at 150. Align::Upper
  // also centres the 300 within the 500 of place, 100 further right.
  EXPECT_EQ(leftOfLast(7, Align::UpperLeft), 100);
  EXPECT_EQ(leftOfLast(6, Align::UpperLeft), 200);
  EXPECT_EQ(leftOfLast(2, Align::UpperLeft), 150);
  EXPECT_EQ(leftOfLast(2, Align::Upper), 250);
}

TEST_F(WidgetsTest, ATimerCountsByTheServersClockAndEndsOnce) {
  SetUtcNow(DateTime::Of(2025, 1, 15));
  // The server is an hour ahead of the device. An end 3690 s from the device's now is therefore 90
  // s away, which reads 1:30.
  DateTimeUtility::SetServerSyncDateTime(UtcNow() + TimeSpan::FromHours(1));
  const auto timer = Show<TimerView>("kit/Timer");
  const Handler<void()> ended(&*screen, [this] { heard.emplace_back("ended"); });
  // Replaced by the next start before it ends, so its handler must stay silent: "ended" is heard
  // once.
  timer->StartTimer(TimeSpan::FromDays(1), "", "", ended);
  timer->StartTimer(UtcNow() + TimeSpan::FromSeconds(3690), "Ends in", "Over", ended);
  EXPECT_EQ(Says(timer, "Label"), "Ends in 1:30");
  Pass(1.1);
  EXPECT_EQ(Says(timer, "Label"), "Ends in 1:29");
  Pass(91);
  EXPECT_EQ(Says(timer, "Label"), "Over");
  EXPECT_THAT(Heard(), ElementsAre("ended"));

  // A time already past shows 0:00 at once but doesn't call the handler at once. The timer is
  // destroyed after 0.9 s, and then the call must not come.
  timer->StartTimer(TimeSpan::FromSeconds(-5), "", "", ended);
  Pass(0.9);
  EXPECT_EQ(Says(timer, "Label"), "0:00");
  timer.Destroy();
  Pass(1);
  EXPECT_THAT(Heard(), IsEmpty()) << "not sooner than after a second, and not without its owner";
}

TEST_F(WidgetsTest, TipsGoRoundAndMayBeSkippedAfterAWhile) {
  const auto tips = Show<TipCycler>("kit/Tips");
  const Ref<Button> next = tips->GetObject()->GetBelow<Button>();
  std::vector<std::string> seen;
  Pass(0.5);
  // Takes one step more than there are tips, to see the first one come round again.
  for (size_t i = 0; i <= TipCycler::FindTips().size(); ++i) {
    seen.push_back(Says(tips, "Tip"));
    // Too early after the tip has appeared, so the press must be ignored.
    next->Press();
    Pass(1);
    EXPECT_EQ(Says(tips, "Tip"), seen.back());
    // The first tip gives way by itself after a few seconds; the others are skipped by a press
    // that now counts.
    i == 0 ? Pass(4) : next->Press();
    Pass(0.6);
  }
  EXPECT_EQ(seen.front(), seen.back());
  // The last entry repeats the first. Without it every tip has to appear exactly once, in whatever
  // order.
  seen.pop_back();
  EXPECT_THAT(seen, testing::UnorderedElementsAreArray(TipCycler::FindTips()));
}

TEST_F(WidgetsTest, TheGuideIsSkippedOnlyAfterAsking) {
  Start();
  screen->Get<Canvas>()->SetOrder(100);
  Note(GlobalEventDispatcher::Of<GuideSkipRequestedEvent>(), "skip");
  Show<SkipButtonController>("kit/SkipGuide");
  for (const char* words : {"Skip", "No", "Skip", "Yes"}) {
    // Lets the question open or close before the next words are looked for.
    Settle();
    Tap(words);
  }
  EXPECT_THAT(Heard(), ElementsAre("skip"));
}

// ---- Badges

class ActivityTest : public WidgetsTest {
 protected:
  using Count = ActivityManager::Count;

  // Each registered counter adds an open request to asked and returns its answer, so a test
  // decides when and in what order the answers arrive. Reading a request with at() also proves
  // that it was made, as it throws for one that wasn't.
  ActivityTest() {
    Await(manager->StartupAsync());
    for (const ActivityType type : {ActivityType::Mail, ActivityType::Contests})
      ActivityManager::RegisterCounter(
          type, {&*screen, [this](bool, std::stop_token) { return asked.emplace_back(nullptr).Answer(); }});
  }
  Ref<ActivityRooster> ShowBadge(ActivityType type) const {
    const auto badge = Show<ActivityRooster>("kit/ActivityBadge");
    badge->SetRoosterType(type);
    return badge;
  }

  const Ref<ActivityManager> manager = ActivityManager::Create();
  // A deque, because adding a request leaves references to the earlier ones valid.
  std::deque<Completion<Count>> asked;
};

TEST_F(ActivityTest, BadgesShareOneCountAndFollowIt) {
  const auto first = ShowBadge(ActivityType::Mail);
  asked.at(0).Complete(250);
  const auto second = ShowBadge(ActivityType::Mail);
  EXPECT_EQ(asked.size(), 1);
  EXPECT_EQ(Says(second, "Badge/Label"), "3+");

  manager->SetActivity(ActivityType::Mail, 3);
  // The -1 is applied at once, 3 - 1 = 2, and the server is asked as well. The badge shows 2
  // before that answer comes.
  manager->RefreshActivity(ActivityType::Mail, -1);
  EXPECT_EQ(Says(first, "Badge/Label"), "2");
  // An answer without a count. The next call for the count therefore asks again, which makes the
  // third request.
  asked.at(1).Complete(Count());
  Forget(manager->GetRoosterCount(ActivityType::Mail));
  asked.at(2).Complete(0);
  EXPECT_EQ(Says(first, "Badge/Label"), "");

  manager->RefreshActivity(ActivityType::Mail);
  manager->SetActivity(ActivityType::Mail, 1);
  asked.at(3).Complete(2);
  EXPECT_EQ(Says(second, "Badge/Label"), "1") << "what a feature tells meanwhile is newer than the answer";
}

TEST_F(ActivityTest, LateAnswersAreNotShown) {
  const auto badge = ShowBadge(ActivityType::Mail);
  badge->SetRoosterType(ActivityType::Contests);
  asked.at(1).Complete(2);
  // Mail was asked first but answers last, when the badge already shows contests.
  asked.at(0).Complete(1);
  EXPECT_EQ(Says(badge, "Badge/Label"), "2") << "that of the kind before";

  manager->RefreshActivity(ActivityType::Contests);
  manager->RefreshActivity(ActivityType::Contests);
  // The newer of two refreshes answers first, and the older answer must not replace its 3.
  asked.at(3).Complete(3);
  asked.at(2).Complete(1);
  EXPECT_EQ(Await(manager->GetRoosterCount(ActivityType::Contests)), 3) << "that of an older request";

  // Mail already has a count, so it takes the true to make a new request. The change of user that
  // follows makes its answer worthless.
  badge->SetRoosterType(ActivityType::Mail, true);
  GlobalEventDispatcher::Dispatch(UserChanged{});
  asked.at(4).Complete(1);
  EXPECT_EQ(Says(badge, "Badge/Label"), "") << "that of the user before";
}

TEST_F(ActivityTest, ALostOrOldCountTakesNoNewerOnesPlaceAndIsAskedForAgain) {
  const auto badge = ShowBadge(ActivityType::Mail);
  asked.at(0).Complete(3);
  manager->RefreshActivity(ActivityType::Mail, -1);
  // An old answer counted while a request is open spoils that request: its 3 must not replace the
  // 2 already shown.
  OldAnswers::Count();
  asked.at(1).Complete(3);
  EXPECT_EQ(Says(badge, "Badge/Label"), "2");
  // The manager asks again by itself, within 4 s here and within 7 s after the empty answer. Until
  // a good count arrives the badge keeps its 2.
  Pass(4);
  asked.at(2).Complete(Count());
  EXPECT_EQ(Says(badge, "Badge/Label"), "2");
  Pass(7);
  asked.at(3).Complete(1);
  EXPECT_EQ(Says(badge, "Badge/Label"), "1");
}

TEST_F(ActivityTest, AnOvertakenRequestLeavesTheNewerCount) {
  const auto badge = ShowBadge(ActivityType::Contests);
  manager->RefreshActivity(ActivityType::Contests);
  asked.at(1).Complete(2);
  // The first request is still open when the second one answers. Its late 1 must not replace the
  // 2, even though no count was known before.
  asked.at(0).Complete(1);
  EXPECT_EQ(Says(badge, "Badge/Label"), "2");
}

TEST_F(ActivityTest, ACoveredBadgeAsksOnceWhenItIsSeenAgain) {
  const auto badge = ShowBadge(ActivityType::Mail);
  asked.at(0).Complete(1);
  const auto canvas = screen->Get<Canvas>();
  canvas->SetEnabled(false);
  // Two changes while the canvas is off cause no request. Switching it on makes one for both, at
  // once.
  for (int deeds = 0; deeds < 2; ++deeds) manager->SetActivityChanged(ActivityType::Mail);
  EXPECT_EQ(asked.size(), 1);
  canvas->SetEnabled(true);
  ASSERT_EQ(asked.size(), 2);
  asked.at(1).Complete(2);
  EXPECT_EQ(Says(badge, "Badge/Label"), "2");
}

// ---- Tilt

class GyroscopeTest : public WidgetsTest {
 protected:
  GyroscopeTest() {
    // The sensor has to be in place before the manager starts and looks for one.
    Tilt::Use(sensor);
    Await(gyro->StartupAsync());
    gyro->Register({&*screen, [this](const GyroscopeData& data) { told.push_back(data); }});
  }

  const std::shared_ptr<RecordingSensor> sensor = std::make_shared<RecordingSensor>();
  const Ref<GyroscopeManager> gyro = GyroscopeManager::Create();
  std::vector<GyroscopeData> told;
};

TEST_F(GyroscopeTest, TiltCountsFromTheCalibration) {
  Step();
  EXPECT_FALSE(told.back().isEnabled);
  sensor->Now = {.Attitude = Quaternion::FromEuler({0, 30, 0}), .Gravity = {0, -1, 0}};
  gyro->EnableGyro(true);
  Pass(0.1);
  // One entry is from the step before the sensor was on, the other from the calibration. The
  // unchanged readings of the remaining frames add none.
  ASSERT_EQ(told.size(), 2) << "a device at rest tells only of its calibration";
  // W of 1 means no turn at all: the 30 degrees held at calibration have become the zero.
  EXPECT_NEAR(told.back().calculatedAttitude.W, 1, 1e-9);

  sensor->Now = {Quaternion::FromEuler({0, 40, 0}), {0, -0.5, 0}, {0, 0, 2.3}, {0, 1, 0}, {}};
  Step();
  // 40 degrees less the calibrated 30.
  EXPECT_NEAR(told.back().calculatedAttitude.Euler().Y, 10, 1e-6);
  EXPECT_EQ(told.back().calculatedGravity.Y, -0.5);
  EXPECT_EQ(told.back().rawLevelDelta, -1);
  EXPECT_TRUE(told.back().isShaking);
  EXPECT_NEAR(GyroscopeManager::GyroAttitudeAxisMask(told.back(), {GyroscopeManager::AxisMask::Y}).Euler().Y,
              30, 1e-6);
}

TEST_F(GyroscopeTest, AListenerThatFailsStopsNobodyElse) {
  AllowErrors("no card");
  gyro->Register({&*place, [](const GyroscopeData&) { throw std::runtime_error("no card"); }});
  for (int i = 0; i < 3; ++i) Step();
  // The fixture's own listener gets its reading in all three frames, although the other one
  // throws.
  EXPECT_EQ(told.size(), 3);
}

TEST_F(GyroscopeTest, ASilentSensorIsWokenOrGivenUp) {
  gyro->EnableGyro(true);
  // Switched off again before the sensor has begun. The start under way must not turn it on
  // afterwards.
  gyro->EnableGyro(false);
  Pass(1);
  EXPECT_FALSE(sensor->On);

  gyro->EnableGyro(true);
  // The sensor has no gravity to report and counts as silent. After 40 s the manager has given up
  // and turned it off.
  Pass(40);
  EXPECT_FALSE(sensor->On);

  gyro->EnableGyro(true);
  Pass(1);
  EXPECT_FALSE(gyro->IsActive());
  // A reading of gravity is enough to show that the sensor is awake, and a new EnableGyro makes
  // the manager listen again after giving up.
  sensor->Now.Gravity = {0, -1, 0};
  Pass(1);
  EXPECT_TRUE(gyro->IsActive() && told.back().isEnabled);
}
}  // namespace
}  // namespace Corvid
