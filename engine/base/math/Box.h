// Box: a rectangle's numbers. y grows upward, so (X, Y) is the lower left corner.
#pragma once
#include <algorithm>

#include "engine/base/math/Vector.h"

namespace Engine {
struct Box {
  double X = 0, Y = 0, Width = 0, Height = 0;

  static constexpr Box FromEdges(double left, double bottom, double right, double top) {
    return {left, bottom, right - left, top - bottom};
  }

  bool operator==(const Box&) const = default;

  constexpr double Left() const { return X; }
  constexpr double Right() const { return X + Width; }
  constexpr double Bottom() const { return Y; }
  constexpr double Top() const { return Y + Height; }
  constexpr Vector2 Corner() const { return {X, Y}; }
  constexpr Vector2 Size() const { return {Width, Height}; }
  constexpr Vector2 Center() const { return {X + Width / 2, Y + Height / 2}; }
  constexpr bool IsEmpty() const { return !(Width > 0 && Height > 0); }

  // The left and lower edges belong to the box, the others to its neighbours.
  constexpr bool Contains(Vector2 point) const {
    return point.X >= Left() && point.X < Right() && point.Y >= Bottom() && point.Y < Top();
  }
  constexpr bool Overlaps(const Box& other) const { return !Intersection(other).IsEmpty(); }

  // What both boxes cover. It has no extent where they don't meet.
  constexpr Box Intersection(const Box& other) const {
    const double left = std::max(Left(), other.Left()), bottom = std::max(Bottom(), other.Bottom());
    return FromEdges(left, bottom, std::max(left, std::min(Right(), other.Right())),
                     std::max(bottom, std::min(Top(), other.Top())));
  }
  // The smallest box around both.
  constexpr Box Union(const Box& other) const {
    return FromEdges(std::min(Left(), other.Left()), std::min(Bottom(), other.Bottom()),
                     std::max(Right(), other.Right()), std::max(Top(), other.Top()));
  }
  constexpr Box Moved(Vector2 by) const { return {X + by.X, Y + by.Y, Width, Height}; }
  // The box, larger by this much on every side, or smaller when that is negative.
  constexpr Box Grown(double by) const { return {X - by, Y - by, Width + 2 * by, Height + 2 * by}; }
};
}  // namespace Engine
