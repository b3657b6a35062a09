// Particles: when sparks are born and go, and how they are seen in space and on a canvas.
#include "engine/base/Changes.h"
#include "engine/draw/space/Camera.h"
#include "engine/draw/space/Mesh.h"
#include "engine/draw/space/Particles.h"
#include "engine/ui/Capture.h"
#include "engine/ui/ParticleVisual.h"
#include "tests/engine/ui/Stage.h"

namespace Engine {
namespace {
// Counts sparks over simulated frames, compares their places and reads pixels of captured
// pictures. AddSource makes an object with Particles and copies the settings in; a parent makes it
// play along with the particles above it, or puts it on a canvas. Frames are a sixtieth of a
// second long, so the counts follow from rate, burst and life.
class ParticlesTest : public Stage {
 protected:
  static Ref<Particles> AddSource(const SparkSettings& settings, const Ref<SceneObject>& parent = {}) {
    const Ref<Particles> source = SceneObject::Make("Source", parent)->Add<Particles>();
    source->Sparks = settings;
    return source;
  }
  // One spark that outlives the test, of a fixed size and with its full colour from the start, so
  // that single pixels can be foretold.
  static constexpr SparkSettings ONE_SQUARE{.Burst = 1, .Life = {9, 9}, .Size = {.5, .5}, .FadeIn = 0};
};

TEST_F(ParticlesTest, PlaysItsLengthWithItsChildrenAndBurnsOutWhenStopped) {
  const Ref<Particles> once = AddSource({.Rate = 10, .Burst = 5, .Life = {2, 2}});
  once->Loop = false;
  const Ref<Particles> looping = AddSource({.Rate = 30}, once->GetObject());
  Run(90);
  // After 1.5 seconds: 5 at once and 10 in the one second that it plays, all alive as they live
  // for 2. The looping one holds 30 a second times a life of one second.
  EXPECT_NEAR(once->CountSparks(), 15, 1);
  EXPECT_NEAR(looping->CountSparks(), 30, 1);

  once->Pause();
  Run(200);
  EXPECT_NEAR(looping->CountSparks(), 30, 1);
  once->Play();
  // Together with the 90 frames before the pause this makes 190, past the 180 at which the last
  // sparks of the first source die.
  Run(100);
  EXPECT_FALSE(once->IsPlaying());
  EXPECT_TRUE(looping->IsPlaying());

  // Reaches the child as well. Births end, so half of its sparks are left after half a second and
  // none after 61 frames.
  once->Stop();
  Run(30);
  EXPECT_NEAR(looping->CountSparks(), 15, 1);
  Run(31);
  EXPECT_EQ(looping->CountSparks(), 0);
}

TEST_F(ParticlesTest, TheSameSimulatedTimeGivesTheSameSparksOnItsShape) {
  const Ref<Mesh> plate = SceneObject::Make("Plate")->Add<Mesh>();
  plate->SetShape(Geometry::Plate({2, 1}, .1));
  plate->GetObject()->GetPlacement().SetPosition({10, 0, 0});
  const Ref<Particles> source = AddSource({.Rate = 100});
  source->SetShape(plate);
  source->Simulate(.5);
  const std::vector<SparkView> first = source->See();
  // The plate is 2 by 1 around x = 10, so it spans 9 to 11 and -.5 to .5.
  for (const SparkView& spark : first) EXPECT_TRUE((Box{9, -.5, 2, 1}.Contains(spark.At.Flat())));

  // Simulate leaves the source paused, so these frames add nothing. The second call begins anew
  // instead of going on from .5, or the last spark would be another one.
  Run(10);
  EXPECT_TRUE(source->IsPaused());
  source->Simulate(.5);
  EXPECT_EQ(source->See().back().At, first.back().At);
}

TEST_F(ParticlesTest, InSpaceTheyLieBetweenMeshesAndTakeTheirMaterialsColour) {
  const Ref<Camera> camera = SceneObject::Make("Eye")->Add<Camera>();
  camera->SetFieldOfView(90);
  // With 90 degrees at a distance of 2, half the screen's height, 480 pixels, spans 2 units. The
  // spark reaches .25 from the middle, which is 60 pixels: 55 is on it and 65 beside it.
  camera->GetObject()->GetPlacement().SetPosition({0, 0, -2});
  const Ref<Particles> source = AddSource(ONE_SQUARE);
  source->SetMaterial(std::make_shared<Material>());
  source->GetMaterial()->SetColor(Particles::MAIN_COLOR, {1, 0, 0, 1});
  const Ref<Mesh> plate = SceneObject::Make("Plate")->Add<Mesh>();
  plate->SetShape(Geometry::Plate({1, 1}));
  plate->SetMaterials({std::make_shared<Material>()});
  Run(1);
  // The camera looks along positive z: at .1 the plate lies behind the spark, at -.1 it hides it.
  for (const auto& [depth, seen] : {std::pair(.1, "FF0000"), {-.1, "FFFFFF"}}) {
    plate->GetObject()->GetPlacement().SetPosition({0, 0, depth});
    EXPECT_EQ(Capture().At(270 + 55, 480).Hex(), seen);
    EXPECT_EQ(Capture().At(270 + 65, 480).Hex(), "FFFFFF");
  }
}

TEST_F(ParticlesTest, OnACanvasTheyAskForFramesOnlyWhileTheyAreSeen) {
  const Ref<Particles> source = AddSource(ONE_SQUARE, screen);
  source->Sparks.Size = {40, 40};
  Put(source->GetObject(), {100, 100, 10, 10});
  source->GetObject()->Add<ParticleVisual>();
  Run(1);
  // The spark is centred on the rectangle, at 105, and reaches 20 to either side: pixels 85 to 124
  // are covered, 125 is not.
  EXPECT_EQ(Capture().At(115, 85), WHITE);
  EXPECT_NE(Capture().At(125, 85), WHITE);
  for (const bool isSeen : {true, false}) {
    const auto before = changeCount;
    Run(1);
    EXPECT_EQ(changeCount != before, isSeen);
  }
}
}  // namespace
}  // namespace Engine
