// Space: meshes as cameras see them, looks, canvases drawn into textures, and touches that find their way
// there.
#include <fstream>

#include "engine/base/Changes.h"
#include "engine/device/Files.h"
#include "engine/draw/Display.h"
#include "engine/draw/pictures/Surface.h"
#include "engine/draw/pictures/TargetTexture.h"
#include "engine/draw/space/Camera.h"
#include "engine/draw/space/Light.h"
#include "engine/draw/space/Mesh.h"
#include "engine/draw/space/TouchSurface.h"
#include "engine/ui/Capture.h"
#include "engine/ui/Layers.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Targets.h"
#include "engine/ui/input/TouchRay.h"
#include "tests/TestFolder.h"
#include "tests/engine/ui/Stage.h"

namespace Engine {
namespace {
// Draws small scenes off screen and compares single pixels with pure colors, so that placement,
// order, lights, materials, render targets and touches are judged by what a user would get. A
// scene is built from the fixture's camera, its plates and the pictures on the canvas of Stage;
// Seen then captures a fresh frame and reads one pixel near its middle. Some tests also watch
// changeCount, which tells whether a frame asks for another. Touches are queued on the Pointer and
// need Play before anything has arrived, after which this counter shows whether the click got
// through.
class Taps : public Component, public ClickHandler {
 public:
  void OnClick(PointerEvent&) override { ++Count; }
  int Count = 0;
};

// A camera two steps before the origin: what is 1 high there takes 240 pixels.
class SpaceTest : public Stage {
 protected:
  void SetUp() override {
    Stage::SetUp();
    // Looks are loaded from the content folder, so it has to point to this test's own folder
    // before a material names one.
    Files::SetContentFolder(content.Path);
    camera = SceneObject::Make("Eye")->Add<Camera>();
    camera->SetFieldOfView(90);
    camera->GetObject()->GetPlacement().SetPosition({0, 0, -2});
  }

  // The plate is one unit wide and high, which makes 240 pixels at the origin, with corners
  // rounded by 0.1. Without depth it has a front only; material 0 covers the front and material 1
  // the edge of a slab.
  static Ref<Mesh> AddPlate(const Color& color, Vector3 at = {}, double depth = 0) {
    const Ref<Mesh> mesh = SceneObject::Make("Plate")->Add<Mesh>();
    mesh->SetShape(Geometry::Plate({1, 1}, 0.1, depth));
    mesh->SetMaterials({std::make_shared<Material>()});
    mesh->SetColor(color);
    mesh->GetObject()->GetPlacement().SetPosition(at);
    return mesh;
  }
  static Ref<Picture> AddPicture(const Ref<SceneObject>& parent, const Color& color, const Box& area) {
    const Ref<Picture> picture = Place("Picture", parent, area)->Add<Picture>();
    picture->SetColor(color);
    return picture;
  }
  std::shared_ptr<Material> MakeLook(const std::string& name, const std::string& text) const {
    std::filesystem::create_directories(content.Path / "shaders");
    // The temporary stream closes at the end of this statement, so the file is complete before the
    // material asks for it by name.
    std::ofstream(content.Path / "shaders" / (name + ".glsl")) << text;
    return std::make_shared<Material>(name);
  }
  // A canvas of 200 x 400 that stands turned somewhere, and is drawn into 100 x 200 pixels.
  static Ref<Canvas> AddFace() {
    const Ref<Canvas> face = SceneObject::Make("Face")->Add<Canvas>();
    Put(face->GetObject(), {30, 30, 200, 400});
    face->GetObject()->GetPlacement().SetLocalRotation(Quaternion::FromEuler({10, 70, 0}));
    face->SetCamera(SceneObject::Make("Face camera")->Add<Camera>());
    face->GetCamera()->SetTarget(TargetTexture::Take(100, 200));
    return face;
  }
  // Offsets count from the pixel in the middle of 540 x 960, upwards and to the right. Each call
  // draws a new frame, so a change made just before it is already included.
  static Color Seen(int fromMiddleX = 0, int fromMiddleY = 0) {
    return Capture().At(270 + fromMiddleX, 480 + fromMiddleY);
  }

