// Transform: where something stands in space, how it is turned, scaled or sheared.
#pragma once
#include "engine/base/math/Quaternion.h"
#include "engine/base/math/Vector.h"

namespace Engine {
struct Transform {
  Vector3 Origin;
  Vector3 X{1, 0, 0}, Y{0, 1, 0}, Z{0, 0, 1};  // what a step along each axis becomes

  static Transform From(Vector3 position, const Quaternion& rotation, Vector3 scale) {
    return {position, rotation * Vector3{scale.X, 0, 0}, rotation * Vector3{0, scale.Y, 0},
            rotation * Vector3{0, 0, scale.Z}};
  }

  bool operator==(const Transform&) const = default;
  constexpr Vector3 Turned(Vector3 step) const { return X * step.X + Y * step.Y + Z * step.Z; }
  constexpr Vector3 Outward(Vector3 point) const { return Origin + Turned(point); }
  // Leads a point back inside. Along an axis without extent, everything counts as standing at 0.
  constexpr Vector3 Inward(Vector3 point) const {
    const Vector3 from = point - Origin;
    const Vector3 yz = Cross(Y, Z), zx = Cross(Z, X), xy = Cross(X, Y);
    const double volume = Dot(X, yz);
    if (volume != 0) return Vector3{Dot(from, yz), Dot(from, zx), Dot(from, xy)} / volume;
    const auto along = [&](Vector3 axis) {
      return axis == Vector3{} ? 0 : Dot(from, axis) / Dot(axis, axis);
    };
    return {along(X), along(Y), along(Z)};
  }
  // The transform of something that stands at `inner` within this one.
  constexpr Transform Of(const Transform& inner) const {
    return {Outward(inner.Origin), Turned(inner.X), Turned(inner.Y), Turned(inner.Z)};
  }
};
}  // namespace Engine
