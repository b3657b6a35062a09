// Memory: what the app takes at home, and there again after a hundred cards were looked at on their own
// pages.
#include <benchmark/benchmark.h>
#include <csignal>

#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/detail/CollectibleDetailController.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "app/ui/navigation/Navigator.h"
#include "bench/Start.h"
#include "bench/WindowedApp.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"

using namespace Corvid;

static Ref<SnapScrollView> OpenOwnCards() {
  CollectibleFindRequest query;
  query.Mode = CollectionMode::MY_CARDS;
  Navigator::Open(LayoutDefinitions::GetLocalUserCollectibleDetailScreen(
      CollectibleDetailInitializationData{.Filter = query}));
  Ref<CollectibleDetailController> page;
  while (!(page = Scenes::Find<CollectibleDetailController>()) || !page->GetActiveCard()) RunPacedFrame();
  return page->GetObject()
      ->GetAbove<Canvas>(Inactive::Too)
      ->GetObject()
      ->GetBelow<SnapScrollView>(Inactive::Too);
}

bool LookAtHundredCards(const std::filesystem::path& data) {
  static constexpr int CARDS = 100, QUIET_FRAMES = 4, FRAMES_A_STEP = 7;
  const WindowedApp app(data);
  if (!Display::IsOpen() || raise(SIGSTOP) != 0) return false;
  const Ref<SnapScrollView> cards = OpenOwnCards();
  for (int card = 0; card < CARDS; ++card) {
    app.Settle(QUIET_FRAMES);
    cards->IncrementIndex();
    for (int frame = 0; frame < FRAMES_A_STEP; ++frame) Loop::Step(1.0 / 30);
  }
  NavigationManager::Instance()->NavigateBack();
  app.Settle();
  for (int step = 0; step < 150; ++step) Loop::Step(0.1);  // what it needs no more it gives back at rest
  return raise(SIGSTOP) == 0;
}

// The reported time is that of the whole walk through the cards.
static void Memory(benchmark::State& state) {
  const TestFolder data;
  for (auto _ : state) {
    OwnProcess app("--hundred-cards", data.Path);
    if (!app.AwaitStop()) return state.SkipWithError("the app doesn't start");
    state.counters["home_MB"] = app.GetMegabytes();
    app.GoOn();
    if (!app.AwaitStop()) return state.SkipWithError("the walk ended early");
    state.counters["after_MB"] = app.GetMegabytes();
  }
}
BENCHMARK(Memory)->Name("memory/100_cards")->Unit(benchmark::kSecond)->UseRealTime()->Iterations(1);
