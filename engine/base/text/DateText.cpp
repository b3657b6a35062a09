/*
 * Writes a date in one pass over a pattern: a run of the same letter becomes one field through
 * FieldText, and the rest is copied. A style only picks one of the culture's two patterns. No zone
 * is applied, so callers convert the date first.
 */
#include "engine/base/text/DateText.h"

#include <algorithm>
#include <fmt/format.h>

namespace Engine {
namespace {
std::string FieldText(char letter, int width, const DateTime& date, const Culture& culture) {
  // Fills up with zeros to the run's length but cuts nothing: 5 is "5" for d and "05" for dd.
  const auto number = [width](int value) { return fmt::format("{:0{}}", value, width); };
  const auto named = [&](int value, const std::string& shortName, const std::string& name) {
    return width < 3 ? number(value) : width == 3 ? shortName : name;
  };
  const auto weekday = std::size_t(date.DayOfWeek()), month = std::size_t(date.Month() - 1);
  switch (letter) {
    case 'd':
      return named(date.Day(), culture.ShortDays[weekday], culture.Days[weekday]);
    case 'M':
      return named(date.Month(), culture.ShortMonths[month], culture.Months[month]);
    case 'y':
      return number(width < 3 ? date.Year() % 100 : date.Year());
    case 'h':
      // Hour 0 gives 12, and 13 gives 1.
      return number((date.Hour() + 11) % 12 + 1);
    case 'H':
      return number(date.Hour());
    case 'm':
      return number(date.Minute());
    case 's':
      return number(date.Second());
    case 'f':
      // Cuts instead of rounding, so a fraction never reaches the next second.
      return fmt::format("{:07}", date.Ticks() % TimeSpan::TICKS_PER_SECOND).substr(0, std::size_t(width));
    default:
      return date.Hour() < 12 ? culture.Morning : culture.Afternoon;
  }
}
}  // namespace

std::string FormatDate(const DateTime& date, DateStyle style, const Culture& culture) {
  return FormatDate(date, style == DateStyle::Short ? culture.ShortDate : culture.LongDate, culture);
}

std::string FormatDate(const DateTime& date, std::string_view pattern, const Culture& culture) {
  static constexpr std::string_view LETTERS = "dMyhHmsft";
  std::string text;
  for (std::size_t i = 0; i < pattern.size();) {
    const char c = pattern[i];
    if (LETTERS.find(c) != std::string_view::npos) {
      // A run that reaches the end finds npos, which min turns into the pattern's size.
      const std::size_t end = std::min(pattern.find_first_not_of(c, i), pattern.size());
      text += FieldText(c, int(end - i), date, culture);
      i = end;
    } else if (c == '\'' || c == '"') {
      // Without a closing quote, the rest of the pattern is copied as it stands.
      const std::size_t end = std::min(pattern.find(c, i + 1), pattern.size());
      text += pattern.substr(i + 1, end - i - 1);
      i = end + 1;
    } else {
      // A backslash at the very end has nothing to protect and is written itself.
      if (c == '\\' && i + 1 < pattern.size()) ++i;
      text += pattern[i++];
    }
  }
  return text;
}
}  // namespace Engine
