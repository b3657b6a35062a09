/*
 * Logs the duration of a successful operation, in debug mode only, with the time after the answer
 * shown apart if it is worth telling.
 */
#include "app/contests/ContestReply.h"

#include "app/core/log/AppLog.h"
#include "app/core/log/DebugManager.h"
#include "engine/base/text/Format.h"

namespace Corvid {
void ContestOperation::LogSuccessResult() const {
  static constexpr double WORTH_TELLING = 0.001;  // seconds
  if (!DebugManager::IsDebugMode()) return;
  // Without a call of Make there is no responseTime, so the second part is 0 and only the total is
  // logged.
  const double now = RealTime(), answered = responseTime.value_or(now);
  AppLog::Log(now - answered < WORTH_TELLING
                  ? Format("ContestsService successfully executed {0} ({1:0.000}sec.)", name, now - startTime)
                  : Format("ContestsService successfully executed {0} ({1:0.000}sec. + {2:0.000}sec.)", name,
                           answered - startTime, now - answered));
}
}  // namespace Corvid
