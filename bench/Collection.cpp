// The collection as the user has it: a fling through all 4,000 cards, whose pages and faces come meanwhile.
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/browser/CollectionController.h"
#include "app/collectibles/browser/UserCollectionController.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "app/ui/navigation/Navigator.h"
#include "bench/SignedInApp.h"
#include "engine/draw/Display.h"
#include "engine/scene/Scenes.h"

using namespace Corvid;

namespace {
// In milliseconds. What is left of a sixtieth of a second goes to the server and the workers.
double ShowCollectionFrame() {
  const auto start = std::chrono::steady_clock::now();
  Loop::Step(1.0 / 60);
  glFinish();
  const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - start;
  std::this_thread::sleep_until(start + std::chrono::microseconds(16'667));
  return took.count();
}

Ref<AutoScrollView> OpenAllCards() {
  Navigator::Open(LayoutDefinitions::GetLocalUserCollectionScreen(UserCollectionInitializationData{}));
  while (!Scenes::Find<UserCollectionController>() ||
         Scenes::Find<UserCollectionController>()->GetCollectionMode().empty())
    ShowCollectionFrame();
  Scenes::Find<UserCollectionController>()->UserCollectionControllerBase::Initialize(
      "", ScreenTypes::ALL_COLLECTION);
  const Ref<CollectionController> collection = Scenes::Find<CollectionController>();
  while (collection->GetAllModels().empty()) ShowCollectionFrame();
  for (int frame = 0; frame < 60; ++frame) ShowCollectionFrame();  // until the screen has entered
  return collection->GetObject()->GetBelow<SnapScrollView>()->GetCurrentCell()->Find<AutoScrollView>();
}

// Thrown again and again, at 100 units a frame. Its time is that within which 99 of 100 frames stay: 16 ms at
// most.
void FlingThroughCollection(benchmark::State& state) {
  const SignedInApp app;
  if (!Display::Open("Collection", 540, 1170)) return state.SkipWithError("there is no display");
  const Ref<AutoScrollView> grid = OpenAllCards();
  for (auto _ : state) {
    std::vector<double> frames;
    while (grid->GetScrollPosition() > 0) {
      grid->SetVelocity({0, 6000});
      frames.push_back(ShowCollectionFrame());
    }
    std::ranges::sort(frames);
    state.SetIterationTime(frames[frames.size() * 99 / 100] / 1000);
    state.counters["median"] = frames[frames.size() / 2];
    state.counters["longest"] = frames.back();
    state.counters["cards"] = grid->GetItemCount();
  }
  state.SetLabel("99 of 100 frames");
  Display::Close();
}
BENCHMARK(FlingThroughCollection)
    ->Name("collection")
    ->UseManualTime()
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);
}  // namespace
