// Scrolling, frame by frame.
#include "engine/base/Changes.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollArea.h"
#include "engine/ui/controls/Scrollbar.h"
#include "tests/engine/ui/Stage.h"

using namespace Engine;
using testing::ElementsAre;

namespace {
// A list of 20 buttons, 100 high each, of which 5 are seen.
class ScrollAreaTest : public Stage {
 protected:
  // The content hangs from its top left corner and is 1500 higher than the list, so that is how
  // far it can scroll. The buttons are placed from the top down with gaps of 10. Two frames pass
  // so that the area has settled before a test begins.
  void SetUp() override {
    Stage::SetUp();
    list = SceneObject::Make("List", screen);
    Put(list, {0, 0, 540, 500});
    content = SceneObject::Make("Content", list);
    Rectangle& rectangle = *Rectangle::Of(*content);
    rectangle.SetAnchorMin({0, 1});
    rectangle.SetPivot({0, 1});
    rectangle.SetHeight(2000);
    for (int i = 0; i < 20; ++i)
      buttons.push_back(Place("Button", content, {0, 1900 - i * 100., 500, 90})->Add<Button>());
    area = list->Add<ScrollArea>();
    area->Content = &rectangle;
    Run(2);
  }
  // How far the content is pushed up: 0 shows its top, where GetAt().Y is 1, and 1500 its end,
  // where that is 0.
  double GetPlace() const { return Rectangle::Of(*content)->GetPosition().Y; }
  // Frames until nothing changes any more.
  static int Settle() {
    // Twenty quiet frames in a row count as rest, and they are taken off the result: it is 0 if
    // nothing changed at all and 1 if just the first frame did. The bound of 1000 ends a motion
    // that never rests.
    for (int frames = 0, still = 0;; ++frames) {
      const auto before = changeCount;
      Run(1);
      still = before == changeCount ? still + 1 : 0;
      if (still == 20 || frames == 1000) return frames - 19;
    }
  }
  Ref<SceneObject> list, content;
  Ref<ScrollArea> area;
  std::vector<Ref<Button>> buttons;
};
}  // namespace

TEST_F(ScrollAreaTest, AButtonInAListMovesTheListAndIsNotClicked) {
  int clicks = 0;
  std::vector<Subscription> ears;
  for (const auto& button : buttons) ears.push_back(button->Clicked.Add(&*button, [&clicks] { ++clicks; }));
  Pointer::Drag({100, 240}, {100, 340}, 0.3, 0.2);
  std::vector<double> places{0};
  while (Pointer::IsPlaying()) {
    Run(1);
    if (places.back() != GetPlace()) places.push_back(GetPlace());
  }
  // The list starts from where the finger is once the drag begins, without catching up on the way
  // before that. The finger moves 100 in 18 frames, about 5.6 in each.
  EXPECT_LE(places[1], 12);  // no jump
  // Up to 20 of the finger's 100 pixels may be lost before the drag begins.
  EXPECT_NEAR(GetPlace(), 90, 10);
  EXPECT_EQ(GetPlace(), std::round(GetPlace()));
  EXPECT_LE(Settle(), 1);  // the finger had rested
  EXPECT_EQ(clicks, 0);
  Pointer::Tap({100, 240});
  Play();
  EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollAreaTest, AFlickEndsAtTheSamePlaceAtAnyFrameRate) {
  const auto flick = [this](double seconds) {
    area->Halt();
    area->SetAt({1, 1});
    area->SetVelocity({0, 815});
    // No place that occurs here, so the loop is entered. Twelve steps are taken between
    // comparisons because a slow end can stay on the same pixel for some frames.
    double last = -1;
    while (last != GetPlace()) {
      last = GetPlace();
      for (int i = 0; i < 12; ++i) Loop::Step(seconds);
    }
    return last;
  };
  EXPECT_EQ(flick(1. / 60), 400);
  EXPECT_EQ(flick(1. / 25), 400);
  Pointer::Drag({100, 100}, {100, 300}, 0.2);
  Play();
  // 200 pixels in 0.2 seconds, kept when the finger is lifted.
  EXPECT_NEAR(area->GetVelocity().Y, 1000, 40);
  Pointer::Drag({100, 100}, {100, 100}, 0.1);  // a finger stops it
  const double stopped = GetPlace();
  Run(3);
  // At 1000 a second one frame is worth about 17 pixels, so the list may run on for barely more
  // than that.
  EXPECT_NEAR(GetPlace(), stopped, 20);
  EXPECT_EQ(area->GetVelocity(), Vector2());
}

