// Quaternion: a rotation in space.
#pragma once
#include "engine/base/math/Vector.h"

namespace Engine {
struct Quaternion {
  double X = 0, Y = 0, Z = 0, W = 1;

  // Turns about z first, then x, then y.
  static Quaternion FromEuler(Vector3 degrees);
  static Quaternion Around(Vector3 axis, double degrees);
  // Turns z to point forward, and y as far up as that allows.
  static Quaternion Looking(Vector3 forward, Vector3 up = {0, 1, 0});

  bool operator==(const Quaternion&) const = default;
  // Of a product, the right factor turns first.
  Quaternion operator*(const Quaternion& other) const;
  Vector3 operator*(Vector3 point) const;

  // The three angles, each from 0 to below 360.
  Vector3 Euler() const;
  Quaternion Inverse() const;
  // The rotation with length 1. A quaternion without extent becomes one that turns nothing.
  Quaternion Normalised() const;
};

// Blends in a straight line, by the shorter way. Shares outside 0 to 1 turn on.
Quaternion Mix(const Quaternion& from, const Quaternion& to, double share);
}  // namespace Engine
