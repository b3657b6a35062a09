// A frame that is drawn only where it changed shows the same as one that is drawn whole.
#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <thread>

#include "engine/base/Random.h"
#include "engine/base/Task.h"
#include "engine/base/Time.h"
#include "engine/device/Files.h"
#include "engine/draw/Display.h"
#include "engine/draw/Material.h"
#include "engine/ui/Capture.h"
#include "engine/ui/Clip.h"
#include "engine/ui/Group.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "tests/TestFolder.h"
#include "tests/engine/ui/Stage.h"

using namespace Engine;

namespace {
// Draws random scenes in a real window and compares its pixels with a whole drawing of the same
// moment. Things are added and changed by the static helpers, which draw on one seeded random
// series. CountWrongPixels then holds the window against Capture. Other tests spoil part of the
// window to see what is left alone, and measure how long the loop sleeps while a material moves by
// itself.
class PartialFrameTest : public Stage {
 protected:
  static constexpr int WIDTH = 270, HEIGHT = 480;

  void SetUp() override {
    // The skip leaves SetUp here and the body of the test is not run, but TearDown still is.
    if (!Display::Open("Test", WIDTH, HEIGHT)) GTEST_SKIP() << "there is no screen";
    Stage::SetUp();
    // The folder and the shader have to be there before a test makes the material "wave".
    Files::SetContentFolder(content.Path);
    std::filesystem::create_directories(content.Path / "shaders");
    // Red depends on the time, so this look changes from frame to frame though nobody touches its
    // object.
    std::ofstream(content.Path / "shaders/wave.glsl")
        << "vec4 Look() { return vec4(fract(_Time + place.x), place.y, 0., 1.); }";
    // The same seed gives the same scenes and changes in each run, so a frame number in a failure
    // can be found again.
    Random::Seed(1);
  }
  void TearDown() override {
    // In the reverse order of SetUp: the stage goes while the display is still open.
    Stage::TearDown();
    Display::Close();
  }

  const TestFolder content;