TEST_F(ScrollAreaTest, BeyondItsEndsItGivesWayAndComesBack) {
  // Pulls the top down by 300 and rests; the 20 frames end while the finger is still down. The
  // content follows by less than 200 of them.
  Pointer::Drag({100, 400}, {100, 100}, 0.2, 0.2);
  Run(20);
  EXPECT_GT(area->GetAt().Y, 1);
  EXPECT_LT(GetPlace(), -50);
  EXPECT_GT(GetPlace(), -200);
  Play();
  EXPECT_LT(Settle(), 60);
  EXPECT_EQ(GetPlace(), 0);
  EXPECT_EQ(area->GetAt().Y, 1);

  area->SetAt({1, 0});
  // From the end on at 3000 a second: it runs past 1500 by 50 to 250 and then returns.
  area->SetVelocity({0, 3000});
  double farthest = 0;
  for (int i = 0; i < 20; ++i, Run(1)) farthest = std::max(farthest, GetPlace());
  EXPECT_GT(farthest, 1550);
  EXPECT_LT(farthest, 1750);
  Settle();
  EXPECT_EQ(GetPlace(), 1500);

  // With firm edges the same pull at the end moves nothing.
  area->Edges = ScrollEdges::Firm;
  Pointer::Drag({100, 100}, {100, 400});
  Play();
  EXPECT_EQ(GetPlace(), 1500);
}

TEST_F(ScrollAreaTest, ContentThatFitsReadsOneAndPulledUpwardZero) {
  Rectangle::Of(*content)->SetHeight(300);
  Run(1);
  EXPECT_EQ(area->GetAt().Y, 1);
  // There is nothing to scroll, but pulled upward the content reads as at its end; eight frames
  // lie within the 0.2 seconds of the gesture.
  Pointer::Drag({100, 300}, {100, 450}, 0.1, 0.1);
  Run(8);
  EXPECT_EQ(area->GetAt().Y, 0);
  Play();
  Settle();
  EXPECT_EQ(area->GetAt().Y, 1);
}

TEST_F(ScrollAreaTest, ListenersHearOfEachChange) {
  std::vector<double> heard;
  const auto ear = area->Scrolled.Add(&*area, [&heard](Vector2 at) { heard.push_back(at.Y); });
  Run(3);
  area->SetAt({1, 0.5});
  Run(3);
  Rectangle::Of(*content)->SetHeight(1250);
  Run(1);
  Rectangle::Of(*content)->SetPosition({0, 0});
  Run(3);
  // The first frames change nothing and are not told. Half of 1500 is 750, which is the very end
  // once the height is 1250, so the listener hears 0 though the content did not move. The last
  // value comes from moving the content directly.
  EXPECT_THAT(heard, ElementsAre(0.5, 0, 1));
}

TEST_F(ScrollAreaTest, ATouchThatStopsItIsNoClick) {
  int clicks = 0;
  std::vector<Subscription> ears;
  for (const auto& button : buttons) ears.push_back(button->Clicked.Add(&*button, [&clicks] { ++clicks; }));
  area->SetVelocity({0, 1000});
  Run(5);
  // The first tap meets the moving list and merely stops it; the second finds it at rest and
  // clicks.
  for (const int expected : {0, 1}) {
    Pointer::Tap({100, 245});
    Play();
    EXPECT_EQ(clicks, expected);
  }
}

TEST_F(ScrollAreaTest, AListThatBecameShorterIsSeenAtOnce) {
  area->SetAt({1, 0});
  Run(1);
  Rectangle::Of(*content)->SetHeight(700);
  Run(1);
  // 700 - 500 = 200 is the new end, reached within one frame and not by a slow return from 1500.
  EXPECT_EQ(GetPlace(), 200);
}

// As lists do that use their rows again.
TEST_F(ScrollAreaTest, ContentMayBeMovedUnderTheFinger) {
  area->SetAt({1, 0.5});
  Pointer::Drag({100, 100}, {100, 200}, 0.5, 0.1);
  Run(20);
  const double before = GetPlace();
  // The drag has to go on from the new place. If it kept to the place where it began, the next
  // frame would undo this shift.
  Rectangle::Of(*content)->SetPosition({0, before - 300});
  Run(1);
  // The finger moves 100 in 30 frames, a good 3 in each.
  EXPECT_NEAR(GetPlace(), before - 300 + 3, 2);
  Play();
  // Started at 750, shifted by 300, and then the 100 of the finger less what passes before the
  // drag begins.
  EXPECT_NEAR(GetPlace(), 750 - 300 + 90, 10);
}

