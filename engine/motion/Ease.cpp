/*
 * Computes each curve as a polynomial or an arc of a circle, without any state. Get passes the
 * in-out curves a doubled fraction, so their halves meet at u = 1.
 */
#include "engine/motion/Ease.h"

#include <cmath>

namespace Engine {
static constexpr double BACK = 1.70158, BACK_IN_OUT = BACK * 1.525;

// An in-out curve is the in curve at half size, and then the same backwards.
static double QuadraticInOut(double u) {
  // At u = 0.5 this gives 0.125, and at u = 1.5 its mirror image, 0.875.
  return u < 1 ? 0.5 * u * u : -0.5 * ((u - 1) * (u - 3) - 1);
}
static double BackInOut(double u) {
  if (u < 1) return 0.5 * u * u * ((BACK_IN_OUT + 1) * u - BACK_IN_OUT);
  const double b = u - 2;
  return 0.5 * (b * b * ((BACK_IN_OUT + 1) * b + BACK_IN_OUT) + 2);
}
static double CircularInOut(double u) {
  if (u < 1) return -0.5 * (std::sqrt(1 - u * u) - 1);
  return 0.5 * (std::sqrt(1 - (u - 2) * (u - 2)) + 1);
}

double Ease::Get(double t, Type type) {
  // Runs from -1 to 0, so an out curve is its in curve seen from the end.
  const double c = t - 1;
  switch (type) {
    case Type::Linear:
      return t;
    case Type::QuadraticIn:
      return t * t;
    case Type::QuadraticOut:
      return (2 - t) * t;
    case Type::QuadraticInOut:
      return QuadraticInOut(2 * t);
    case Type::BackIn:
      return t * t * ((BACK + 1) * t - BACK);
    case Type::BackOut:
      return c * c * ((BACK + 1) * c + BACK) + 1;
    case Type::BackInOut:
      return BackInOut(2 * t);
    case Type::CircularIn:
      // The circular curves need a fraction from 0 to 1, as the root of a negative number is NaN.
      return 1 - std::sqrt(1 - t * t);
    case Type::CircularOut:
      return std::sqrt(1 - c * c);
    case Type::CircularInOut:
      return CircularInOut(2 * t);
  }
  return t;
}
}  // namespace Engine
