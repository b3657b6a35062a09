// Parallels: the eight prints that a card comes in, from the plainest to the rarest, and the colours of their
// metals.
#pragma once
#include <array>
#include <string_view>

namespace Sandbox {

struct ParallelMetal {
  std::string_view Name;
  int Color;  // 0xRRGGBB
};

inline constexpr std::array<ParallelMetal, 8> PARALLELS{{{"Core", 0xA9B2BF},
                                                         {"Copper", 0xE8935A},
                                                         {"Jade", 0x3FCF8E},
                                                         {"Cobalt", 0x5E9EFF},
                                                         {"Orchid", 0xCB8DFF},
                                                         {"Ember", 0xFF6F5B},
                                                         {"Gold", 0xF5C84B},
                                                         {"Prism", 0x9FF0E4}}};

}  // namespace Sandbox
