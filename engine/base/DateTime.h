// TimeSpan and DateTime: lengths of time and moments, in ticks of 100 ns. Both saturate instead of
// overflowing.
#pragma once
#include <compare>
#include <cstdint>
#include <limits>

namespace Engine {
// A signed count of ticks. Sums and differences are checked for overflow, and whatever comes from
// a double goes through Of, so a result too large stops at Least or Greatest.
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
  static constexpr TimeSpan FromMilliseconds(double value) { return Of(value, TICKS_PER_MILLISECOND); }

  constexpr std::int64_t Ticks() const { return ticks; }

  // Its parts, all with the sign of the whole: minus 90 minutes are -1 hour and -30 minutes.
  constexpr int Days() const { return int(ticks / TICKS_PER_DAY); }
  // The remainder takes off the whole days: 25 hours are 1 day and 1 hour. Division and remainder
  // round toward zero, which is what keeps the sign.
  constexpr int Hours() const { return int(ticks / TICKS_PER_HOUR % 24); }
  constexpr int Minutes() const { return int(ticks / TICKS_PER_MINUTE % 60); }
  constexpr int Seconds() const { return int(ticks / TICKS_PER_SECOND % 60); }
  constexpr int Milliseconds() const { return int(ticks / TICKS_PER_MILLISECOND % 1000); }

  // The whole length in one unit, with its fraction: 90 minutes are 1.5 total hours, while Hours
  // gives 1. Beyond 2^53 ticks, some 28 years, a double can no longer tell every tick apart.
  constexpr double TotalDays() const { return double(ticks) / TICKS_PER_DAY; }
  constexpr double TotalHours() const { return double(ticks) / TICKS_PER_HOUR; }
  constexpr double TotalMinutes() const { return double(ticks) / TICKS_PER_MINUTE; }
  constexpr double TotalSeconds() const { return double(ticks) / TICKS_PER_SECOND; }
  constexpr double TotalMilliseconds() const { return double(ticks) / TICKS_PER_MILLISECOND; }

  constexpr auto operator<=>(const TimeSpan&) const = default;
  // By way of the checked subtraction, as the least number has no positive counterpart: -Least()
  // is Greatest().
  constexpr TimeSpan operator-() const { return TimeSpan() - *this; }
  constexpr TimeSpan operator+(TimeSpan other) const {
    std::int64_t sum;
    if (!__builtin_add_overflow(ticks, other.ticks, &sum)) return TimeSpan(sum);
    // A sum overflows only if both sides have the same sign, so the left one tells the direction.
    return ticks < 0 ? Least() : Greatest();
  }
  constexpr TimeSpan operator-(TimeSpan other) const {
    std::int64_t difference;
    if (!__builtin_sub_overflow(ticks, other.ticks, &difference)) return TimeSpan(difference);
    // A difference overflows only if the signs differ, so here too the left side decides.
    return ticks < 0 ? Least() : Greatest();
  }
  constexpr TimeSpan operator*(double factor) const { return Of(factor, ticks); }

 private:
  // Rounds to the nearest tick, halves away from zero: 5 ticks times 0.5 are 2.5 and become 3, and
  // -5 ticks become -3.
  static constexpr TimeSpan Of(double count, std::int64_t unit) {
    const double product = count * double(unit);
    // As a double this bound is 2^63, the first value that no longer fits. Both tests must come
    // before the cast, which is undefined outside the range.
    if (product >= 9223372036854775807.0) return Greatest();
    if (product <= -9223372036854775808.0) return Least();
    // Only NaN differs from itself. It passes both tests above and ends as a span of zero.
    return product == product ? TimeSpan(std::int64_t(product + (product < 0 ? -0.5 : 0.5))) : TimeSpan();
  }

  std::int64_t ticks = 0;
};

enum class TimeKind { None, Utc, Local };

// Ticks since the start of year 1, with a kind that is a mere label: arithmetic keeps that of the
// left side, and nothing here converts between them.
class DateTime {
 public:
  // The first is 719,162 days of 864,000,000,000 ticks, from year 1 to 1970. The second is one
  // tick before year 10000.
  static constexpr std::int64_t UNIX_EPOCH_TICKS = 621'355'968'000'000'000,
                                GREATEST_TICKS = 3'155'378'975'999'999'999;

  // The least moment, the start of year 1, serves as "none"; the greatest, the end of year 9999, as "never".
  constexpr DateTime() = default;
  // Every moment made from ticks is clamped here, so the count stays between 0 and GREATEST_TICKS.
  constexpr explicit DateTime(std::int64_t ticks, TimeKind kind = TimeKind::None)
      : ticks(ticks < 0                ? 0
              : ticks > GREATEST_TICKS ? GREATEST_TICKS
                                       : ticks),
        kind(kind) {}
  static constexpr DateTime Least() { return DateTime(); }
  static constexpr DateTime Greatest() { return DateTime(GREATEST_TICKS); }
  // Negative seconds lie before 1970. Infinity ends at Greatest, and NaN counts as 0 seconds.
  static constexpr DateTime FromUnixSeconds(double seconds) {
    return DateTime((TimeSpan(UNIX_EPOCH_TICKS) + TimeSpan::FromSeconds(seconds)).Ticks(), TimeKind::Utc);
  }

  constexpr std::int64_t Ticks() const { return ticks; }
  constexpr TimeKind Kind() const { return kind; }
  constexpr double UnixSeconds() const {
    return double(ticks - UNIX_EPOCH_TICKS) / TimeSpan::TICKS_PER_SECOND;
  }

  // By the ticks alone, whatever the kinds.
  constexpr bool operator==(const DateTime& other) const { return ticks == other.ticks; }
  constexpr auto operator<=>(const DateTime& other) const { return ticks <=> other.ticks; }

  // The sum saturates as a TimeSpan first and is then clamped to the calendar. Greatest plus a day
  // stays Greatest, but Greatest minus a day is an ordinary moment, no longer "never".
  constexpr DateTime operator+(TimeSpan span) const {
    return DateTime((TimeSpan(ticks) + span).Ticks(), kind);
  }
  constexpr DateTime operator-(TimeSpan span) const {
    return DateTime((TimeSpan(ticks) - span).Ticks(), kind);
  }
  // Both counts are clamped and not negative, so this can't overflow. A difference in kind isn't
  // evened out.
  constexpr TimeSpan operator-(const DateTime& other) const { return TimeSpan(ticks - other.ticks); }

 private:
  std::int64_t ticks = 0;
  TimeKind kind = TimeKind::None;
};
}  // namespace Engine
