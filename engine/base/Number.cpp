/*
 * Rounds by way of Digits; NaN and infinities return unchanged and never reach it.
 */
#include "engine/base/Number.h"

#include <cmath>

#include "engine/base/Digits.h"

namespace Engine {
double Round(double value, int decimals, Half half) {
  if (!std::isfinite(value)) return value;
  Digits digits(value);
  digits.RoundTo(decimals, half);
  return digits.Value();
}
}  // namespace Engine
