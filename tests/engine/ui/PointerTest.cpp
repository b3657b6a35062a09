// Who gets what of presses, releases, clicks and drags.
#include "engine/draw/space/Camera.h"
#include "engine/ui/Clip.h"
#include "engine/ui/Group.h"
#include "engine/ui/input/Fixture.h"
#include "engine/ui/input/Heed.h"
#include "engine/ui/input/Selection.h"
#include "tests/engine/ui/Stage.h"

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {
// Plays taps and drags on a small tree of objects and compares what its components heard, in
// order. The ears write the object's name and the event into this one list, which outlives a test
// and is therefore cleared in SetUp and before a new case. Pointer::Tap and Pointer::Drag set a
// gesture going; Play or Run lets the frames pass in which it arrives. Later tests cover which
// taps are heeded at all, what lies on top, and the selection.
std::vector<std::string> heard;

class Ear : public Component {
 protected:
  void Hear(const std::string& what) { heard.push_back(GetObject()->GetName() + " " + what); }
};

class PressEar : public Ear, public PressHandler {
 public:
  // Runs within the press, after it was noted, so a test can change the object while the finger is
  // down.
  std::function<void()> WhenPressed;
  void OnPress(PointerEvent&) override {
    Hear("press");
    if (WhenPressed) WhenPressed();
  }
  void OnRelease(PointerEvent&) override { Hear("release"); }
};

class ClickEar : public Ear, public ClickHandler {
 public:
  // Dragging is still set when a click follows a drag, as the click is sent before the drag ends.
  void OnClick(PointerEvent& event) override { Hear(event.Dragging ? "click after drag" : "click"); }
};

class DragEar : public Ear, public DragHandler {
 public:
  bool AtOnce = false;
  int Moves = 0;
  // Asked before the drag begins, which is the time to waive the distance a finger must first
  // travel.
  void OnDragReady(PointerEvent& event) override { event.UseThreshold = !AtOnce; }
  void OnDragBegin(PointerEvent&) override { Hear("drag"); }
  // Counted and not written down, since the number of moves depends on the number of frames.
  void OnDragMove(PointerEvent&) override { ++Moves; }
  void OnDragEnd(PointerEvent&) override { Hear("drop"); }
};

class HoverEar : public Ear, public HoverHandler {
 public:
  void OnEnter(PointerEvent&) override { Hear("enter"); }
  void OnLeave(PointerEvent&) override { Hear("leave"); }
};

// A list with a row in it, and a label on the row.
class PointerTest : public Stage {
 protected:
  void SetUp() override {
    Stage::SetUp();
    heard.clear();
    list = Place("list", screen, {0, 0, 540, 500});
    row = Place("row", list, {0, 0, 540, 100});
    // The label covers the whole row, so a touch on the row meets the label first and has to climb
    // from there.
    label = Place("label", row, {0, 0, 540, 100});
  }
  Ref<SceneObject> list, row, label;
  const Vector2 onRow{100, 50}, onList{100, 300}, outside{100, 800};
};
}  // namespace

TEST_F(PointerTest, EachKindGoesToTheNearestThatHandlesIt) {
  row->Add<ClickEar>();
  row->Add<PressEar>();
  row->Add<PressEar>();
  label->Add<PressEar>();
  list->Add<ClickEar>();
  Pointer::Tap(onRow);
  Play();
  // Press and click look for their handlers separately. The label takes the press and hides it
  // from both ears on the row; it has none for clicks, so that goes on to the row and stops before
  // the list.
  EXPECT_THAT(heard, ElementsAre("label press", "label release", "row click"));
}

