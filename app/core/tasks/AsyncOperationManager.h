// AsyncOperationManager: works on the pool and calls back on the main thread, for callers that can't await.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Queue.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class AsyncOperationManager : public StartupSingleton<AsyncOperationManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override { co_return true; }

  // When the work throws, the callback gets the type's default value.
  template <class T>
  static void AsyncRun(std::function<T()> workFunc, std::function<void(T)> completedCb) {
    Forget(AsyncOperation(std::move(workFunc), std::move(completedCb)));
  }

 private:
  template <class T>
  static Task<> AsyncOperation(std::function<T()> workToBeDone, std::function<void(T)> runWhenDone) {
    T payload{};
    try {
      payload = co_await Background(std::move(workToBeDone));
    } catch (const std::exception& error) {
      Log(LogLevel::Warning, std::string("Work in the background failed: ") + error.what());
    }
    if (runWhenDone) runWhenDone(std::move(payload));
  }
};
}  // namespace Corvid
