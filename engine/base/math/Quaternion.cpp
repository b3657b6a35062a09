/*
 * Builds, joins and reads rotations. Around makes one from an axis and an angle, FromEuler
 * multiplies three of those, and Looking works out three perpendicular axes for FromAxes. Euler
 * goes the other way: it turns the unit axes and reads the angles off them.
 */
#include "engine/base/math/Quaternion.h"

#include <algorithm>
#include <numbers>

namespace Engine {
namespace {
constexpr double RADIANS = std::numbers::pi / 180;

double Degrees(double radians) {
  // fmod keeps the sign, so 360 is added first: -90 becomes 270.
  const double degrees = std::fmod(radians / RADIANS + 360, 360);
  // An angle that lies below 0 by a rounding error only would read as nearly a whole turn.
  return degrees > 360 - 1e-9 ? 0 : degrees;
}

double Dot(const Quaternion& a, const Quaternion& b) {
  return a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W;
}

Quaternion FromAxes(Vector3 x, Vector3 y, Vector3 z) {
  const double trace = x.X + y.Y + z.Z;
  // Expects perpendicular axes of length 1. Each branch yields the quaternion times a common
  // factor, which Normalised takes out. The branch is chosen so that this factor is never near 0.
  if (trace > 0) return Quaternion{y.Z - z.Y, z.X - x.Z, x.Y - y.X, 1 + trace}.Normalised();
  if (x.X >= y.Y && x.X >= z.Z)
    return Quaternion{1 + x.X - y.Y - z.Z, x.Y + y.X, z.X + x.Z, y.Z - z.Y}.Normalised();
  if (y.Y >= z.Z) return Quaternion{x.Y + y.X, 1 + y.Y - x.X - z.Z, y.Z + z.Y, z.X - x.Z}.Normalised();
  return Quaternion{z.X + x.Z, y.Z + z.Y, 1 + z.Z - x.X - y.Y, x.Y - y.X}.Normalised();
}
}  // namespace

Quaternion Quaternion::FromEuler(Vector3 degrees) {
  return Around({0, 1, 0}, degrees.Y) * Around({1, 0, 0}, degrees.X) * Around({0, 0, 1}, degrees.Z);
}

Quaternion Quaternion::Around(Vector3 axis, double degrees) {
  const Vector3 part = axis.Normalised() * std::sin(degrees * RADIANS / 2);
  // A quaternion holds half the angle, since it acts twice on a point. A zero axis gives a
  // rotation that turns nothing.
  return Quaternion{part.X, part.Y, part.Z, std::cos(degrees * RADIANS / 2)}.Normalised();
}

Quaternion Quaternion::Looking(Vector3 forward, Vector3 up) {
  const Vector3 z = forward.Normalised();
  if (z == Vector3{}) return {};
  Vector3 x = Cross(up, z).Normalised();
  // Here `up` lies along the view and gives no side. For a forward of (0, 1, 0), (0, 0, -1) stands
  // in for it, and x stays (1, 0, 0).
  if (x == Vector3{}) x = Cross(Vector3{0, 0, z.Y > 0 ? -1.0 : 1.0}, z).Normalised();
  return FromAxes(x, Cross(z, x), z);
}

Quaternion Quaternion::operator*(const Quaternion& other) const {
  return {W * other.X + X * other.W + Y * other.Z - Z * other.Y,
          W * other.Y + Y * other.W + Z * other.X - X * other.Z,
          W * other.Z + Z * other.W + X * other.Y - Y * other.X,
          W * other.W - X * other.X - Y * other.Y - Z * other.Z};
}

Vector3 Quaternion::operator*(Vector3 point) const {
  const Vector3 part{X, Y, Z};
  // This short form holds for a quaternion of length 1 only.
  const Vector3 turn = 2 * Cross(part, point);
  return point + W * turn + Cross(part, turn);
}

Vector3 Quaternion::Euler() const {
  const Vector3 x = *this * Vector3{1, 0, 0}, y = *this * Vector3{0, 1, 0}, z = *this * Vector3{0, 0, 1};
  // Rounding may lead slightly past 1, where asin would give NaN.
  const double sine = std::clamp(-z.Y, -1.0, 1.0);
  // When x turns straight up or down, y and z turn about the same axis: all of their turn counts as y.
  if (std::abs(sine) > 1 - 1e-9) return {Degrees(std::asin(sine)), Degrees(std::atan2(-x.Z, x.X)), 0};
  return {Degrees(std::asin(sine)), Degrees(std::atan2(z.X, z.Z)), Degrees(std::atan2(x.Y, y.Y))};
}

Quaternion Quaternion::Inverse() const {
  const double square = Dot(*this, *this);
  // Dividing by the squared length makes this the true inverse at other lengths too.
  return square > 0 ? Quaternion{-X / square, -Y / square, -Z / square, W / square} : Quaternion{};
}

Quaternion Quaternion::Normalised() const {
  const double length = std::sqrt(Dot(*this, *this));
  return length > 0 ? Quaternion{X / length, Y / length, Z / length, W / length} : Quaternion{};
}

Quaternion Mix(const Quaternion& from, const Quaternion& to, double share) {
  // A quaternion and its negative are the same rotation. Turning the sign where the two point
  // apart takes the shorter way.
  const double sign = Dot(from, to) < 0 ? -1 : 1;
  return Quaternion{Mix(from.X, sign * to.X, share), Mix(from.Y, sign * to.Y, share),
                    Mix(from.Z, sign * to.Z, share), Mix(from.W, sign * to.W, share)}
      .Normalised();
}
}  // namespace Engine
