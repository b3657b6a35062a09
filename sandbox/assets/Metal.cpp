// Metal: bright at both ends, dull in the middle; the rarest runs through the colours of a prism instead.
#include "sandbox/assets/Metal.h"

#include <algorithm>

namespace Sandbox {

static constexpr int PRISM[] = {0x8CF5DF, 0x8DB6FF, 0xF79CE6, 0xFFE08A, 0x8CF5DF};

Fill Metal(int parallel, Point from, Point to) {
  std::vector<Fill::Stop> stops;
  if (parallel == RAREST) {
    for (int color : PRISM) stops.push_back({stops.size() / 4., Tint::FromHex(color)});
    return {from, to, stops};
  }
  Tint color = Tint::FromHex(PARALLELS[parallel].Color);
  static constexpr std::pair<double, double> SHINE[] = {{0, 1.35}, {0.3, 1}, {0.5, 0.5}, {0.7, 1}, {1, 1.35}};
  for (auto [at, factor] : SHINE) stops.push_back({at, color.At(std::min(factor * color.Luminance(), 0.92))});
  return {from, to, stops};
}

}  // namespace Sandbox
