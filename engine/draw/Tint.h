// Tint: a colour for each corner, blended between them; mostly one for all.
#pragma once
#include "engine/base/math/Color.h"

namespace Engine {
struct Tint {
  Color LowerLeft, LowerRight, UpperRight, UpperLeft;

  constexpr Tint(const Color& all = WHITE) : Tint(all, all, all, all) {}
  constexpr Tint(const Color& lowerLeft, const Color& lowerRight, const Color& upperRight,
                 const Color& upperLeft)
      : LowerLeft(lowerLeft), LowerRight(lowerRight), UpperRight(upperRight), UpperLeft(upperLeft) {}
  bool operator==(const Tint&) const = default;
  constexpr bool IsClear() const {
    return LowerLeft.A <= 0 && LowerRight.A <= 0 && UpperRight.A <= 0 && UpperLeft.A <= 0;
  }
  // The colour at this share of the width and height.
  constexpr Color At(double x, double y) const {
    return Mix(Mix(LowerLeft, LowerRight, float(x)), Mix(UpperLeft, UpperRight, float(x)), float(y));
  }
};
}  // namespace Engine