TEST_F(PointerTest, HowAPressEnds) {
  row->Add<PressEar>();
  row->Add<ClickEar>();
  // A click needs the finger to be lifted on what was pressed, and no drag by another object. The
  // list's drag costs the row its click, while the row's own drag does not. Five pixels are too
  // few to begin a drag. Where both can be dragged, the row gets it, being nearer.
  const struct {
    const char* What;
    bool RowDrags, ListDrags;
    Vector2 To;
    std::vector<std::string> Heard;
  } cases[] = {
      {"lifted elsewhere", false, false, outside, {"row press", "row release"}},
      {"moved on the row", false, false, {400, 50}, {"row press", "row release", "row click"}},
      {"the list is dragged", false, true, {400, 50}, {"row press", "list drag", "row release", "list drop"}},
      {"the list moves too little", false, true, {105, 50}, {"row press", "row release", "row click"}},
      {"the row is dragged",
       true,
       true,
       {400, 50},
       {"row press", "row drag", "row release", "row click after drag", "row drop"}},
      {"the row is dragged away", true, true, outside, {"row press", "row drag", "row release", "row drop"}},
  };
  const auto rowDrag = row->Add<DragEar>(), listDrag = list->Add<DragEar>();
  for (const auto& test : cases) {
    SCOPED_TRACE(test.What);
    // A disabled ear is passed over, so one pair of ears serves all cases.
    rowDrag->SetEnabled(test.RowDrags);
    listDrag->SetEnabled(test.ListDrags);
    heard.clear();
    Pointer::Drag(onRow, test.To);
    Play();
    EXPECT_EQ(heard, test.Heard);
  }
}

TEST_F(PointerTest, ADragMayWaiveTheThresholdAndBeTakenInMidPress) {
  // The row can be dragged only from the press on; the drag must still find this ear, and a single
  // pixel has to be enough.
  row->Add<PressEar>()->WhenPressed = [this] { row->Add<DragEar>()->AtOnce = true; };
  Pointer::Drag(onRow, onRow + Vector2{1, 0}, 1. / 60);
  Play();
  EXPECT_THAT(heard, ElementsAre("row press", "row drag", "row release", "row drop"));
  EXPECT_EQ(row->Get<DragEar>()->Moves, 1);
}

TEST_F(PointerTest, WhatWasHiddenMeanwhileIsNotClicked) {
  row->Add<ClickEar>();
  // A finger that rests on the row for six frames. The row is gone for the third one and back
  // before the finger is lifted.
  Pointer::Drag(onRow, onRow, 0.1);
  Run(2);
  row->SetActive(false);
  Run(1);
  row->SetActive(true);
  Play();
  EXPECT_THAT(heard, IsEmpty());
  // The loss concerns that press alone; a later tap counts again.
  Run(30);
  Pointer::Tap(onRow);
  Play();
  EXPECT_THAT(heard, ElementsAre("row click"));
}

