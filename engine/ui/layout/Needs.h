// Needs: how much room something asks for along one axis.
#pragma once
#include "engine/base/math/Vector.h"

namespace Engine {
enum class Axis { X, Y };

constexpr double Along(const Vector2& vector, Axis axis) {
  return axis == Axis::X ? vector.X : vector.Y;
}
constexpr double& Along(Vector2& vector, Axis axis) {
  return axis == Axis::X ? vector.X : vector.Y;
}

struct Needs {
  double Minimum = 0, Preferred = 0;
  double Flexible = 0;  // its share of what is left over

  bool operator==(const Needs&) const = default;
};
}  // namespace Engine
