/*
 * Tells the platform's crash reporter who the user is, and passes log messages and exceptions on
 * to it. The identity is set at startup and again with each UserChanged event.
 */
#include "app/services/platform/CrashReportManager.h"

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/profile/ProfileManager.h"
#include "app/services/ServiceUser.h"
#include "app/services/platform/PlatformServices.h"

namespace Corvid {
Task<bool> CrashReportManager::StartupAsync() {
  // Run once directly, since the event only tells of later changes.
  InitializeCrashReporter();
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &CrashReportManager::InitializeCrashReporter);
  co_return true;
}

void CrashReportManager::InitializeCrashReporter() {
  ICrashReporter& reporter = *PlatformServices::Instance()->CrashReporter;
  reporter.SetUserId(GetFanNameForServices());
  // The id is set also when nobody is signed in any more, so that a former user's doesn't stay.
  if (ProfileManager::GetCurrent() || initialized)
    reporter.SetCustomKey("profile id", ProfileManager::GetCurrentId());
  // Set last, so that a first run without a profile writes no "profile id". Later runs write it
  // whether or not there is a profile.
  initialized = true;
}

void CrashReportManager::Log(const std::string& message) {
  // Messages that come before the first setup are dropped, not kept for later.
  if (IsInitialized()) PlatformServices::Instance()->CrashReporter->Log(message);
}

void CrashReportManager::LogException(const std::exception& error) {
  if (IsInitialized()) PlatformServices::Instance()->CrashReporter->LogException(error);
}
}  // namespace Corvid
