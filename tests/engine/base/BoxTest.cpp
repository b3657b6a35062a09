// Where boxes end and meet.
#include <gtest/gtest.h>

#include "engine/base/math/Box.h"

namespace Engine {
TEST(Box, MeetsItsNeighboursWithoutOverlap) {
  const Box box{0, 0, 10, 4}, right{10, 0, 10, 4};
  EXPECT_TRUE(box.Contains({0, 0}));
  // The right edge, x = 0 + 10, already belongs to the neighbour, so a point on a shared edge lies
  // in one box.
  EXPECT_FALSE(box.Contains({10, 2}));
  EXPECT_TRUE(right.Contains({10, 2}));
  EXPECT_FALSE(box.Overlaps(right));
  EXPECT_EQ(box.Intersection({8, 2, 10, 10}), (Box{8, 2, 2, 2}));
  // Boxes that don't meet give a size of zero, not a negative one.
  EXPECT_EQ(box.Intersection({20, 20, 5, 5}).Size(), Vector2());
  EXPECT_EQ(box.Union(right), (Box{0, 0, 20, 4}));
}
}  // namespace Engine
