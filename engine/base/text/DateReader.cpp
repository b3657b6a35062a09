// Reads the dates of servers and people: goes through the text once and sorts out what each piece must be.
#include <algorithm>
#include <array>
#include <vector>

#include "engine/base/text/DateText.h"

namespace Engine {
namespace {
// In lower case, as ReadWord compares them, and in calendar order, since the index gives the
// month's number.
constexpr std::array<std::string_view, 12> MONTHS = {"january",   "february", "march",    "april",
                                                     "may",       "june",     "july",     "august",
                                                     "september", "october",  "november", "december"};
constexpr std::array<std::string_view, 7> DAYS = {"sunday",   "monday", "tuesday", "wednesday",
                                                  "thursday", "friday", "saturday"};

bool IsDigit(char c) {
  return c >= '0' && c <= '9';
}
bool IsLetter(char c) {
  return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}

// Takes the text apart from left to right. Numbers and a month's name are only gathered on the
// way, because which number is the year, month or day shows only when all are there; Date decides
// it at the end. Reading uses up the text, so an instance serves for one Read.
class DateReader {
 public:
  explicit DateReader(std::string_view text) : rest(text) {}

  std::optional<DateTime> Read() {
    // Ends because a piece either takes at least one character or fails.
    while (!rest.empty())
      if (!ReadPiece()) return {};
    return Date();
  }

 private:
  // The width counts the digits as written, leading zeros included. It tells a full year from a
  // short one.
  struct Number {
    int Value = 0;
    std::size_t Width = 0;
  };

  bool ReadPiece() {
    const char c = rest.front();
    if (IsDigit(c)) return ReadNumber();
    if (IsLetter(c)) return ReadWord();
    // Behind a time a sign begins the offset, before it a "-" merely separates:
    // "2024-03-01T10:20-05:00" has both.
    if (hasTime && !hasOffset && (c == '+' || c == '-')) return ReadOffset();
    rest.remove_prefix(1);
    if (!numbers.empty() && (c == '/' || c == '-' || c == '.')) {
      separator = c;
      return true;
    }
    return c == ' ' || c == ',' || c == '\t' || c == '\n' || c == '\r';
  }

  // Eight digits at most keep the value well within an int.
  Number TakeNumber(std::size_t most = 8) {
    Number number;
    while (number.Width < most && !rest.empty() && IsDigit(rest.front())) {
      number.Value = number.Value * 10 + (rest.front() - '0');
      ++number.Width;
      rest.remove_prefix(1);
    }
    return number;
  }

  bool Take(char c) {
    if (!rest.starts_with(c)) return false;
    rest.remove_prefix(1);
    return true;
  }

  bool ReadNumber() {
    const Number number = TakeNumber();
    // A ninth digit makes the text fail instead of being split into two numbers.
    if (!rest.empty() && IsDigit(rest.front())) return false;
    if (!hasTime && rest.starts_with(':')) return ReadTime(number.Value);
    if (number.Width == 8 && numbers.empty()) {  // 20240301
      // The widths are set as if it had been written 2024-03-01, so that Date finds the year in
      // front.
      numbers = {{number.Value / 10000, 4}, {number.Value / 100 % 100, 2}, {number.Value % 100, 2}};
      return true;
    }
    if (number.Width == 6 && numbers.size() == 3 && !hasTime) {  // 102030
      hour = number.Value / 10000, minute = number.Value / 100 % 100, second = number.Value % 100;
      return hasTime = true;
    }
    numbers.push_back(number);
    return numbers.size() <= 3;
  }

  // The hour has been taken already, before the colon showed that it was one. Seconds and fraction
  // may be missing, minutes may not.
  bool ReadTime(int first) {
    hasTime = true;
    hour = first;
    Take(':');
    const Number minutes = TakeNumber(2);
    minute = minutes.Value;
    if (Take(':')) second = TakeNumber(2).Value;
    if (Take('.') || Take(',')) {
      std::int64_t unit = TimeSpan::TICKS_PER_SECOND;
      // Each digit counts a tenth of the one before: ".5" gives 5 * 1,000,000 ticks. After seven
      // digits the unit is 0, and further ones add nothing.
      for (; !rest.empty() && IsDigit(rest.front()); rest.remove_prefix(1))
        fraction += (unit /= 10) * (rest.front() - '0');
    }
    return minutes.Width > 0;
  }