TEST_F(ScrollAreaTest, ADragAcrossGoesToTheListAround) {
  // At 1700 in the content, the strip is seen from 200 to 300, under the finger at 250.
  const Ref<SceneObject> strip = Place("Strip", content, {0, 1700, 540, 100});
  const Ref<SceneObject> cards = Place("Cards", strip, {0, 0, 2000, 100});
  const Ref<ScrollArea> inner = strip->Add<ScrollArea>();
  inner->Content = Rectangle::Of(*cards);
  // The inner area takes drags along x alone, so one along y is left to the list around it.
  inner->Horizontal = true;
  inner->Vertical = false;
  Pointer::Drag({300, 250}, {300, 350}, 0.2, 0.2);
  Play();
  EXPECT_GT(GetPlace(), 80);
  EXPECT_EQ(inner->GetAt().X, 0);
  area->SetAt({1, 1});
  Pointer::Drag({300, 250}, {200, 260}, 0.2, 0.2);
  Play();
  EXPECT_EQ(GetPlace(), 0);
  // The cards can move by 2000 - 540 = 1460, so 0.05 stands for 73 of the finger's 100 pixels.
  EXPECT_GT(inner->GetAt().X, 0.05);
}

TEST_F(ScrollAreaTest, AScrollbarShowsAndMoves) {
  const Ref<SceneObject> track = Place("Track", screen, {530, 0, 10, 400});
  const Ref<Scrollbar> bar = track->Add<Scrollbar>();
  const Ref<SceneObject> handle = Place("Handle", track, {0, 0, 10, 0});
  bar->Handle = Rectangle::Of(*handle);
  area->VerticalBar = bar;
  Run(2);
  // The list shows 500 of 2000, so the handle gets a quarter of the track's 400 and sits at its
  // top.
  EXPECT_EQ(Rectangle::Of(*handle)->GetOnScreen(), (Box{530, 300, 10, 100}));
  Pointer::Drag({535, 350}, {535, 200});
  Play();
  // The handle has 400 - 100 = 300 to move in and goes down 150. The result is exact, so nothing
  // is lost before the drag begins.
  EXPECT_EQ(area->GetAt().Y, 0.5);
  EXPECT_EQ(GetPlace(), 750);
  area->SetAt({1, 0});
  Run(1);
  EXPECT_EQ(bar->GetValue(), 0);
}

TEST_F(ScrollAreaTest, HiddenInMidDragItIsLetGo) {
  Pointer::Drag({100, 400}, {100, 100}, 0.5);
  // The finger is still down and has pulled the content beyond its top when the list goes.
  Run(20);
  list->SetActive(false);
  Play();
  list->SetActive(true);
  EXPECT_FALSE(area->IsDragging());
  Settle();
  // Shown again, the list still has to come back from beyond its edge.
  EXPECT_EQ(GetPlace(), 0);
}

TEST_F(ScrollAreaTest, DisabledItIsLocked) {
  area->SetEnabled(false);
  Pointer::Drag({100, 100}, {100, 400});
  Play();
  EXPECT_EQ(GetPlace(), 0);
  area->SetAt({1, 0});
  // The lock is for fingers; code can still move the content, and at once, without a frame in
  // between.
  EXPECT_EQ(GetPlace(), 1500);
}

TEST_F(ScrollAreaTest, AListThatIsFilledBeforeItIsShownBeginsWhereItWasTold) {
  list->SetActive(false);
  const Ref<ScrollArea> copy = Clone(area);
  copy->SetAt({1, 0});
  // The end moves from 1500 to 2500 after the place was set. What must be kept is the share that
  // was asked for, not the pixels it meant then.
  copy->Content->SetHeight(3000);
  // Cloned before the first was ever shown, so the place it was told has to go along with the
  // copy.
  const Ref<ScrollArea> next = Clone(copy);
  for (const Ref<ScrollArea>& shown : {copy, next}) {
    EXPECT_EQ(shown->GetAt().Y, 0);
    shown.Show();
    Run(1);
    EXPECT_EQ(shown->GetAt().Y, 0);
    EXPECT_EQ(shown->Content->GetPosition().Y, 2500);
  }
}
