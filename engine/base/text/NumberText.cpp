/*
 * Writes Digits as text, by a standard format such as "N2" or a custom pattern such as "#,##0.0".
 * FormatDigits chooses the way: no format leads to Plain, a letter with at most two digits to
 * Standard, the rest to Custom. The latter two round their own copy of the digits before Unsigned
 * lays them out, as Unsigned cuts nothing off. An empty result means that the format can't be
 * used.
 */
#include "engine/base/text/NumberText.h"

#include <algorithm>
#include <charconv>
#include <fmt/format.h>
#include <vector>

namespace Engine {
namespace {
std::string Unsigned(const Digits& digits, int leastWhole, int leastDecimals, bool isGrouped,
                     const Culture& culture) {
  std::string text;
  // Places are powers of ten, 0 for the units and -1 for the tenths, and At gives '0' where no
  // digit is stored. So 7 with a leastWhole of 3 becomes "007", and 0.5 with 0 starts at the
  // point.
  for (int place = std::max(digits.Point, leastWhole) - 1; place >= 0; --place) {
    text += digits.At(place);
    // 1234567 gets its separators behind places 6 and 3: "1,234,567" where the culture has a
    // comma.
    if (isGrouped && place > 0 && place % 3 == 0) text += culture.GroupSeparator;
  }
  const int decimals = std::max(digits.Decimals(), leastDecimals);
  if (decimals > 0) text += culture.DecimalPoint;
  for (int place = -1; place >= -decimals; --place) text += digits.At(place);
  return text;
}

std::string Signed(const Digits& digits, std::string text, const Culture& culture) {
  // Rounding to zero clears Negative, so -0.4 under "N0" is "0" without a minus.
  return digits.Negative ? culture.Minus + text : text;
}

std::string Plain(const Digits& digits, const Culture& culture) {
  // 0.00001 has Point -4 and is still written out, while 0.000001 has Point -5 and becomes
  // "1E-06".
  if (digits.Point <= 20 && digits.Point > -5)
    return Signed(digits, Unsigned(digits, 1, 0, false, culture), culture);
  Digits front = digits;
  front.Point = 1;
  return Signed(digits, Unsigned(front, 1, 0, false, culture) + fmt::format("E{:+03}", digits.Point - 1),
                culture);
}

// Writes a number by a standard format such as "N2", a letter and a count of digits.
std::optional<std::string> Standard(Digits digits, char letter, std::optional<int> count,
                                    const Culture& culture) {
  // Setting this bit makes a capital letter small, so "N2" and "n2" take the same case.
  switch (letter | 0x20) {
    case 'g':
      return Plain(digits, culture);
    case 'd':
      digits.RoundTo(0, Half::Away);
      return Signed(digits, Unsigned(digits, std::max(1, count.value_or(1)), 0, false, culture), culture);
    case 'n':
    case 'f': {
      const int decimals = count.value_or(2);
      digits.RoundTo(decimals, Half::Away);
      return Signed(digits, Unsigned(digits, 1, decimals, (letter | 0x20) == 'n', culture), culture);
    }
    case 'x': {
      digits.RoundTo(0, Half::Away);
      // A negative number keeps a minus instead of turning into two's complement: -255 under "X"
      // is "-FF".
      const auto number = static_cast<long long>(digits.Value());
      return letter == 'x' ? fmt::format("{:0{}x}", number, count.value_or(1))
                           : fmt::format("{:0{}X}", number, count.value_or(1));
    }
    default:
      return {};
  }
}

// A pattern such as "+#,##0.0 pts": the texts around the number, and how many digits it has.
struct Pattern {
  std::string Before, After;
  int LeastWhole = 0, LeastDecimals = 0, MostDecimals = 0;
  bool IsGrouped = false, IsPercent = false, HasDigits = false;
};

// Gives nothing when digit marks stand in two places, as in "0 x 0".
std::optional<Pattern> ReadPattern(std::string_view text) {
  Pattern pattern;
  bool isAfterPoint = false;
  for (std::size_t i = 0; i < text.size(); ++i) {
    const char c = text[i];
    const bool belongsToNumber = c == '0' || c == '#' || (pattern.HasDigits && c == ',') || c == '.';
    // Once text follows the number, a point or comma is plain text too, such as the last point in
    // "0.0 pts."
    if (belongsToNumber && pattern.After.empty()) {
      if (c == '.') {
        isAfterPoint = true;
      } else if (c == ',') {
        pattern.IsGrouped = true;
      } else if (isAfterPoint) {
        ++pattern.MostDecimals;
        // "0.0##" ends with LeastDecimals 1 and MostDecimals 3, so 1.5 stays "1.5" and 1.23456
        // becomes "1.235".
        if (c == '0') pattern.LeastDecimals = pattern.MostDecimals;
      } else if (c == '0' || pattern.LeastWhole > 0) {
        ++pattern.LeastWhole;
      }
      pattern.HasDigits = true;
      continue;
    }
    if (c == '0' || c == '#') return {};  // digits in two places
    std::string& literal = pattern.HasDigits ? pattern.After : pattern.Before;
    if (c == '\'' || c == '"') {
      // Quoted text may hold '0' or '#' without counting as digits. A quote that isn't closed runs
      // to the end.
      const std::size_t end = std::min(text.find(c, i + 1), text.size());
      literal += text.substr(i + 1, end - i - 1);
      i = end;
    } else {
      if (c == '%') pattern.IsPercent = true;
      // The escaped character is copied without being looked at, so "\%" doesn't turn the number
      // into a percentage.
      if (c == '\\' && i + 1 < text.size()) ++i;
      literal += text[i];
    }
  }
  return pattern;
}

// A custom format is one pattern for all numbers, or one each for those above, below and at zero.
std::optional<std::string> Custom(Digits digits, std::string_view format, const Culture& culture) {
  std::vector<std::string_view> sections;
  char quote = 0;
  std::size_t begin = 0;
  // The loop goes one past the end to store the last section, so there is at least one. A ';'
  // inside quotes doesn't split.
  for (std::size_t i = 0; i <= format.size(); ++i) {
    if (i == format.size() || (format[i] == ';' && !quote)) {
      sections.push_back(format.substr(begin, i - begin));
      begin = i + 1;
    } else if (format[i] == '\'' || format[i] == '"') {
      quote = quote == format[i] ? 0 : quote ? quote : format[i];
    }
  }
  const bool isZero = digits.All.empty();
  const std::size_t wanted = isZero ? 2 : digits.Negative ? 1 : 0;
  // A section that is missing or empty gives way to the first.
  const std::size_t chosen = wanted < sections.size() && !sections[wanted].empty() ? wanted : 0;
  const auto pattern = ReadPattern(sections[chosen]);
  if (!pattern) return {};
  // Moving the point multiplies by 100: 0.125 under "0.#%" becomes "12.5%". Zero must keep Point
  // 0, or "0%" would write it as "00%".
  if (pattern->IsPercent && !isZero) digits.Point += 2;
  digits.RoundTo(pattern->MostDecimals, Half::Away);
  const std::string number =
      pattern->HasDigits
          ? Unsigned(digits, pattern->LeastWhole, pattern->LeastDecimals, pattern->IsGrouped, culture)
          : "";
  const std::string text = pattern->Before + number + pattern->After;
  // The section for negative numbers brings its own sign: "0;(0)" writes -5 as "(5)".
  return chosen == 1 ? text : Signed(digits, text, culture);
}
}  // namespace

std::optional<std::string> FormatDigits(const Digits& digits, std::string_view format,
                                        const Culture& culture) {
  // This has to come first, since the lines below read the first character.
  if (format.empty()) return Plain(digits, culture);
  const std::string_view count = format.substr(1);
  const char letter = format.front();
  const bool isStandard = ((letter | 0x20) >= 'a' && (letter | 0x20) <= 'z') && count.size() <= 2 &&
                          std::ranges::all_of(count, [](char c) { return c >= '0' && c <= '9'; });
  if (!isStandard) return Custom(digits, format, culture);
  int number = 0;
  std::from_chars(count.data(), count.data() + count.size(), number);
  return Standard(digits, letter, count.empty() ? std::nullopt : std::optional(number), culture);
}
}  // namespace Engine
