// Color: red, green, blue and opacity from 0 to 1, not premultiplied. Above 1 a colour glows.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {
struct Color {
  float R = 1, G = 1, B = 1, A = 1;

  // Reads a number as servers send colours: 0xRRGGBB.
  static constexpr Color FromNumber(std::uint32_t rgb) {
    return {(rgb >> 16 & 255) / 255.f, (rgb >> 8 & 255) / 255.f, (rgb & 255) / 255.f, 1};
  }
  // Reads "#" with 3, 4, 6 or 8 digits, or a basic name in any case ("red"). Empty for anything else.
  static std::optional<Color> Parse(std::string_view text);

  bool operator==(const Color&) const = default;
  constexpr Color operator*(const Color& tint) const {
    return {R * tint.R, G * tint.G, B * tint.B, A * tint.A};
  }
  constexpr Color WithOpacity(float opacity) const { return {R, G, B, opacity}; }

  // The colour as six upper-case digits without "#": RRGGBB.
  std::string Hex() const;
};

inline constexpr Color WHITE{1, 1, 1, 1}, BLACK{0, 0, 0, 1}, CLEAR{0, 0, 0, 0};

constexpr Color Mix(const Color& from, const Color& to, float share) {
  return {from.R + (to.R - from.R) * share, from.G + (to.G - from.G) * share,
          from.B + (to.B - from.B) * share, from.A + (to.A - from.A) * share};
}
}  // namespace Engine
