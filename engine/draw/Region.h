// Region: a convex part of a plane that clips what is drawn and touched. It may lie turned.
#pragma once
#include <vector>

#include "engine/base/math/Box.h"

namespace Engine {
class Region {
 public:
  Region() = default;  // everything
  explicit Region(const Box& box);
  // The corners of a convex polygon, in either direction.
  explicit Region(std::vector<Vector2> corners);

  bool operator==(const Region&) const = default;
  bool IsEverything() const { return everything; }
  bool IsEmpty() const { return !everything && corners.empty(); }
  bool Contains(Vector2 point) const;
  // What both cover.
  Region Intersection(const Region& other) const;
  // Counter-clockwise; none for everything and for nothing.
  const std::vector<Vector2>& Corners() const { return corners; }
  // The smallest box around it, empty for nothing. Not to be asked of everything.
  const Box& Bounds() const { return bounds; }

 private:
  std::vector<Vector2> corners;
  Box bounds;
  bool everything = true;
};
}  // namespace Engine
