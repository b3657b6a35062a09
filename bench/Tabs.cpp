// The tab bar: the frames in which each of its screens opens, as its buttons are pressed one after the other.
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "app/home/NavMenuView.h"
#include "bench/WindowedApp.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/controls/Button.h"

using namespace Corvid;

namespace {
struct TabFrame {
  double Taken;
  std::string Which;
};

// Times the frames after a press on a tab. The press counts towards the first of them.
void OpenTab(std::vector<TabFrame>& frames, const std::string& name, const Ref<Button>& button) {
  static constexpr int FRAMES = 60;  // until it has entered and is filled
  const auto start = std::chrono::steady_clock::now();
  button->Press();
  double press = Milliseconds(std::chrono::steady_clock::now() - start).count();
  for (int frame = 1; frame <= FRAMES; ++frame)
    frames.push_back({RunPacedFrame() + std::exchange(press, 0), fmt::format("frame {} of {}", frame, name)});
}

// The reported time is the one that 99 of 100 frames stay within: 8 ms at most. The label names the longest.
void Tabs(benchmark::State& state) {
  static constexpr int ROUNDS = 2;
  const WindowedApp app;
  if (!Display::IsOpen()) return state.SkipWithError("there is no display");
  const Ref<NavMenuView> menu = Scenes::Find<NavMenuView>();
  std::vector<TabFrame> frames;
  for (auto _ : state) {
    for (int round = 1; round <= ROUNDS; ++round) {
      OpenTab(frames, fmt::format("collection {}", round), menu->collectionButton);
      OpenTab(frames, fmt::format("store {}", round), menu->storeButton);
      OpenTab(frames, fmt::format("trades {}", round), menu->newTradeButton);
      OpenTab(frames, fmt::format("home {}", round), menu->homeButton);
    }
    std::ranges::sort(frames, std::greater(), &TabFrame::Taken);
    state.SetIterationTime(frames[frames.size() / 100].Taken / 1000);
  }
  state.counters["median_ms"] = frames[frames.size() / 2].Taken;
  state.counters["longest_ms"] = frames.front().Taken;
  state.SetLabel("99 of 100 frames; longest: " + frames.front().Which);
}
BENCHMARK(Tabs)->Name("tabs")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);
}  // namespace
