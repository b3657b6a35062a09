// Allowance: work on foreign data that takes too much.
#include <gtest/gtest.h>

#include "engine/base/Allowance.h"

namespace Engine {
namespace {
// Tells whether the work ran to its end. Running out of time shows as std::bad_alloc too, so one
// catch serves both limits.
bool EndsWithin(std::uint64_t bytes, Allowance::Time end = Allowance::Time::max()) {
  const Allowance allowance(bytes, end);
  try {
    // Each round takes at least 1,100 characters and frees them again, so 10,000 rounds ask for
    // over 11 MB in total while holding little at once.
    for (int i = 0; i < 10'000; ++i) std::vector<std::string>(10, std::string(100, 'a')).clear();
    return true;
  } catch (const std::bad_alloc&) {
    return false;
  }
}

TEST(Allowance, EndsWorkThatTakesTooMuchMemoryOrTime) {
  EXPECT_TRUE(EndsWithin(100 << 20));
  EXPECT_FALSE(EndsWithin(1 << 20)) << "though it gives all back";
  EXPECT_FALSE(EndsWithin(100 << 20, std::chrono::steady_clock::now()));
  const Allowance outer(100 << 20);
  // The inner allowance ends with this call. The 2 MiB string below would break its 1 MiB limit
  // but fits the outer 100 MiB.
  EXPECT_FALSE(EndsWithin(1 << 20));
  EXPECT_NO_THROW(std::string(2 << 20, 'a')) << "the outer one goes on";
}
}  // namespace
}  // namespace Engine
