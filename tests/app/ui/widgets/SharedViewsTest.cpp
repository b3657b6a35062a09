// Widgets that many screens share: countdowns, pages of tabs, folding panels.
#include <gmock/gmock.h>

#include "app/ui/widgets/figures/TimeoutView.h"
#include "app/ui/widgets/tabs/BaseTabBarIntegrationController.h"
#include "app/ui/widgets/tabs/TabBaseAsset.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Checks countdowns and a page of tabs by the words they put on the screen. ShowCountdown clones
// the kit's countdown and writes JSON fields into it, Says reads its label, and the tests move
// time on with Pass or by setting the clock. The tab test instead signs in, loads a sample scene
// and changes the state of its tabs through their controller.
class SharedViewsTest : public AppTest {
 protected:
  SharedViewsTest() { SetUtcNow(UtcNow()); }  // from here on the clock goes with the frames

  // Shows a countdown with fields set as content would set them.
  Ref<TimeoutView> ShowCountdown(std::string_view fields = "{}") const {
    const auto view = Clone(Content::Template("kit/Countdown"), screen)->Get<TimeoutView>();
    // Fields that aren't named keep the template's values, so the default "{}" changes nothing.
    EXPECT_TRUE(ReadRecord(TableOf<TimeoutView>(), &*view, fields));
    return view;
  }
  static std::string Says(const Ref<TimeoutView>& view) { return view->GetObject()->Get<Text>()->GetText(); }

  const Ref<SceneObject> screen = [] {
    const Ref<SceneObject> made = SceneObject::Make("Screen");
    made->Add<Canvas>()->SetOrder(1000);
    return made;
  }();
};

TEST_F(SharedViewsTest, ATimeIsToldInWordsOrAsAClock) {
  constexpr double MINUTE = 60, HOUR = 60 * MINUTE, DAY = 24 * HOUR;
  const auto words = ShowCountdown(), clock = ShowCountdown(R"({"simpleViewMode": true})");
  struct Case {
    double Seconds;
    std::string Words, Clock;
  };
  // The words choose their unit before rounding: 3599.5 s is still under an hour and reads "60 min
  // 0 s", while the clock rounds first and shows 01:00:00. A day and half an hour is still told in
  // hours. From a day on both views say the same, and at 8 days the hours are dropped.
  for (const auto& [seconds, inWords, asClock] :
       {Case{5, "5 s", "05"}, Case{59.5, "60 s", "01:00"}, Case{HOUR - 0.5, "60 min 0 s", "01:00:00"},
        Case{2 * HOUR + 10, "2 h", "02:00:10"}, Case{DAY + HOUR / 2, "24 h 30 min", "24 h 30 min"},
        Case{DAY + 2 * HOUR, "1 day 2 h", "1 day 2 h"}, Case{3 * DAY + 10 * MINUTE, "3 days", "3 days"},
        Case{3 * DAY + HOUR, "3 days 1 h", "3 days 1 h"}, Case{8 * DAY + 5 * HOUR, "8 days", "8 days"}}) {
    words->SetTimeout(seconds);
    clock->SetTimeout(seconds);
    EXPECT_EQ(Says(words), inWords);
    EXPECT_EQ(Says(clock), asClock);
  }
}

TEST_F(SharedViewsTest, ACountdownRunsOnlyWhenStartedAndRunsOut) {
  const auto view = ShowCountdown(R"({"template": "Starts in {0}"})");
  view->SetTimeout(4);
  Pass(2);
  EXPECT_EQ(Says(view), "Starts in 4 s");
  view->StartTimeout();
  Pass(1.2);
  // The end was fixed by SetTimeout, not by StartTimeout: 2 + 1.2 s of the 4 are gone, and the 0.8
  // s left shows as 1.
  EXPECT_EQ(Says(view), "Starts in 1 s");
  Pass(1);
  EXPECT_EQ(Says(view), "In progress");
  view->Hide();
  EXPECT_EQ(Says(view), "---");
  view->SetTimeout(9);
  Pass(3);
  EXPECT_EQ(Says(view), "Starts in 9 s") << "it has to be started again";

  const auto up = ShowCountdown(R"({"simpleViewMode": true, "remainingMode": false})");
  // A negative time lies in the past, and this view counts up from it: 57.5 + 3 = 60.5 s shows as
  // 01:01.
  up->SetTimeout(-57.5);
  up->StartTimeout();
  Pass(3);
  EXPECT_EQ(Says(up), "01:01");
  // Moves the clock without running frames. The view must follow the clock: 60.5 + 540 + 1 = 601.5
  // s shows as 10:02.
  SetUtcNow(UtcNow() + TimeSpan::FromMinutes(9));
  Pass(1);
  EXPECT_EQ(Says(up), "10:02") << "the device has slept";
}

TEST_F(SharedViewsTest, APageOfTabsPassesByThoseThatAreEmpty) {
  StartSignedIn();
  Await(Scenes::Load("samples/Views"));
  const Ref<SceneObject> dot = FindText("Trophies (3)")->GetObject()->GetParent()->Child("Dot");
  EXPECT_FALSE(dot->IsActive());
  Tap("Trophies (3)");
  EXPECT_TRUE(Sees("The view of Trophies"));
  EXPECT_TRUE(dot->IsActive()) << "what stands beside a tab knows its state";
  EXPECT_FALSE(FindText("The view of Cards"));
  EXPECT_FALSE(FindText("Card (0)")) << "an empty tab has no button";

  const Ref<BaseTabBarIntegrationController> page = Scenes::Find<BaseTabBarIntegrationController>();
  page->SetStateOfTab(0, true, 11);
  EXPECT_FALSE(FindText("The view of Cards")) << "news of another tab don't show it";
  // Empties the tab that is being shown, so the page has to move to another.
  page->SetStateOfTab(2, false, 0);
  EXPECT_EQ(page->GetCurrentIndex(), 0) << "past the last it begins anew";
  // Filled again before tab 0 is emptied, so that the page has a tab to go on to. It passes over
  // tab 1.
  page->SetStateOfTab(2, true, 1);
  page->SetStateOfTab(0, false, {});
  EXPECT_EQ(page->GetCurrentIndex(), 2);

  const Ref<SceneObject> below = FindText("Below")->GetObject();
  // Read before the tap; the panel that unfolds pushes this text down, to a smaller Y.
  const double before = below->GetPlacement().GetPosition().Y;
  Tap("@Top/Arrow");
  EXPECT_GT(before - below->GetPlacement().GetPosition().Y, 79) << "the folded panel has made room";
}
}  // namespace
}  // namespace Corvid
