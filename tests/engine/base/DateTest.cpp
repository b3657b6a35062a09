// Calendars, time zones and dates as texts, where they are easy to get wrong.
#include <gtest/gtest.h>

#include "engine/base/text/DateText.h"
#include "engine/base/text/TimeZone.h"

namespace Engine {
namespace {
// Names the invariant culture and writes milliseconds, so that expected texts don't depend on a
// current culture and small differences show.
std::string Iso(const DateTime& date) {
  return FormatDate(date, "yyyy-MM-dd HH:mm:ss.fff", Culture::Invariant());
}
// Dereferences without a check, so the name must be one that Named knows.
TimeZone Zone(const char* name) {
  return *TimeZone::Named(name);
}
}  // namespace

TEST(TimeSpan, SaturatesAndKeepsItsSign) {
  // 1530 minutes are 1 day, 1 hour and 30 minutes. Each part carries the sign of the whole, so the
  // parts still add up to the span.
  const TimeSpan span = TimeSpan::FromMinutes(-1530);
  EXPECT_EQ(span.Days(), -1);
  EXPECT_EQ(span.Hours(), -1);
  EXPECT_EQ(span.Minutes(), -30);
  EXPECT_EQ(span.TotalHours(), -25.5);
  // Adding goes from left to right: the first sum lies 1530 minutes below the greatest span, and
  // the second would pass it and stops there.
  EXPECT_EQ(TimeSpan::Greatest() + span + TimeSpan::Greatest(), TimeSpan::Greatest());
  EXPECT_EQ(-TimeSpan::Least(), TimeSpan::Greatest());
  EXPECT_EQ(TimeSpan::FromDays(1e300), TimeSpan::Greatest());
  EXPECT_EQ(DateTime::Least() - TimeSpan::FromDays(1), DateTime::Least());
  EXPECT_EQ(DateTime::Greatest() + TimeSpan::Greatest(), DateTime::Greatest());
  // The whole calendar, about 3,652,059 days, must fit into a span without being cut off.
  EXPECT_LT((DateTime::Least() - DateTime::Greatest()).TotalDays(), -3'652'000);
}

TEST(DateTime, KnowsTheCalendar) {
  // Sunday is day 0, weeks begin on Sunday, and week 1 is the one with 1 January: 2 January 2022,
  // a Sunday, is already in week 2. Of carries surplus days and months over, so 29 February 2023
  // becomes 1 March and month 13 the next January. AddMonths and AddYears instead stop at the last
  // day of the month, so 31 January plus a month is 29 February 2024.
  const struct {
    DateTime Date;
    const char* Text;
    int DayOfWeek, DayOfYear, WeekOfYear;
  } cases[] = {{DateTime(), "0001-01-01 00:00:00.000", 1, 1, 1},
               {DateTime::Greatest(), "9999-12-31 23:59:59.999", 5, 365, 53},
               {DateTime::Of(2024, 2, 29, 12), "2024-02-29 12:00:00.000", 4, 60, 9},
               {DateTime::Of(2023, 2, 29), "2023-03-01 00:00:00.000", 3, 60, 9},
               {DateTime::Of(1900, 3, 0), "1900-02-28 00:00:00.000", 3, 59, 9},
               {DateTime::Of(2022, 1, 2), "2022-01-02 00:00:00.000", 0, 2, 2},
               {DateTime::Of(2020, 13, 1), "2021-01-01 00:00:00.000", 5, 1, 1},
               {DateTime::Of(2024, 1, 31).AddMonths(1), "2024-02-29 00:00:00.000", 4, 60, 9},
               {DateTime::Of(2024, 2, 29).AddYears(-1), "2023-02-28 00:00:00.000", 2, 59, 9},
               {DateTime::Of(2024, 1, 15).AddMonths(-1), "2023-12-15 00:00:00.000", 5, 349, 50},
               {DateTime::FromUnixSeconds(-1), "1969-12-31 23:59:59.000", 3, 365, 53}};
  for (const auto& [date, text, dayOfWeek, dayOfYear, week] : cases) {
    EXPECT_EQ(Iso(date), text);
    EXPECT_EQ(date.DayOfWeek(), dayOfWeek) << text;
    EXPECT_EQ(date.DayOfYear(), dayOfYear) << text;
    EXPECT_EQ(date.WeekOfYear(), week) << text;
  }
}

TEST(TimeZone, KnowsDaylightSaving) {
  const TimeZone newYork = Zone("US/Eastern"), berlin = Zone("Europe/Berlin");
  // BackToUtc differs from Utc where a local time comes twice. 06:30 UTC is the second 01:30 of
  // that night in New York, at five hours behind; ToUtc picks the first, at four hours behind,
  // which is 05:30. In spring the clock jumps from 01:59 to 03:00. The last case lies before 1970,
  // where counts of Unix time are negative.
  const struct {
    const TimeZone& Zone;
    const char *Utc, *Shown, *BackToUtc;
  } cases[] = {
      {newYork, "2024-03-10 06:59", "2024-03-10 01:59:00.000", "2024-03-10 06:59:00.000"},
      {newYork, "2024-03-10 07:00", "2024-03-10 03:00:00.000", "2024-03-10 07:00:00.000"},
      {newYork, "2024-11-03 06:30", "2024-11-03 01:30:00.000", "2024-11-03 05:30:00.000"},  // comes twice
      {berlin, "2024-03-31 01:00", "2024-03-31 03:00:00.000", "2024-03-31 01:00:00.000"},
      {berlin, "1969-12-31 23:30", "1970-01-01 00:30:00.000", "1969-12-31 23:30:00.000"}};
  for (const auto& [zone, utc, shown, back] : cases) {
    const DateTime there = ParseDate(utc)->In(zone);
    EXPECT_EQ(Iso(there), shown);
    EXPECT_EQ(Iso(zone.ToUtc(there)), back);
  }
  const DateTime summer = DateTime::Of(2024, 7, 1), winter = DateTime::Of(2024, 1, 1);
  // The date chooses between the summer and the winter name, and the culture chooses the language.
  EXPECT_EQ(newYork.ShortName(summer), "EDT");
  EXPECT_EQ(newYork.LongName(winter), "Eastern Standard Time");
  EXPECT_EQ(berlin.ShortName(summer, Culture::Of("de")), "MESZ");
  EXPECT_FALSE(TimeZone::Named("Nowhere/Land"));
}

TEST(TimeZone, LocalTimesAreTheDevices) {
  // The device's zone is shared by the whole process, so the test has to reset it at the end, or
  // later tests would run in Tokyo.
  TimeZone::SetDevice(Zone("Asia/Tokyo"));
  // Tokyo is nine hours ahead, so 20:00 becomes 05:00 on the next day.
  const DateTime utc = DateTime::Of(2024, 5, 1, 20, 0, 0, TimeKind::Utc), local = utc.In(TimeZone::Device());
  EXPECT_EQ(Iso(local), "2024-05-02 05:00:00.000");
  EXPECT_EQ(local.Kind(), TimeKind::Local);
  // Starts from the Tokyo time and must go through UTC: 05:00 less nine hours is 20:00, plus two
  // for Berlin's summer time is 22:00.
  EXPECT_EQ(Iso(local.In(Zone("Europe/Berlin"))), "2024-05-01 22:00:00.000");
  EXPECT_EQ(local.In(TimeZone::Utc()), utc);
  // The two ends of the calendar come back without the nine hours, so comparing with them still
  // works after a conversion.
  EXPECT_EQ(DateTime::Least().In(TimeZone::Device()), DateTime::Least());
  EXPECT_EQ(DateTime::Greatest().In(TimeZone::Device()), DateTime::Greatest());
  TimeZone::SetDevice({});
}

TEST(ParseDate, IsLenient) {
  // An empty second text means that the date must be refused. Offsets are taken off to reach UTC:
  // 10:20:30 at -0530 is 15:50:30. With slashes the month comes first unless that number is too
  // big for one, as in 25/12/2024; with dots the day comes first. A dangling T is forgiven, but a
  // bare time, a bare count of seconds and days that don't exist are not.
  const std::pair<const char*, const char*> cases[] = {
      {"2024-03-01T10:20:30.1234567Z", "2024-03-01 10:20:30.123"},
      {"2024-03-01T10:20:30+02:00", "2024-03-01 08:20:30.000"},
      {"2024-03-01 10:20:30 -0530", "2024-03-01 15:50:30.000"},
      {" 2024-03-01 10:20 ", "2024-03-01 10:20:00.000"},
      {"2024-03-01", "2024-03-01 00:00:00.000"},
      {"20240301T102030Z", "2024-03-01 10:20:30.000"},
      {"3/1/2024 12:05:00 AM", "2024-03-01 00:05:00.000"},
      {"03/01/24 5:00 pm", "2024-03-01 17:00:00.000"},
      {"25/12/2024", "2024-12-25 00:00:00.000"},
      {"1.3.2024 17:00", "2024-03-01 17:00:00.000"},
      {"Fri, 01 Mar 2024 10:20:30 GMT", "2024-03-01 10:20:30.000"},
      {"March 1, 2024", "2024-03-01 00:00:00.000"},
      {"0001-01-01T00:00:00", "0001-01-01 00:00:00.000"},
      {"2024-02-30", ""},
      {"2024-13-01", ""},
      {"2024-03-01 25:00", ""},
      {"10:20", ""},
      {"soon", ""},
      {"", ""},
      {"1709288430", ""},
      {"2024-03-01 13:00 PM", ""},
      {"2024-03-01T", "2024-03-01 00:00:00.000"},
      {"99999999999999999999-01-01", ""},
      {"2024-03-01 10:", ""},
      {"1-2-3-4", ""},
      {"-", ""}};
  for (const auto& [text, expected] : cases) {
    const auto date = ParseDate(text);
    EXPECT_EQ(date ? Iso(*date) : "", expected) << text;
    // The kind is UTC even where the text names no zone.
    if (date) EXPECT_EQ(date->Kind(), TimeKind::Utc);
  }
}

TEST(FormatDate, FollowsPatternAndCulture) {
  const DateTime date = DateTime::Of(2026, 12, 20, 16, 5, 9);
  const struct {
    const char *Language, *Short, *Long;
  } cultures[] = {{"en", "12/20/2026", "Sunday, December 20, 2026"},
                  {"de", "20.12.2026", "Sonntag, 20. Dezember 2026"},
                  {"es", "20/12/2026", "domingo, 20 de diciembre de 2026"}};
  for (const auto& [language, shortText, longText] : cultures) {
    EXPECT_EQ(FormatDate(date, DateStyle::Short, Culture::Of(language)), shortText);
    EXPECT_EQ(FormatDate(date, DateStyle::Long, Culture::Of(language)), longText);
  }
  // A backslash or quotes keep letters from being read as pattern parts, and a quote left open
  // reaches to the end of the pattern, as in the last case.
  const std::pair<const char*, const char*> patterns[] = {
      {"MM/dd/yyyy h:mm tt", "12/20/2026 4:05 PM"},
      {"ddd d MMM yy", "Sun 20 Dec 26"},
      {"yyyy-MM-ddTHH:mm:ss.fff\\Z", "2026-12-20T16:05:09.000Z"},
      {"h 'days' \"m", "4 days m"}};
  for (const auto& [pattern, text] : patterns) EXPECT_EQ(FormatDate(date, pattern), text);
  // Hour 0 is shown as 12 on the twelve-hour clock.
  EXPECT_EQ(FormatDate(DateTime(), "h tt"), "12 AM");
}
}  // namespace Engine
