/*
 * Measures a call from construction to Stop, and what follows from Stop to Log, and writes both in
 * one line.
 */
#include "app/social/CallTiming.h"

#include "app/core/log/AppLog.h"
#include "app/core/log/DebugManager.h"
#include "engine/base/Time.h"

namespace Corvid {
constexpr double NOTABLE_SECONDS = 0.001;

// Only the pointers are kept, so both texts must outlive the timing. Without Stop the call counts
// as 0 seconds.
CallTiming::CallTiming(const char* service, const char* operation)
    : service(service), operation(operation), began(RealTime()), answered(began) {}

void CallTiming::Stop() {
  answered = RealTime();
}

void CallTiming::Log() const {
  if (!DebugManager::IsDebugMode()) return;
  const double after = RealTime() - answered;
  // An answer after 0.25 seconds and a Log 0.1 later give (0.250sec. + 0.100sec.).
  const std::string rest = after < NOTABLE_SECONDS ? "" : fmt::format(" + {:.3f}sec.", after);
  AppLog::Log(
      fmt::format("{} successfully executed {} ({:.3f}sec.{})", service, operation, answered - began, rest));
}
}  // namespace Corvid
