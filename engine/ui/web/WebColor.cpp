/*
 * Turns a colour from a style sheet into a spelling that litehtml can read. ReadWebColor puts the
 * text into small letters and keeps the names that litehtml resolves; the rest goes to
 * Color::Parse when it starts with "#", or else to ReadFunction. That splits the arguments, reads
 * them through ReadShare and converts hsl and oklch to red, green and blue. What fails on the way
 * comes back as nothing, so callers must be ready for that.
 */
#include "engine/ui/web/WebColor.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <litehtml/litehtml.h>
#include <numbers>

#include "engine/base/math/Color.h"
#include "engine/base/math/Number.h"

namespace Engine {
namespace {
// Reads a number as it stands, or a percentage of the whole. None is 0.
std::optional<double> ReadShare(std::string_view text, double whole) {
  if (text == "none") return 0;
  if (!text.ends_with('%')) return ParseNumber(text);
  text.remove_suffix(1);
  const std::optional<double> percent = ParseNumber(text);
  return percent ? std::optional(*percent / 100 * whole) : std::nullopt;
}

// The hue in degrees, the others from 0 to 1.
Color FromHsl(double hue, double saturation, double lightness) {
  // The channels follow one curve, shifted along the circle of hues. Pure green, hue 120 at
  // saturation 1 and lightness 0.5, puts red at place 4, green at 0 and blue at 8, which gives 0,
  // 1 and 0.
  const auto channel = [&](double shift) {
    // The floor brings a hue from outside the circle back into it: -120 lands at place 8, as 240
    // does.
    const double turned = shift + hue / 30, place = turned - 12 * std::floor(turned / 12);
    const double rise = std::clamp(std::min(place - 3, 9 - place), -1., 1.);
    return float(lightness - saturation * std::min(lightness, 1 - lightness) * rise);
  };
  return {channel(0), channel(8), channel(4)};
}

// The colour as the eye measures it: the lightness from 0 to 1, the hue in degrees.
Color FromOklch(double lightness, double chroma, double hue) {
  const double turn = hue / 180 * std::numbers::pi, a = chroma * std::cos(turn), b = chroma * std::sin(turn);
  const auto cone = [&](double ofA, double ofB) {
    const double root = lightness + ofA * a + ofB * b;
    return root * root * root;
  };
  const double l = cone(0.3963377774, 0.2158037573), m = cone(-0.1055613458, -0.0638541728),
               s = cone(-0.0894841775, -1.2914855480);
  const auto channel = [&](double ofL, double ofM, double ofS) {
    const double light = ofL * l + ofM * m + ofS * s;
    // The straight piece near black also takes negative light, for which the power would give no
    // number. The clamp below then cuts off what a screen can't show.
    const double shown = light > 0.0031308 ? 1.055 * std::pow(light, 1 / 2.4) - 0.055 : 12.92 * light;
    return float(std::clamp(shown, 0., 1.));
  };
  return {channel(4.0767416621, -3.3077115913, 0.2309699292),
          channel(-1.2684380046, 2.6097574011, -0.3413193965),
          channel(-0.0041960863, -0.7034186147, 1.7076147010)};
}

// Reads rgb(…), hsl(…) and oklch(…), with blanks or commas between their numbers.
std::optional<Color> ReadFunction(const std::string& text) {
  const std::size_t open = text.find('('), close = text.find(')');
  const std::string name = text.substr(0, open);
  const bool isHsl = name == "hsl" || name == "hsla", isOklch = name == "oklch";
  // Without a bracket `close + 1` wraps round to 0, so a bare "rgb" ends here. Past this line the
  // brackets are in order, and the substr below is in range.
  if ((!isHsl && !isOklch && name != "rgb" && name != "rgba") || close + 1 != text.size())
    return std::nullopt;

  std::vector<std::string> parts;
  litehtml::split_string(text.substr(open + 1, close - open - 1), parts, " \t\r\n,/");
  if (parts.size() == 3) parts.emplace_back("1");
  if (parts.size() != 4) return std::nullopt;
  if (std::string& hue = parts[isOklch ? 2 : 0]; hue.ends_with("deg")) hue.resize(hue.size() - 3);

  // What 100% stands for. In hsl "50%" reads as 50, which `part` then brings to 0.5; in rgb it
  // reads as 127.5, also 0.5 after `part`.
  const double whole = isOklch ? 1 : isHsl ? 100 : 255;
  const auto a = ReadShare(parts[0], whole), b = ReadShare(parts[1], whole), c = ReadShare(parts[2], whole);
  const auto opacity = ReadShare(parts[3], 1);
  if (!a || !b || !c || !opacity) return std::nullopt;
  const auto part = [&](double number) { return float(std::clamp(number / whole, 0., 1.)); };
  const Color color = isOklch ? FromOklch(*a, *b, *c)
                      : isHsl ? FromHsl(*a, part(*b), part(*c))
                              : Color{part(*a), part(*b), part(*c)};
  return color.WithOpacity(float(std::clamp(*opacity, 0., 1.)));
}
}  // namespace

std::optional<std::string> ReadWebColor(std::string text) {
  litehtml::lcase(text);
  if (text == "indigo") return "#4b0082";  // litehtml knows all names but these two
  if (text == "rebeccapurple") return "#663399";
  // Names go on as they are, in small letters, and must be tried before ReadFunction, which would
  // refuse them.
  if (!litehtml::web_color::resolve_name(text.c_str(), nullptr).empty()) return text;
  const std::optional<Color> color = text.starts_with('#') ? Color::Parse(text) : ReadFunction(text);
  if (!color) return std::nullopt;
  // Only a colour that hides all behind it fits the short form. Half clear red becomes
  // "rgba(255,0,0,0.500)".
  if (color->A == 1) return '#' + color->Hex();
  const auto byte = [](float channel) { return std::lround(channel * 255); };
  return fmt::format("rgba({},{},{},{:.3f})", byte(color->R), byte(color->G), byte(color->B), color->A);
}
}  // namespace Engine
