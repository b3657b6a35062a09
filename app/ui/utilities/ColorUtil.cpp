#include "app/ui/utilities/ColorUtil.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {

RECORD(ColorSwatch, FIELD(name), FIELD(color), FIELD(guid))
RECORD(ColorSwatchesLibrary, FIELD(swatches))

Color ColorUtil::TryParseHtmlStringHDR(std::string_view text) {
  const std::vector<std::string> parts = Split(text, ':');
  const std::optional<Color> color = parts.empty() ? std::nullopt : Color::Parse(parts[0]);
  if (!color) return WHITE;
  // As the server writes it, whatever the user's language.
  const float factor = 1 + float(parts.size() > 1 ? ParseNumber(Trim(parts[1])).value_or(0) : 0);
  return *color * Color{factor, factor, factor, factor};
}

void ColorSwatchesLibrary::OnLoaded() {
  for (const ColorSwatch& swatch : swatches) swatchDictionary.emplace(swatch.name, swatch);
}
}  // namespace Corvid
