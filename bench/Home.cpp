// Coming home, drawn: how long it takes until the last section is filled, its pictures being cached, and the
// frames on the way.
#include <benchmark/benchmark.h>

#include "bench/HomePage.h"
#include "bench/WindowedApp.h"

using namespace Corvid;

namespace {
void Home(benchmark::State& state) {
  static constexpr int ROUNDS = 10;
  const WindowedApp app;
  if (!Display::IsOpen()) return state.SkipWithError("there is no display");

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
}
}  // namespace

BENCHMARK(Home)->Name("home")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);
