// Scrolling the first scene at 60 frames a second, while its pictures come from the sandbox. Only the work of
// the frames counts, not the time in between; `longest` is that of the slowest one in milliseconds.
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>
#include <chrono>
#include <thread>

#include "app/core/Launch.h"
#include "engine/draw/Display.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/ScrollArea.h"
#include "tests/TestFolder.h"

using namespace Engine;
using Watch = std::chrono::steady_clock;

static void ScrollWall(benchmark::State& state) {
  static constexpr int SETTLING = 120;
  static constexpr double STEP = 12;
  const TestFolder data;
  const Corvid::Launch launch(data.Path);
  if (!Display::Open("Wall", 540, 1170)) return state.SkipWithError("there is no screen");
  Forget(Corvid::Launch::Open("scenes/Wall"));
  auto run = [next = Watch::now()]() mutable {
    std::this_thread::sleep_until(next += std::chrono::microseconds(16'667));
    const auto start = Watch::now();
    Loop::Step();
    glFinish();
    return std::chrono::duration<double, std::milli>(Watch::now() - start).count();
  };
  for (int i = 0; i < SETTLING; ++i) run();

  Rectangle& content = *Rectangle::Of(*Scenes::Find<ScrollArea>()->Content->GetObject());
  double longest = 0;
  for (auto _ : state) {
    content.SetPosition(content.GetPosition() + Vector2{0, STEP});
    const double taken = run();
    longest = std::max(longest, taken);
    state.SetIterationTime(taken / 1000);
  }
  state.counters["longest"] = longest;
  Display::Close();
}
BENCHMARK(ScrollWall)->Name("wall/frame")->Unit(benchmark::kMillisecond)->Iterations(600)->UseManualTime();
