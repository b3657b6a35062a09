// Small components that wait for the scene that wants them: ornaments, and what stands in lists.
#include "app/shelf/input/StatusBarClickManager.h"
#include "app/shelf/widgets/ScrollCompanions.h"
#include "engine/draw/space/Mesh.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Content.h"
#include "engine/ui/Text.h"
#include "tests/app/ui/lists/ListTest.h"

namespace Corvid {
namespace {
// Puts small widgets from a shared content template on the test screen and checks what they do
// once they stand there. The layout and ornament tests let time or a step pass before they read
// results, because the widgets set themselves up in the scene. The status bar test needs no widget
// and works with callbacks alone.
class SceneWidgetsTest : public ListTest {
 protected:
  Ref<SceneObject> ShowWidget(const std::string& name) const {
    return Clone(Content::Template("../tests/app/shelf/SceneWidgets")->Child(name), screen);
  }
};
}  // namespace

TEST_F(SceneWidgetsTest, TapsOnTheStatusBarWaitUntilAllAreThroughWithTheLast) {
  std::vector<std::function<void()>> open;
  for (int listeners = 0; listeners < 2; ++listeners)
    StatusBarClickManager::Subscribe({&*screen, [&](std::function<void()> done) { open.push_back(done); }});
  // Three taps reach two listeners as two calls, not six, because a new round waits until both
  // have called done. The second round shows that taps are heard again after that.
  for (int rounds = 0; rounds < 2; ++rounds) {
    for (int taps = 0; taps < 3; ++taps) StatusBarClickManager::OnTopBarClicked();
    EXPECT_EQ(open.size(), 2u);
    for (const auto& done : std::exchange(open, {})) done();
  }
}

TEST_F(SceneWidgetsTest, ATallElementMovesUpAndADragIsNoTap) {
  const Ref<SceneObject> area = ShowWidget("Tall");
  int taps = 0;
  area->Get<ScrollRectButtonNoDrag>()->onClick.Add(screen, [&taps] { ++taps; });
  Step();
  const auto element = area->Child("Content/Element")->Get<Rectangle>();
  element->SetHeight(450);
  Step();
  EXPECT_EQ(element->GetPosition().Y, 50);
  Tap(MIDDLE);
  // The drag starts where the tap was, so a count of 1 shows that it was not taken for a second
  // tap.
  Drag(MIDDLE, {0, 100});
  EXPECT_EQ(taps, 1);
}

TEST_F(SceneWidgetsTest, OrnamentsAreSetUpAsContentSays) {
  const Ref<SceneObject> art = ShowWidget("Orbit");
  Pass(0.1);
  EXPECT_EQ(art->Child("Number")->Get<Text>()->GetText(), "7");
  EXPECT_EQ(art->Child("Ring")->Get<Visual>()->GetColor(), (Color{1, 0, 0, .5}));
  EXPECT_EQ(art->Get<Animator>()->GetParameters().at(0).Value, -2);
  const Ref<SceneObject> water = art->Child("Water");
  // A plane facing up, with minus the water's height as its last number: a point at height 3 on
  // water at height 3 gives 3 - 3 = 0.
  EXPECT_EQ(water->Get<Mesh>()->OwnMaterial()->GetVector("_Plane"),
            (Numbers{0, 1, 0, -float(water->GetPlacement().GetPosition().Y)}));
}

TEST_F(SceneWidgetsTest, NeighboursShowDifferentSurfaces) {
  const Ref<SceneObject> first = ShowWidget("Surfaces"), second = ShowWidget("Surfaces");
  EXPECT_NE(first->Child("A")->IsActive(), first->Child("B")->IsActive());
  // Within a widget one of the two surfaces shows, and the next widget made has to show the other.
  EXPECT_NE(first->Child("A")->IsActive(), second->Child("A")->IsActive());
}
}  // namespace Corvid
