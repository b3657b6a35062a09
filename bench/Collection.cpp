// The collection as the user has it: a fling through 800 of 4,000 cards, whose pages and faces come
// meanwhile.
#include <benchmark/benchmark.h>

#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/collection/CollectionController.h"
#include "app/collectibles/collection/UserCollectionController.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "app/ui/navigation/Navigator.h"
#include "bench/WindowedApp.h"
#include "engine/scene/Scenes.h"

using namespace Corvid;

namespace {
Ref<AutoScrollView> OpenAllCards() {
  Navigator::Open(LayoutDefinitions::GetLocalUserCollectionScreen(UserCollectionInitializationData{}));
  while (!Scenes::Find<UserCollectionController>() ||
         Scenes::Find<UserCollectionController>()->GetCollectionMode().empty())
    RunPacedFrame();
  Scenes::Find<UserCollectionController>()->UserCollectionControllerBase::Initialize(
      "", ScreenTypes::ALL_COLLECTION);
  const Ref<CollectionController> collection = Scenes::Find<CollectionController>();
  while (collection->GetAllModels().empty()) RunPacedFrame();
  WindowedApp::Settle();
  return collection->GetObject()->GetBelow<SnapScrollView>()->GetCurrentCell()->Find<AutoScrollView>();
}

// Throws the collection again and again, at 100 units a frame. The reported time is the one that 99 of 100
// frames stay within, and is to be 8 ms at most.
void FlingThroughCollection(benchmark::State& state) {
  static constexpr double SHARE_LEFT = 0.8;
  const WindowedApp app;
  if (!Display::IsOpen()) return state.SkipWithError("there is no display");
  const Ref<AutoScrollView> grid = OpenAllCards();
  for (auto _ : state) {
    std::vector<double> frames;
    while (grid->GetScrollPosition() > SHARE_LEFT) {
      grid->SetVelocity({0, 6000});
      frames.push_back(RunPacedFrame());
    }
    std::ranges::sort(frames);
    state.SetIterationTime(frames[frames.size() * 99 / 100] / 1000);
    state.counters["median"] = frames[frames.size() / 2];
    state.counters["longest"] = frames.back();
    state.counters["cards"] = grid->GetItemCount();
  }
  state.SetLabel("99 of 100 frames");
}
BENCHMARK(FlingThroughCollection)
    ->Name("collection")
    ->UseManualTime()
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);
}  // namespace
