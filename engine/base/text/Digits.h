// Digits: a number's decimal digits as one reads them, for rounding and formatting.
#pragma once
#include <cstdint>
#include <string>

#include "engine/base/math/Number.h"

namespace Engine {
struct Digits {
  bool Negative = false;
  std::string All;  // without leading zeros; empty for 0
  int Point = 0;    // how many of them stand before the decimal point; below 0, zeros follow it

  // Takes the fewest digits that stand for this very number, which must be finite.
  explicit Digits(double value);
  explicit Digits(std::int64_t value);
  explicit Digits(std::uint64_t value);

  void RoundTo(int decimals, Half half);
  double Value() const;
  int Decimals() const { return int(All.size()) > Point ? int(All.size()) - Point : 0; }
  // The digit for 10 to the power of `place`.
  char At(int place) const {
    const int index = Point - 1 - place;
    return index >= 0 && index < int(All.size()) ? All[std::size_t(index)] : '0';
  }

 private:
  void Trim();
};
}  // namespace Engine
