/*
 * Takes the time from DateTimeUtility, and keeps a server time of its own just to decide when to
 * raise Changed.
 */
#include "app/core/time/DateTimeProvider.h"

#include "app/core/time/DateTimeUtility.h"

namespace Corvid {
DateTime DateTimeProvider::UtcNow() const {
  return DateTimeUtility::UtcNow();
}

void DateTimeProvider::UpdateServerUtc(DateTime utc, double realTime) {
  const DateTime expected = serverUtc + TimeSpan::FromSeconds(realTime - serverUtcUpdateTime);
  const double lag = (expected - utc).TotalSeconds();
  // Ten seconds after 12:00:00, a reported 12:00:05 lags by 5 and is dropped, while 12:00:11 is
  // ahead and gets stored. The first report is stored whatever its lag.
  if (isServerUtcInitialized && lag >= 0 && lag <= MaxServerUtcDelay) return;
  serverUtc = utc;
  serverUtcUpdateTime = realTime;
  isServerUtcInitialized = true;
  Changed.Raise();
}
}  // namespace Corvid
