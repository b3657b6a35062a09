// TimeLeft: how countdowns write their time. A second that has begun counts as whole. For "2d 4h" see
// UIUtility::FormatTimeDisplay.
#pragma once
#include "app/Corvid.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
class TimeLeft {
 public:
  // Reads "2 days 3 h", with the two largest units at most.
  static std::string InWords(TimeSpan span);
  // Reads 02:44:10, without hours or minutes when they are zero and needn't be there. From a day on in words.
  static std::string AsClock(TimeSpan span, bool alwaysHours, bool alwaysMinutes);
};
}  // namespace Corvid