  const TestFolder content;
  Ref<Camera> camera;
};

TEST_F(SpaceTest, APictureShownAtAThirdOfItsSizeKeepsLinesThatAQuarterWouldLose) {
  const Ref<Canvas> face = AddFace();
  // Two units make one target pixel, so the lines are 2 pixels wide with gaps of 2. A copy reduced
  // to a quarter would blend each line with its gap to about 0.5, which the limit of 0.8 tells
  // apart.
  for (double x = 0; x < 200; x += 8) AddPicture(face->GetObject(), WHITE, {x, 0, 4, 400});
  const Ref<Picture> shown = AddPicture(screen, WHITE, {0, 0, 33, 66});
  shown->SetTexture(face->GetCamera()->GetTarget());
  for (const auto& material : {std::shared_ptr<Material>(), std::make_shared<Material>()}) {
    shown->SetMaterial(material);
    const Bitmap picture = Capture();
    float brightest = 0;
    // Columns at both ends are left out, since the picture's own border could darken them.
    for (int x = 4; x < 29; ++x) brightest = std::max(brightest, picture.At(x, 30).R);
    EXPECT_GT(brightest, 0.8);
  }
}

TEST_F(SpaceTest, NearerMeshesAreLargerAndOnTopAndCanvasesOfTheCameraLieOverThem) {
  const Ref<Mesh> nearer = AddPlate(RED, {0, 0, -1});
  AddPlate(GREEN, {1, 0, 0});
  // The red plate is one unit from the eye and so takes 480 pixels, reaching 240 from the middle.
  // The green one spans 120 to 360, so both cover 230 but only green covers 250.
  EXPECT_EQ(Seen(230, 0), RED);
  EXPECT_EQ(Seen(250, 0), GREEN);
  // The corner radius is 48 pixels here and its center lies at (-192, 192). The pixel is about 62
  // away from that, outside the plate though inside its square.
  EXPECT_EQ(Seen(-236, 236), BLACK) << "its corners are round";

  nearer->GetObject()->GetPlacement().Turn({0, 1, 0}, 180);
  EXPECT_EQ(Seen(), BLACK) << "a plate has no back";

  AddPicture(screen, BLUE, {0, 0, 540, 960});
  EXPECT_EQ(Seen(230, 0), BLUE);
  // The higher order lifts what the camera sees above the canvas. Green appears at 230 because the
  // red plate still shows its missing back.
  camera->SetOrder(11);
  EXPECT_EQ(Seen(230, 0), GREEN);
}

TEST_F(SpaceTest, ATurnedSlabShowsItsEdge) {
  const Ref<Mesh> slab = AddPlate(WHITE, {}, 0.2);
  slab->SetMaterial(1, MakeLook("blue", "vec4 Look() { return vec4(0., 0., 1., 1.); }"));
  // A quarter turn leaves only the rim facing the camera, so the middle pixel gets the second
  // material. Turning back by 70 brings the front into view again.
  slab->GetObject()->GetPlacement().Turn({0, 1, 0}, 90);
  EXPECT_EQ(Seen(), BLUE);
  slab->GetObject()->GetPlacement().Turn({0, 1, 0}, -70);
  EXPECT_EQ(Seen(), WHITE);
}

TEST_F(SpaceTest, CamerasAndLightsKeepToTheirLayersAndRoots) {
  const Ref<Mesh> plate = AddPlate(WHITE);
  const Ref<Light> light = SceneObject::Make("Light")->Add<Light>();
  light->SetColor(RED);
  EXPECT_EQ(Seen(), RED);
  // The plate does not stand below the screen object, so the red light no longer reaches it and it
  // shows its own white.
  light->SetRoot(screen);
  EXPECT_EQ(Seen(), WHITE);
  camera->SetLayers({"Front"});
  EXPECT_EQ(Seen(), BLACK);
  plate->GetObject()->Add<Layer>()->SetName("Front");
  EXPECT_EQ(Seen(), WHITE);
}

TEST_F(SpaceTest, ALookTakesItsValuesFromBlockMaterialAndItself) {
  const auto shared = MakeLook("paint", R"(uniform vec4 _Paint = vec4(1., 0., 0., 1.);
vec4 Look() {
#ifdef UPPER
  if (place.y > .5) discard;
#endif
  return _Paint;
})");
  const Ref<Mesh> plate = AddPlate(WHITE);
  plate->SetMaterial(0, shared);
  AddPicture(screen, WHITE, {0, 0, 100, 100})->SetMaterial(shared);
  EXPECT_EQ(Seen(), RED);

  // The plate gets a material of its own here, so the green must not reach the picture, which goes
  // on using the shared one.
  plate->OwnMaterial()->SetColor("_Paint", GREEN);
  shared->SetKeyword("UPPER", true);
  // The keyword discards the half where place.y is above .5, which is the lower one, as the
  // picture shows: red at 75, gone at 25. This pixel is in the plate's lower half, so green proves
  // that the plate's own material did not take on the keyword.
  EXPECT_EQ(Seen(0, -50), GREEN);
  EXPECT_EQ(Capture().At(50, 75), RED);
  EXPECT_EQ(Capture().At(50, 25), BLACK);

  plate->SetValues(std::make_shared<ValueBlock>());
  // A value in the block wins over the same value in the material, which in turn wins over the
  // default written in the look.
  plate->GetValues()->SetColor("_Paint", BLUE);
  EXPECT_EQ(Seen(), BLUE);
}

TEST_F(SpaceTest, ALookThatDoesNotCompileIsDrawnPlainAndOneWithTimeKeepsFramesComing) {
  const Ref<Mesh> plate = AddPlate(GREEN);
  plate->SetMaterial(0, MakeLook("broken", "vec4 Look() { return nothing; }"));
  EXPECT_EQ(Seen(), GREEN);
  // Counted after the first drawing, so that whatever the failed compilation sets off is over.
  // From then on a drawn frame must not ask for another.
  const auto resting = changeCount;
  Seen();
  EXPECT_EQ(changeCount, resting);

  plate->SetMaterial(0, MakeLook("moving", "vec4 Look() { return vec4(fract(_Time)); }"));
  const auto moving = changeCount;
  Seen();
  EXPECT_GT(changeCount, moving);
}

TEST_F(SpaceTest, ACanvasIsDrawnIntoItsTargetOnlyWhenItChangesAndAMeshWearsIt) {
  const Ref<Canvas> face = AddFace();
  const Ref<Picture> upper = AddPicture(face->GetObject(), RED, {0, 200, 200, 200});
  const auto target = face->GetCamera()->GetTarget();
  AddPlate(WHITE)->OwnMaterial()->SetMainTexture(target);
  // The canvas's upper half lands on the plate's upper half. Where nothing was drawn the target
  // stays clear, so the black background shows through the white plate.
  EXPECT_EQ(Seen(0, 60), RED);
  EXPECT_EQ(Seen(0, -60), BLACK);
  EXPECT_EQ(target->Pixel(50, 150), RED);
  EXPECT_EQ(target->Pixel(50, 50), CLEAR);

  // The stamp tells whether the target was drawn again. Turning canvas and camera-independent
  // placement in space changes nothing in its picture, while a new color does.
  const auto stamp = target->GetSurface()->GetStamp();
  face->GetObject()->GetPlacement().Turn({0, 1, 0}, 33);
  Seen();
  EXPECT_EQ(target->GetSurface()->GetStamp(), stamp);
  upper->SetColor(GREEN);
  EXPECT_EQ(Seen(0, 60), GREEN);
}

TEST_F(SpaceTest, AFrameDrawsOnlyTheTargetsThatItShowsAndGetsThePicturesOfOthersReady) {
  std::vector<std::shared_ptr<TargetTexture>> targets;
  std::vector<std::shared_ptr<Texture>> textures;
  // At the origin the camera sees 2 units up and down, so the plates at -50 and 50 are out of view
  // and the last two are in it.
  for (const double height : {-50, 50, 0, 0}) {
    const Ref<Canvas> face = AddFace();
    textures.push_back(Texture::Make(Bitmap{1, 1, {255, 0, 0, 255}}));
    AddPicture(face->GetObject(), WHITE, {0, 0, 200, 400})->SetTexture(textures.back());
    targets.push_back(face->GetCamera()->GetTarget());
    AddPlate(WHITE, {0, height, 0})->OwnMaterial()->SetMainTexture(targets.back());
  }
  const auto drawFrame = [&] {
    Display::Capture({540, 960}, [](Renderer& renderer) {
      Layers::Draw(renderer);
      Targets::DrawFor(renderer);
    });
    std::string drawn;
    for (const auto& target : targets) drawn += target->Pixel(50, 100) == RED ? 'x' : '-';
    for (const auto& texture : textures) drawn += texture->GetSurface()->IsUploaded() ? 'x' : '-';
    return drawn;
  };
  const auto before = changeCount;
  // The first four signs stand for the targets, the last four for the uploaded textures. The two
  // visible faces are complete at once; of the hidden ones, one texture is made ready in this
  // frame and the other in the next, while their targets stay undrawn.
  EXPECT_EQ(drawFrame(), "--xxx-xx");
  EXPECT_GT(changeCount, before) << "frames keep coming until all are there";
  EXPECT_EQ(drawFrame(), "--xxxxxx");
  const auto after = changeCount;
  drawFrame();
  EXPECT_EQ(changeCount, after);
}

TEST_F(SpaceTest, ATargetIsDrawnNoLargerThanItIsShown) {
  const Ref<Canvas> face = AddFace();
  AddPicture(face->GetObject(), WHITE, {0, 0, 2, 400});  // a pixel wide, where the whole target is drawn
  const Ref<Picture> shown = AddPicture(screen, WHITE, {});
  shown->SetTexture(face->GetCamera()->GetTarget());
  // At half size the target is drawn into 50 x 100 pixels, where the line covers half a pixel and
  // its alpha falls to .5. The last step checks that the target grows back to full size.
  for (const double size : {1., .5, .25, 1.}) {
    Rectangle::Of(*shown->GetObject())->SetWidth(100 * size);
    Rectangle::Of(*shown->GetObject())->SetHeight(200 * size);
    Capture();
    EXPECT_NEAR(face->GetCamera()->GetTarget()->Pixel(0, 100).A, size, 0.01);
  }
}

TEST_F(SpaceTest, ATargetFromThePoolIsClear) {
  const Ref<Canvas> face = AddFace();
  AddPicture(face->GetObject(), RED, {0, 0, 200, 400});
  face->GetCamera()->DrawOnce();
  // A plain pointer, used for comparing only, so that the test itself does not hold on to the
  // target.
  const Surface* memory = face->GetCamera()->GetTarget()->GetSurface().get();
  face->GetCamera()->SetTarget(nullptr);
  face->SetEnabled(false);

  const auto next = TargetTexture::Take(100, 200);
  EXPECT_EQ(next->GetSurface().get(), memory);
  AddPlate(WHITE)->OwnMaterial()->SetMainTexture(next);
  EXPECT_EQ(Seen(), BLACK);
}

TEST_F(SpaceTest, TouchesReachSurfacesByCameraOrderAndGoOnIntoACanvas) {
  const Ref<SceneObject> plate = AddPlate(WHITE)->GetObject();
  plate->Add<TouchSurface>();
  const Ref<Taps> taps = plate->Add<Taps>();
  camera->GetObject()->Add<TouchRay>();
  camera->SetEnabled(false);
  Place("Cover", screen, {270, 0, 270, 960});
  // The plate spans 150 to 390 across. The tap at 200 hits it, the one at 300 meets the cover
  // first, and the one at 100 misses it, so one click counts.
  for (const Vector2 pixel : {Vector2{200, 480}, {300, 480}, {100, 480}}) Pointer::Tap(pixel);
  Play();
  EXPECT_EQ(taps->Count, 1);

  const auto hits = TouchSurface::Cast(camera->Ray({210, 540}), 100);
  // The pixel lies 60 left of and 60 above the middle, a quarter of the plate each way, hence
  // (.25, .75). Projecting the hit back must give the same pixel, at the depth of 2 between eye
  // and plate.
  ASSERT_EQ(hits.size(), 1u);
  EXPECT_NEAR((hits[0].Texel - Vector2{.25, .75}).Length(), 0, 1e-9);
  EXPECT_NEAR((camera->ToScreen(hits[0].At) - Vector3{210, 540, 2}).Length(), 0, 1e-9);

  const Ref<Canvas> face = AddFace();
  const Ref<SceneObject> upperLeft = Place("Upper left", face->GetObject(), {0, 200, 100, 200});
  // The position is in target pixels: (25, 150) falls into the upper left quarter of 100 x 200,
  // while (75, 150) lies to the right of it.
  EXPECT_THAT(Pointer::Hit(face, {.Position = hits[0].Texel * Vector2{100, 200}}),
              testing::ElementsAre(upperLeft));
  EXPECT_THAT(Pointer::Hit(face, {.Position = {75, 150}}), testing::IsEmpty());
}

TEST_F(SpaceTest, ASurfaceCanBeTappedWhereSomethingOnACanvasWas) {
  const Ref<SceneObject> plate = AddPlate(WHITE)->GetObject();
  plate->Add<TouchSurface>();
  const Ref<Taps> taps = plate->Add<Taps>();
  camera->GetObject()->Add<TouchRay>();
  const Ref<SceneObject> cover = Place("Cover", screen, {0, 0, 540, 500});
  cover->Add<Taps>();
  Pointer::Tap({270, 480});
  Play();
  cover->SetActive(false);
  // The cover took the first tap. Once it is gone and these frames have passed, the same pixel
  // must belong to the plate.
  Run(60);
  Pointer::Tap({270, 480});
  Play();
  EXPECT_EQ(taps->Count, 1);

  // What follows a screen that has closed is to be seen first.
  const Ref<SceneObject> closing = SceneObject::Make("Closing");
  closing->Add<Canvas>();
  Place("Button", closing, {0, 0, 540, 500})->Add<Taps>();
  plate->SetActive(false);
  Run(60);
  Pointer::Tap({270, 480});
  Play();
  closing->Destroy();
  // The plate appears just as the other canvas goes. A tap 30 frames later is still ignored, so
  // the count stays at 1.
  plate->SetActive(true);
  Run(30);
  Pointer::Tap({270, 480});
  Play();
  EXPECT_EQ(taps->Count, 1);
}
}  // namespace
}  // namespace Engine
