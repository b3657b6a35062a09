/*
 * Rounds a number by way of its decimal digits, and reads one from text with from_chars, which
 * pays no heed to the locale.
 */
#include "engine/base/math/Number.h"

#include <charconv>
#include <cmath>

#include "engine/base/text/Digits.h"

namespace Engine {
double Round(double value, int decimals, Half half) {
  if (!std::isfinite(value)) return value;
  Digits digits(value);
  digits.RoundTo(decimals, half);
  return digits.Value();
}

std::optional<double> ParseNumber(std::string_view text) {
  double number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // "12px" stops before the end and is refused.
  if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(number)) return std::nullopt;
  return number;
}
}  // namespace Engine
