// Coming home, drawn: how long it takes until the last section is filled, its pictures being cached, and the
// frames on the way.
#include <benchmark/benchmark.h>

#include "app/core/startup/StartupManager.h"
#include "app/launch/Launch.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/TransitionManager.h"
#include "bench/HomePage.h"
#include "bench/PacedFrame.h"
#include "engine/draw/Display.h"
#include "tests/TestFolder.h"

using namespace Corvid;

namespace {
void Home(benchmark::State& state) {
  static constexpr int ROUNDS = 20;
  const TestFolder data;
  const Launch launch(data.Path, {"quiet"});
  if (!Display::Open("Home", 540, 1170)) return state.SkipWithError("there is no display");
  launch.StoreSampleSession();
  Launch::Boot();
  while (!StartupManager::IsFinished() || TransitionManager::Instance()->IsCovering()) RunPacedFrame();
  for (int frame = 0; frame < 120; ++frame) RunPacedFrame();

  std::vector<double> frames, fills;
  for (auto _ : state) {
    for (int round = 0; round < ROUNDS; ++round) {
      const auto start = std::chrono::steady_clock::now();
      NavigationManager::Instance()->NavigateHome();
      do frames.push_back(RunPacedFrame());
      while (!IsHomeFilled());
      fills.push_back(Milliseconds(std::chrono::steady_clock::now() - start).count());
    }
    std::ranges::sort(fills);
    std::ranges::sort(frames);
    state.SetIterationTime(fills[fills.size() / 2] / 1000);
  }
  state.counters["longest_ms"] = fills.back();
  state.counters["frame99_ms"] = frames[frames.size() * 99 / 100];
  Display::Close();
}
}  // namespace

BENCHMARK(Home)->Name("home")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);
