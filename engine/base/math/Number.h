// Small arithmetic that the standard library has otherwise or not at all.
#pragma once
#include <optional>
#include <string_view>

namespace Engine {
// Within both bounds; where they contradict each other the lower one wins.
template <class T>
constexpr T Clamp(T value, T lowest, T highest) {
  if (value > highest) value = highest;
  return value < lowest ? lowest : value;
}

// Where a half goes: away from zero, or to the even neighbour.
enum class Half { Away, Even };

// To so many decimals, by the digits one reads: 2.675 is a half, though its binary form lies below.
double Round(double value, int decimals = 0, Half half = Half::Away);

// A whole text that is a finite number, as programs write them: 12, -0.5, 1e3.
std::optional<double> ParseNumber(std::string_view text);
}  // namespace Engine
