// Lens: how a camera maps space to its picture, which goes from -1 to 1 both ways.
#pragma once
#include "engine/base/math/Ray.h"
#include "engine/base/math/Transform.h"

namespace Engine {
struct Lens {
  Transform Eye;  // without scale
  Vector2 Half;   // of what it sees: one step ahead, or everywhere if it is flat
  bool IsFlat = false;
  double Near = 0, Far = 0;

  // By how much things this far ahead look smaller.
  constexpr double Shrink(double depth) const { return IsFlat ? 1 : depth; }
  // Where a point is seen in the picture. Its z is how far ahead of the camera the point lies.
  constexpr Vector3 Project(Vector3 point) const {
    const Vector3 seen = Eye.Inward(point);
    const double shrink = Shrink(seen.Z);
    if (shrink == 0) return {};
    return {seen.X / (Half.X * shrink), seen.Y / (Half.Y * shrink), seen.Z};
  }
  Ray Through(Vector2 at) const {
    const Vector3 aside{at.X * Half.X, at.Y * Half.Y, 0};
    if (IsFlat) return {Eye.Outward(aside), Eye.Z};
    return {Eye.Origin, (Eye.Turned(aside) + Eye.Z).Normalised()};
  }
};
}  // namespace Engine
