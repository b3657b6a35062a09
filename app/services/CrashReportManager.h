// CrashReportManager: keeps a trail of what the app did last, and files it with each caught exception. Before
// it has started it drops both.
#pragma once
#include <deque>
#include <exception>

#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class CrashReportManager final : public StartupSingleton<CrashReportManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;

  static void Log(std::string message);
  static void LogException(const std::exception& error);

 private:
  std::deque<std::string> trail;
};
}  // namespace Corvid
