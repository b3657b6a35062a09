// Long lists in the real grid view, with cells of a rounded frame, two texts and a badge.
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>
#include <chrono>
#include <cmath>
#include <fmt/format.h>
#include <malloc.h>
#include <numeric>

#include "app/ui/lists/paged/PagedScroll.h"
#include "app/ui/lists/paged/PagesControllerBase.h"
#include "engine/draw/Display.h"
#include "engine/scene/Content.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Rectangle.h"

using namespace Corvid;

namespace {
// A page of 75 numbers fills 25 whole rows of three.
constexpr int COLUMNS = 3, PAGE = 75;

// Turns a place on the colour wheel, from 0 to 1, into a colour of half saturation and lightness
// .35. Each channel stays within .175 and .525: turn 0 gives (.525, .175, .175), a dark red.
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
  // Anchors and pivot all sit in the parent's upper left corner, so size and position can be taken
  // straight from `area`.
  const Ref<SceneObject> object = SceneObject::Make("", parent);
  Rectangle& rectangle = *Rectangle::Of(*object);
  rectangle.SetAnchorMin({0, 1});
  rectangle.SetAnchorMax({0, 1});
  rectangle.SetPivot({0, 1});
  rectangle.SetSize(area.Size());
  // Y is negated since `area` counts downwards and positions count upwards: a text at 180 goes to
  // -180.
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

// OnCreated builds the parts once and Initialize only changes what they show, so a cell that is
// given another index keeps its objects.
class Cell final : public Component {
 public:
  void OnCreated() override {
    frame = Put<Picture>(GetObject(), {0, 0, 156, 234});
    title = Write(frame->GetObject(), {8, 180, 142, 22}, WHITE, 16, 700);
    variant = Write(frame->GetObject(), {8, 202, 142, 17}, Color::FromNumber(0xC0C4D0), 12, 400);
    // The badge ends 8 units before the frame's right edge (156 - 120 - 28). Its radius is half
    // its height, which makes the ends round.
    const auto badge = Put<Picture>(frame->GetObject(), {120, 8, 28, 20});
    badge->SetColor(BLACK);
    badge->SetRadius(10);
    number = Write(badge->GetObject(), {0, 0, 28, 20}, WHITE, 12, 400, Align::Center);
  }

  void Initialize(int index) {
    // The parts are null until OnCreated has run, and the lines below use them at once.
    EnsureCreated();
    // 36 hues in turn: index 9 gives 9 / 36 = .25, and index 36 starts again at 0. The dot in
    // `36.` keeps the division from being a whole-number one.
    frame->SetSprite(Shape{.Fill = Hue(index % 36 / 36.), .Radius = 10, .Border = 1, .Line = WHITE});
    title->SetText(fmt::format("Card {}", index));
    variant->SetText(fmt::format("Parallel {}", index % 9));
    number->SetText(fmt::format("{}", index % 12));
  }

 private:
  Ref<Picture> frame;
  Ref<Text> title, variant, number;
};

// Answers at once, without a server. Pages count from 1: page 1 holds 0 to 74, page 3 holds 150 to
// 224.
Task<std::optional<std::vector<int>>> FetchNumbers(PagesControllerBase::PagedRequest request) {
  std::vector<int> numbers(PAGE);
  std::iota(numbers.begin(), numbers.end(), (request.Page - 1) * PAGE);
  co_return numbers;
}

// A screen that a paged grid fills.
class Wall {
 public:
  Wall() {
    const Ref<SceneObject> screen = SceneObject::Make("Screen");
    screen->Add<Canvas>();
    Put<Picture>(screen, {0, 0, 540, 1170})->SetColor(Color::FromNumber(0x101218));
    Grid = Clone(Content::Template("lists/Grid"), screen)->Get<AutoScrollView>();
    // Two units more than the 234 of the frame that Cell puts inside.
    Grid->GetObject()->Named("Cell")->Get<Rectangle>()->SetHeight(236);
    // GetOrAdd lets a cell that is activated again keep the Cell it has.
    Grid->CellActivated.Add(screen,
                            [](const Ref<ScrollCell>& cell, int) { cell->GetObject()->GetOrAdd<Cell>(); });
  }
  // The binder is let go by hand, since as a member it would otherwise outlive the loop and the
  // display, which both end in this body.
  ~Wall() {
    binder.reset();
    Loop::End();
    Display::Close();
  }

