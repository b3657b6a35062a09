// What widgets paint, as real pixels, drawn without a window.
#include <gmock/gmock.h>

#include "engine/base/Changes.h"
#include "engine/base/Random.h"
#include "engine/draw/Display.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Sprite.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/Loop.h"
#include "tests/TestFolder.h"

namespace Engine {
namespace {
// Records painter calls into a Drawing, replays them through a Renderer into a captured bitmap,
// and compares single pixels with the colour worked out for them. Shown() does this for most tests
// on a view of 100 by 100, where y grows upwards and a pixel's centre lies half a unit past its
// index. The last two tests turn to the Display itself: what survives closing it, and when it
// paints again.
constexpr Color RED{1, 0, 0, 1}, GREEN{0, 1, 0, 1}, BLUE{0, 0, 1, 1};

MATCHER_P(Looks, color, "") {
  // Each channel may be off by .02, about 5 steps of 255, which leaves room for rounding and soft
  // edges.
  const auto near = [](float a, float b) { return std::abs(a - b) < .02f; };
  *result_listener << "is " << arg.R << " " << arg.G << " " << arg.B << " " << arg.A;
  return near(arg.R, color.R) && near(arg.G, color.G) && near(arg.B, color.B) && near(arg.A, color.A);
}

using PaintWidget = std::function<void(Painter&)>;

// 100 x 100 pixels, black where nothing is drawn.
Bitmap Shown(const PaintWidget& paint, const Place& place = {}, const Region& clip = {}, double opacity = 1) {
  // The paint function runs once, before the capture; the renderer only replays what was recorded.
  Drawing drawing;
  Painter painter(drawing);
  paint(painter);
  return Display::Capture({100, 100},
                          [&](Renderer& renderer) { renderer.Draw(drawing, place, clip, opacity); });
}

std::shared_ptr<Texture> Quarters() {
  // The first row is the upper one on screen, as ShowsTexturesUprightAndInPart checks.
  const std::vector<std::uint8_t> pixels{255, 0, 0,   255, 0,   255, 0,   255,   // red, green
                                         0,   0, 255, 255, 255, 255, 255, 255};  // blue, white
  return Texture::Make(Bitmap{2, 2, pixels});
}

TEST(Renderer, RoundsAndBordersBoxes) {
  const Shape shape{.Fill = RED, .Radius = 20, .Border = 4, .Line = GREEN};
  // The box spans 10 to 90 across and 10 to 70 up, so its border covers y from 10 to 14 and from
  // 66 to 70.
  const Bitmap shown = Shown([&](Painter& painter) { painter.Draw({10, 10, 80, 60}, shape); });
  EXPECT_THAT(shown.At(50, 40), Looks(RED));
  EXPECT_THAT(shown.At(50, 11), Looks(GREEN));
  EXPECT_THAT(shown.At(50, 68), Looks(GREEN));
  EXPECT_THAT(shown.At(50, 15), Looks(RED));
  EXPECT_THAT(shown.At(50, 9), Looks(BLACK));
  // The corner's circle has its centre at (30, 30) and a radius of 20; this pixel's centre is
  // about 24.7 away.
  EXPECT_THAT(shown.At(12, 12), Looks(BLACK)) << "outside the round corner";
  // About 17.7 from the same centre, so between the inner radius of 16 and the outer one of 20.
  EXPECT_THAT(shown.At(17, 17), Looks(GREEN)) << "the border goes round it";
}

TEST(Renderer, ClipsWhatLiesTurned) {
  // A square on its corner, cut by another one that stands upright.
  const Place turned{{50, 50}, {.7071, .7071}, {-.7071, .7071}};
  // Turned by 45 degrees, the square reaches 42.4 from the middle along the axes: x = 88 at
  // mid-height is inside, while (75, 80) lies beyond its slanted edge. The clip begins at x = 50,
  // which leaves out 48.
  const Bitmap shown = Shown([](Painter& painter) { painter.Fill({-30, -30, 60, 60}, RED); }, turned,
                             Region({{50, 0}, {100, 0}, {100, 100}, {50, 100}}));
  EXPECT_THAT(shown.At(88, 50), Looks(RED));
  EXPECT_THAT(shown.At(75, 80), Looks(BLACK)) << "beyond the turned edge";
  EXPECT_THAT(shown.At(48, 50), Looks(BLACK)) << "clipped";

  const Region corner({{50, 10}, {90, 50}, {50, 90}, {10, 50}});
  // This time the clip is the slanted one: (50, 15) is 35 from the middle and within its 40, while
  // (20, 20) is 30 away both ways.
  const Bitmap cut = Shown([](Painter& painter) { painter.Fill({0, 0, 100, 100}, RED); }, {}, corner);
  EXPECT_THAT(cut.At(50, 15), Looks(RED));
  EXPECT_THAT(cut.At(20, 20), Looks(BLACK));
}

TEST(Renderer, LargeBoxesShowNoSeamsWhereverTheyLie) {
  const Shape shape{.Fill = RED, .Radius = 5, .Border = 2, .Line = GREEN};
  // Once off the pixel grid and once turned by ten degrees. At half opacity a seam shows either
  // way: painted twice it would be brighter, left out it would be darker.
  for (const Place& place : {Place{{50.3, 50.6}}, Place{{50, 50}, {.9848, .1736}, {-.1736, .9848}}}) {
    const Bitmap shown =
        Shown([&](Painter& painter) { painter.Draw({-42, -42, 84, 84}, shape); }, place, {}, .5);
    // The range stays clear of the border even when turned: its corners come to about 35 from the
    // middle, and the border begins at 40.
    for (int y = 20; y < 80; ++y)
      for (int x = 20; x < 80; ++x) ASSERT_THAT(shown.At(x, y), Looks(Color{.5, 0, 0, 1})) << x << ", " << y;
  }
}

TEST(Renderer, WhatFillsTheViewHidesAllBelow) {
  const Bitmap shown = Shown([](Painter& painter) {
    painter.Fill({0, 0, 100, 100}, GREEN);
    painter.Fill({0, 0, 100, 100}, RED);
    painter.Fill({40, 40, 20, 20}, BLUE);
    // One unit short of the full width, and half transparent, so it must not hide what is below.
    // Column 99 stays plain red, while red and blue elsewhere are halved.
    painter.Fill({0, 0, 99, 100}, BLACK.WithOpacity(.5f));
  });
  EXPECT_THAT(shown.At(0, 0), Looks(Color{.5, 0, 0, 1}));
  EXPECT_THAT(shown.At(99, 99), Looks(RED));
  EXPECT_THAT(shown.At(50, 50), Looks(Color{0, 0, .5, 1}));
}

TEST(Renderer, WhatOverlapsStaysInItsOrder) {
  // A fixed seed gives the same boxes on each run.
  Random::Seed(1);
  const std::array colors{RED, GREEN, BLUE, WHITE};
  const auto white = Texture::Make(Bitmap{1, 1, {255, 255, 255, 255}});
  std::vector<std::pair<Box, Color>> things;
  for (int i = 0; i < 100; ++i) {
    // The first 20 may be large and the later ones are small, so that many remain partly visible.
    // Whole numbers keep edges between pixels, where no centre lies on one.
    const double size = 5 + Random::Index(i < 20 ? 75 : 15);
    things.push_back({{double(Random::Index(90)), double(Random::Index(90)), size, size},
                      colors[Random::Index(colors.size())]});
  }
  const Bitmap shown = Shown([&](Painter& painter) {
    // Plain fills and a tinted white texture look alike but are different kinds of drawing, so
    // grouping them by kind would show up as a wrong order.
    for (const auto& [area, color] : things)
      Random::Index(2) ? painter.Fill(area, color) : painter.Draw(area, white, color);
  });
  for (int y = 0; y < 100; ++y) {
    for (int x = 0; x < 100; ++x) {
      // Works out the expected colour without the renderer: the last box to cover the pixel's
      // centre wins.
      Color top = BLACK;
      for (const auto& [area, color] : things)
        if (area.Contains({x + .5, y + .5})) top = color;
      ASSERT_THAT(shown.At(x, y), Looks(top)) << x << ", " << y;
    }
  }
}

TEST(Renderer, MultipliesOpacityIntoColours) {
  const Bitmap shown = Shown(
      [](Painter& painter) {
        // White at .5, drawn with an opacity of .5, gives .25 over black. The texture on the right
        // half has a tint of no opacity and must add nothing.
        painter.Fill({0, 0, 100, 100}, WHITE.WithOpacity(.5f));
        painter.Draw({50, 0, 50, 100}, Quarters(), WHITE.WithOpacity(0));
      },
      {}, {}, .5);
  EXPECT_THAT(shown.At(30, 30), Looks(Color{.25, .25, .25, 1}));
  EXPECT_THAT(shown.At(80, 30), Looks(Color{.25, .25, .25, 1}));
}

TEST(Renderer, ShowsTexturesUprightAndInPart) {
  const Bitmap whole = Shown([](Painter& painter) { painter.Draw({0, 0, 100, 100}, Quarters()); });
  EXPECT_THAT(whole.At(10, 90), Looks(RED));
  EXPECT_THAT(whole.At(90, 90), Looks(GREEN));
  EXPECT_THAT(whole.At(10, 10), Looks(BLUE));

  const Bitmap part = Shown([](Painter& painter) {
    // The area {1, 1, 1, 1} picks the green pixel, so its Y is counted from below. Filled to .6,
    // it ends at x = 60, between the two samples.
    painter.Draw({0, 0, 100, 100}, Sprite(Quarters(), {1, 1, 1, 1}), WHITE, 0, .6);
  });
  EXPECT_THAT(part.At(55, 95), Looks(GREEN));
  EXPECT_THAT(part.At(65, 95), Looks(BLACK)) << "only six tenths are filled";
}

TEST(Renderer, StretchesOnlyBetweenBorders) {
  // A red pixel all around a blue one.
  Bitmap frame{3, 3, {}};
  // Index 4 is the middle one of the nine.
  for (int i = 0; i < 9; ++i) {
    const std::uint8_t red = i == 4 ? 0 : 255, blue = i == 4 ? 255 : 0;
    frame.Pixels.insert(frame.Pixels.end(), {red, 0, blue, 255});
  }
  const Sprite sprite(Texture::Make(frame), {}, {1, 1, 1, 1});
  const Bitmap shown = Shown([&](Painter& painter) { painter.Draw({0, 0, 90, 90}, sprite); });
  EXPECT_THAT(shown.At(45, 45), Looks(BLUE));
  EXPECT_THAT(shown.At(0, 45), Looks(RED));
  EXPECT_THAT(shown.At(45, 89), Looks(RED));
}

TEST(Renderer, CropsPicturesToTheirPlace) {
  const std::vector<std::uint8_t> pixels{255, 0, 0,   255, 0,   255, 0, 255,   // red, green,
                                         0,   0, 255, 255, 255, 0,   0, 255};  // blue, red
  const auto row = Texture::Make(Bitmap{4, 1, pixels});
  // To fill a height of 50, the row of four grows to 200 by 50 and loses 50 on each side. That
  // leaves green from 0 to 50 and blue from 50 to 100.
  const Bitmap shown = Shown([&](Painter& painter) { painter.Draw({0, 0, 100, 50}, row); });
  EXPECT_THAT(shown.At(25, 25), Looks(GREEN));
  EXPECT_THAT(shown.At(75, 25), Looks(BLUE));
}

TEST(Renderer, BlendsBetweenStops) {
  // Two stops at .5 make a hard change from red to blue. Pixel 75 has its centre at .755, which is
  // .51 of the way from blue at .5 to green at 1.
  const Shape shape{.Blend = {{{0, RED}, {.5, RED}, {.5, BLUE}, {1, GREEN}}, {0, 0}, {1, 0}}};
  const Bitmap shown = Shown([&](Painter& painter) { painter.Draw({0, 0, 100, 100}, shape); });
  EXPECT_THAT(shown.At(45, 50), Looks(RED));
  EXPECT_THAT(shown.At(50, 50), Looks(Color{0, .01, .99, 1}));
  EXPECT_THAT(shown.At(75, 50), Looks(Color{0, .51, .49, 1}));
}

TEST(Renderer, CastsShadowsAroundShapes) {
  const Shape shape{.Fill = CLEAR, .Radius = 4, .Under = {10, 10, RED}};
  const Bitmap shown = Shown([&](Painter& painter) { painter.Draw({20, 30, 60, 60}, shape); });
  EXPECT_THAT(shown.At(50, 60), Looks(BLACK)) << "not through the shape";
  // The box's lower edge at y = 30 falls by 10 to 20. This pixel's centre is half a unit inside
  // it, hence slightly more than half.
  EXPECT_THAT(shown.At(50, 20), Looks(Color{.54, 0, 0, 1})) << "half at the edge of the fallen box";
  EXPECT_GT(shown.At(50, 26).R, .8);
  EXPECT_LT(shown.At(50, 8).R, .05);
}

TEST(Renderer, DrawsIconsForTheSizeShown) {
  Drawing drawing;
  Painter painter(drawing);
  painter.Draw({0, 0, 40, 40}, Icon{0xF12E}, GREEN);  // a filled square
  // The same recording is shown at one and two pixels per unit, so the icon's size in pixels can
  // be settled only when it is drawn. The samples grow along with the scale.
  for (int scale : {1, 2}) {
    const Bitmap shown = Display::Capture({40 * scale, 40 * scale, double(scale)},
                                          [&](Renderer& renderer) { renderer.Draw(drawing, {}); });
    EXPECT_THAT(shown.At(20 * scale, 20 * scale), Looks(GREEN));
    EXPECT_THAT(shown.At(2 * scale, 20 * scale), Looks(BLACK));
  }
}

TEST(Display, ComesBackAfterItsGraphicsWereLost) {
  const TestFolder folder;
  const std::string path = folder.Path / "lost.png";
  ASSERT_TRUE(SavePng(Shown([](Painter& painter) { painter.Fill({0, 0, 100, 100}, RED); }), path));
  std::ifstream file(path, std::ios::binary);
  const auto texture = Texture::Make(0, 0);
  // The picture arrives as PNG bytes, and the loop has to be stepped until the task is done.
  const Task<bool> read = texture->Replace(std::string(std::istreambuf_iterator<char>(file), {}));
  while (!read.IsDone()) Loop::Step();

  const PaintWidget paint = [&](Painter& painter) {
    painter.Draw({0, 0, 50, 100}, texture);
    painter.Fill({50, 0, 50, 100}, GREEN);
  };
  for (int time = 0; time < 2; ++time) {
    const Bitmap shown = Shown(paint);
    EXPECT_THAT(shown.At(20, 50), Looks(RED));
    EXPECT_THAT(shown.At(70, 50), Looks(GREEN));
    EXPECT_THAT(texture->Pixel(3, 3), Looks(RED)) << "asked for after it was drawn";
    // Drops the graphics, so the second round has to bring the texture back without its being
    // loaded again.
    Display::Close();
  }
}

TEST(Display, ShowsOnlyWhatChanged) {
  int painted = 0;
  // The result tells whether a picture was shown, and the counter whether painting took place.
  const auto show = [&](const View& view) { return Display::Show(view, [&](Renderer&) { ++painted; }); };
  EXPECT_FALSE(show({100, 100})) << "there is no window";

  ASSERT_TRUE(Display::Open("Corvid", 100, 100));
  EXPECT_TRUE(show({100, 100}));
  EXPECT_FALSE(show({100, 100}));
  EXPECT_TRUE(show({100, 90}));
  // The view is the same as before, so only this note makes the next call paint. The three paints
  // are the first, the new size and this one.
  NoteChange();
  EXPECT_TRUE(show({100, 90}));
  EXPECT_EQ(painted, 3);
  Display::Close();
}
}  // namespace
}  // namespace Engine
