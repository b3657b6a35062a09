// Quaternion: a rotation in space.
#pragma once
#include "engine/base/math/Vector.h"

namespace Engine {
struct Quaternion {
  double X = 0, Y = 0, Z = 0, W = 1;

  // Turned about z first, then x, then y.
  static Quaternion FromEuler(Vector3 degrees);
  static Quaternion Around(Vector3 axis, double degrees);
  // z leads forward, y as far up as that allows.
  static Quaternion Looking(Vector3 forward, Vector3 up = {0, 1, 0});

  bool operator==(const Quaternion&) const = default;
  // The right one turns first.
  Quaternion operator*(const Quaternion& other) const;
  Vector3 operator*(Vector3 point) const;

  // Each from 0 to below 360.
  Vector3 Euler() const;
  Quaternion Inverse() const;
  // Of length 1; without extent it turns nothing.
  Quaternion Normalised() const;
};

// Linear, by the shorter way; beyond 0 and 1 it turns on.
Quaternion Mix(const Quaternion& from, const Quaternion& to, double share);
}  // namespace Engine
