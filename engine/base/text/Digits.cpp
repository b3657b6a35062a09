/*
 * Breaks a number into decimal digits and a point position, rounds them there and reads them back
 * as a double. Every constructor passes through Trim, and so does each RoundTo that drops digits,
 * so zero has one form: no digits, Point 0, not negative.
 */
#include "engine/base/text/Digits.h"

#include <charconv>
#include <cmath>
#include <fmt/format.h>

namespace Engine {
Digits::Digits(double value) : Negative(std::signbit(value)) {
  // "d.ddde±xx"
  char text[32];
  const char* end =
      std::to_chars(text, text + sizeof text, std::abs(value), std::chars_format::scientific).ptr;
  const char* next = text;
  for (; next != end && *next != 'e'; ++next)
    if (*next != '.') All += *next;
  int exponent = 0;
  if (next != end) std::from_chars(next + (next[1] == '+' ? 2 : 1), end, exponent);
  // One digit stands before the point in the text, hence the 1: 12.5 is "1.25e+01" and gets Point
  // 2.
  Point = exponent + 1;
  Trim();
}

// Subtracting as unsigned gives the magnitude even of the smallest value, which has no positive
// int64.
Digits::Digits(std::int64_t value) : Digits(value < 0 ? 0 - std::uint64_t(value) : std::uint64_t(value)) {
  Negative = value < 0;
}

Digits::Digits(std::uint64_t value) : All(fmt::to_string(value)), Point(int(All.size())) {
  Trim();
}

void Digits::RoundTo(int decimals, Half half) {
  const int kept = Point + decimals;
  if (kept >= int(All.size())) return;
  if (kept < 0) {
    All.clear();
    return Trim();
  }
  const char next = All[std::size_t(kept)];
  const bool isHalf = next == '5' && int(All.size()) == kept + 1;
  const bool isOdd = kept > 0 && (All[std::size_t(kept) - 1] - '0') % 2 == 1;
  All.resize(std::size_t(kept));
  if (isHalf && half == Half::Even ? isOdd : next >= '5') {
    while (!All.empty() && All.back() == '9') All.pop_back();
    if (!All.empty()) {
      ++All.back();
    } else {
      // 9.96 to one decimal loses both nines and becomes "1" with Point 2, which is 10.
      All = "1";
      ++Point;
    }
  }
  Trim();
}

double Digits::Value() const {
  const std::string text = fmt::format("{}0.{}e{}", Negative ? "-" : "", All.empty() ? "0" : All, Point);
  double value = 0;
  std::from_chars(text.data(), text.data() + text.size(), value);
  return value;
}

void Digits::Trim() {
  while (!All.empty() && All.back() == '0') All.pop_back();
  if (!All.empty()) return;
  Point = 0;
  Negative = false;
}
}  // namespace Engine
