/*
 * Turns colour texts into colours, lightens dark ones until they reach a least luminance, and
 * indexes a loaded list of swatches by name.
 */
#include "app/ui/utilities/ColorUtil.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {

RECORD(ColorSwatch, FIELD(name), FIELD(color), FIELD(guid))
RECORD(ColorSwatchesLibrary, FIELD(swatches))

Color ColorUtil::TryParseHtmlStringHDR(std::string_view text) {
  const std::vector<std::string> parts = Split(text, ':');
  const std::optional<Color> color = parts.empty() ? std::nullopt : Color::Parse(parts[0]);
  if (!color) return WHITE;
  // The server writes the factor with a point, whatever the user's language.
  const float factor = 1 + float(parts.size() > 1 ? ParseNumber(Trim(parts[1])).value_or(0) : 0);
  // For "#FF8800:0.5" the factor is 1.5, so red goes from 1 to 1.5. A missing or unreadable
  // intensity leaves the factor at 1.
  return *color * Color{factor, factor, factor, factor};
}

Color ColorUtil::ForText(const Color& color) {
  static constexpr float LEAST_LUMINANCE = 0.25f, GAMMA = 2.2f;
  const auto raised = [](const Color& of, float power) {
    return Color{std::pow(of.R, power), std::pow(of.G, power), std::pow(of.B, power)};
  };
  const Color linear = raised(color, GAMMA);
  const float luminance = 0.2126f * linear.R + 0.7152f * linear.G + 0.0722f * linear.B;
  if (luminance >= LEAST_LUMINANCE) return color;
  // In linear light, mixing in white raises luminance evenly: black needs a share of 0.25 / 1, and
  // a luminance of 0.1 needs 0.15 / 0.9, about 0.17.
  return raised(Mix(linear, WHITE, (LEAST_LUMINANCE - luminance) / (1 - luminance)), 1 / GAMMA);
}

void ColorSwatchesLibrary::OnLoaded() {
  // When two swatches share a name, emplace keeps the first.
  for (const ColorSwatch& swatch : swatches) swatchDictionary.emplace(swatch.name, swatch);
}
}  // namespace Corvid
