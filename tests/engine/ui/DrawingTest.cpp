// What is seen and what is touched: order, clips, groups, canvases that are off; and nothing is painted
// twice.
#include <gmock/gmock.h>

#include "engine/base/Changes.h"
#include "engine/base/text/Terms.h"
#include "engine/draw/Painter.h"
#include "engine/draw/space/Camera.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Capture.h"
#include "engine/ui/Clip.h"
#include "engine/ui/Group.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Rectangle.h"
#include "tests/TestFolder.h"
#include "tests/engine/ui/Stage.h"

namespace Engine {
namespace {
// A visual that counts how often it is painted.
class Canary : public Visual {
 public:
  // Raised by each call of Draw, so a test can tell a fresh painting from one that was used again.
  int Painted = 0;

 protected:
  void Draw(Painter& painter) override {
    ++Painted;
    painter.Fill(GetArea(), GetColor());
  }
};
COMPONENT(Canary)

class DrawingTest : public testing::Test {
 protected:
  // At this size one unit is one pixel, so the tests can use the same numbers for positions and
  // for pixels.
  void SetUp() override { Screen::SetPixels({540, 960}); }
  void TearDown() override { Loop::End(); }

  // Without a parent the canvas stands on its own; with one it is nested in the canvas above it.
  static Ref<Canvas> AddCanvas(const char* name, const Ref<SceneObject>& parent = {}) {
    return SceneObject::Make(name, parent)->Add<Canvas>();
  }
  // Adds a visual of 100 x 100 units, whose lower left corner counts from the parent's.
  template <class T = Picture>
  static Ref<T> Add(const Ref<Component>& parent, const char* name, const Color& color, Vector2 corner = {}) {
    const Ref<SceneObject> object = SceneObject::Make(name, parent->GetObject());
    const Ref<Rectangle> rectangle = object->Get<Rectangle>();
    // With the upper anchor and the pivot at zero, the position is that of the lower left corner,
    // and the size does not depend on the parent's.
    rectangle->SetAnchorMax({});
    rectangle->SetPivot({});
    rectangle->SetPosition(corner);
    rectangle->SetSize({100, 100});
    const Ref<T> visual = object->Add<T>();
    visual->SetColor(color);
    visual->TakesTouches = true;
    return visual;
  }
  // Names the colour by the first channel above .9, so it is meant for pure colours: white would
  // count as red. Blends without such a channel give "?", and black means that nothing was drawn
  // there.
  static std::string Shown(int x, int y) {
    const Color color = Capture().At(x, y);
    return color.R > .9     ? "red"
           : color.G > .9   ? "green"
           : color.B > .9   ? "blue"
           : color == BLACK ? "none"
                            : "?";
  }
  // Lists the names from the front to the back.
  static std::vector<std::string> Touched(Vector2 pixel) {
    std::vector<std::string> names;
    for (const Ref<Visual>& visual : VisualsAt(pixel)) names.push_back(visual->GetObject()->GetName());
    return names;
  }
};
using testing::ElementsAre;

TEST_F(DrawingTest, ThingsLieInTheOrderOfCamerasCanvasesAndTheTree) {
  const Ref<Canvas> first = AddCanvas("First"), second = AddCanvas("Second");
  Add(first, "Red", RED);
  // Added between Red and Red2, so the inner canvas is drawn between them, just as it lies in the
  // tree.
  const Ref<Canvas> inner = AddCanvas("Inner", first->GetObject());
  Add(inner, "Green", GREEN);
  Add(first, "Red2", RED);
  Add(second, "Blue", BLUE);
  EXPECT_THAT(Touched({50, 50}), ElementsAre("Blue", "Red2", "Green", "Red"));
  EXPECT_EQ(Shown(50, 50), "blue");

  first->SetOrder(1);  // the inner one goes with it
  EXPECT_THAT(Touched({50, 50}), ElementsAre("Red2", "Green", "Red", "Blue"));
  EXPECT_EQ(Shown(50, 50), "red");

  // With an order of its own, 5 against the outer canvas's 1, the inner one leaves its place in
  // the tree and comes out on top.
  inner->SetOrder(5);
  EXPECT_EQ(Shown(50, 50), "green");

  const Ref<Camera> popups = SceneObject::Make("Popups")->Add<Camera>();
  popups->SetOrder(10.5);
  // The second canvas keeps its order of 0. It comes to the front because the order of its camera
  // counts before that of the canvases.
  second->SetCamera(popups);
  EXPECT_THAT(Touched({50, 50}), ElementsAre("Blue", "Green", "Red2", "Red"));
  EXPECT_EQ(Shown(50, 50), "blue");
  const auto changes = changeCount;
  popups->SetEnabled(false);
  EXPECT_NE(changeCount, changes) << "the next frame is drawn";
  // Blue went away with its camera. Now 7 beats the inner canvas's 5, so red covers green.
  first->SetOrder(7);
  EXPECT_EQ(Shown(50, 50), "red");
  EXPECT_EQ(Capture(first).At(50, 50), RED) << "as on the screen, the inner one lies below";
  popups->SetEnabled(true);

  second->SetEnabled(false);
  inner->SetOrder(0);
  first->SetEnabled(false);
  // The inner canvas keeps its own switch; what hides it is the canvas around it, and IsShown
  // takes that into account.
  EXPECT_TRUE(inner->IsEnabled());
  EXPECT_FALSE(inner->IsShown());
  EXPECT_THAT(Touched({50, 50}), ElementsAre());
  EXPECT_EQ(Shown(50, 50), "none");
  EXPECT_EQ(Capture(second).At(50, 50), BLUE) << "alone, it is drawn all the same";
}

TEST_F(DrawingTest, ClipsAndGroupsWorkForEyeAndFinger) {
  const Ref<Canvas> canvas = AddCanvas("Canvas");
  const Ref<Picture> window = Add(canvas, "Window", BLUE);
  window->GetObject()->Add<Clip>();
  window->GetObject()->GetPlacement().SetLocalRotation(Quaternion::Around({0, 0, 1}, -45));
  window->GetObject()->GetPlacement().SetPosition({100, 100, 0});
  const Ref<Picture> inside = Add(window, "Inside", RED, {50, 0});
  // Seen from the window's corner the pixel is 90 to the right, which turned back by 45 degrees is
  // about (64, 64) in the window: within its 100, and beyond the 50 where Inside begins.
  EXPECT_EQ(Shown(190, 100), "red");
  EXPECT_THAT(Touched({190, 100}), ElementsAre("Inside", "Window"));
  // Turned back, this pixel is about (106, 49): Inside reaches to 150, but the window it is
  // clipped by ends at 100.
  EXPECT_EQ(Shown(210, 60), "none") << "it would lie here";
  EXPECT_THAT(Touched({210, 60}), ElementsAre());

  const Ref<Group> group = inside->GetObject()->Add<Group>();
  group->SetOpacity(.5);
  const Color through = Capture().At(190, 100);
  // Half of the red lies over half of the blue window behind it.
  EXPECT_NEAR(through.R, .5, .01);
  EXPECT_NEAR(through.B, .5, .01);
  group->TakesTouches = false;
  group->SetInteractable(false);
  EXPECT_THAT(Touched({190, 100}), ElementsAre("Window"));
  // The group speaks for the object it sits on, not for the window above that.
  EXPECT_FALSE(Group::AllowUse(*inside->GetObject()));
  EXPECT_TRUE(Group::AllowUse(*window->GetObject()));
}

TEST_F(DrawingTest, PaintsOnlyWhatIsInViewAndHasChanged) {
  const Ref<Canvas> canvas = AddCanvas("Canvas");
  // The far one starts at y = 3000, well above the 960 that are visible, so it is not painted
  // until it is moved into view.
  const Ref<Canary> near = Add<Canary>(canvas, "Near", RED),
                    far = Add<Canary>(canvas, "Far", GREEN, {0, 3000});
  Capture();
  // One step to settle whatever the setup left to do, so that the next one can be held to change
  // nothing.
  Loop::Step();
  const auto changes = changeCount;
  Loop::Step();
  EXPECT_EQ(changeCount, changes) << "nothing is drawn when nothing has changed";

  near->GetObject()->Get<Rectangle>()->SetPosition({20, 20});
  Capture();
  // Moving it shows the same painting in another place; a new width, further down, needs a new
  // one.
  EXPECT_EQ(near->Painted, 1);
  EXPECT_EQ(far->Painted, 0);
  near->GetObject()->Get<Rectangle>()->SetWidth(50);
  far->GetObject()->Get<Rectangle>()->SetPosition({100, 0});
  Capture();
  EXPECT_EQ(near->Painted, 2);
  EXPECT_EQ(far->Painted, 1);

  near->FadeTo(BLUE, .1);
  Loop::Step(.05);
  // Half of the .1 seconds has passed, so the colour is halfway from red to blue.
  EXPECT_EQ(near->GetColor(), (Color{.5, 0, .5, 1}));
  canvas.Show(false);
  // .05 and .06 make .11 seconds, just past the end of the fade.
  Loop::Step(.06);
  EXPECT_EQ(near->GetColor(), BLUE) << "it ends, seen or not";
}

TEST_F(DrawingTest, TextsFollowTheLanguage) {
  const Ref<Text> text = Add<Text>(AddCanvas("Canvas"), "Text", WHITE);
  const TestFolder folder;
  folder.Write("languages.json", R"({ "English": "en", "German": "de" })");
  folder.Write("Store.json", R"({ "OWNED": { "English": "Owned: {0}", "German": "Besitz: {0}" } })");
  // Terms are found as file name and key, here Store/OWNED, and the languages go by the names
  // listed in languages.json.
  Terms::Load(folder.Path);
  text->SetTerm("Store/OWNED", 3);
  // The copy has to take over the term and its number, not just the finished words, or it could
  // not follow the language.
  const Ref<Text> copy = Clone(text);
  Terms::SetLanguage("German");
  EXPECT_EQ(copy->GetText(), "Besitz: 3");
  Terms::SetLanguage("English");
  EXPECT_EQ(text->GetText(), "Owned: 3");
  // Plain text replaces the term, so a change of language leaves it alone from here on.
  text->SetText("Four");
  Terms::SetLanguage("German");
  EXPECT_EQ(text->GetText(), "Four");
}
}  // namespace
}  // namespace Engine
