/*
 * Keeps one offset between the server's clock and the device's, and does date arithmetic beside
 * it. SetServerSyncDateTime measures the offset, DateTimeUtility::UtcNow adds it to the device's
 * time, and a Loop::AfterManagers callback sets it back to zero. The TimeUntilNext methods find a
 * boundary from the given date but measure to it from the present, so a boundary already passed
 * gives a span below zero.
 */
#include "app/core/time/DateTimeUtility.h"

#include "engine/base/text/TimeZone.h"
#include "engine/scene/Loop.h"

namespace Corvid {
static constexpr TimeSpan TOLERANCE = TimeSpan::FromSeconds(3);
static TimeSpan serverSyncDateTimeOffset;
static const bool dateTimeUtilityJoined = Loop::AfterManagers([] { serverSyncDateTimeOffset = {}; });

void DateTimeUtility::SetServerSyncDateTime(std::optional<DateTime> serverTime) {
  if (!serverTime || *serverTime == DateTime::Least()) return;
  const TimeSpan offset = *serverTime - Engine::UtcNow();
  // The larger of the offset and its negative is its absolute value, so a server 2 seconds behind
  // gives zero, and one 3 seconds behind keeps its full offset.
  serverSyncDateTimeOffset = std::max(offset, -offset) < TOLERANCE ? TimeSpan() : offset;
}

DateTime DateTimeUtility::UtcNow() {
  return Engine::UtcNow() + serverSyncDateTimeOffset;
}

DateTime DateTimeUtility::GetUnixTimeFromSeconds(std::int64_t seconds) {
  return Epoch + TimeSpan::FromSeconds(double(seconds));
}

DateTime DateTimeUtility::GetExpirationTime(std::int64_t startDate, std::int64_t duration) {
  return GetUnixTimeFromSeconds(startDate) + TimeSpan::FromSeconds(double(duration));
}

DateTime DateTimeUtility::GetLocalExpirationTime(double duration) {
  return Engine::UtcNow().In(TimeZone::Device()) + TimeSpan::FromSeconds(duration);
}

double DateTimeUtility::GetSecondsSinceEpoch() {
  return Engine::UtcNow().UnixSeconds();
}

double DateTimeUtility::GetMillisecondsSinceEpoch() {
  return (Engine::UtcNow() - Epoch).TotalMilliseconds();
}

std::int64_t DateTimeExtensions::GetEpochSeconds(DateTime date) {
  // Dividing whole ticks drops the part of a second: 1.9 seconds after the epoch gives 1.
  return (date.In(TimeZone::Utc()) - DateTimeUtility::Epoch).Ticks() / TimeSpan::TICKS_PER_SECOND;
}

TimeSpan DateTimeExtensions::TimeUntilNextYearUtc(DateTime date) {
  return DateTime::Of(date.Year() + 1, 1, 1) - UtcNow();
}

TimeSpan DateTimeExtensions::TimeUntilNextMonthUtc(DateTime date) {
  return DateTime::Of(date.Year(), date.Month() + 1, 1) - UtcNow();
}

TimeSpan DateTimeExtensions::TimeUntilNextWeekUtc(DateTime date) {
  // With Sunday as 0, a Wednesday (3) adds 4 days and a Sunday a full 7, so the boundary is the
  // midnight on which Sunday begins.
  return date.Date() + TimeSpan::FromDays(7 - date.DayOfWeek()) - UtcNow();
}

TimeSpan DateTimeExtensions::TimeUntilNextDayUtc(DateTime date) {
  return date.Date() + TimeSpan::FromDays(1) - UtcNow();
}

TimeSpan DateTimeExtensions::TimeUntilNextHourUtc(DateTime date) {
  // At hour 23 this adds 24 hours to midnight, which rolls over into the next day.
  return date.Date() + TimeSpan::FromHours(date.Hour() + 1) - UtcNow();
}
}  // namespace Corvid
