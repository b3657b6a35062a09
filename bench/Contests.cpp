// The user's contests: a fling through 60 entries with eight cards each, whose faces have come before.
#include "sandbox/contests/Contests.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "app/contests/joined/JoinedContestView.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/lists/scroll/RecycleScrollView.h"
#include "app/ui/navigation/Navigator.h"
#include "bench/WindowedApp.h"
#include "engine/base/Time.h"
#include "engine/scene/Scenes.h"
#include "sandbox/Server.h"
#include "sandbox/contests/Entries.h"

using namespace Corvid;

namespace {
constexpr int ENTRIES = 60, CARDS_EACH = 8, CARDS_IN_ALL = 60;

// Enters Marlow in many copies of a contest that runs.
void AddEntries(Sandbox::Documents& documents) {
  const std::string edition = "tide";
  auto contest = documents.Get(Sandbox::CONTESTS, edition, "contest-1").value();
  boost::json::array& slots = contest["contest_entry_slots"].as_array();
  slots.clear();
  for (int slot = 1; slot <= CARDS_EACH; ++slot)
    slots.push_back({{"number", slot}, {"filters", boost::json::object()}});
  for (int number = 0; number < ENTRIES; ++number) {
    contest["id"] = fmt::format("bench-{}", number);
    documents.Put(Sandbox::CONTESTS, edition, contest);
    auto entry = Sandbox::NewEntry(fmt::format("bench-entry-{}", number), "profile-1", contest);
    Sandbox::CardsBySlot cards;
    for (int slot = 1; slot <= CARDS_EACH; ++slot)
      cards[slot] = fmt::format("card-{}", 1 + (number * CARDS_EACH + slot) % CARDS_IN_ALL);
    Sandbox::SetLineup(documents, edition, entry, cards, UtcNow());
    documents.Put(Sandbox::CONTEST_INSTANCES, edition, entry);
  }
}

Ref<RecycleScrollView> OpenJoinedContests() {
  Navigator::Open(
      LayoutDefinitions::GetContestsScreen(LayoutDefinitions::ContestsScreenTab::JOINED_CONTESTS));
  while (!Scenes::Find<JoinedContestView>()) RunPacedFrame();
  WindowedApp::Settle();
  return Scenes::Find<JoinedContestView>()->GetObject()->GetAbove<RecycleScrollView>();
}

// Throws the list at 100 units a frame. Answers how long the frames took, the shortest first.
std::vector<double> FlingThroughEntries(const Ref<RecycleScrollView>& list) {
  std::vector<double> frames;
  while (list->GetVisibleItemIndices()->Last < ENTRIES) {
    list->SetVelocity({0, 6000});
    frames.push_back(RunPacedFrame());
  }
  std::ranges::sort(frames);
  return frames;
}

// The reported time is the one that 99 of 100 frames stay within, and is to be 8 ms at most.
void FlingThroughContests(benchmark::State& state) {
  const WindowedApp app;
  app.GetSandbox().Do(AddEntries);
  if (!Display::IsOpen()) return state.SkipWithError("there is no display");
  const Ref<RecycleScrollView> list = OpenJoinedContests();
  FlingThroughEntries(list);  // brings the pages and the faces
  for (auto _ : state) {
    list->Init(true, true);
    const std::vector<double> frames = FlingThroughEntries(list);
    state.SetIterationTime(frames[frames.size() * 99 / 100] / 1000);
    state.counters["median"] = frames[frames.size() / 2];
    state.counters["longest"] = frames.back();
  }
  state.SetLabel("99 of 100 frames");
}
BENCHMARK(FlingThroughContests)
    ->Name("contests")
    ->UseManualTime()
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);
}  // namespace
