// Server access: many small calls over real HTTP, and pictures from the disk cache, with the slowest frame
// meanwhile.
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "app/core/config/URLs.h"
#include "app/core/log/AppLog.h"
#include "app/launch/Launch.h"
#include "app/net/pictures/DiskCacheManager.h"
#include "app/net/pictures/MemoryCacheManager.h"
#include "app/net/pictures/TextureManager.h"
#include "app/profile/ProfileService.h"
#include "engine/device/Files.h"
#include "engine/scene/Loop.h"
#include "tests/TestFolder.h"

namespace Corvid {
namespace {
using Milliseconds = std::chrono::duration<double, std::milli>;

Milliseconds Read(clockid_t clock) {
  timespec now{};
  ::clock_gettime(clock, &now);
  return std::chrono::seconds(now.tv_sec) + std::chrono::nanoseconds(now.tv_nsec);
}

void KeepMost(benchmark::Counter& most, Milliseconds time) {
  most.value = std::max(most.value, time.count());
}

// Frames follow each other without waiting for a screen, so that the time is nearly all work. The busiest
// frame leaves out the time that the machine gave to others.
void RunFrames(benchmark::State& state, const std::function<void()>& begin,
               const std::function<bool()>& isDone) {
  Milliseconds last = Read(CLOCK_MONOTONIC);
  do {
    const Milliseconds begun = Read(CLOCK_MONOTONIC), worked = Read(CLOCK_THREAD_CPUTIME_ID);
    begin();
    Loop::Step((begun - std::exchange(last, begun)).count() / 1000);  // a clock that ran ahead would give up
    KeepMost(state.counters["slowest_frame_ms"], Read(CLOCK_MONOTONIC) - begun);
    KeepMost(state.counters["busiest_frame_ms"], Read(CLOCK_THREAD_CPUTIME_ID) - worked);
    std::this_thread::sleep_for(std::chrono::microseconds(200));
  } while (!isDone());
}

// Runs so many tasks, at most `atOnce` at a time. False when one of them fails.
template <class Begin, class IsGood>
bool RunAll(benchmark::State& state, int count, int atOnce, Begin begin, IsGood isGood) {
  std::vector<decltype(begin(0))> running;
  int begun = 0;
  bool areGood = true;
  RunFrames(
      state,
      [&] {
        while (begun < count && std::ssize(running) < atOnce) running.push_back(begin(begun++));
      },
      [&] {
        std::erase_if(running, [&](const auto& task) {
          if (task.IsDone()) areGood &= task.Peek() && isGood(*task.Peek());
          return task.IsDone();
        });
        return begun == count && running.empty();
      });
  return areGood;
}

void SmallCalls(benchmark::State& state) {
  const TestFolder data;
  const Launch launch(data.Path);
  launch.StoreSampleSession();
  const auto fetch = [](int) { return ProfileService::Instance()->FetchProfile("profile-1"); };
  const auto hasCome = [](const auto& profile) { return bool(profile); };
  // The first call is measured apart, since it also stores the session and opens the network.
  RunAll(state, 1, 1, fetch, hasCome);
  state.counters = {{"first_call_frame_ms", state.counters["slowest_frame_ms"]}};
  for (auto _ : state)
    if (!RunAll(state, 1000, 32, fetch, hasCome)) return state.SkipWithError("a call failed");
}
BENCHMARK(SmallCalls)->Name("server/1000_calls")->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(3);

void StoredPictures(benchmark::State& state) {
  static constexpr int COUNT = 200;
  const TestFolder data;
  const Launch launch(data.Path);
  AppLog::SetLevel({AppLog::LogLevels::Error, AppLog::LogLevels::Exception});  // emptying a cache warns
  Forget(TextureManager::Create()->StartupAsync());
  const auto fetch = [](int number) {
    return TextureManager::Instance()->FetchTextureAsync(
        fmt::format("{}?width=328&copy={}", URLs::GetEntityImageUrl("marrin-4_head.jpg"), number));
  };
  const auto fetchAll = [&] {
    return RunAll(state, COUNT, COUNT, fetch,
                  [](const FetchedTexture& fetched) { return bool(fetched.Texture); });
  };
  if (!fetchAll()) return state.SkipWithError("a picture didn't come");
  RunFrames(state, [] {}, [] { return Files::List(DiskCacheManager::ImageCacheFolder).size() == COUNT; });
  state.counters.clear();
  for (auto _ : state) {
    state.PauseTiming();
    MemoryCacheManager::Instance()->Clear(1);
    state.ResumeTiming();
    fetchAll();
  }
}
BENCHMARK(StoredPictures)
    ->Name("server/200_stored_pictures")
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime()
    ->Iterations(3);
}  // namespace
}  // namespace Corvid
