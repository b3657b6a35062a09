// AddCounts: a sum that stops at the ends of an int, for counts that come from the server.
#pragma once
#include <algorithm>
#include <cstdint>
#include <limits>

namespace Corvid {
constexpr int AddCounts(int one, std::int64_t other) {
  using Limits = std::numeric_limits<int>;
  return int(std::clamp<std::int64_t>(one + other, Limits::min(), Limits::max()));
}

// Adds up all counts of a map from things to how many there are.
template <class Counts>
int SumOfCounts(const Counts& counts) {
  int sum = 0;
  for (const auto& [thing, count] : counts) sum = AddCounts(sum, count);
  return sum;
}
}  // namespace Corvid
