// Ray and Bounds: a line of sight through space, and the upright box around something in it.
#pragma once
#include <algorithm>

#include "engine/base/math/Vector.h"

namespace Engine {
struct Ray {
  Vector3 Origin;
  Vector3 Direction{0, 0, 1};  // of length 1

  constexpr Vector3 At(double distance) const { return Origin + Direction * distance; }
};

struct Bounds {
  Vector3 Least, Most;

  static constexpr Bounds At(Vector3 point) { return {point, point}; }

  bool operator==(const Bounds&) const = default;
  constexpr Vector3 Center() const { return (Least + Most) / 2; }
  constexpr Vector3 Size() const { return Most - Least; }
  // The bounds, grown so as to hold this too.
  constexpr Bounds With(Vector3 point) const {
    return {{std::min(Least.X, point.X), std::min(Least.Y, point.Y), std::min(Least.Z, point.Z)},
            {std::max(Most.X, point.X), std::max(Most.Y, point.Y), std::max(Most.Z, point.Z)}};
  }
  constexpr Bounds With(const Bounds& other) const { return With(other.Least).With(other.Most); }
};
}  // namespace Engine
