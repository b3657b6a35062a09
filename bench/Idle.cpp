// Screens at rest: how much of a processor's core the whole app takes, the sandbox too, while nobody does a
// thing.
#include <benchmark/benchmark.h>
#include <sys/resource.h>

#include "app/launch/ScreenCatalogue.h"
#include "app/ui/navigation/Navigator.h"
#include "bench/WindowedApp.h"

using namespace Corvid;

namespace {
double GetProcessorSeconds() {
  rusage used{};
  getrusage(RUSAGE_SELF, &used);
  const auto seconds = [](const timeval& time) { return double(time.tv_sec) + double(time.tv_usec) * 1e-6; };
  return seconds(used.ru_utime) + seconds(used.ru_stime);
}

// Its time is that of one second at rest: 10 ms are a hundredth of a core. Home is to stay below 20.
void Idle(benchmark::State& state, const char* screen) {
  static constexpr int SECONDS = 5;
  const WindowedApp app;
  if (!Display::IsOpen()) return state.SkipWithError("there is no display");
  Navigator::Open(*ScreenCatalogue::Find(screen));
  app.Settle();
  for (auto _ : state) {
    const double before = GetProcessorSeconds();
    for (int frame = 0; frame < SECONDS * 60; ++frame) RunPacedFrame();
    state.SetIterationTime((GetProcessorSeconds() - before) / SECONDS);
  }
}
BENCHMARK_CAPTURE(Idle, home, "HomeMenu")
    ->Name("idle/home")
    ->Unit(benchmark::kMillisecond)
    ->UseManualTime()
    ->Iterations(1);
BENCHMARK_CAPTURE(Idle, collection, "UserCollection")
    ->Name("idle/collection")
    ->Unit(benchmark::kMillisecond)
    ->UseManualTime()
    ->Iterations(1);
}  // namespace
