// Place: where a drawing lies, and how it is turned, scaled or sheared: the matrix from its units to those
// around.
#pragma once
#include <limits>

#include "engine/base/math/Transform.h"

namespace Engine {
struct Place {
  Vector2 Origin;       // where its 0, 0 comes to lie
  Vector2 Right{1, 0};  // what a step to the right becomes
  Vector2 Up{0, 1};     // what a step upward becomes

  // The place of something in space, as one sees it from the front.
  static constexpr Place From(const Transform& transform) {
    return {transform.Origin.Flat(), transform.X.Flat(), transform.Y.Flat()};
  }

  bool operator==(const Place&) const = default;
  constexpr Vector2 Outward(Vector2 point) const { return Origin + Right * point.X + Up * point.Y; }
  // Leads a point back inside. It is infinitely far when the place is seen from its edge.
  constexpr Vector2 Inward(Vector2 point) const {
    const Vector2 from = point - Origin;
    const double area = Right.X * Up.Y - Right.Y * Up.X;
    if (area == 0) return {std::numeric_limits<double>::infinity(), 0};
    return {(from.X * Up.Y - from.Y * Up.X) / area, (Right.X * from.Y - Right.Y * from.X) / area};
  }
  // The place of something that lies at `inner` within this one.
  constexpr Place Of(const Place& inner) const {
    return {Outward(inner.Origin), Outward(inner.Right) - Origin, Outward(inner.Up) - Origin};
  }
};
}  // namespace Engine
