// SignedInApp: the app on fresh sample data, started as the sample user.
#pragma once
#include <chrono>
#include <thread>

#include "app/core/startup/StartupManager.h"
#include "app/launch/Launch.h"
#include "engine/scene/Loop.h"
#include "tests/TestFolder.h"

namespace Corvid {
class SignedInApp {
 public:
  SignedInApp() {
    launch.StoreSampleSession();
    Launch::Boot();
    while (!StartupManager::IsFinished()) Step();
    // The frames of the start-up don't count.
    LongestFrame = 0;
  }

  // Runs frames until the task is done. The answer is a reference to what the task holds, so keep
  // the task for as long as it is used.
  template <class T>
  const T& Await(const Task<T>& task) {
    while (!task.IsDone()) Step();
    return *task.Peek();
  }

  Sandbox::Server& GetSandbox() const { return launch.GetSandbox(); }

  double LongestFrame = 0;  // milliseconds

 private:
  void Step() {
    const auto begun = std::chrono::steady_clock::now();
    Loop::Step(1.0 / 60);
    const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - begun;
    LongestFrame = std::max(LongestFrame, took.count());
    // Leaves time to other threads, after the frame was measured.
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }

  // Must stay before `launch`, which is made from its path and has to go first.
  const TestFolder data;
  const Launch launch{data.Path, {"quiet"}};
};
}  // namespace Corvid
