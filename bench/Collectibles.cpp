// The store of cards: all 4,000 of an edition in one query, filtered and sorted by the sandbox, until their
// models stand; and a card by its id, from a cache of a few and of all.
#include <benchmark/benchmark.h>

#include "app/collectibles/binder/CollectibleCache.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "bench/BytesInUse.h"
#include "bench/SignedInApp.h"

using namespace Corvid;

namespace {
constexpr int ALL_CARDS = 4000;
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
    ->Iterations(5);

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
