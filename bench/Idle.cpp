// Screens at rest: how much of a processor's core the whole app takes, the sandbox too, while nobody does a
// thing.
#include <benchmark/benchmark.h>
#include <sys/resource.h>

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/launch/ScreenCatalogue.h"
#include "app/routes/LayoutDefinitions.h"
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

Task<> QuitAfter(double seconds) {
  co_await Delay(seconds, Clock::Real);
  Loop::Quit();
}

// The app runs as it does in the hand, where its loop sleeps between frames.
void Rest(double seconds) {
  Forget(QuitAfter(seconds));
  Loop::Run();
}

// Lets the app's clocks run, as fast as it can.
void PassTime(double seconds) {
  static constexpr double STEP = 0.1;
  for (double passed = 0; passed < seconds; passed += STEP) Loop::Step(STEP);
}

// The page of a card without effects.
LayoutTemplateData PlainCard() {
  const auto cards = WindowedApp::Await(
      CollectibleManager::Instance()->GetGroupedCollectiblesByIdAsync({"card-1"}, "bench"));
  return LayoutDefinitions::GetLocalUserCollectibleDetailScreen(
      CollectibleDetailInitializationData{.CollectibleList = {cards->at("card-1")}});
}

// Measures what the tab bar's screens and a card's page take at rest, in hundredths of a core.
void Idle(benchmark::State& state) {
  static constexpr double MEASURED = 3;
  struct Shown {
    const char *Name, *Screen;
    double SecondsUntilStill;
  };
  // A screen isn't still at once: the sound device stays open for a while, memory is given back, and a card
  // sways.
  static constexpr Shown SCREENS[] = {{"home", "HomeMenu", 11},
                                      {"collection", "UserCollection", 2},
                                      {"store", "Store", 11},
                                      {"trades", "Trade", 11},
                                      {"card", "", 12}};
  const WindowedApp app;
  if (!Display::IsOpen()) return state.SkipWithError("there is no display");
  double most = 0;
  for (auto _ : state) {
    for (const Shown& shown : SCREENS) {
      Navigator::Open(*shown.Screen ? *ScreenCatalogue::Find(shown.Screen) : PlainCard());
      app.Settle();
      PassTime(shown.SecondsUntilStill);
      Rest(1);
      const double before = GetProcessorSeconds();
      Rest(MEASURED);
      const double share = (GetProcessorSeconds() - before) / MEASURED;
      state.counters[shown.Name] = 100 * share;
      most = std::max(most, share);
    }
    state.SetIterationTime(most);
  }
  state.SetLabel("% of a core");
}
}  // namespace

// The reported time is what the busiest screen takes of a second.
BENCHMARK(Idle)->Name("idle")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);
