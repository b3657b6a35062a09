// Going from screen to screen in the signed-in app, drawn: the frames while a screen opens or closes, and
// how many it takes until one that is returned to shows.
#include <benchmark/benchmark.h>
#include <chrono>
#include <fmt/format.h>

#include "app/launch/ScreenCatalogue.h"
#include "app/ui/navigation/LayoutContainer.h"
#include "app/ui/navigation/Navigator.h"
#include "bench/WindowedApp.h"
#include "engine/ui/Group.h"

using namespace Corvid;

namespace {
bool IsShown(const Ref<SceneObject>& container) {
  const Ref<Group> body = container->GetBelow<Group>();
  return body->IsInteractable() && body->GetOpacity() > 0;
}

struct Measured {
  double Taken;
  std::string Which;
};

// Times the frames of one navigation. The call that begins it counts towards the first frame.
void Measure(std::vector<Measured>& frames, const std::string& name, const std::function<void()>& begin,
             const std::function<void()>& beforeEach) {
  static constexpr int FRAMES = 30;
  const auto start = std::chrono::steady_clock::now();
  begin();
  double call = Milliseconds(std::chrono::steady_clock::now() - start).count();
  for (int frame = 1; frame <= FRAMES; ++frame) {
    beforeEach();
    frames.push_back({RunPacedFrame() + std::exchange(call, 0), fmt::format("frame {} of {}", frame, name)});
  }
}

void Navigate(benchmark::State& state) {
  static constexpr int ROUNDS = 2;
  const WindowedApp app;
  if (!Display::IsOpen()) return state.SkipWithError("there is no display");

  const Ref<NavigationManager> navigation = NavigationManager::Instance();
  const Ref<SceneObject> home =
      NavigationManager::FindMiddleLayoutContainer(navigation->GetCurrentSceneName())->GetObject();
  const char* const SCREENS[] = {"SetCollection", "Trade", "Settings", "UserCollection", "Mail"};
  std::vector<Measured> frames;
  int mostFramesBack = 0;
  for (auto _ : state) {
    for (int round = 1; round <= ROUNDS; ++round) {
      for (const char* screen : SCREENS) {
        Measure(
            frames, fmt::format("opening {} of {}", round, screen),
            [&] { Navigator::Open(*ScreenCatalogue::Find(screen)); }, [] {});
        int framesBack = 0;
        Measure(
            frames, fmt::format("way back {} from {}", round, screen), [&] { navigation->NavigateBack(); },
            [&] { framesBack += !IsShown(home); });
        mostFramesBack = std::max(mostFramesBack, framesBack);
      }
    }
    std::ranges::sort(frames, {}, &Measured::Taken);
    state.SetIterationTime(frames[frames.size() * 99 / 100].Taken / 1000);
  }
  state.SetLabel("99 of 100 frames; longest: " + frames.back().Which);
  state.counters["median_ms"] = frames[frames.size() / 2].Taken;
  state.counters["longest_ms"] = frames.back().Taken;
  state.counters["frames_back"] = mostFramesBack;
}
}  // namespace

// The reported time is the one that 99 of 100 frames stay within: 8 ms at most. The label names the longest.
BENCHMARK(Navigate)->Name("navigate")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);