TEST_F(PointerTest, EveryHonestTapCountsAndNoOther) {
  const Ref<SceneObject> cover = Place("cover", screen, {0, 0, 540, 960});
  const Ref<SceneObject> back = Place("back", screen, {0, 900, 50, 50});
  const Ref<SceneObject> nextBack = Place("next back", screen, {0, 900, 50, 50});
  const Ref<SceneObject> other = SceneObject::Make("Other");
  other->Add<Canvas>();
  const Ref<SceneObject> button = Place("button", other, {0, 0, 540, 500});
  const Ref<SceneObject> anywhere = Place("anywhere", other, {0, 0, 540, 960});
  for (const auto& object : {row, cover, back, nextBack, button, anywhere}) object->Add<ClickEar>();
  // A fixture may take the place of another one without a wait: a second tap on the way back
  // counts at once. The cover, coming up at the same spot, gets no such favour.
  for (const auto& object : {back, nextBack}) object->Add<Fixture>();
  const auto nothing = [] {};
  const auto coverUp = [&] { cover->MoveLast(); };
  // Rest comes on top of the cover and asks for a longer wait: 0.6 seconds are too few here, while
  // the cover alone is heeded then.
  const auto ask = [&] { coverUp(), Pointer::Rest(); };
  const auto goBack = [&] { nextBack->MoveLast(); };
  // The row stays where it is but now stands for something else, so a quick second tap is not
  // meant for it.
  const auto loseRow = [&] { list->Repurpose(); };
  const auto open = [&] { button->SetActive(true); };
  // Two seconds pass before the button comes up, so a tap at 2.05 is 0.05 after it and one at 2.75
  // is 0.75 after it.
  const auto openLate = [&] { Run(120), open(); };
  const auto openPack = [&] { anywhere->SetActive(true); };
  const Vector2 onBack{25, 925};
  // Times run from the end of the first tap. Taps that are not heeded prolong the wait: for the
  // cover, 0.3, 0.6 and 0.9 fail, and 1.25 counts as 0.35 have passed since the last. A question
  // or a new screen must also have been there for a while: 0.65 is too early and 0.75 is not. A
  // tap at another place is heeded sooner, and so is one on a screen that takes taps anywhere.
  const struct {
    const char* What;
    Vector2 First;
    std::function<void()> Happens;  // at once after the first tap
    Vector2 Next;
    std::vector<double> Times, Counted;  // of the next taps, from the first one on
  } cases[] = {
      {"the same thing", onRow, nothing, onRow, {0.1, 0.2, 0.3}, {0.1, 0.2, 0.3}},
      {"something else", onRow, coverUp, onRow, {0.1, 0.4}, {}},
      {"something else, after a pause", onRow, coverUp, onRow, {0.1, 0.6}, {0.6}},
      {"something else, again and again", onRow, coverUp, onRow, {0.3, 0.6, 0.9, 1.25, 1.3}, {1.25, 1.3}},
      {"something else, at another place", onRow, coverUp, onList, {0.1, 0.2}, {0.1, 0.2}},
      {"a question", onRow, ask, onRow, {0.6}, {}},
      {"a question, four taps", onRow, ask, onRow, {0.25, 0.5, 0.75}, {}},
      {"a question, after a pause", onRow, ask, onRow, {0.75}, {0.75}},
      {"a question, again and again", onRow, ask, onRow, {0.3, 0.6, 0.9, 1.25}, {1.25}},
      {"a question, answered elsewhere", onRow, ask, onList, {0.1, 0.35}, {0.35}},
      {"the way back from the next screen too", onBack, goBack, onBack, {0.1, 0.2}, {0.1, 0.2}},
      {"what has come up where the way back was", onBack, coverUp, onBack, {0.1, 0.2}, {}},
      {"the same row, which shows the next item", onRow, loseRow, onRow, {0.2, 0.7}, {0.7}},
      {"another screen", onRow, open, onRow, {0.65}, {}},
      {"another screen, once it was seen", onRow, open, onRow, {0.75, 0.8}, {0.75, 0.8}},
      {"another screen, at another place", onRow, open, onList, {0.1, 0.2}, {0.1, 0.2}},
      {"what another screen brings late", onRow, openLate, onRow, {2.05}, {}},
      {"what it has brought late, once it was seen", onRow, openLate, onRow, {2.75}, {2.75}},
      {"another screen that takes taps anywhere", onRow, openPack, onRow, {0.45}, {0.45}}};
  for (const auto& test : cases) {
    SCOPED_TRACE(test.What);
    for (const auto& object : {button, anywhere}) object->SetActive(false);
    // Puts back the order that the last case changed; from the lowest up it is next back, cover,
    // list, back.
    for (const auto& object : {nextBack, cover, list, back}) object->MoveLast();
    // Two seconds of quiet, so that neither this reshuffling nor the case before affects the first
    // tap.
    Run(120);
    Pointer::Tap(test.First);
    Play();
    const double start = RealTime();
    test.Happens();
    std::vector<double> counted;
    // Playing a tap takes frames too, so the wait is measured from the start and not from the last
    // tap. The 0.001 keeps a rounding error in the summed frame times from costing one frame more.
    for (const double time : test.Times) {
      while (RealTime() < start + time - 0.001) Run(1);
      heard.clear();
      // Asked before the tap, which itself changes what is heeded next. The answer has to agree
      // with what the tap then does.
      const bool isHeeded = Pointer::Heeds(test.Next);
      Pointer::Tap(test.Next);
      Play();
      EXPECT_EQ(isHeeded, !heard.empty()) << time;
      if (!heard.empty()) counted.push_back(time);
    }
    EXPECT_EQ(counted, test.Counted);
  }
}

