// What content puts on objects to move and vary them: paths, movers, chance in animations, shadow presets.
#include <gmock/gmock.h>

#include "app/shelf/motion/BoundsScaler.h"
#include "app/ui/art/Spline.h"
#include "app/ui/input/GyroscopeManager.h"
#include "engine/device/Files.h"
#include "engine/device/Recording.h"
#include "engine/draw/space/Mesh.h"
#include "engine/draw/space/Quality.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Content.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/layout/Rectangle.h"
#include "tests/TestFolder.h"

namespace Corvid {
namespace {
// Builds small scenes from JSON in a temporary content folder, moves them frame by frame and
// checks where paths, movers, random choices in animations and shadow presets have brought things.
// The constructor points the content at the folder, Author writes a scene and clones it below a
// fresh stage, and Pass runs the loop that is ended again in the destructor. Some tests write an
// extra animation file, and do so before Author, whose scene refers to it by name.
class ArtTest : public testing::Test {
 protected:
  ArtTest() { Files::SetContentFolder(content.Path); }
  ~ArtTest() override { Loop::End(); }

  // Writes to the same file name on each call, so a test is meant to author one scene.
  Ref<SceneObject> Author(std::string_view text) const {
    content.Write("Art.json", text);
    return Clone(Content::Template("Art"), SceneObject::Make("Stage"));
  }
  // Counts frames of a tenth of a second, not seconds: Pass(10) is one second.
  static void Pass(int frames) {
    while (frames-- > 0) Loop::Step(.1);
  }
  static Vector3 PlaceOf(const Ref<SceneObject>& object) { return object->GetPlacement().GetPosition(); }

  const TestFolder content;
};

TEST_F(ArtTest, AFollowerRunsAlongItsPathAtAnEvenPaceAndKeepsToItWhenThatMoves) {
  const Ref<SceneObject> path = Author(R"({
    "Spline": { "controlPoints": ["A", "B", "C"], "numberOfPoints": 0 },
    "ParticleSplineFollower": { "spline": ".", "followObject": "Spark", "endObject": "End", "duration": 2 },
    "children": { "A": {}, "B": { "placement": { "position": [1, 0] } }, "C": { "placement": { "position": [2, 0] } },
                  "Spark": {}, "End": {} } })");
  const Ref<Spline> spline = path->Get<Spline>();
  // The path is 2 long, so a share of 0.3 lies at 0.6. Shares below 0 or above 1 stop at the ends:
  // -1 gives 0 and 2 gives 2.
  for (const auto& [share, x] : {std::pair(-1., 0.), {.3, .6}, {2., 2.}})
    EXPECT_NEAR(spline->GetPoint(share).X, x, 1e-9);

  // Moved after the scene was made, so a follower that had stored places in the world would run
  // along the old path.
  path->GetPlacement().SetPosition({10, 0, 0});
  Pass(10);
  // One of two seconds is half the path, 10 + 1 = 11. The tolerance is just over what the spark
  // covers in one frame, 0.1.
  EXPECT_NEAR(PlaceOf(path->Child("Spark")).X, 11, .11);
  EXPECT_FALSE(path->Child("End")->IsActive());
  // Makes 2.2 seconds in all, past the duration of 2, when the end object appears at the last
  // control point.
  Pass(12);
  EXPECT_TRUE(path->Child("End")->IsActive());
  EXPECT_EQ(PlaceOf(path->Child("End")), PlaceOf(path->Child("C")));
}

TEST_F(ArtTest, ThingsSlideInOnceAndFitThemselvesToABox) {
  const Ref<SceneObject> art =
      Author(R"({ "rect": { "width": 400, "height": 400 }, "Canvas": {}, "children": {
    "Panel": { "rect": { "width": 200, "height": 100 }, "SlideInAnimation": { "side": "Left" } },
    "Box": { "TouchSurface": { "shape": { "size": [2, 4], "depth": 1 } } },
    "Fitted": { "BoundsScaler": { "bounds": "../Box", "xType": "Uniform", "yType": "Uniform", "zType": "UniformExclusive" } } } })");
  const Ref<SceneObject> panel = art->Child("Panel");
  // Read before the first frame, while the panel still stands where the layout put it; the slide
  // must end exactly there.
  const double home = PlaceOf(panel).X;
  Pass(5);
  EXPECT_NEAR(PlaceOf(panel).X, home - 100, 1);
  Pass(6);
  // Hiding and showing the panel must not start the slide again: one frame later it is still at
  // home.
  panel.Show(false);
  panel.Show();
  Pass(1);
  EXPECT_EQ(PlaceOf(panel).X, home);

  art->GetBelow<BoundsScaler>()->Attach();
  // The box measures 2 by 4 by 1, and its largest side, 4, is used for all three axes.
  EXPECT_EQ(art->Child("Fitted")->GetPlacement().GetLocalScale(), (Vector3{4, 4, 4}));
}

