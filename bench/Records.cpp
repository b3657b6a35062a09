// Reading what servers send: a page of 5,000 cards with 12 fields each, on the worker pool.
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "engine/base/Queue.h"
#include "engine/base/records/FieldList.h"
#include "engine/scene/Loop.h"

using namespace Engine;

namespace {
struct Card {
  std::string Id, Name, Player, Team, SetId;
  int Number = 0, Edition = 0, Count = 0;
  double Value = 0;
  bool IsLocked = false;
  std::optional<std::string> Parallel;
  std::vector<std::string> Tags;
};
struct Page {
  std::vector<Card> Cards;
};
}  // namespace

RECORD(Card, FIELD(Id, "id"), FIELD(Name, "name"), FIELD(Player, "player"), FIELD(Team, "team"),
       FIELD(SetId, "set_id"), FIELD(Number, "number"), FIELD(Edition, "edition"), FIELD(Count, "count"),
       FIELD(Value, "value"), FIELD(IsLocked, "is_locked"), FIELD(Parallel, "parallel"), FIELD(Tags, "tags"))
RECORD(Page, FIELD(Cards, "cards"))

static void ReadCards(benchmark::State& state) {
  Page page;
  for (int i = 0; i < 5000; ++i) {
    // Filled by position, so the values must keep the order of Card's members. Card 10 gets Number
    // 10, Count 10 % 7 = 3, Value 2.5 and IsLocked false, as 10 % 3 is 1.
    page.Cards.push_back({fmt::format("card-{}", i),
                          fmt::format("Rookie of the Year {}", i),
                          "Jordan Temple",
                          "Harbour City Herons",
                          "set-2024-base",
                          i,
                          2024,
                          i % 7,
                          i * .25,
                          i % 3 == 0,
                          "gold",
                          {"rookie", "signed"}});
  }
  // Written once before the timed rounds, so that they hold only the reading.
  const std::string text = WriteJson(page);
  for (auto _ : state) {
    // The task refers to `text` without copying it. That works because `text` outlives the loop
    // and each round steps until its own task is done.
    const auto read = Background([&text] { return ReadJson<Page>(text); });
    while (!read.IsDone()) Loop::Step();
    // Compares the number of cards, not their fields.
    if (read.Peek()->value().Cards.size() != page.Cards.size())
      return state.SkipWithError("cards are missing");
  }
  Loop::End();
}
BENCHMARK(ReadCards)->Name("records/5000_cards")->Unit(benchmark::kMillisecond);
