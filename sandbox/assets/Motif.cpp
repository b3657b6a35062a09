// Motif: each pattern draws its own lots, so a card keeps its face whatever is added here.
#include "sandbox/assets/Motif.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <numbers>

namespace Sandbox {

// Fills the art with one of twelve patterns, chosen by lot in DrawFigures from a table of
// functions that share one signature. Each pattern takes its lots from the Chance by key, and Key
// builds separate ones for the cells of a grid, so the same id gives the same picture. Patterns
// paint from back to front, and later shapes cover earlier ones. DrawGround is apart from the
// figures so that a card can draw them as two layers; DrawMotif draws both, ground first.
static std::string Key(std::string_view name, int x, int y) {
  return fmt::format("{}{},{}", name, x, y);
}

static void Rings(Pen& pen, const Chance& chance, const MotifFills& f) {
  const Fill* fills[] = {&f.C, &f.Ground, &f.A, &f.Ground, &f.B, &f.Ground};
  int corner = chance.Pick("corner", 4);
  // An odd corner is on the right and one above 1 is at the bottom, so 3 is the lower right.
  Point centre{corner % 2 ? ART_WIDTH : 0, corner > 1 ? ART_HEIGHT : 0};
  double step = chance.Of("step", {92., 115., 153.});
  // Goes from the largest disc inwards, as each covers the middle of the one before. A step of 92
  // gives 1150 / 92 = 12.5, so 13 discs.
  for (int i = static_cast<int>(std::ceil(1150 / step)); i >= 1; i--)
    pen.Disc(centre, i * step).Paint(*fills[i % 6]);
}

static void Tiles(Pen& pen, const Chance& chance, const MotifFills& f) {
  const Fill* fills[] = {&f.A, &f.B, &f.C, &f.Ground};
  int columns = chance.Of("cols", {3, 4});
  double size = ART_WIDTH / columns;
  for (int y = 0; y * size < ART_HEIGHT; y++) {
    for (int x = 0; x < columns; x++) {
      int back = chance.Pick(Key("back", x, y), 4);
      // Adds 1 to 3 before the wrap, so front never equals back: back 2 with a lot of 1 gives 4 %
      // 4 = 0.
      int front = (back + 1 + chance.Pick(Key("front", x, y), 3)) % 4;
      int corner = chance.Pick(Key("turn", x, y), 4);
      // Each start turns the quarter disc into its tile. Corner 2 is the lower left, which needs
      // 0.75 to point up and right.
      static constexpr double STARTS[] = {0, 0.25, 0.75, 0.5};
      pen.Box(x * size, y * size, size, size).PaintSeamless(*fills[back]);
      pen.Sector({(x + corner % 2) * size, (y + corner / 2) * size}, size, STARTS[corner],
                 STARTS[corner] + 0.25)
          .PaintSeamless(*fills[front]);
    }
  }
}

static void Rays(Pen& pen, const Chance& chance, const MotifFills& f) {
  static constexpr double REACH = 1300;
  Point centre{ART_WIDTH * chance.Of("x", {0.5, 0.24, 0.76}), ART_HEIGHT * chance.Of("y", {0.42, 0.62})};
  int count = chance.Of("n", {10, 14, 18});
  // Shifts the rays by a part of one share: with 10 rays and 0.5, the first runs from 0.05 to 0.1
  // of a turn.
  double turn = chance.Part("turn");
  for (int i = 0; i < count; i++)
    pen.Sector(centre, REACH, (i + turn) / count, (i + turn + 0.5) / count).PaintSeamless(f.A);
  pen.Disc(centre, 190).Paint(f.C);
  pen.Disc(centre, 118).Paint(f.Ground);
  pen.Disc(centre, 60).Paint(f.C);
}

static void Peaks(Pen& pen, const Chance& chance, const MotifFills& f) {
  pen.Disc({ART_WIDTH * chance.Of("side", {0.3, 0.68}), 270}, 150).Paint(f.C);
  const Fill* rows[] = {&f.B, &f.A, &f.Ground};
  for (int i = 0; i < 3; i++) {
    for (int j = 0; j < 3; j++) {
      double x = 300 * (j + 0.6 * chance.Part(fmt::format("x{}{}", i, j)) - 0.2);
      double y = 300 + 170 * i + 130 * chance.Part(fmt::format("h{}{}", i, j));
      pen.Polygon({{x, y}, {x + 330, y + 470}, {x - 330, y + 470}}).PaintSeamless(*rows[i]);
    }
  }
}

static void Slices(Pen& pen, const Chance& chance, const MotifFills& f) {
  int count = chance.Of("n", {4, 6, 8});
  double shift = chance.Of("shift", {70., 110., 150.}), height = 600. / count;
  if (chance.Pick("flip", 2) == 0) shift = -shift;
  for (int i = 0; i < count; i++) {
    // Lifts the clip after each strip; otherwise the next strip would be cut by it to nothing.
    Pen::Frame frame(pen);
    pen.Box(0, 118 + i * height, ART_WIDTH, height).Clip();
    pen.Disc({ART_WIDTH / 2 + (i % 2 ? shift : -shift), 418}, 300).Paint(i % 2 ? f.A : f.C);
  }
}

static void Dots(Pen& pen, const Chance& chance, const MotifFills& f) {
  static constexpr double CELL = 92;
  double angle = chance.Part("angle") * 2 * std::numbers::pi;
  int line = chance.Pick("line", 5);
  // A path takes one fill, so the plain dots are laid and painted first, then those on the marked
  // diagonals.
  for (bool marked : {false, true}) {
    for (int y = 0; y < 10; y++) {
      for (int x = 0; x < 8; x++) {
        if (((x + y) % 5 == line) != marked) continue;
        double along = ((x - 3.5) * std::cos(angle) + (y - 4) * std::sin(angle)) / 5;
        // A dot with along at 0 gets 0.55 * 46 = 25.3; the clamp keeps radii from 4.6 to 46, where
        // neighbours just touch.
        pen.Disc({(x + 0.5) * CELL, (y + 0.5) * CELL}, CELL / 2 * std::clamp(0.55 + 0.6 * along, 0.1, 1.));
      }
    }
    pen.Paint(marked ? f.C : f.A);
  }
}

static void Arches(Pen& pen, const Chance& chance, const MotifFills& f) {
  const Fill* fills[] = {&f.A, &f.Ground, &f.C, &f.Ground, &f.B};
  int columns = chance.Of("cols", {1, 2}), first = chance.Pick("first", 2);
  double size = ART_WIDTH / columns;
  int count = columns == 1 ? 5 : 4;
  for (int x = 0; x < columns; x++) {
    double top = ((x + first) % 2 ? 330 : 150) * (columns == 1 ? 0.6 : 1);
    Point centre{(x + 0.5) * size, top + size / 2};
    for (int i = 0; i < count; i++) {
      double half = size / 2 * (1 - static_cast<double>(i) / count);
      pen.Sector(centre, half, 0.5, 1);
      pen.Box(centre.X - half, centre.Y, 2 * half, ART_HEIGHT);
      pen.Paint(*fills[i]);
    }
  }
}

static void Loops(Pen& pen, const Chance& chance, const MotifFills& f) {
  int columns = chance.Of("cols", {2, 3});
  double size = ART_WIDTH / columns;
  auto lay = [&] {
    for (int y = 0; y * size < ART_HEIGHT; y++) {
      for (int x = 0; x < columns; x++) {
        double left = x * size, top = y * size, right = left + size, bottom = top + size;
        // Either pair of arcs meets the tile's edges at their midpoints, so lines run on into the
        // next tile whichever way it is turned.
        if (chance.Pick(Key("turn", x, y), 2) == 1)
          pen.Arc({left, top}, size / 2, 0, 0.25).Arc({right, bottom}, size / 2, 0.5, 0.75);
        else
          pen.Arc({right, top}, size / 2, 0.25, 0.5).Arc({left, bottom}, size / 2, 0.75, 1);
      }
    }
  };
  lay();
  pen.Line(f.A, 0.52 * size);
  // The lots are keyed, so the second call lays the very same arcs for the narrower line.
  lay();
  pen.Line(f.C, 0.2 * size);
}

static void Chevrons(Pen& pen, const Chance& chance, const MotifFills& f) {
  const Fill* fills[] = {&f.A, &f.Ground, &f.B, &f.Ground, &f.C, &f.Ground};
  static constexpr double RISE = 240;
  double height = chance.Of("n", {104., 139.}), middle = chance.Pick("up", 2) ? -RISE : RISE;
  int offset = chance.Pick("offset", 6);
  // Starts above the art and ends below it, since the middle may be 240 lower or higher than the
  // sides.
  for (int i = -4; i * height - RISE < ART_HEIGHT; i++) {
    double top = i * height, bottom = top + height;
    pen.Polygon({{0, top},
                 {ART_WIDTH / 2, top + middle},
                 {ART_WIDTH, top},
                 {ART_WIDTH, bottom},
                 {ART_WIDTH / 2, bottom + middle},
                 {0, bottom}})
        .PaintSeamless(*fills[(i + 4 + offset) % 6]);
  }
}

static void Cubes(Pen& pen, const Chance& chance, const MotifFills& f) {
  int columns = chance.Of("n", {2, 3});
  double width = ART_WIDTH / columns, edge = width / std::numbers::sqrt3;
  for (int y = 0; (y * 1.5 - 1) * edge < ART_HEIGHT; y++) {
    for (int x = 0; x <= columns; x++) {
      // Even rows stand half a width to the right; odd rows need x = columns to fill the right
      // border.
      Point middle{(x + (y % 2 ? 0 : 0.5)) * width, y * 1.5 * edge};
      auto at = [&](int right, int down) {
        return Point{middle.X + right * width / 2, middle.Y + down * edge / 2};
      };
      bool shines = chance.Part(Key("lid", x, y)) < 0.35;
      pen.Polygon({at(0, -2), at(1, -1), at(0, 0), at(-1, -1)}).PaintSeamless(shines ? f.C : f.B);
      pen.Polygon({at(-1, -1), at(0, 0), at(0, 2), at(-1, 1)}).PaintSeamless(f.A);
      pen.Polygon({at(1, -1), at(0, 0), at(0, 2), at(1, 1)}).PaintSeamless(f.Ground);
    }
  }
}

static void Beams(Pen& pen, const Chance& chance, const MotifFills& f) {
  static constexpr double REACH = 720;
  const Fill* fills[] = {&f.A, &f.C, &f.B};
  Pen::Frame frame(pen);
  pen.Move({ART_WIDTH / 2, ART_HEIGHT / 2});
  pen.Turn(chance.Of("angle", {-0.6, 0.6, -0.95, 0.95}));
  int i = 0;
  for (double x = -REACH; x < REACH; i++) {
    // Grows from 40 on the left to 230 on the right; in the middle, 135 gives a beam of 81 and a
    // gap of 54.
    double step = 40 + 190 * (x + REACH) / (2 * REACH);
    pen.Box(x, -REACH, 0.6 * step, 2 * REACH).PaintSeamless(*fills[i % 3]);
    x += step;
  }
}

static void Orbits(Pen& pen, const Chance& chance, const MotifFills& f) {
  static constexpr Point CENTRE{368, 430};
  static constexpr double ORBITS[] = {330, 245, 160}, MOONS[] = {74, 56, 44};
  for (double radius : ORBITS) pen.Disc(CENTRE, radius);
  pen.Line(f.A, 26);
  for (int i = 0; i < 3; i++) {
    double angle = chance.Part(fmt::format("a{}", i)) * 2 * std::numbers::pi;
    Point moon{CENTRE.X + ORBITS[i] * std::cos(angle), CENTRE.Y + ORBITS[i] * std::sin(angle)};
    pen.Disc(moon, MOONS[i]).Paint(i == 1 ? f.C : f.B);
  }
  pen.Disc(CENTRE, 86).Paint(f.C);
}

void DrawMotif(Pen& pen, const Chance& chance, const MotifFills& fills) {
  DrawGround(pen, fills);
  DrawFigures(pen, chance, fills);
}

void DrawGround(Pen& pen, const MotifFills& fills) {
  // Three times the art each way, so the borders stay covered when DrawFrame turns the art for a
  // film.
  pen.Box(-ART_WIDTH, -ART_HEIGHT, 3 * ART_WIDTH, 3 * ART_HEIGHT).Paint(fills.Ground);
}

void DrawFigures(Pen& pen, const Chance& chance, const MotifFills& fills) {
  static constexpr decltype(&Rings) MOTIFS[] = {Rings,  Tiles, Rays,     Peaks, Slices, Dots,
                                                Arches, Loops, Chevrons, Cubes, Beams,  Orbits};
  chance.Of("motif", MOTIFS)(pen, chance, fills);
}

}  // namespace Sandbox
