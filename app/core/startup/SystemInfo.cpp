/*
 * Starts one registered system, keeps the result and decides whether a later try takes it up
 * again. StartupManager asks IsDue before each try and then runs StartupAsync, which logs around
 * OnStartupAsync. Exceptions caught there become a false result, so that one failing system
 * doesn't end the try for the others.
 */
#include "app/core/startup/SystemInfo.h"

#include "app/core/log/AppLog.h"
#include "app/core/startup/StartupManager.h"
#include "app/core/time/ExtendedTime.h"
#include "engine/device/Phone.h"

namespace Corvid {
bool SystemInfo::IsEnabled() const {
  // An unset answer is unequal to false, so a system that can't tell yet counts as enabled.
  return !System || System->IsEnabled() != false;
}

bool SystemInfo::IsDue(int step, int attempt) const {
  if (!IsEnabled() || Result == true) return false;
  // A system that was never started is due whatever its type. Below only failures are left: a
  // SIGNIFICANT one sits out attempt 1 and returns at attempt 2.
  if (!Result) return true;
  if (StartupType == SystemStartupType::DESIRABLE) return Step == step;
  if (StartupType == SystemStartupType::SIGNIFICANT) return attempt > 1;
  return StartupType != SystemStartupType::MINOR;
}

Task<> SystemInfo::StartupAsync() {
  const double startTime = ExtendedTime::GetRealtimeSinceStartupTMP();
  const bool tryingAgain = Result.has_value();
  StartupManager::Log(fmt::format(
      "{}{} at={:.3f}", tryingAgain ? "STARTING AGAIN system of type=" : "STARTING system of type=", Name,
      startTime));
  Result = co_await OnStartupAsync();
  const double now = ExtendedTime::GetRealtimeSinceStartupTMP(), elapsed = now - startTime;
  if (*Result)
    StartupManager::Log(
        fmt::format("STARTED system of type={} at={:.3f} elapsed={:.3f}", Name, now, elapsed));
  else if (!IsEnabled())
    StartupManager::Log("NO NEED to start system of type=" + Name);
  else if (!Phone::IsQuitting())
    StartupManager::LogError(fmt::format(
        "{}{} elapsed={:.3f}",
        tryingAgain ? "FAILED AGAIN to start system of type=" : "FAILED to start system of type=", Name,
        elapsed));
}

Task<bool> SystemInfo::OnStartupAsync() {
  try {
    // A maker that gave null is asked again at the next start.
    if (!System && Make) System = Make();
    if (System) co_return co_await System->StartupAsync().Or(false);
  } catch (const std::exception& error) {
    AppLog::LogException(error);
  } catch (const QuietEnd& end) {
    AppLog::LogException(fmt::format("{} touched an absent {}", Name, end.Missing));
  }
  co_return false;
}
}  // namespace Corvid
