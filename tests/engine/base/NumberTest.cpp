// Rounding by the digits one reads.
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/base/math/Number.h"

namespace Engine {
TEST(Number, RoundsHalves) {
  // Halves are judged by the decimal digits as written, not by the binary value: 2.675 is stored
  // slightly lower, yet becomes 2.68. Half::Even takes the even neighbour, so 1.005 gives 1.00.
  // Negative decimals round before the point: 1250 at -2 gives 1300 or 1200.
  const struct {
    double Value;
    int Decimals;
    double Away, Even;
  } cases[] = {
      {2.5, 0, 3, 2},         {-2.5, 0, -3, -2},      {3.5, 0, 4, 4},         {0.5, 0, 1, 0},
      {2.675, 2, 2.68, 2.68}, {0.125, 2, 0.13, 0.12}, {1.005, 2, 1.01, 1},    {99.95, 1, 100, 100},
      {0.04, 1, 0, 0},        {0.05, 1, 0.1, 0},      {1250, -2, 1300, 1200}, {1e300, 2, 1e300, 1e300},
      {0.0005, 2, 0, 0},      {2.5000001, 0, 3, 3},   {0, 2, 0, 0},           {60, -2, 100, 100}};
  for (const auto& [value, decimals, away, even] : cases) {
    EXPECT_EQ(Round(value, decimals), away) << value;
    EXPECT_EQ(Round(value, decimals, Half::Even), even) << value;
  }
}

TEST(Number, ClampsWithTheLowerBoundFirst) {
  EXPECT_EQ(Clamp(5, 0, 3), 3);
  EXPECT_EQ(Clamp(-5, 0, 3), 0);
  // When the bounds cross, the lower one wins.
  EXPECT_EQ(Clamp(5, 8, 3), 8);
}

TEST(Random, RepeatsWhenSeededAndStaysWithinItsBounds) {
  Random::Seed(7);
  const double first = Random::Share();
  Random::Seed(7);
  EXPECT_EQ(Random::Share(), first);
  // Zero choices still give 0, so the caller must check for an empty list before using the index.
  EXPECT_EQ(Random::Index(0), 0u);
  bool ends[2] = {};
  for (int i = 0; i < 200; ++i) {
    const int value = Random::Whole(-1, 1);
    ASSERT_TRUE(value >= -1 && value <= 1);
    // Slot 0 notes a -1 and slot 1 a 1, which shows that both bounds can be drawn.
    if (value != 0) ends[value > 0] = true;
  }
  EXPECT_TRUE(ends[0] && ends[1]);
}
}  // namespace Engine
