// Chance: lots that fall the same way for ever. Each choice has its own key, so their order does not matter.
#pragma once
#include <cstdint>
#include <string_view>

namespace Sandbox {

class Chance {
 public:
  explicit Chance(std::string_view id);

  uint32_t Hash(std::string_view key) const;
  double Part(std::string_view key) const;          // from 0 to below 1
  int Pick(std::string_view key, int count) const;  // from 0 to below count

  template <typename T, size_t N>
  T Of(std::string_view key, const T (&choices)[N]) const {
    return choices[Pick(key, N)];
  }

 private:
  uint32_t seed;
};

}  // namespace Sandbox
