// Regions clip what is drawn and what is touched.
#include <gmock/gmock.h>

#include "engine/draw/Region.h"

namespace Engine {
namespace {
// Checks points against regions and their intersections, made from boxes, a polygon and the
// default region, which covers everything. The table holds both orders of intersecting with the
// default, a disjoint pair, and a box without height that contains nothing.
TEST(Region, KeepsWhatBothCover) {
  // The diamond holds points whose distances from 5 in x and y add up to at most 8: (12, 5) gives
  // 7, but (9.5, 9.5) gives 9.
  const Region everything, box(Box{0, 0, 10, 10}), far(Box{20, 0, 5, 5}), flat(Box{0, 0, 10, 0}),
      diamond({{5, -3}, {-3, 5}, {5, 13}, {13, 5}});  // clockwise
  struct Case {
    Region Clip;
    Vector2 Point;
    bool Inside;
  };
  const Case cases[] = {
      {everything, {1e9, 0}, true},
      {everything.Intersection(box), {11, 5}, false},
      {box.Intersection(everything), {9, 9}, true},
      {diamond, {12, 5}, true},
      {diamond, {9.5, 9.5}, false},
      {box.Intersection(diamond), {12, 5}, false},
      {box.Intersection(diamond), {9.5, 9.5}, false},
      {box.Intersection(diamond), {9.5, 5}, true},
      {diamond.Intersection(box).Intersection(far), {5, 5}, false},
      {flat, {5, 0}, false},
  };
  for (const auto& [clip, point, inside] : cases) {
    EXPECT_EQ(clip.Contains(point), inside) << point.X << ", " << point.Y;
  }
  EXPECT_TRUE(box.Intersection(far).IsEmpty());
  // The diamond cuts the box's corners but still meets its sides, at x = 0 from y = 2 to 8, so the
  // bounds stay those of the box.
  EXPECT_EQ(box.Intersection(diamond).Bounds(), (Box{0, 0, 10, 10}));
}
}  // namespace
}  // namespace Engine
