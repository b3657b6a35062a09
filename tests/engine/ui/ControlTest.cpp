// Controls, driven by the pointer and by frames.
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Group.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollArea.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/TextInput.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/input/Input.h"
#include "engine/ui/input/Selection.h"
#include "tests/engine/ui/Stage.h"

using namespace Engine;
using testing::ElementsAre;

namespace {
class Popup : public Component {
 public:
  // Static, so that it can be read after the popup is gone and raised by a method whose object has
  // just been destroyed.
  static inline int Answers = 0;
  void Close() {
    Destroy();
    ++Answers;
  }
};

class ControlTest : public Stage {
 protected:
  // Places an object with the given area below the parent, or on the screen itself when no parent
  // is given, and adds the component to it.
  template <class T>
  Ref<T> Add(const std::string& name, const Box& area, Ref<SceneObject> parent = {}) {
    return Place(name, parent ? parent : screen, area)->Add<T>();
  }
};
}  // namespace

TEST_F(ControlTest, APopupDestroysItselfFromItsOwnButton) {
  const Ref<SceneObject> object = Place("popup", screen, {0, 0, 400, 400});
  const Ref<Popup> popup = object->Add<Popup>();
  const Ref<Button> button = Add<Button>("close", {10, 10, 100, 50}, object);
  button->PressedScale = 0.9;
  button->Clicked.Add(popup, &Popup::Close);
  // Subscribed twice on purpose: the first call destroys the popup, and the second must then not
  // reach it. One tap therefore counts one answer, not two.
  button->Clicked.Add(popup, &Popup::Close);
  Tap(button->GetObject());
  Run(10);
  EXPECT_FALSE(object);
  EXPECT_EQ(Popup::Answers, 1);
}

TEST_F(ControlTest, AButtonIsUsableOnlyWhenAllAroundItAgree) {
  const Ref<SceneObject> panel = Place("panel", screen, {0, 0, 400, 400});
  const Ref<Button> button = Add<Button>("button", {0, 0, 100, 50}, panel);
  int clicks = 0;
  const auto counted = button->Clicked.Add(&*button, [&clicks] { ++clicks; });
  const Ref<Group> group = panel->Add<Group>();
  // Tries both ways to click, a tap by the pointer and a direct Press, so a usable button counts 2
  // and any other 0. The count starts anew each time, and the caller checks the returned state
  // against what it expects.
  const auto works = [&] {
    clicks = 0;
    Tap(button->GetObject());
    button->Press();
    EXPECT_EQ(clicks, button->IsUsable() ? 2 : 0);
    return button->IsUsable();
  };
  EXPECT_TRUE(works());
  group->SetInteractable(false);
  EXPECT_FALSE(works());
  // The group still forbids use, but a disabled group has no say.
  group->SetEnabled(false);
  EXPECT_TRUE(works());
  button->SetInteractable(false);
  EXPECT_FALSE(works());
  button->SetInteractable(true);
  // The button itself was allowed again just before, so the canvas is the only thing left that can
  // forbid it.
  screen->Get<Canvas>()->SetEnabled(false);
  EXPECT_FALSE(works());
}

TEST_F(ControlTest, StatesShowAsColours) {
  const Ref<Button> button = Add<Button>("button", {0, 0, 100, 50});
  const Color normal = Color::FromNumber(0x101010), pressed = Color::FromNumber(0x303030);
  button->SetColors(ControlColors{.Normal = normal, .Pressed = pressed, .Disabled = WHITE, .Fade = 0.05});
  const auto shown = [&] { return button->GetObject()->Get<Visual>()->GetColor(); };
  Run(1);
  EXPECT_EQ(shown(), normal);  // at once
  // The button ends at x = 100, so the drag starts on it and leaves it on the way to 300. The
  // colour has to fade to the pressed one first and back to normal while the pointer is still down
  // or just up.
  Pointer::Drag({50, 25}, {300, 25}, 0.5, 0.5);
  Run(3);
  // Midway through the fade the colour is neither the one it left nor the one it goes to.
  EXPECT_NE(shown(), normal);
  EXPECT_NE(shown(), pressed);
  Run(3);
  EXPECT_EQ(shown(), pressed);
  Run(30);  // the finger slipped off
  EXPECT_EQ(shown(), normal);
  Play();
  // The group sits on the screen, above the button, and still turns it to its disabled colour.
  screen->Add<Group>()->SetInteractable(false);
  Run(5);
  EXPECT_EQ(shown(), WHITE);
}

