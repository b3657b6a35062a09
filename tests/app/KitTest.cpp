// The kit's widgets, where they do more than their content says.
#include "app/ui/kit/InputFrame.h"
#include "app/ui/kit/PopIn.h"
#include "app/ui/kit/Working.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Theme.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "tests/app/AppTest.h"

using namespace Engine;
using namespace Corvid;

namespace {
// Clones widgets from the kit's templates onto a bare canvas and checks how they behave while
// frames go by. A test puts a widget up with Show, acts on it by pointer or through its component,
// and then either checks at once or waits with Reach for what takes a while. The screen object is
// a member with its own initializer, so it exists before the constructor's body gives it the
// canvas, and before a test shows anything on it.
class KitTest : public AppTest {
 protected:
  KitTest() { screen->Add<Canvas>(); }
  // The name is the last part of the template's path: "Field" clones "kit/Field". The parent
  // matters for tabs, which have to hang below their "Tabs" object.
  Ref<SceneObject> Show(const std::string& name, const Ref<SceneObject>& parent) {
    return Clone(Content::Template("kit/" + name), parent);
  }
  static double HeightOf(const Ref<SceneObject>& object) { return object->Get<Rectangle>()->GetHeight(); }
  static double WidthOf(const Ref<SceneObject>& object) { return object->Get<Rectangle>()->GetWidth(); }

  const Ref<SceneObject> screen = SceneObject::Make("Screen");
};
}  // namespace

TEST_F(KitTest, AFieldMakesRoomForItsTextAndTellsWhatIsWrong) {
  const Ref<SceneObject> field = Show("Field", screen), name = field->Child("Box/Name");
  EXPECT_EQ(HeightOf(field), 72);
  Tap(field->Child("Box")->Get<Rectangle>()->GetOnScreen().Center());
  // A tap alone leaves the name at full size. It shrinks to 0.75 once there is text, and not at
  // once, hence Reach.
  EXPECT_EQ(name->GetPlacement().GetLocalScale().X, 1);
  Pointer::Type("marlow");
  EXPECT_TRUE(Reach([&] { return name->GetPlacement().GetLocalScale().X == 0.75; }));

  Pointer::Type(" with a name that is far too long for any field there ever was");
  while (Pointer::IsPlaying()) Step();
  const auto rightOf = [&](const char* node) {
    return field->Child(node)->Get<Rectangle>()->GetOnScreen().Right();
  };
  // The text is wider than its window by now. Had it kept its left edge in place, its right edge
  // would lie far outside. Both right edges within one unit mean that the end of the text is what
  // shows.
  EXPECT_NEAR(rightOf("Box/Sight/Text"), rightOf("Box/Sight"), 1) << "the caret is out of sight";

  field->Get<InputFrame>()->SetProblem("At least 8 characters");
  // A problem adds 28 to the height, from 72 to 100, and the empty string takes it back to 72.
  EXPECT_EQ(HeightOf(field), 72 + 6 + 22);
  field->Get<InputFrame>()->SetProblem("");
  EXPECT_EQ(HeightOf(field), 72);
}

TEST_F(KitTest, AButtonThatWorksKeepsItsLookAndCannotBePressed) {
  const Ref<SceneObject> object = Show("SmallMainButton", screen);
  const Ref<Button> button = object->Get<Button>();
  object->Child("Label")->Get<Text>()->SetText("Claim");
  int clicks = 0;
  button->Clicked.Add(&*button, [&clicks] { ++clicks; });
  // Measured after the label is set, so that a difference further down can come from the working
  // state alone.
  const double width = WidthOf(object);
  const auto tap = [&] { Tap(object->Get<Rectangle>()->GetOnScreen().Center()); };
  const auto hasColor = [&](const char* name) {
    return Reach([&] { return object->Get<Picture>()->GetColor() == Theme::GetColor(name); });
  };

  object->Get<Working>()->SetOn(true);
  // Making the button interactable must not break through the working state: the tap that follows
  // counts nothing.
  button->SetInteractable(true);
  tap();
  EXPECT_EQ(clicks, 0);
  EXPECT_EQ(WidthOf(object), width);
  // A working button keeps "accent", whereas one that is merely not interactable turns to
  // "surface", as the end of the test shows.
  EXPECT_TRUE(hasColor("accent"));
  object->Get<Working>()->SetOn(false);
  tap();
  EXPECT_EQ(clicks, 1);
  button->SetInteractable(false);
  EXPECT_TRUE(hasColor("surface"));
}

TEST_F(KitTest, TheBarFollowsTheChosenTab) {
  const Ref<SceneObject> tabs = Show("Tabs", screen);
  const Ref<SceneObject> first = Show("Tab", tabs), second = Show("Tab", tabs);
  first->Child("Label")->Get<Text>()->SetText("Trades");
  second->Child("Label")->Get<Text>()->SetText("Wish list");
  // The labels differ in length, so the bar has to take over the tab's width as well as its left
  // edge.
  const auto isUnder = [&](const Ref<SceneObject>& tab) {
    const Box bar = tabs->Child("Bar")->Get<Rectangle>()->GetOnScreen(),
              above = tab->Get<Rectangle>()->GetOnScreen();
    return std::abs(bar.X - above.X) < 1 && std::abs(bar.Width - above.Width) < 1;
  };
  EXPECT_TRUE(Reach([&] { return isUnder(first); }));
  Tap("Wish list");
  // The first tab is off right after the tap, while the bar may still be on its way.
  EXPECT_FALSE(first->Get<Toggle>()->IsOn());
  EXPECT_TRUE(Reach([&] { return isUnder(second); }));
}

TEST_F(KitTest, WhatIsPutAwayGoesEvenWhenNobodySeesIt) {
  const Ref<SceneObject> closed = Show("Popup", screen), hidden = Show("Toast", screen);
  closed.Show(false);
  closed->Get<PopIn>()->Close();
  hidden->Get<PopIn>()->Close();
  // Closing a visible toast doesn't remove it on the spot. Hiding it before it's gone must not
  // leave it there for good, so one step later both references have to be empty.
  EXPECT_TRUE(hidden);
  hidden.Show(false);
  Step();
  EXPECT_FALSE(closed || hidden);
}

TEST_F(KitTest, WithoutEffectsNothingMovesButAllFades) {
  Theme::SetCalm(true);
  const Ref<SceneObject> popup = Show("Popup", screen);
  Step();
  // One step in, the box already has its full size while the popup is still less than half opaque:
  // the growing is dropped, the fade is kept.
  EXPECT_EQ(popup->Child("Box")->GetPlacement().GetLocalScale().X, 1);
  EXPECT_LT(popup->Get<Group>()->GetOpacity(), 0.5);
  EXPECT_TRUE(Reach([&] { return popup->Get<Group>()->GetOpacity() == 1; }));
}

TEST_F(KitTest, AToastLeavesByItself) {
  const Ref<SceneObject> toast = Show("Toast", screen);
  for (int i = 0; i < 60; ++i) Step();
  // Sixty steps are too few for it to go. After that it must vanish with nobody calling Close.
  EXPECT_TRUE(toast);
  EXPECT_TRUE(Reach([&] { return !toast; }));
}
