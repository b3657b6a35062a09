// Tint: conversions between screen colours and linear light, and the shades of one colour.
#include "sandbox/assets/Tint.h"

#include <algorithm>
#include <cmath>

namespace Sandbox {

static constexpr int NO_TEAM = 0x5B6B7C;
static constexpr double DARKEST_BASE = 0.11, LIGHTEST_BASE = 0.42;

static double ToLinear(int channel) {
  double value = channel / 255.0;
  return value <= 0.04045 ? value / 12.92 : std::pow((value + 0.055) / 1.055, 2.4);
}

static double FromLinear(double value) {
  return value <= 0.0031308 ? value * 12.92 : 1.055 * std::pow(value, 1 / 2.4) - 0.055;
}

Tint Tint::FromHex(int color) {
  return {ToLinear(color >> 16 & 255), ToLinear(color >> 8 & 255), ToLinear(color & 255)};
}

double Tint::Luminance() const {
  return 0.2126 * Red + 0.7152 * Green + 0.0722 * Blue;
}

// Darker scales the channels alike: from 0.4 to 0.1 each keeps a quarter. Lighter mixes in white:
// from 0.2 to 0.6 the share is 0.4 / 0.8 = 0.5. Since the weights of Luminance add up to 1, both
// hit the target.
Tint Tint::At(double luminance) const {
  double now = Luminance();
  if (luminance < now) {
    double part = luminance / now;
    return {Red * part, Green * part, Blue * part};
  }
  // White can't get lighter, and the division below would be by zero.
  if (now >= 1) return *this;
  double white = (luminance - now) / (1 - now);
  auto mix = [&](double channel) { return channel + (1 - channel) * white; };
  return {mix(Red), mix(Green), mix(Blue)};
}

ScreenColor ToScreen(const Tint& tint) {
  return {FromLinear(tint.Red), FromLinear(tint.Green), FromLinear(tint.Blue)};
}

double Distance(const Tint& one, const Tint& other) {
  ScreenColor a = ToScreen(one), b = ToScreen(other);
  return std::hypot(a.Red - b.Red, a.Green - b.Green, a.Blue - b.Blue);
}

// Scales a dark colour up until it reaches DARKEST_BASE or its largest channel reaches 1, which
// keeps the hue. Pure blue is already at 1, so it comes back unchanged. Black has no hue to keep
// and becomes grey.
static Tint Lifted(Tint color) {
  double largest = std::max({color.Red, color.Green, color.Blue});
  if (largest <= 0) return Tint{}.At(DARKEST_BASE);
  double factor = std::min(DARKEST_BASE / color.Luminance(), 1 / largest);
  if (factor <= 1) return color;
  return {color.Red * factor, color.Green * factor, color.Blue * factor};
}

Shades::Shades(std::optional<int> color) : Own(Lifted(Tint::FromHex(color.value_or(NO_TEAM)))) {
  Ink = Own.At(0.012);
  Deep = Own.At(0.045);
  // The limits keep Base between Deep and Light for any colour. Pure blue, at 0.0722, is mixed
  // with white up to 0.11.
  Base = Own.At(std::clamp(Own.Luminance(), DARKEST_BASE, LIGHTEST_BASE));
  Light = Own.At(0.55);
  Paper = Own.At(0.86);
}

}  // namespace Sandbox
