// Random: chance for games and looks; for keys and tokens see Crypto.h.
#pragma once
#include <cstddef>
#include <cstdint>
#include <utility>

namespace Engine {
class Random {
 public:
  // Has this thread draw the same chances again, for tests.
  static void Seed(std::uint64_t seed);

  // A number from 0 to below 1.
  static double Share();
  static double Between(double from, double to) { return from + (to - from) * Share(); }
  // An index from 0 to below the count. 0 when there is nothing to choose from.
  static std::size_t Index(std::size_t count);
  // One of the whole numbers, both ends included.
  static int Whole(int from, int to);

  template <class List>
  static void Shuffle(List& list) {
    for (std::size_t i = list.size(); i > 1; --i) std::swap(list[i - 1], list[Index(i)]);
  }
};
}  // namespace Engine
