// WindowedApp: the app in a window, on fresh sample data, signed in and at home.
#pragma once
#include "app/core/startup/StartupManager.h"
#include "app/launch/Launch.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/TransitionManager.h"
#include "bench/PacedFrame.h"
#include "engine/base/PoolWork.h"
#include "engine/device/Http.h"
#include "engine/draw/Display.h"
#include "tests/TestFolder.h"

namespace Corvid {
class WindowedApp {
 public:
  // In a folder of its own, or in the one given.
  explicit WindowedApp(std::filesystem::path folder = {})
      : data(folder.empty() ? std::make_unique<TestFolder>() : nullptr),
        launch(data ? data->Path : std::move(folder), {"quiet"}) {
    if (!Display::Open("Benchmark", 540, 1170)) return;
    launch.StoreSampleSession();
    Launch::Boot();
    while (!StartupManager::IsFinished() || TransitionManager::Instance()->IsCovering()) RunPacedFrame();
    Settle();
  }
  ~WindowedApp() { Display::Close(); }
  WindowedApp(const WindowedApp&) = delete;

  Sandbox::Server& GetSandbox() const { return launch.GetSandbox(); }

  template <class T>
  static const T& Await(const Task<T>& task) {
    while (!task.IsDone()) RunPacedFrame();
    return *task.Peek();
  }

  // Until the screen stands, and for so many frames nothing has been on its way to it. Only what is on its
  // way needs real time.
  static void Settle(int frames = 60) {
    static constexpr std::chrono::milliseconds FOR_WORKERS{2};
    for (int quiet = 0; quiet < frames; ++quiet) {
      Loop::Step(1.0 / 60);
      Loop::Rest(std::chrono::steady_clock::now() + FOR_WORKERS);
      if (!NavigationManager::Instance()->IsNavigating() && Http::CountOpen() == 0 && !IsPoolWorking())
        continue;
      quiet = 0;
      RunPacedFrame();
    }
  }

 private:
  const std::unique_ptr<TestFolder> data;
  const Launch launch;
};
}  // namespace Corvid
