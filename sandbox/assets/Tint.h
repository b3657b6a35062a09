// Tint: a colour in linear light, where brightness can be set without changing the hue.
#pragma once
#include <optional>

namespace Sandbox {

struct Tint {
  double Red = 0, Green = 0, Blue = 0;

  static Tint FromHex(int color);  // 0xRRGGBB
  double Luminance() const;
  Tint At(double luminance) const;  // darker by scaling, lighter by mixing with white
};

// A tint in the values that screens take.
struct ScreenColor {
  double Red, Green, Blue;
};
ScreenColor ToScreen(const Tint& tint);
double Distance(const Tint& one, const Tint& other);  // as seen on a screen

// The shades in which a team's or set's colour is printed.
struct Shades {
  explicit Shades(std::optional<int> color);
  Tint Ink, Deep, Base, Light, Paper;
  Tint Own;  // the colour from which the shades come, lifted when it was nearly black
};

}  // namespace Sandbox
