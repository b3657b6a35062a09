// Palette: three grounds, and a few bright colours that go with any team.
#include "sandbox/assets/Palette.h"

#include <algorithm>
#include <array>

namespace Sandbox {

static constexpr std::array BRIGHT{0xFFC53D, 0xFF6B4A, 0xF6EBD8, 0x4FD8D0, 0xFF8FB1, 0x6DB8FF};

static Tint DrawPop(const Chance& chance, const Tint& base, const Tint& ground) {
  std::array<Tint, BRIGHT.size()> colors;
  std::ranges::transform(BRIGHT, colors.begin(), &Tint::FromHex);
  // A colour counts by its distance to the nearer of base and ground, farthest first. One that is
  // far from the ground but close to the base therefore sorts low, and the lot falls among the
  // best three.
  std::ranges::sort(colors, std::greater(), [&](const Tint& color) {
    return std::min(Distance(color, base), Distance(color, ground));
  });
  return colors[chance.Pick("pop", 3)];
}

Palette DrawPalette(const Shades& shades, const Chance& chance) {
  Palette palette;
  switch (chance.Pick("ground", 3)) {
    case 0:
      palette = {shades.Base, shades.Deep, shades.Light};
      break;
    case 1:
      palette = {shades.Deep, shades.Base, shades.Light};
      break;
    default:
      palette = {shades.Paper, shades.Base, shades.Deep};
      break;
  }
  // The ground has to be chosen first, because the pop colour is measured against it.
  palette.Pop = DrawPop(chance, shades.Base, palette.Ground);
  return palette;
}

}  // namespace Sandbox
