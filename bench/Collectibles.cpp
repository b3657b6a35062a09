// The store of cards: all 4,000 of an edition in one query, filtered and sorted by the sandbox, until their
// models stand; and a card by its id, from a cache of a few and of all.
#include <benchmark/benchmark.h>
#include <chrono>
#include <malloc.h>
#include <thread>

#include "app/collectibles/binder/CollectibleCache.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/Launch.h"
#include "app/core/startup/StartupManager.h"
#include "engine/scene/Loop.h"
#include "tests/TestFolder.h"

using namespace Corvid;

namespace {
constexpr int ALL_CARDS = 4000;

class SignedInApp {
 public:
  SignedInApp() {
    launch.StoreSampleSession();
    Launch::Boot();
    while (!StartupManager::IsFinished()) Step();
    LongestFrame = 0;
  }

  template <class T>
  const T& Await(const Task<T>& task) {
    while (!task.IsDone()) Step();
    return *task.Peek();
  }

  double LongestFrame = 0;  // milliseconds

 private:
  void Step() {
    const auto begun = std::chrono::steady_clock::now();
    Loop::Step(1.0 / 60);
    const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - begun;
    LongestFrame = std::max(LongestFrame, took.count());
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }

  const TestFolder data;
  const Launch launch{data.Path, {"quiet"}};
};

double BytesInUse() {
  const auto heap = mallinfo2();
  return double(heap.uordblks + heap.hblkhd);
}
}  // namespace

static void QueryAllCards(benchmark::State& state) {
  SignedInApp app;
  CollectibleFindRequest request;
  request.Mode = "all";
  request.PageCount = ALL_CARDS;
  request.AddGreaterThanFilter("year", 2000);
  request.AddSort("parallel", false);
  request.AddSort("name", true);
  for (auto _ : state) {
    auto query = CollectibleManager::Instance()->GetCollectiblesAsync(request);
    const auto& cards = app.Await(query);
    if (!cards || cards->size() != ALL_CARDS) return state.SkipWithError("cards are missing");
    state.PauseTiming();
    const double withCards = BytesInUse();
    query = {};
    state.counters["bytes_a_card"] = (withCards - BytesInUse()) / ALL_CARDS;
    state.ResumeTiming();
  }
  state.counters["longest_frame_ms"] = app.LongestFrame;
}
BENCHMARK(QueryAllCards)
    ->Name("collectibles/query_4000")
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime()
    ->Iterations(10);

static void FindCachedCard(benchmark::State& state) {
  SignedInApp app;
  std::vector<std::string> ids;
  for (int card = 1; card <= state.range(0); ++card) ids.push_back("card-" + std::to_string(card));
  app.Await(CollectibleManager::Instance()->GetGroupedCollectiblesByIdAsync(ids, "bench"));
  const auto cache = CollectibleManager::Instance()->GetCache("bench");
  size_t next = 0;
  for (auto _ : state) benchmark::DoNotOptimize(cache->Get(ids[next++ % ids.size()])->GetParallel());
}
BENCHMARK(FindCachedCard)->Name("collectibles/by_id")->Arg(40)->Arg(ALL_CARDS)->Iterations(1'000'000);