  // Takes rows, while the grid counts single cells. With 0 rows the grid is emptied and bound,
  // ready for an Init of its own.
  void Open(int rows) {
    Grid->Clear();
    binder->Initialize(FetchNumbers, PagesControllerBase::PagedRequest(PAGE), Grid);
    Grid->Init(rows * COLUMNS);
  }
  // Counts the cell objects that exist, not the items of the list.
  int CountCells() const { return Grid->Content->GetObject()->CountChildren(); }
  // In milliseconds.
  static double ShowFrame() {
    // glFinish waits until the drawing is done, so the time covers more than the handing over of
    // commands.
    const auto start = std::chrono::steady_clock::now();
    Loop::Step();
    glFinish();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
  }

  Ref<AutoScrollView> Grid;

 private:
  std::shared_ptr<PagedAutoScroll<int, Cell>> binder = MakeOwned<PagedAutoScroll<int, Cell>>();
};

// On false the benchmark is already marked as skipped, and the caller must return before it makes
// a Wall. On true that Wall closes the display.
bool OpenDisplay(benchmark::State& state) {
  if (Display::Open("Scroll", 540, 1170)) return true;
  state.SkipWithError("there is no screen");
  return false;
}

// What malloc has handed out and not got back, without the large blocks that it maps one by one.
double CountMegabytes() {
  return double(mallinfo2().uordblks) / (1 << 20);
}

// Moves a grid of 100,000 cells by 12 units a frame.
void Scroll(benchmark::State& state) {
  if (!OpenDisplay(state)) return;
  Wall wall;
  wall.Open(100'000 / COLUMNS);
  Wall::ShowFrame();
  for (auto _ : state) {
    wall.Grid->Content->SetPosition(wall.Grid->Content->GetPosition() + Vector2{0, 12});
    Wall::ShowFrame();
  }
}
BENCHMARK(Scroll)->Name("scroll/frame")->Unit(benchmark::kMillisecond);

// Opens a new list up to its first frame, at its top or after a jump to its middle.
void Open(benchmark::State& state) {
  if (!OpenDisplay(state)) return;
  const int rows = int(state.range(0));
  Wall wall;
  for (int round = 0; auto _ : state) {
    state.PauseTiming();
    // Empties and binds the grid outside the timing, so a round is timed for its Init and first
    // frame only.
    wall.Open(0);
    state.ResumeTiming();
    // Each round shows other rows, whose texts nobody has drawn yet.
    const int row = (state.range(1) ? rows / 2 : 0) + 10 * (round++ % 500);
    // The place counts from 1 at the top down to 0. In the third round from the middle of
    // 1,000,000 rows, row 500,020 gives .49998.
    wall.Grid->Init(rows * COLUMNS, 1 - double(row) / rows);
    Wall::ShowFrame();
  }
  state.counters["MB"] = CountMegabytes();
}
BENCHMARK(Open)
    ->Name("scroll/open")
    ->ArgNames({"rows", "middle"})
    ->Args({10'000, 0})
    ->Args({1'000'000, 0})
    ->Args({1'000'000, 1})
    ->Iterations(200)
    ->Unit(benchmark::kMillisecond);

// Throws the grid again and again, at 100 units a frame, through 1,500 of 10,000 rows.
void Fling(benchmark::State& state) {
  if (!OpenDisplay(state)) return;
  Wall wall;
  Wall::ShowFrame();  // a new window takes its size with its first frame
  wall.Open(10'000);
  Wall::ShowFrame();
  // Taken after the first frame, so that the counters below show only what the fling itself adds.
  const int cells = wall.CountCells();
  const double megabytes = CountMegabytes();
  std::vector<double> frames;
  for (auto _ : state) {
    // Set anew before each frame, so that the throw doesn't depend on how the view slows down.
    wall.Grid->SetVelocity({0, 6000});
    frames.push_back(Wall::ShowFrame());
  }
  std::ranges::sort(frames);
  state.counters["longest"] = frames.back();
  // Of 3,800 sorted frames this is number 3,796 counted from 0, so three are longer.
  state.counters["99.9%"] = frames[frames.size() * 999 / 1000];
  state.counters["new cells"] = wall.CountCells() - cells;
  state.counters["more MB"] = CountMegabytes() - megabytes;
  state.counters["rows"] = wall.Grid->GetVisibleItemIndices()->First / double(COLUMNS);
}
BENCHMARK(Fling)->Name("scroll/fling")->Unit(benchmark::kMillisecond)->Iterations(3'800);
}  // namespace
