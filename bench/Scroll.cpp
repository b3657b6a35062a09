// Scrolling a long grid: 100,000 cells of a rounded frame, two texts and a badge, moved 12 units a frame. As
// many cells as are seen show them all.
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>
#include <cmath>
#include <fmt/format.h>

#include "engine/draw/Display.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Text.h"

using namespace Engine;

namespace {
constexpr int COLUMNS = 3, ROWS = 7, STEP = 12;
constexpr double WIDTH = 180, HEIGHT = 250;

Color Hue(double turn) {
  const auto channel = [turn](double at) {
    const double k = std::fmod(at + turn * 12, 12);
    return float(.35 - .175 * std::clamp(std::min(k - 3, 9 - k), -1., 1.));
  };
  return {channel(0), channel(8), channel(4)};
}

// `area` counts from the upper left corner.
template <class T>
Ref<T> Put(const Ref<SceneObject>& parent, const Box& area) {
  const Ref<SceneObject> object = SceneObject::Make("", parent);
  Rectangle& rectangle = *Rectangle::Of(*object);
  rectangle.SetAnchorMin({0, 1});
  rectangle.SetAnchorMax({0, 1});
  rectangle.SetPivot({0, 1});
  rectangle.SetSize(area.Size());
  rectangle.SetPosition({area.X, -area.Y});
  return object->Add<T>();
}

Ref<Text> Write(const Ref<SceneObject>& parent, const Box& area, const Color& color, double size, int weight,
                Align align = Align::UpperLeft) {
  const auto text = Put<Text>(parent, area);
  text->SetStyle({.Size = size, .Weight = weight, .Align = align});
  text->SetColor(color);
  return text;
}

class Cell {
 public:
  explicit Cell(const Ref<SceneObject>& grid)
      : frame(Put<Picture>(grid, {0, 0, 164, 234})),
        title(Write(frame->GetObject(), {8, 180, 150, 22}, WHITE, 16, 700)),
        variant(Write(frame->GetObject(), {8, 202, 150, 17}, Color::FromNumber(0xC0C4D0), 12, 400)) {
    const auto badge = Put<Picture>(frame->GetObject(), {128, 8, 28, 20});
    badge->SetColor(BLACK);
    badge->SetRadius(10);
    number = Write(badge->GetObject(), {0, 0, 28, 20}, WHITE, 12, 400, Align::Center);
  }

  void Show(int index) {
    if (index == shown) return;
    shown = index;
    const int column = index % COLUMNS, row = index / COLUMNS;
    Rectangle::Of(*frame->GetObject())->SetPosition({column * WIDTH + 8, -row * HEIGHT - 8});
    frame->SetSprite(Shape{.Fill = Hue(index % 36 / 36.), .Radius = 10, .Border = 1, .Line = WHITE});
    title->SetText(fmt::format("Card {}", index));
    variant->SetText(fmt::format("Parallel {}", index % 9));
    number->SetText(fmt::format("{}", index % 12));
  }

 private:
  Ref<Picture> frame;
  Ref<Text> title, variant, number;
  int shown = -1;
};

void Scroll(benchmark::State& state) {
  if (!Display::Open("Scroll", 540, 1170)) return state.SkipWithError("there is no screen");
  const Ref<SceneObject> screen = SceneObject::Make("Screen");
  screen->Add<Canvas>();
  Put<Picture>(screen, {0, 0, 540, 1170})->SetColor(Color::FromNumber(0x101218));
  const Ref<SceneObject> grid = SceneObject::Make("Grid", screen);
  std::vector<Cell> cells;
  for (int i = 0; i < COLUMNS * ROWS; ++i) cells.emplace_back(grid);

  double top = 0;
  for (auto _ : state) {
    const int first = int(top / HEIGHT) * COLUMNS;
    for (int i = first; i < first + int(cells.size()); ++i) cells[size_t(i) % cells.size()].Show(i);
    Rectangle::Of(*grid)->SetPosition({0, top});
    Loop::Step();
    glFinish();
    top += STEP;
  }
  Loop::End();
  Display::Close();
}
BENCHMARK(Scroll)->Name("scroll/frame")->Unit(benchmark::kMillisecond);
}  // namespace
