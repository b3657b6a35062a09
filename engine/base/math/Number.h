// Small arithmetic that the standard library has otherwise or not at all.
#pragma once
#include <optional>
#include <string_view>

namespace Engine {
// Keeps a value within both bounds. When they contradict each other the lower one wins.
template <class T>
constexpr T Clamp(T value, T lowest, T highest) {
  if (value > highest) value = highest;
  return value < lowest ? lowest : value;
}

// Where a half is rounded: away from zero, or to the even neighbour.
enum class Half { Away, Even };

// Rounds to so many decimals, by the digits that one reads:
// 2.675 counts as a half, though its binary form lies below.
double Round(double value, int decimals = 0, Half half = Half::Away);

// Reads a whole text that is a finite number, as programs write them: 12, -0.5, 1e3.
// Empty for any other text.
std::optional<double> ParseNumber(std::string_view text);
}  // namespace Engine