TEST_F(ControlTest, WhatWasSelectedWhileItWasHiddenShowsIt) {
  const Ref<Button> first = Add<Button>("first", {0, 0, 100, 50}),
                    second = Add<Button>("second", {0, 60, 100, 50});
  Selection::Set(first->GetObject());
  // The selection moves on while the first button is hidden. When shown again it has to take its
  // state from the present selection, or it would go on looking selected beside the second one.
  first.Show(false);
  Selection::Set(second->GetObject());
  first.Show(true);
  Run(1);
  EXPECT_EQ(first->GetState(), ControlState::Normal);
  EXPECT_EQ(second->GetState(), ControlState::Selected);
}

TEST_F(ControlTest, WhatGivesWayGrowsBackToItsOwnSize) {
  const Ref<Button> button = Add<Button>("button", {0, 0, 100, 50});
  const auto scaleOf = [](const Ref<Button>& each) {
    return each->GetObject()->GetPlacement().GetLocalScale().X;
  };
  button->GetObject()->GetPlacement().SetLocalScale({2, 2, 1});
  button->PressedScale = 0.5;
  Pointer::Drag({50, 25}, {50, 25}, 0.2);
  Run(10);
  // Its own scale of 2 times the PressedScale of 0.5: the button shrinks relative to its own size,
  // not to a fixed one.
  EXPECT_EQ(scaleOf(button), 1);
  // Cloned while it is held down, at a scale of 1. The copy has to know the full size of 2 as
  // well, or it would take the shrunken size for its own and stay small.
  const Ref<Button> copy = Clone(button);
  Play();
  Run(10);
  EXPECT_EQ(scaleOf(button), 2);
  EXPECT_EQ(scaleOf(copy), 2);
}

TEST_F(ControlTest, OneOfAGroupIsOn) {
  const Ref<ToggleGroup> group = screen->Add<ToggleGroup>();
  std::vector<Ref<Toggle>> toggles;
  std::vector<std::string> changes;
  std::vector<Subscription> ears;
  for (const char* name : {"a", "b", "c"}) {
    // The size is read before the new toggle is added, so the three lie at x = 0, 100 and 200,
    // with gaps of 10 between them.
    const Ref<Toggle> toggle =
        toggles.emplace_back(Add<Toggle>(name, {100. * double(toggles.size()), 0, 90, 50}));
    toggle->SetGroup(group);
    // The name is captured as a pointer to a literal, which outlives the loop. Each change is
    // noted as the name with + for on or - for off.
    ears.push_back(toggle->Changed.Add(
        &*toggle, [&changes, name](bool on) { changes.push_back(name + std::string(on ? "+" : "-")); }));
  }
  // Hands out the changes and leaves the list empty, so each expectation sees just what happened
  // since the last one.
  const auto heard = [&changes] { return std::exchange(changes, {}); };
  Run(1);
  // Nobody turned a toggle on: a group that does not allow none chooses its first by itself.
  EXPECT_THAT(heard(), ElementsAre("a+"));
  Tap(toggles[1]->GetObject());
  // The old one is heard going off before the new one is heard coming on.
  EXPECT_THAT(heard(), ElementsAre("a-", "b+"));
  // Neither a tap nor SetOn can turn off the chosen one as long as the group needs one, and the
  // attempt is not heard either.
  Tap(toggles[1]->GetObject());
  toggles[1]->SetOn(false);
  EXPECT_THAT(heard(), ElementsAre());
  // The choice moves from b to c in silence: even b, which is turned off by it, reports nothing.
  toggles[2]->SetQuietly(true);
  EXPECT_THAT(heard(), ElementsAre());
  EXPECT_EQ(group->GetChosen(), toggles[2]);
  group->AllowNone = true;
  toggles[2]->SetOn(false);
  EXPECT_THAT(heard(), ElementsAre("c-"));
  EXPECT_FALSE(group->GetChosen());
}

TEST_F(ControlTest, ASliderFollowsTheFinger) {
  const Ref<Slider> slider = Add<Slider>("slider", {0, 0, 500, 50});
  // From x = -10 with a width of 20, its middle lies at 0, which is where the slider starts and
  // where the drag takes hold.
  const Ref<SceneObject> handle = Place("handle", slider->GetObject(), {-10, 0, 20, 50});
  slider->Handle = Rectangle::Of(*handle);
  slider->Whole = true;
  slider->SetEnds(0, 10);
  std::vector<double> values;
  const auto heard = slider->Changed.Add(&*slider, [&values](double value) { values.push_back(value); });
  Pointer::Drag({0, 25}, {99, 25});  // held by its handle
  Play();
  Pointer::Tap({400, 25});
  Play();
  slider->SetValue(99);
  // Ten steps over 500 units make 50 units a step. The drag to 99 passes 1 and ends at 1.98,
  // rounded to 2; the tap at 400 gives 8; and 99 is held to the upper end, 10. A value that stays
  // the same is reported once.
  EXPECT_THAT(values, ElementsAre(1, 2, 8, 10));
  EXPECT_EQ(MiddleOf(handle), Vector2(500, 25));
}

