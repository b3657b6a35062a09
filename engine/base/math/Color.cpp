/*
 * Reads colours from text and writes them as hex digits. Parse hands text after a "#" to
 * ParseDigits and looks for anything else in the table of names, whose numbers go through
 * FromNumber. Hex leads back to text, without the opacity.
 */
#include "engine/base/math/Color.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace Engine {
namespace {
struct NamedColor {
  std::string_view Name;
  std::uint32_t Rgb;
};
constexpr NamedColor NAMED_COLORS[] = {
    {"aqua", 0x00FFFF},    {"black", 0x000000},    {"blue", 0x0000FF},      {"brown", 0xA52A2A},
    {"cyan", 0x00FFFF},    {"darkblue", 0x0000A0}, {"fuchsia", 0xFF00FF},   {"gray", 0x808080},
    {"green", 0x008000},   {"grey", 0x808080},     {"lightblue", 0xADD8E6}, {"lime", 0x00FF00},
    {"magenta", 0xFF00FF}, {"maroon", 0x800000},   {"navy", 0x000080},      {"olive", 0x808000},
    {"orange", 0xFFA500},  {"purple", 0x800080},   {"red", 0xFF0000},       {"silver", 0xC0C0C0},
    {"teal", 0x008080},    {"white", 0xFFFFFF},    {"yellow", 0xFFFF00}};

std::optional<int> Digit(char c) {
  if (c >= '0' && c <= '9') return c - '0';
  if (c >= 'a' && c <= 'f') return c - 'a' + 10;
  if (c >= 'A' && c <= 'F') return c - 'A' + 10;
  return {};
}

std::optional<Color> ParseDigits(std::string_view digits) {
  const bool isShort = digits.size() == 3 || digits.size() == 4;
  if (!isShort && digits.size() != 6 && digits.size() != 8) return {};
  // With three channels given, the opacity stays 1.
  float channels[4] = {1, 1, 1, 1};
  const std::size_t width = isShort ? 1 : 2;
  for (std::size_t i = 0; i < digits.size() / width; ++i) {
    // At a width of 1 both reads take the same digit, which doubles it: "8" counts as "88", 8 * 16
    // + 8 = 136.
    const auto high = Digit(digits[i * width]), low = Digit(digits[i * width + width - 1]);
    if (!high || !low) return {};
    channels[i] = float(*high * 16 + *low) / 255.f;
  }
  return Color{channels[0], channels[1], channels[2], channels[3]};
}
}  // namespace

std::optional<Color> Color::Parse(std::string_view text) {
  if (text.starts_with('#')) return ParseDigits(text.substr(1));
  // Lowers the letters of the text only, so the names in the table must be in lower case.
  const auto sameLetter = [](char a, char b) { return (a >= 'A' && a <= 'Z' ? a + 32 : a) == b; };
  for (const auto& [name, rgb] : NAMED_COLORS)
    if (std::equal(text.begin(), text.end(), name.begin(), name.end(), sameLetter)) return FromNumber(rgb);
  return {};
}

std::string Color::Hex() const {
  const auto byte = [](float channel) {
    // Negative channels and NaN give 0, and those above 1 give 255. A channel of 0.5 is 127.5,
    // rounded to 128, so "80".
    return channel > 0 ? int(std::lround(std::min(channel, 1.f) * 255)) : 0;
  };
  return fmt::format("{:02X}{:02X}{:02X}", byte(R), byte(G), byte(B));
}
}  // namespace Engine
