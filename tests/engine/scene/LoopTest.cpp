// The loop as a window runs it: frames come while something moves, and otherwise when something is due.
#include <gmock/gmock.h>
#include <thread>

#include "engine/base/Changes.h"
#include "engine/base/Task.h"
#include "engine/base/Time.h"
#include "engine/scene/Loop.h"

using namespace Engine;

namespace {
std::vector<double> sleeps;  // seconds

// Runs the loop for a second, and answers how often it slept.
int RunForASecond() {
  sleeps.clear();
  Loop::SleepBy([](std::chrono::steady_clock::time_point end) {
    sleeps.push_back(std::chrono::duration<double>(end - std::chrono::steady_clock::now()).count());
    std::this_thread::sleep_until(end);
  });
  const double end = RealTime() + 1;
  const auto quitting = [](double end) -> Task<> {
    co_await Until([end] { return RealTime() >= end; });
    Loop::Quit();
  }(end);
  Loop::Run();
  return int(sleeps.size());
}

Task<> KeepMoving(bool byChanges) {
  for (;;) {
    if (byChanges) ++changeCount;
    co_await (byChanges ? Until([frame = FrameNumber()] { return FrameNumber() != frame; }) : NextFrame());
  }
}
}  // namespace

TEST(LoopTest, SleepsOnlyWhileNothingMovesAndNobodyWaitsForAFrame) {
  for (const bool byChanges : {true, false}) {
    Task<> moving = KeepMoving(byChanges);
    EXPECT_EQ(RunForASecond(), 0);
    moving.Stop();
  }
  EXPECT_GT(RunForASecond(), 0);

  Task<> ticking = []() -> Task<> {
    for (;;) co_await Delay(0.04, Clock::Real);
  }();
  RunForASecond();
  EXPECT_THAT(sleeps, testing::Each(testing::Lt(0.05))) << "it sleeps beyond what is due";
  ticking.Stop();

  Task<> counting = []() -> Task<> {
    for (;;) {
      ++changeCount;
      co_await Delay(0.7, Clock::Real);
    }
  }();
  EXPECT_GE(RunForASecond(), 3) << "a countdown keeps frames coming";
  counting.Stop();
  Loop::End();
}
