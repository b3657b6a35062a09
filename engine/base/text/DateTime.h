// TimeSpan and DateTime: lengths of time and moments, in ticks of 100 ns. Both saturate instead of
// overflowing.
#pragma once
#include <compare>
#include <cstdint>
#include <limits>

#include "engine/base/math/Number.h"

namespace Engine {
class TimeSpan {
 public:
  static constexpr std::int64_t TICKS_PER_MILLISECOND = 10'000, TICKS_PER_SECOND = 10'000'000,
                                TICKS_PER_MINUTE = 60 * TICKS_PER_SECOND,
                                TICKS_PER_HOUR = 60 * TICKS_PER_MINUTE, TICKS_PER_DAY = 24 * TICKS_PER_HOUR;

  constexpr TimeSpan() = default;
  constexpr explicit TimeSpan(std::int64_t ticks) : ticks(ticks) {}
  static constexpr TimeSpan Least() { return TimeSpan(std::numeric_limits<std::int64_t>::min()); }
  static constexpr TimeSpan Greatest() { return TimeSpan(std::numeric_limits<std::int64_t>::max()); }

  static constexpr TimeSpan FromDays(double days) { return Of(days, TICKS_PER_DAY); }
  static constexpr TimeSpan FromHours(double hours) { return Of(hours, TICKS_PER_HOUR); }
  static constexpr TimeSpan FromMinutes(double minutes) { return Of(minutes, TICKS_PER_MINUTE); }
  static constexpr TimeSpan FromSeconds(double seconds) { return Of(seconds, TICKS_PER_SECOND); }

  constexpr std::int64_t Ticks() const { return ticks; }

  // The parts of the span, all with the sign of the whole: minus 90 minutes are -1 hour and -30 minutes.
  constexpr int Days() const { return int(ticks / TICKS_PER_DAY); }
  constexpr int Hours() const { return int(ticks / TICKS_PER_HOUR % 24); }
  constexpr int Minutes() const { return int(ticks / TICKS_PER_MINUTE % 60); }
  constexpr int Seconds() const { return int(ticks / TICKS_PER_SECOND % 60); }
  constexpr int Milliseconds() const { return int(ticks / TICKS_PER_MILLISECOND % 1000); }

  constexpr double TotalDays() const { return double(ticks) / TICKS_PER_DAY; }
  constexpr double TotalHours() const { return double(ticks) / TICKS_PER_HOUR; }
  constexpr double TotalMinutes() const { return double(ticks) / TICKS_PER_MINUTE; }
  constexpr double TotalSeconds() const { return double(ticks) / TICKS_PER_SECOND; }
  constexpr double TotalMilliseconds() const { return double(ticks) / TICKS_PER_MILLISECOND; }

  constexpr auto operator<=>(const TimeSpan&) const = default;
  constexpr TimeSpan operator-() const { return TimeSpan() - *this; }
  constexpr TimeSpan operator+(TimeSpan other) const {
    std::int64_t sum;
    if (!__builtin_add_overflow(ticks, other.ticks, &sum)) return TimeSpan(sum);
    return ticks < 0 ? Least() : Greatest();
  }
  constexpr TimeSpan operator-(TimeSpan other) const {
    std::int64_t difference;
    if (!__builtin_sub_overflow(ticks, other.ticks, &difference)) return TimeSpan(difference);
    return ticks < 0 ? Least() : Greatest();
  }
  constexpr TimeSpan operator*(double factor) const { return Of(factor, ticks); }

 private:
  static constexpr TimeSpan Of(double count, std::int64_t unit) {
    const double product = count * double(unit);
    if (product >= 9223372036854775807.0) return Greatest();
    if (product <= -9223372036854775808.0) return Least();
    return product == product ? TimeSpan(std::int64_t(product + (product < 0 ? -0.5 : 0.5))) : TimeSpan();
  }

  std::int64_t ticks = 0;
};

enum class TimeKind { None, Utc, Local };
class TimeZone;

class DateTime {
 public:
  static constexpr std::int64_t UNIX_EPOCH_TICKS = 621'355'968'000'000'000,
                                GREATEST_TICKS = 3'155'378'975'999'999'999;

  // The least moment, the start of year 1, serves as "none",
  // and the greatest, the end of year 9999, as "never".
  constexpr DateTime() = default;
  constexpr explicit DateTime(std::int64_t ticks, TimeKind kind = TimeKind::None)
      : ticks(Clamp<std::int64_t>(ticks, 0, GREATEST_TICKS)), kind(kind) {}
  // Days, months and times beyond their end run on: January 32 is February 1.
  static constexpr DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
                               TimeKind kind = TimeKind::None);
  static constexpr DateTime Least() { return DateTime(); }
  static constexpr DateTime Greatest() { return DateTime(GREATEST_TICKS); }
  static constexpr DateTime FromUnixSeconds(double seconds) {
    return DateTime((TimeSpan(UNIX_EPOCH_TICKS) + TimeSpan::FromSeconds(seconds)).Ticks(), TimeKind::Utc);
  }

