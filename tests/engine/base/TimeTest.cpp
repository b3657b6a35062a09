// The clocks, driven by hand.
#include <gtest/gtest.h>

#include "engine/base/Time.h"

namespace Engine {
TEST(Clocks, FollowTheFramesAndTheTimeScale) {
  ResetClocks();
  const std::int64_t frame = FrameNumber();
  const DateTime start = DateTime::FromUnixSeconds(1'700'000'000);
  AdvanceClocks(0.5);
  SetUtcNow(start);
  SetTimeScale(0.5);
  AdvanceClocks(2);
  EXPECT_EQ(GameTime(), 1.5);
  EXPECT_EQ(FrameTime(), 1);
  EXPECT_EQ(RealTime(), 2.5);
  EXPECT_EQ(FrameNumber(), frame + 2);
  EXPECT_EQ(UtcNow() - start, TimeSpan::FromSeconds(2));

  ResetClocks();
  EXPECT_GT(UtcNow(), start);
  EXPECT_EQ(TimeScale(), 1);
}
}  // namespace Engine