namespace {
// Does anything to anybody, from within every handler.
class Vandal : public Component,
               public PressHandler,
               public ClickHandler,
               public HoverHandler,
               public DragHandler,
               public SelectHandler {
 public:
  static inline std::mt19937 Chance;
  // Everything a handler may pick. Destroyed objects stay in the list as empty references, and
  // clones are added while handlers run.
  static inline std::vector<Ref<SceneObject>> All;
  // From 0 to count - 1; count has to be above zero. It all draws from the one seeded generator,
  // so a run depends on the order of the calls.
  static int Pick(int count) { return int(Chance() % unsigned(count)); }
  static Ref<SceneObject> PickOne() { return All[size_t(Pick(int(All.size())))]; }

  // Text fields report through events instead of handler methods, so Act is hooked to each of the
  // four.
  static void HearAll(TextInput& field) {
    for (auto* event : {&field.Changed, &field.Submitted, &field.FocusGained, &field.FocusLost})
      event->Add(&field, [](const std::string&) { Act(); });
  }

  void OnPress(PointerEvent&) override { Act(); }
  void OnRelease(PointerEvent&) override { Act(); }
  void OnClick(PointerEvent&) override { Act(); }
  void OnEnter(PointerEvent&) override { Act(); }
  void OnLeave(PointerEvent&) override { Act(); }
  void OnDragReady(PointerEvent&) override { Act(); }
  void OnDragBegin(PointerEvent&) override { Act(); }
  void OnDragEnd(PointerEvent&) override { Act(); }
  void OnSelect() override { Act(); }
  void OnDeselect() override { Act(); }

 private:
  // Static, because the victim may be the very component whose handler is running: nothing here
  // touches a member after the act. It can also nest, when destroying, hiding or selecting calls
  // further handlers.
  static void Act() {
    // A copy of the reference, not a reference into All: a nested Act may add to All and move its
    // elements.
    const Ref<SceneObject> victim = PickOne();
    if (!victim) return;
    // Six of the nine numbers do something. For 6, 7 and 8 the handler leaves things as they are.
    switch (Pick(9)) {
      case 0:
        return victim->Destroy();
      case 1:
        return victim->SetActive(Pick(3) > 0);
      case 2:
        return Selection::Set(victim);
      case 3:
        return victim->Get<TextInput>().Try(&TextInput::Focus);
      case 4:
        if (const Ref<Component> component = victim->Get<Vandal>()) component->SetEnabled(Pick(2) > 0);
        return;
      case 5:
        return All.push_back(Clone(victim));
    }
  }
};
COMPONENT(Vandal)
}  // namespace

// There is nothing to compare at the end: the test passes if all rounds run through without a
// crash or an exception. The fixed seed keeps the choices repeatable.
TEST_F(ControlTest, HandlersMayDoAnythingToAnybody) {
  Vandal::Chance.seed(7);
  for (int round = 0; round < 40; ++round) {
    // References left from the last round would otherwise be picked as parents.
    Vandal::All.clear();
    const Ref<SceneObject> ground = Place("ground", screen, {0, 0, 540, 960});
    for (int i = 0; i < 24; ++i) {
      // The first four lie on the ground, which also makes sure that PickOne has something to
      // choose from. The others nest at random.
      const Ref<SceneObject> above = i < 4 ? ground : Vandal::PickOne();
      const Box area{Vandal::Pick(300) + 0., Vandal::Pick(600) + 0., 240, 200};
      const Ref<SceneObject> object = Vandal::All.emplace_back(Place("thing", above, area));
      if (i % 3 > 0) object->Add<Vandal>();
      if (i % 4 == 0) object->Add<Button>();
      if (i % 4 == 1) Vandal::HearAll(*object->Add<TextInput>());
      // The content is the scroll area's own parent, a tangle that has to be endured too.
      if (i % 4 == 2) object->Add<ScrollArea>()->Content = Rectangle::Of(*above);
    }
    for (int i = 0; i < 20; ++i) {
      const auto place = [] { return Vector2{Vandal::Pick(540) + 0.5, Vandal::Pick(960) + 0.5}; };
      if (Vandal::Pick(2) > 0)
        Pointer::Tap(place());
      else
        Pointer::Drag(place(), place(), 0.1);
      for (int key = 0; key < 8; ++key) {
        Pointer::Type("x");
        // Any key from 0 up to and including Key::X, pressed with or without the flag at random.
        Input::Play([] { Keys::Press({Key(Vandal::Pick(int(Key::X) + 1)), Vandal::Pick(2) > 0}); });
      }
    }
    Play();
    ground.Destroy();
    Run(1);
  }
}
