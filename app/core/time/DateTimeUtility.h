// DateTimeUtility: the time as the servers have it, whatever the device's clock says.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class DateTimeUtility {
 public:
  static constexpr DateTime Epoch{DateTime::UNIX_EPOCH_TICKS};

  // Does nothing without a time.
  // A difference of less than three seconds to the device's clock counts as none.
  static void SetServerSyncDateTime(std::optional<DateTime> serverTime);
  static DateTime UtcNow();

  static DateTime GetUnixTimeFromSeconds(std::int64_t seconds);
  static DateTime GetExpirationTime(std::int64_t startDate, std::int64_t duration);

  // These three go by the device's clock.
  static DateTime GetLocalExpirationTime(double duration);
  static double GetSecondsSinceEpoch();
  static double GetMillisecondsSinceEpoch();
};

// Calendar fields count as they stand, whatever a date's kind; "now" is the device's UTC.
class DateTimeExtensions {
 public:
  static std::int64_t GetEpochSeconds(DateTime date);

  static TimeSpan TimeUntilNextYearUtc(DateTime date);
  static TimeSpan TimeUntilNextMonthUtc(DateTime date);
  static TimeSpan TimeUntilNextWeekUtc(DateTime date);  // weeks end with Saturday
  static TimeSpan TimeUntilNextDayUtc(DateTime date);
  static TimeSpan TimeUntilNextHourUtc(DateTime date);

  static bool IsSameYear(DateTime a, DateTime b) { return a.Year() == b.Year(); }
  static bool IsSameMonth(DateTime a, DateTime b) { return IsSameYear(a, b) && a.Month() == b.Month(); }
  static bool IsSameDay(DateTime a, DateTime b) { return a.Date() == b.Date(); }
  static bool IsSameYearUtcNow(DateTime date) { return IsSameYear(date, UtcNow()); }
  static bool IsSameMonthUtcNow(DateTime date) { return IsSameMonth(date, UtcNow()); }
  static bool IsSameDayUtcNow(DateTime date) { return IsSameDay(date, UtcNow()); }
};
}  // namespace Corvid
