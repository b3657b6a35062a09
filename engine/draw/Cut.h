// Cut: the part of a convex polygon that lies on one side of a line.
#pragma once
#include <vector>

namespace Engine {
// Keeps the part of the polygon where `side(point)`, which grows evenly across the plane, is above zero. New
// corners are blended by Mix.
template <typename Point, typename Side>
void Cut(const std::vector<Point>& polygon, Side side, std::vector<Point>& rest) {
  rest.clear();
  for (std::size_t i = 0; i < polygon.size(); ++i) {
    const Point &here = polygon[i], &next = polygon[i + 1 < polygon.size() ? i + 1 : 0];
    const double from = side(here), to = side(next);
    if (from >= 0) rest.push_back(here);
    if ((from > 0 && to < 0) || (from < 0 && to > 0)) rest.push_back(Mix(here, next, from / (from - to)));
  }
}
}  // namespace Engine
