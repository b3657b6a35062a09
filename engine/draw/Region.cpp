/*
 * Keeps a convex polygon as counter-clockwise corners, which the constructor ensures by turning
 * round those given clockwise. Contains and Intersection rely on that order, as they take the left
 * of each edge for the inside.
 */
#include "engine/draw/Region.h"

#include <algorithm>

#include "engine/draw/Cut.h"

namespace Engine {
namespace {
// Answers more than zero when the point lies to the left of the way from one corner to the next.
double Side(Vector2 from, Vector2 to, Vector2 point) {
  return (to.X - from.X) * (point.Y - from.Y) - (to.Y - from.Y) * (point.X - from.X);
}

double DoubleArea(const std::vector<Vector2>& corners) {
  double sum = 0;
  // Sums a fan of triangles from the first corner. A square with sides of 2 gives 4 + 4 = 8, or -8
  // when clockwise.
  for (std::size_t i = 1; i + 1 < corners.size(); ++i) sum += Side(corners[0], corners[i], corners[i + 1]);
  return sum;
}
}  // namespace

Region::Region(const Box& box)
    : Region(std::vector<Vector2>{{box.Left(), box.Bottom()},
                                  {box.Right(), box.Bottom()},
                                  {box.Right(), box.Top()},
                                  {box.Left(), box.Top()}}) {}

Region::Region(std::vector<Vector2> given) : corners(std::move(given)), everything(false) {
  const double area = DoubleArea(corners);
  if (area < 0) std::reverse(corners.begin(), corners.end());
  // A polygon without area becomes the empty region, and its bounds stay as they began.
  if (area == 0) corners.clear();
  if (corners.empty()) return;

  Vector2 least = corners[0], most = corners[0];
  for (Vector2 corner : corners) {
    least = {std::min(least.X, corner.X), std::min(least.Y, corner.Y)};
    most = {std::max(most.X, corner.X), std::max(most.Y, corner.Y)};
  }
  bounds = Box::FromEdges(least.X, least.Y, most.X, most.Y);
}

bool Region::Contains(Vector2 point) const {
  if (everything) return true;
  for (std::size_t i = 0; i < corners.size(); ++i) {
    // Points on an edge give 0 and count as inside.
    if (Side(corners[i], corners[(i + 1) % corners.size()], point) < 0) return false;
  }
  return !corners.empty();
}

Region Region::Intersection(const Region& other) const {
  if (everything) return other;
  if (other.everything) return *this;

  std::vector<Vector2> rest = corners, cut;
  for (std::size_t i = 0; i < other.corners.size(); ++i) {
    const Vector2 from = other.corners[i], to = other.corners[(i + 1) % other.corners.size()];
    // Each edge of the other region cuts what the edges before it left over.
    Cut(rest, [&](Vector2 point) { return Side(from, to, point); }, cut);
    std::swap(rest, cut);
  }
  // Without corners the other region cuts nothing, so its emptiness has to be passed on here.
  return Region(other.corners.empty() ? std::vector<Vector2>() : std::move(rest));
}
}  // namespace Engine