  bool ReadOffset() {
    hasOffset = true;
    const int sign = rest.front() == '-' ? -1 : 1;
    rest.remove_prefix(1);
    const Number hours = TakeNumber(2);
    Take(':');
    // Takes "+02:00", "+0200" and "+02" alike, as missing minutes read as 0. "-05:30" gives -330
    // minutes.
    offset = TimeSpan::FromMinutes(sign * (hours.Value * 60 + TakeNumber(2).Value));
    return hours.Width > 0;
  }

  bool ReadWord() {
    std::string word;
    // Setting this bit makes an ASCII letter lower case.
    for (; !rest.empty() && IsLetter(rest.front()); rest.remove_prefix(1)) word += char(rest.front() | 0x20);
    if (word == "t") return numbers.size() == 3;
    if (word == "z" || word == "utc" || word == "gmt") return hasOffset = true;
    if (word == "am" || word == "pm") {
      if (!hasTime || hour < 1 || hour > 12) return false;
      // 12 AM becomes 0, 12 PM stays 12 and 5 PM becomes 17.
      hour = hour % 12 + (word == "pm" ? 12 : 0);
      return true;
    }
    // Three letters are the least that tell all names apart, such as March from May; "sept" fits
    // as well. A weekday is accepted without being compared with the date.
    const auto begins = [&](std::string_view name) { return word.size() >= 3 && name.starts_with(word); };
    if (std::ranges::any_of(DAYS, begins)) return true;
    const auto found = std::ranges::find_if(MONTHS, begins);
    if (found == MONTHS.end() || month != 0) return false;
    month = int(found - MONTHS.begin()) + 1;
    return true;
  }

  std::optional<DateTime> Date() const {
    int year = 0, monthOfYear = month, day = 1;
    if (month != 0 && numbers.size() == 2) {
      const bool yearFirst = numbers[0].Width > 2;
      year = Year(numbers[yearFirst ? 0 : 1]);
      day = numbers[yearFirst ? 1 : 0].Value;
    } else if (month == 0 && numbers.size() == 3 && numbers[0].Width > 2) {
      year = numbers[0].Value, monthOfYear = numbers[1].Value, day = numbers[2].Value;
    } else if (month == 0 && numbers.size() == 3) {
      year = Year(numbers[2]), monthOfYear = numbers[0].Value, day = numbers[1].Value;
      // Month first is the rule, so 3/1/2024 is March 1. Dots mean day first, so 1.3.2024 is March
      // 1 too, and 25/12/2024 is swapped because there is no month 25.
      if (separator == '.' || (monthOfYear > 12 && day <= 12)) std::swap(monthOfYear, day);
    } else {
      return {};
    }
    // Second 60 is let through for leap seconds; DateTime::Of runs it on into the next minute.
    const bool isReal = year >= 1 && year <= 9999 && monthOfYear >= 1 && monthOfYear <= 12 && hour < 24 &&
                        minute < 60 && second <= 60;
    if (!isReal) return {};
    const DateTime date = DateTime::Of(year, monthOfYear, day, hour, minute, second, TimeKind::Utc);
    // DateTime::Of runs days on, so February 30 comes out in March and is refused. The time is
    // left out here, lest 23:59:60 on a month's last day look like a wrong day.
    if (day < 1 || DateTime::Of(year, monthOfYear, day).Month() != monthOfYear) return {};
    // An offset says how far the clock is ahead of UTC, so 10:20+02:00 is 08:20.
    return date + TimeSpan(fraction) - offset;
  }

  // Two digits fall between 1950 and 2049: 49 is 2049, 50 is 1950.
  static int Year(const Number& number) {
    if (number.Width > 2) return number.Value;
    return number.Value + (number.Value < 50 ? 2000 : 1900);
  }

  std::string_view rest;
  std::vector<Number> numbers;
  char separator = 0;
  int month = 0;  // when it stands there by name
  bool hasTime = false, hasOffset = false;
  int hour = 0, minute = 0, second = 0;
  std::int64_t fraction = 0;
  TimeSpan offset;
};
}  // namespace

std::optional<DateTime> ParseDate(std::string_view text) {
  return DateReader(text).Read();
}
}  // namespace Engine
