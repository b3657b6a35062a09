// The collectors' timeline as the user has it: a fling through 90 posts, most of them with cards.
// Their pictures have come before.
#include <benchmark/benchmark.h>

#include "app/routes/LayoutDefinitions.h"
#include "app/social/timeline/posts/CollectorTimelinePostView.h"
#include "app/ui/lists/scroll/RecycleScrollView.h"
#include "app/ui/navigation/Navigator.h"
#include "bench/WindowedApp.h"
#include "engine/scene/Scenes.h"

using namespace Corvid;

namespace {
constexpr int POSTS = 90, FIRST_SCREENS = 45;

Ref<RecycleScrollView> OpenTimeline() {
  Navigator::Open(LayoutDefinitions::GetCollectorTimelinePostsScreen());
  while (!Scenes::Find<CollectorTimelinePostView>()) RunPacedFrame();
  WindowedApp::Settle();
  return Scenes::Find<CollectorTimelinePostView>()->GetObject()->GetAbove<RecycleScrollView>();
}

int CountCells(const Ref<RecycleScrollView>& list) {
  return int(list->GetObject()->GetAllBelow<RecycleScrollCell>(Inactive::Too).size());
}

// One fling from the top to the last post, at 100 units a frame.
struct TimelineFling {
  std::vector<double> Frames;
  int NewCells = 0;  // after the first screens

  explicit TimelineFling(const Ref<RecycleScrollView>& list) {
    int cells = 0;
    while (list->GetVisibleItemIndices()->Last < POSTS) {
      list->SetVelocity({0, 6000});
      Frames.push_back(RunPacedFrame());
      if (list->GetVisibleItemIndices()->First < FIRST_SCREENS) cells = CountCells(list);
    }
    NewCells = CountCells(list) - cells;
    std::ranges::sort(Frames);
  }
};

// The reported time is the one that 99 of 100 frames stay within, and is to be 8 ms at most.
void FlingThroughTimeline(benchmark::State& state) {
  const WindowedApp app;
  if (!Display::IsOpen()) return state.SkipWithError("there is no display");
  const Ref<RecycleScrollView> list = OpenTimeline();
  const TimelineFling first(list);  // brings the pictures
  for (auto _ : state) {
    list->Init(true, true);
    const TimelineFling fling(list);
    state.SetIterationTime(fling.Frames[fling.Frames.size() * 99 / 100] / 1000);
    state.counters["median"] = fling.Frames[fling.Frames.size() / 2];
    state.counters["longest"] = fling.Frames.back();
    state.counters["newCells"] = fling.NewCells;
  }
  state.SetLabel("99 of 100 frames");
}
BENCHMARK(FlingThroughTimeline)
    ->Name("timeline")
    ->UseManualTime()
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);
}  // namespace