TEST_F(PointerTest, WhatLiesOnTopIsTouchedFirst) {
  const Ref<SceneObject> other = SceneObject::Make("Other");
  const Ref<Canvas> canvas = other->Add<Canvas>();
  const Ref<SceneObject> cover = Place("cover", other, {0, 0, 540, 960});
  const Ref<Camera> camera = SceneObject::Make("Camera")->Add<Camera>();
  for (const auto& object : {row, cover}) object->Add<ClickEar>();
  const auto touched = [&] {
    // Half a second of rest, because a tap right after something new has come up would not count.
    Run(30);
    heard.clear();
    Pointer::Tap(onRow);
    Play();
    return heard.empty() ? "nothing" : heard.front();
  };
  EXPECT_EQ(touched(), "cover click");  // later in the tree
  screen->Get<Canvas>()->SetOrder(1);
  EXPECT_EQ(touched(), "row click");
  canvas->SetCamera(camera);
  // The order of the camera, 90, now decides for its canvas, against the 1 of the other.
  camera->SetOrder(90);
  EXPECT_EQ(touched(), "cover click");
  // The cover is still seen, but touches go through it to what lies beneath.
  cover->Add<Group>()->TakesTouches = false;
  EXPECT_EQ(touched(), "row click");
  cover->Get<Group>()->TakesTouches = true;
  canvas->SetEnabled(false);
  EXPECT_EQ(touched(), "row click");
  // The list is now 20 high and the touch is at 50: the row takes it outside its parent until a
  // clip cuts off what hangs out.
  Put(list, {0, 0, 540, 20});
  EXPECT_EQ(touched(), "row click");  // hangs out
  list->Add<Clip>();
  EXPECT_EQ(touched(), "nothing");
}

TEST_F(PointerTest, AFingerHoversOnlyWhileItIsDown) {
  row->Add<HoverEar>();
  list->Add<HoverEar>();
  Pointer::Drag(onRow, onList, 2. / 60);
  Play();
  // The list hears nothing while the finger is on the row, though the row lies in it: hovering
  // belongs to the nearest that handles it. Lifting the finger ends the last hover.
  EXPECT_THAT(heard, ElementsAre("row enter", "row leave", "list enter", "list leave"));
}

TEST_F(PointerTest, EventsAreSentByHandToo) {
  row->Add<ClickEar>();
  row->Add<PressEar>();
  PointerEvent event;
  // Send tries the given object alone, and the label has no ear for clicks. SendUp climbs from it
  // and returns the object that took the event.
  EXPECT_FALSE(Pointer::Send(label, &ClickHandler::OnClick, event));
  EXPECT_EQ(Pointer::SendUp(label, &ClickHandler::OnClick, event), row);
  EXPECT_THAT(heard, ElementsAre("row click"));
}

namespace {
// Asks for another selection from within a change, when its own object is being deselected.
class Jealous : public Component, public SelectHandler {
 public:
  void OnSelect() override { heard.push_back(GetObject()->GetName() + " selected"); }
  void OnDeselect() override {
    heard.push_back(GetObject()->GetName() + " deselected");
    EXPECT_TRUE(Selection::IsChanging());
    if (Next) Selection::Set(Next);
  }
  Ref<SceneObject> Next;
};
}  // namespace

TEST_F(PointerTest, ASelectionAskedForMeanwhileFollows) {
  for (const auto& object : {list, row, label}) object->Add<Jealous>();
  // Neither the row nor the label has a Next, so the chain ends with the label.
  list->Get<Jealous>()->Next = label;
  Selection::Set(list);
  Selection::Set(row);
  // The label is asked for while the list is being deselected, but the change to the row is
  // finished first: the row is selected, and at once deselected in favour of the label.
  EXPECT_THAT(heard, ElementsAre("list selected", "list deselected", "row selected", "row deselected",
                                 "label selected"));
  EXPECT_EQ(Selection::Get(), label);
  // A touch on nothing clears the selection.
  Pointer::Tap(outside);
  Play();
  EXPECT_FALSE(Selection::Get());
}
