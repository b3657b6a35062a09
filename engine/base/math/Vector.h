// Vector2 and Vector3: places, sizes and directions. Doubles, since a long list is many millions of units
// high.
#pragma once
#include <cmath>

namespace Engine {
struct Vector2 {
  double X = 0, Y = 0;

  // Compares the exact values, without tolerance: a sum of 0.1 and 0.2 doesn't equal 0.3.
  bool operator==(const Vector2&) const = default;
  constexpr Vector2 operator-() const { return {-X, -Y}; }
  constexpr Vector2 operator+(Vector2 other) const { return {X + other.X, Y + other.Y}; }
  constexpr Vector2 operator-(Vector2 other) const { return {X - other.X, Y - other.Y}; }
  // Multiplies each axis by itself: {2, 3} * {4, 5} is {8, 15}. Dot gives the scalar product.
  constexpr Vector2 operator*(Vector2 other) const { return {X * other.X, Y * other.Y}; }
  constexpr Vector2 operator*(double factor) const { return {X * factor, Y * factor}; }
  // A divisor of 0 gives infinite or NaN parts, so Normalised looks at the length first.
  constexpr Vector2 operator/(double divisor) const { return {X / divisor, Y / divisor}; }
  // The assigning operators rest on the plain ones, so a change to those reaches both.
  constexpr Vector2& operator+=(Vector2 other) { return *this = *this + other; }
  constexpr Vector2& operator-=(Vector2 other) { return *this = *this - other; }
  constexpr Vector2& operator*=(double factor) { return *this = *this * factor; }

  // hypot doesn't overflow where the squares would. It isn't constexpr here, and so neither are
  // Length and Normalised.
  double Length() const { return std::hypot(X, Y); }
  // The direction with length 1. A zero vector stays zero.
  Vector2 Normalised() const {
    const double length = Length();
    return length > 0 ? *this / length : *this;
  }
};

struct Vector3 {
  double X = 0, Y = 0, Z = 0;

  bool operator==(const Vector3&) const = default;
  constexpr Vector3 operator-() const { return {-X, -Y, -Z}; }
  constexpr Vector3 operator+(Vector3 other) const { return {X + other.X, Y + other.Y, Z + other.Z}; }
  constexpr Vector3 operator-(Vector3 other) const { return {X - other.X, Y - other.Y, Z - other.Z}; }
  // Axis by axis too, as in Vector2. Use Dot or Cross for the products of vector algebra.
  constexpr Vector3 operator*(Vector3 other) const { return {X * other.X, Y * other.Y, Z * other.Z}; }
  constexpr Vector3 operator*(double factor) const { return {X * factor, Y * factor, Z * factor}; }
  constexpr Vector3 operator/(double divisor) const { return {X / divisor, Y / divisor, Z / divisor}; }
  constexpr Vector3& operator+=(Vector3 other) { return *this = *this + other; }
  constexpr Vector3& operator-=(Vector3 other) { return *this = *this - other; }
  constexpr Vector3& operator*=(double factor) { return *this = *this * factor; }

  // Drops Z without any projection.
  constexpr Vector2 Flat() const { return {X, Y}; }
  double Length() const { return std::hypot(X, Y, Z); }
  // The direction with length 1. A zero vector stays zero.
  Vector3 Normalised() const {
    const double length = Length();
    // The test is false for NaN as well, and such a vector comes back as it is.
    return length > 0 ? *this / length : *this;
  }
};

// Lets the factor stand in front, as in 2 * Cross(a, b).
constexpr Vector2 operator*(double factor, Vector2 vector) {
  return vector * factor;
}
constexpr Vector3 operator*(double factor, Vector3 vector) {
  return vector * factor;
}

constexpr double Dot(Vector2 a, Vector2 b) {
  return a.X * b.X + a.Y * b.Y;
}
// The product of both lengths and the cosine between them: 0 at a right angle, negative beyond it.
// Dot(a, a) is the squared length.
constexpr double Dot(Vector3 a, Vector3 b) {
  return a.X * b.X + a.Y * b.Y + a.Z * b.Z;
}
// Stands at a right angle to both, and is zero when they are parallel. The order matters: x with y
// gives z, while y with x gives -z.
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
  return {a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X};
}

// The value at this share of the way. Shares outside 0 to 1 lead on, since curves overshoot.
constexpr double Mix(double from, double to, double share) {
  // A share of 1.5 between 10 and 20 gives 25. At 0 the result is `from` exactly, at 1 it may miss
  // `to` by a rounding error.
  return from + (to - from) * share;
}
constexpr Vector2 Mix(Vector2 from, Vector2 to, double share) {
  return from + (to - from) * share;
}
constexpr Vector3 Mix(Vector3 from, Vector3 to, double share) {
  return from + (to - from) * share;
}
}  // namespace Engine
