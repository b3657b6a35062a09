/*
 * Puts a game's start into words, with the day and the hour taken in the device's time zone.
 * GetStartDay and GetStartDate count the calendar days from now and try a relative name first,
 * then fall back to a weekday or a date. GetStartTime writes the hour and, if it can, the zone.
 */
#include "app/contests/games/GameStart.h"

#include "app/core/text/TermLookup.h"
#include "app/ui/formatting/TimeZoneInfoHelper.h"
#include "engine/base/Time.h"
#include "engine/base/text/DateText.h"

namespace Corvid {
namespace {
DateTime OnDevice(const DateTime& utc) {
  return utc.In(TimeZone::Device());
}

// Counts changes of date, not spans of 24 hours: at 23:00 a game at 01:00 is 1 day ahead. Past
// days are negative.
int DaysAhead(const DateTime& start) {
  return (OnDevice(start).Date() - OnDevice(UtcNow()).Date()).Days();
}

std::string NameOfDay(int daysAhead) {
  switch (daysAhead) {
    case -1:
      return TermLookup::Get("Common/YESTERDAY");
    case 0:
      return TermLookup::Get("Common/TODAY");
    case 1:
      return TermLookup::Get("Common/TOMORROW");
    default:
      // Empty tells the callers to write the day in another way.
      return {};
  }
}

// Languages differ in their order, and not all count days with ordinals.
std::string DayOfMonth(const DateTime& date, const char* monthPattern) {
  return TermLookup::Get("Common/DAY_OF_MONTH", FormatDate(date, monthPattern), date.Day(),
                         IntToOrdinal(date.Day()));
}
}  // namespace

std::string GetStartDay(const DateTime& start) {
  constexpr int WEEK = 7;
  const int ahead = DaysAhead(start);
  if (std::string name = NameOfDay(ahead); !name.empty()) return name;
  const DateTime date = OnDevice(start);
  // A weekday alone is clear for 2 to 6 days ahead. At 7 it would be today's weekday again, so the
  // date is written, as it is for days before yesterday.
  return ahead > 0 && ahead < WEEK ? FormatDate(date, "dddd") : DayOfMonth(date, "MMMM");
}

std::string GetStartDate(const DateTime& start) {
  if (std::string name = NameOfDay(DaysAhead(start)); !name.empty()) return name;
  const DateTime date = OnDevice(start);
  return FormatDate(date, "dddd") + "\n" + DayOfMonth(date, "MMM");
}

std::string GetStartTime(const DateTime& start, const std::string& timeFormat,
                         const std::string& timeZoneTemplate) {
  const std::string time = FormatDate(OnDevice(start), TermLookup::Get(timeFormat));
  const std::string zone = TimeZoneInfoHelper::GetLocalTimeZoneNameFor(start);
  return timeZoneTemplate.empty() || zone.empty() ? time : Format(timeZoneTemplate, time, zone);
}

std::string IntToOrdinal(int number) {
  constexpr const char* ENDINGS[] = {"th", "st", "nd", "rd"};
  // Also keeps negative remainders away from the index into ENDINGS.
  if (number < 1) return std::to_string(number);
  const bool isTeen = number % 100 >= 11 && number % 100 <= 13;
  const int last = number % 10;
  // 22 ends in 2 and gives "22nd", while 112 leaves 12, a teen, and gives "112th". Last digits 0
  // and 4 to 9 take "th" too.
  return std::to_string(number) + ENDINGS[isTeen || last > 3 ? 0 : last];
}
}  // namespace Corvid
