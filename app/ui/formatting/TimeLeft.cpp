/*
 * Turns a time span into a translated phrase or a clock reading. Both start from SecondsOf, which
 * rounds up and so can yield 60, and both must carry that 60 on before they choose a format.
 * AsClock hands spans of a day or more to InWords.
 */
#include "app/ui/formatting/TimeLeft.h"

#include <cmath>

#include "app/core/text/TermLookup.h"
#include "engine/base/text/Format.h"

namespace Corvid {
static int SecondsOf(TimeSpan span) {
  return int(std::ceil(span.Seconds() + span.Milliseconds() / 1000.));
}

std::string TimeLeft::InWords(TimeSpan span) {
  int seconds = SecondsOf(span), minutes = span.Minutes(), hours = span.Hours(), days = span.Days();
  // Carries only into a unit that is already in use: 1 min 59.5 s becomes 2 min 0 s, but 59.5 s
  // alone stays 60 seconds.
  const auto carry = [](int& unit, int full, int& next) {
    if (unit != full || next < 1) return;
    unit = 0;
    ++next;
  };
  carry(seconds, 60, minutes);
  carry(minutes, 60, hours);
  carry(hours, 24, days);

  if (days > 7 || (days > 1 && hours == 0)) return TermLookup::Get("Common/X_DAYS", days);
  if (days > 1) return TermLookup::Get("Common/X_DAYS_X_HOURS", days, hours);
  if (days == 1 && hours > 0) return TermLookup::Get("Common/X_DAY_X_HOURS", days, hours);
  // A day without full hours is written as 24 hours, so that its minutes still show.
  if (days == 1) return TermLookup::Get("Common/X_HOURS_X_MIN", 24, minutes);
  if (hours > 0 && minutes == 0) return TermLookup::Get("Common/X_HOURS", hours);
  if (hours > 0) return TermLookup::Get("Common/X_HOURS_X_MIN", hours, minutes);
  if (minutes > 0) return TermLookup::Get("Common/X_MIN_X_SECONDS", minutes, seconds);
  return TermLookup::Get("Common/X_SECONDS", seconds);
}

std::string TimeLeft::AsClock(TimeSpan span, bool alwaysHours, bool alwaysMinutes) {
  if (span.Days() > 0) return InWords(span);
  int seconds = SecondsOf(span), minutes = span.Minutes(), hours = span.Hours();
  // At 59 min 59.5 s the 60 seconds make 60 minutes, and those make 01:00:00.
  minutes += std::exchange(seconds, seconds % 60) / 60;
  hours += std::exchange(minutes, minutes % 60) / 60;
  if (hours > 0 || alwaysHours) return Format("{0:D2}:{1:D2}:{2:D2}", hours, minutes, seconds);
  if (minutes > 0 || alwaysMinutes) return Format("{0:D2}:{1:D2}", minutes, seconds);
  return Format("{0:D2}", seconds);
}
}  // namespace Corvid
