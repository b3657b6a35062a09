// Three packs of six cards, drawn and tapped through at a user's pace: how long its frames take, and what
// memory is left behind.
#include <benchmark/benchmark.h>

#include "app/rewards/celebration/RedemptionCelebrationManager.h"
#include "app/samples/SampleRewards.h"
#include "bench/BytesInUse.h"
#include "bench/WindowedApp.h"
#include "engine/ui/input/Pointer.h"

using namespace Corvid;

namespace {
SampleRewards ThreePacks() {
  SampleRewards rewards;
  for (int pack = 0; pack < 3; ++pack) {
    rewards.Containers.push_back({.Key = "pack", .Picture = "pack-1", .Material = "foil"});
    for (int card = 1; card <= 6; ++card)
      rewards.Containers.back().Cards.push_back("card-" + std::to_string(6 * pack + card));
  }
  return rewards;
}

// Taps through a celebration twice a second, and answers how many milliseconds each frame took.
std::vector<double> TapThrough(const RedemptionCelebrationData& data, size_t framesASecond) {
  static constexpr Vector2 NEXT_BUTTON{270, 84};
  const size_t framesATap = framesASecond / 2;
  std::vector<double> frames;
  for (const Task<bool> played = RedemptionCelebrationManager::Instance()->PlayAsync(data);
       !played.IsDone();) {
    if (frames.size() % framesATap == framesATap - 1) Pointer::Tap(NEXT_BUTTON);
    frames.push_back(RunPacedFrame(1.0 / framesASecond));
  }
  return frames;
}

void Celebrate(benchmark::State& state) {
  const WindowedApp app;
  if (!Display::IsOpen()) return state.SkipWithError("there is no display");
  const RedemptionCelebrationData data = app.Await(SampleRewards::Fetch(ThreePacks()));
  std::vector<double> frames = TapThrough(data, 60);  // it also fills the pools and the caches, which stay
  const double before = BytesInUse();
  TapThrough(data, 10);
  state.counters["kept_mb"] = (BytesInUse() - before) / 1e6;

  std::ranges::sort(frames);
  for (auto _ : state) state.SetIterationTime(frames[frames.size() * 99 / 100] / 1000);
  state.counters["median_ms"] = frames[frames.size() / 2];
  state.counters["longest_ms"] = frames.back();
}
}  // namespace

// The reported time is the one that 99 of 100 frames stay within. It is to be below 8 ms.
BENCHMARK(Celebrate)->Name("celebrate")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);
