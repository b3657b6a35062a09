// CrashReportManager: hands messages and caught exceptions to the platform's crash reporter, under the name
// of whoever is signed in. Until the reporter knows a user it drops both.
#pragma once
#include <exception>

#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class CrashReportManager final : public StartupSingleton<CrashReportManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;
  void InitializeCrashReporter();

  static void Log(const std::string& message);
  static void LogException(const std::exception& error);

 private:
  static bool IsInitialized() { return Instance() && Instance()->initialized; }

  bool initialized = false;
};
}  // namespace Corvid
