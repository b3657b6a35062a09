// Region: a convex part of a plane that clips what is drawn and touched. It may lie turned.
#pragma once
#include <vector>

#include "engine/base/math/Box.h"

namespace Engine {
class Region {
 public:
  Region() = default;  // everything
  explicit Region(const Box& box);
  // Takes the corners of a convex polygon, in either direction.
  explicit Region(std::vector<Vector2> corners);

  bool operator==(const Region&) const = default;
  bool IsEverything() const { return everything; }
  bool IsEmpty() const { return !everything && corners.empty(); }
  bool Contains(Vector2 point) const;
  // What both regions cover.
  Region Intersection(const Region& other) const;
  // The corners, counter-clockwise. None for everything and for nothing.
  const std::vector<Vector2>& Corners() const { return corners; }
  // The smallest box around the region, which is empty for nothing. Not to be asked of everything.
  const Box& Bounds() const { return bounds; }

 private:
  std::vector<Vector2> corners;
  Box bounds;
  bool everything = true;
};
}  // namespace Engine
