/*
 * Finds a gradient's colour at a share, holding the end colours beyond its stops.
 */
#include "engine/draw/Shape.h"

namespace Engine {
Color Gradient::At(double share) const {
  if (Stops.empty()) return CLEAR;
  if (share <= Stops[0].At) return Stops[0].Shade;
  for (std::size_t i = 1; i < Stops.size(); ++i) {
    const Stop &from = Stops[i - 1], &to = Stops[i];
    // With stops at .2 and .6, a share of .3 mixes in a quarter of the second. Stops at the same
    // place are passed over, so this doesn't divide by zero.
    if (share < to.At) return Mix(from.Shade, to.Shade, float((share - from.At) / (to.At - from.At)));
  }
  return Stops.back().Shade;
}
}  // namespace Engine
