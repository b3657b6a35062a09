// The start-up systems that have nothing to do on this platform, and hold their places for those where they
// have.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"
#include "engine/scene/Component.h"

namespace Corvid {
// Stands for the question whether the user may be tracked.
class AppTrackingTransparencyManager final : public StartupSingleton<AppTrackingTransparencyManager>,
                                             public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override { co_return true; }
};

// Stands for a reporter of exceptions that nobody handles. Here the logger writes them: see CrashLog.
class CorvidExceptionReporter final : public SceneSingleton<CorvidExceptionReporter>,
                                      public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override { co_return true; }
};
}  // namespace Corvid
