// JustNow: what a call that begins now will have made isn't older than this, by the server's clock. For
// whoever looks for it after the answer was lost: see WasDone.
#pragma once
#include "app/core/time/DateTimeUtility.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
inline DateTime JustNow() {
  static constexpr double LARGEST_DIFFERENCE = 3;  // seconds, between the two clocks
  return DateTimeUtility::UtcNow() - TimeSpan::FromSeconds(LARGEST_DIFFERENCE);
}
}  // namespace Corvid
