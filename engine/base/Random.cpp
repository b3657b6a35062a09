/*
 * Draws from one generator per thread, so Seed affects only the calling thread.
 */
#include "engine/base/Random.h"

#include <random>

namespace Engine {
namespace {
std::mt19937_64& Source() {
  static thread_local std::mt19937_64 source{std::random_device{}()};
  return source;
}
}  // namespace

void Random::Seed(std::uint64_t seed) {
  Source().seed(seed);
}

double Random::Share() {
  // Keeps 53 bits, which a double holds exactly, so rounding never yields 1.
  return double(Source()() >> 11) * 0x1p-53;
}

std::size_t Random::Index(std::size_t count) {
  return std::size_t(Share() * double(count));
}

int Random::Whole(int from, int to) {
  if (to < from) std::swap(from, to);
  // 64-bit arithmetic keeps the full int range from overflowing.
  return int(from + std::int64_t(Index(std::size_t(std::int64_t(to) - from + 1))));
}
}  // namespace Engine
