// AddCounts: a sum that stops at the ends of an int, for counts that come from the server.
#pragma once
#include <algorithm>
#include <cstdint>
#include <limits>

namespace Corvid {
constexpr int AddCounts(int one, int other) {
  using Limits = std::numeric_limits<int>;
  return int(std::clamp<std::int64_t>(std::int64_t(one) + other, Limits::min(), Limits::max()));
}
}  // namespace Corvid