  // The window's pixels, from the lowest row up.
  static std::vector<std::uint8_t> ReadWindow() {
    std::vector<std::uint8_t> pixels(std::size_t(WIDTH) * HEIGHT * 4);
    glReadPixels(0, 0, WIDTH, HEIGHT, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    return pixels;
  }
  static int CountWrongPixels() {
    static constexpr int NEAR = 2;
    // Read before Capture draws. No frame runs between the two, so both show the same moment.
    const std::vector<std::uint8_t> shown = ReadWindow();
    const Bitmap whole = Capture();
    int wrong = 0;
    for (int y = 0; y < HEIGHT; ++y) {
      // The bitmap begins with the top row and the window with the lowest: window row 0 is
      // compared with bitmap row 479.
      const std::uint8_t *expected = &whole.Pixels[std::size_t(HEIGHT - 1 - y) * WIDTH * 4],
                         *seen = &shown[std::size_t(y) * WIDTH * 4];
      // Equal rows are passed over at once; the slower comparison by pixel is for rows that differ
      // somewhere.
      if (std::memcmp(expected, seen, WIDTH * 4) == 0) continue;
      // Alpha is left out. A pixel counts once if its red, green or blue is off by more than 2 of
      // 255.
      for (int x = 0; x < WIDTH; ++x, expected += 4, seen += 4)
        wrong += !std::ranges::equal(std::span(expected, 3), std::span(seen, 3),
                                     [](int a, int b) { return std::abs(a - b) <= NEAR; });
    }
    return wrong;
  }
  // Spoils the window behind the app's back, to see what is drawn anew there.
  static void Spoil(const Box& pixels) {
    // glClear heeds the scissor box, so nothing outside the given pixels turns magenta.
    glEnable(GL_SCISSOR_TEST);
    glScissor(int(pixels.X), int(pixels.Y), int(pixels.Width), int(pixels.Height));
    glClearColor(1, 0, 1, 1);
    glClear(GL_COLOR_BUFFER_BIT);
  }

  // About half of the colours are opaque. The braces fix the order of the calls, which keeps the
  // random series the same everywhere.
  static Color AnyColor() {
    return Color{float(Random::Share()), float(Random::Share()), float(Random::Share()),
                 Random::Index(2) ? 1 : float(Random::Share())};
  }
  // The ranges let things stick out over the edges: from -60 on one side, and up to 500 + 160 =
  // 660 on the other.
  static void PutAnywhere(const Ref<SceneObject>& object) {
    Put(object, {Random::Between(-60, 500), Random::Between(-60, 900), Random::Between(20, 160),
                 Random::Between(20, 160)});
  }
  // Something of every kind that reaches beyond its rectangle, is cut by others or shines through.
  static Ref<SceneObject> AddAnything(const Ref<SceneObject>& parent) {
    const Ref<SceneObject> object = SceneObject::Make("Thing", parent);
    // ChangeAnything counts on a Group and a Visual in whatever it is given, so the group is added
    // before the kinds part ways.
    object->Add<Group>();
    PutAnywhere(object);
    if (Random::Index(3) == 0) {
      object->Add<Text>()->SetText("Thing " + std::to_string(Random::Whole(1, 99)));
      return object;
    }
    const Ref<Picture> picture = object->Add<Picture>();
    picture->SetColor(AnyColor());
    if (Random::Index(2)) {
      // The shadow falls by 6 and blurs by 24, so what has to be drawn anew is larger than the
      // rectangle.
      picture->SetSprite(Shape{.Radius = 12, .Border = 3, .Line = BLUE, .Under = {6, 24, BLACK}});
    } else if (Random::Index(2)) {
      picture->SetMaterial(std::make_shared<Material>("wave"));  // moves by itself
    }
    if (Random::Index(4) == 0) object->Add<Clip>();
    return object;
  }
  static void ChangeAnything(const Ref<SceneObject>& object) {
    switch (Random::Index(7)) {
      case 0:
        return PutAnywhere(object);
      case 1:
        return object->Get<Visual>()->SetColor(AnyColor());
      case 2:
        return object->Get<Group>()->SetOpacity(Random::Share());
      case 3:
        return object->GetPlacement().Turn({0, 0, 1}, 25);
      case 4:
        return object->GetPlacement().SetLocalScale({Random::Between(.5, 1.5), Random::Between(.5, 1.5), 1});
      case 5:
        return object->SetActive(!object->IsActive());
      case 6:
        // Changes what covers what, while the object itself keeps its place and look.
        return object->MoveLast();
    }
  }
};
}  // namespace

TEST_F(PartialFrameTest, ShowsWhatAWholeOneDoes) {
  // The screen is the first of the 40 and may become a parent, but the 1 + below keeps it from
  // being changed. Parents are picked among all things so far, so groups and clips come to lie
  // within each other.
  std::vector<Ref<SceneObject>> things{screen};
  while (things.size() < 40) things.push_back(AddAnything(things[Random::Index(things.size())]));
  for (int frame = 0; frame < 100; ++frame) {
    // With 0 changes the frame has to keep up with the moving material alone.
    for (int i = Random::Whole(0, 2); i > 0; --i)
      ChangeAnything(things[1 + Random::Index(things.size() - 1)]);
    Run(1);
    ASSERT_EQ(CountWrongPixels(), 0) << "in frame " << frame;
  }
}

TEST_F(PartialFrameTest, LeavesTheRestAsItIs) {
  const Ref<Picture> still = Place("Still", screen, {0, 0, 100, 100})->Add<Picture>();
  const Ref<Picture> moving = Place("Moving", screen, {200, 200, 100, 100})->Add<Picture>();
  const auto change = [&](const Color& color) {
    moving->SetColor(color);
    Run(1);
  };
  change(RED);
  change(GREEN);
  // The corner lies on the picture that stands still, far from the one that changes.
  Spoil({0, 0, 10, 10});
  change(BLUE);
  EXPECT_GT(CountWrongPixels(), 0) << "what stands still was drawn again";
  // At most the 100 spoiled pixels may differ; more would mean that the moving picture was drawn
  // wrongly.
  EXPECT_LE(CountWrongPixels(), 10 * 10);

  // After such an event the window's old content no longer counts, so the next frame has to draw
  // the spoiled corner too.
  SDL_Event uncovered{.type = SDL_WINDOWEVENT};
  uncovered.window.event = SDL_WINDOWEVENT_EXPOSED;
  SDL_PushEvent(&uncovered);
  Run(1);
  EXPECT_EQ(CountWrongPixels(), 0);
}

TEST_F(PartialFrameTest, ALookMovesOnAfterSomethingElseChanged) {
  Place("Wave", screen, {0, 0, 100, 100})->Add<Picture>()->SetMaterial(std::make_shared<Material>("wave"));
  // Static, so that the lambda below can reach it without a capture; it is set apart from its
  // declaration because a static is initialized once, even if the test is repeated.
  static double longest;  // seconds
  longest = 0;
  // Takes the place of the loop's own waiting: it notes the longest sleep asked for, then sleeps
  // as asked.
  Loop::SleepBy([](std::chrono::steady_clock::time_point end) {
    longest =
        std::max(longest, std::chrono::duration<double>(end - std::chrono::steady_clock::now()).count());
    std::this_thread::sleep_until(end);
  });
  // Started before the loop, which would otherwise never return from Run.
  const Task<> quitting = []() -> Task<> {
    co_await Delay(0.5, Clock::Real);
    Loop::Quit();
  }();
  Loop::Run();
  EXPECT_GT(longest, 0);
  // The wave needs frame after frame, so no sleep may reach a twentieth of a second.
  EXPECT_LT(longest, 0.05);
}