TEST_F(ArtTest, ThingsSpinFollowTheTiltOrStayUpright) {
  // The sensor has to be in use and the manager started and enabled before the scene with its
  // GyroRotation is made.
  const auto sensor = std::make_shared<RecordingSensor>();
  sensor->Now = {.Gravity = {0, -1, 0}, .RotationRate = {0, 1, 0}};
  Tilt::Use(sensor);
  Forget(GyroscopeManager::Create()->StartupAsync());
  GyroscopeManager::Instance()->EnableGyro(true);
  const Ref<SceneObject> art = Author(R"({ "children": {
    "Tilted": { "GyroRotation": { "axisWeight": [0.5, 1, 1] } },
    "Wheel": { "RotationAnimation": { "speed": 90 },
               "children": { "Cabin": { "AlignRotationToWorld": { "SnapRotationToWorld": true } } } } } })");
  // These frames pass with the device level, so the tilt that follows is a change from a known
  // position. The wheel turns all along: ten frames at 90 degrees a second make a quarter turn.
  Pass(5);
  sensor->Now.Attitude = Quaternion::FromEuler({-20, 0, 0});
  Pass(5);
  for (const auto& [path, angles] :
       {std::pair("Tilted", Vector3{10, 0, 0}), {"Wheel", {0, 0, -90}}, {"Wheel/Cabin", {}}}) {
    // Compares what the rotations do to a vector, since quaternions of opposite sign mean the same
    // turn. The probe lies on none of the axes, so a turn about any of them moves it. Tilted shows
    // half of the 20 degrees, with the sign reversed, and the cabin stays upright inside the
    // turned wheel.
    const Vector3 probe{1, 2, 3}, turned = art->Child(path)->GetPlacement().GetRotation() * probe;
    EXPECT_NEAR((turned - Quaternion::FromEuler(angles) * probe).Length(), 0, 1e-4) << path;
  }
}

TEST_F(ArtTest, AnAnimatorDrawsItsNumberAndAPathKeepsToTheRoomThereIs) {
  content.Write("Moves.json", R"({ "parameters": { "pick": -1 }, "Round": { "seconds": 1 } })");
  const Ref<SceneObject> art = Author(R"({ "rect": { "width": 400, "height": 400 }, "Canvas": {},
    "Animator": { "animation": "Moves" }, "RandomInteger": { "ParameterName": "pick", "Range": 1 },
    "Spline": { "controlPoints": "Control" },
    "children": { "Control": { "rect": { "left": 100, "width": 100 } } } })");
  Pass(2);
  // A range of 1 leaves 0 as the only number to draw, which makes chance predictable; the
  // parameter started at -1, so 0 proves that a draw took place.
  EXPECT_EQ(art->Get<Animator>()->GetParameters().at(0).Value, 0);

  // From here on the control point keeps its share of the room: 100 of 400 is a quarter, and a
  // quarter of 800 is 200.
  art->Get<Spline>()->FixAnchorPoints();
  art->Get<Rectangle>()->SetWidth(800);
  EXPECT_EQ(art->Child("Control")->Get<Rectangle>()->GetWidth(), 200);
}

// With two triggers, not repeating the last one means strict turns, and a is pulled twice per
// turn, so the states run AAB AAB.
TEST_F(ArtTest, TriggersComeEachInTurnAndAsOftenAsTheySay) {
  content.Write("Moves.json", R"({ "parameters": { "a": "trigger", "b": "trigger" },
    "Idle": { "seconds": 0.1, "leave": { "A": "a", "B": "b" } },
    "A": { "seconds": 0.1, "next": "Idle" }, "B": { "seconds": 0.1, "next": "Idle" } })");
  const Ref<Animator> animator = Author(R"({ "Animator": { "animation": "Moves" }, "TriggerRandomizer": {
    "state": "Idle", "randomizationMode": "DoNotRepeatLast", "triggers": [{ "Key": "a", "LoopCount": 2 }, { "Key": "b" }] } })")
                                     ->Get<Animator>();
  std::string played;
  // Idle lies between the others and is left out, so that the string holds only what the triggers
  // caused.
  animator->StateEntered.Add(&*animator,
                             [&played](std::string state) { played += state == "Idle" ? "" : state; });
  Pass(30);
  // The first pick is left to chance, hence the optional B at the start, and time may run out
  // within a turn, hence the As at the end.
  EXPECT_THAT(played, testing::MatchesRegex("B?(AAB){2,}A*"));
}

// Both adjustors are active at first and the later one wins. Hiding it brings back the earlier,
// and without any the shadows are off. No frame passes in between, so each change must take effect
// at once.
TEST_F(ArtTest, TheLatestAdjustorSetsTheShadows) {
  const Ref<SceneObject> scene = Author(R"({
    "QualityManager": { "HardShadowsPreset": { "shadowSettingsValues": { "quality": "Hard" } },
                        "SoftShadowsPreset": { "shadowSettingsValues": { "quality": "Soft" } } },
    "children": { "Hard": { "QualityAdjustor": { "preset": "HardShadows" } },
                  "Soft": { "QualityAdjustor": { "preset": "SoftShadows" } } } })");
  EXPECT_EQ(Quality::Shadows, ShadowMode::Soft);
  scene->Child("Soft").Show(false);
  EXPECT_EQ(Quality::Shadows, ShadowMode::Hard);
  scene->Child("Hard").Destroy();
  EXPECT_EQ(Quality::Shadows, ShadowMode::None);
}
}  // namespace
}  // namespace Corvid