  constexpr std::int64_t Ticks() const { return ticks; }
  constexpr TimeKind Kind() const { return kind; }
  constexpr double UnixSeconds() const {
    return double(ticks - UNIX_EPOCH_TICKS) / TimeSpan::TICKS_PER_SECOND;
  }

  constexpr int Year() const { return int(Calendar().year()); }
  constexpr int Month() const { return int(unsigned(Calendar().month())); }
  constexpr int Day() const { return int(unsigned(Calendar().day())); }
  constexpr int Hour() const { return TimeOfDay().Hours(); }
  constexpr int Minute() const { return TimeOfDay().Minutes(); }
  constexpr int Second() const { return TimeOfDay().Seconds(); }
  constexpr int Millisecond() const { return TimeOfDay().Milliseconds(); }
  constexpr int DayOfWeek() const { return int((ticks / TimeSpan::TICKS_PER_DAY + 1) % 7); }  // Sunday is 0
  constexpr int DayOfYear() const { return (Date() - Of(Year(), 1, 1)).Days() + 1; }
  // Week 1 begins on January 1, each further week on a Sunday.
  constexpr int WeekOfYear() const { return (DayOfYear() - 1 + Of(Year(), 1, 1).DayOfWeek()) / 7 + 1; }

  // The beginning of the day, and the time that has passed since.
  constexpr DateTime Date() const { return DateTime(ticks - ticks % TimeSpan::TICKS_PER_DAY, kind); }
  constexpr TimeSpan TimeOfDay() const { return TimeSpan(ticks % TimeSpan::TICKS_PER_DAY); }

  // The same day of another month, or the last day of that month if it is shorter.
  constexpr DateTime AddMonths(int months) const;
  constexpr DateTime AddYears(int years) const { return AddMonths(12 * Clamp(years, -9999, 9999)); }

  // What clocks in this zone show at this moment. A local time counts as the device's, and a time without a
  // kind as UTC. "None" and "never" stay what they are.
  DateTime In(const TimeZone& zone) const;

  // Compares the ticks alone, whatever the kinds.
  constexpr bool operator==(const DateTime& other) const { return ticks == other.ticks; }
  constexpr auto operator<=>(const DateTime& other) const { return ticks <=> other.ticks; }

  constexpr DateTime operator+(TimeSpan span) const {
    return DateTime((TimeSpan(ticks) + span).Ticks(), kind);
  }
  constexpr DateTime operator-(TimeSpan span) const {
    return DateTime((TimeSpan(ticks) - span).Ticks(), kind);
  }
  constexpr TimeSpan operator-(const DateTime& other) const { return TimeSpan(ticks - other.ticks); }

 private:
  static constexpr std::int64_t UNIX_EPOCH_DAYS = UNIX_EPOCH_TICKS / TimeSpan::TICKS_PER_DAY;

  constexpr std::chrono::year_month_day Calendar() const {
    return std::chrono::sys_days(std::chrono::days(ticks / TimeSpan::TICKS_PER_DAY - UNIX_EPOCH_DAYS));
  }

  std::int64_t ticks = 0;
  TimeKind kind = TimeKind::None;
};

constexpr DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second,
                                TimeKind kind) {
  const std::int64_t months = std::int64_t(year) * 12 + month - 1;
  if (months < 0) return DateTime(0, kind);
  if (months >= 10000 * 12) return DateTime(GREATEST_TICKS, kind);
  const auto first = std::chrono::year(int(months / 12)) / std::chrono::month(unsigned(months % 12 + 1)) / 1;
  const std::int64_t days =
      std::chrono::sys_days(first).time_since_epoch().count() + UNIX_EPOCH_DAYS + std::int64_t(day) - 1;
  const std::int64_t seconds = (std::int64_t(hour) * 60 + minute) * 60 + second;
  const TimeSpan whole = TimeSpan::FromDays(double(days)) + TimeSpan::FromSeconds(double(seconds));
  return DateTime(whole.Ticks(), kind);
}

constexpr DateTime DateTime::AddMonths(int months) const {
  const DateTime first = Of(Year(), Month() + Clamp(months, -120'000, 120'000), 1, 0, 0, 0, kind);
  const auto last =
      std::chrono::year(first.Year()) / std::chrono::month(unsigned(first.Month())) / std::chrono::last;
  const int lastDay = int(unsigned(last.day()));
  return first + TimeSpan(TimeSpan::TICKS_PER_DAY * (Clamp(Day(), 1, lastDay) - 1)) + TimeOfDay();
}
}  // namespace Engine
