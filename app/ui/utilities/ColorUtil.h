// ColorUtil, ColorSwatch: colours as servers write them, and colours by name.
#pragma once
#include <map>
#include <string_view>

#include "app/Corvid.h"
#include "engine/base/math/Color.h"

namespace Corvid {
class ColorUtil {
 public:
  // Reads "#FF8800", or "#FF8800:0.5" with an intensity that is added to all four channels' 1. A text that is
  // no colour gives white.
  static Color TryParseHtmlStringHDR(std::string_view text);
  // Mixes a colour with as much white as it takes to be read on the dark ground.
  static Color ForText(const Color& color);
};

struct ColorSwatch {
  std::string name;
  Color color;
  std::string guid;

  bool operator==(const ColorSwatch& other) const { return name == other.name; }
};

// The data asset that names colours.
struct ColorSwatchesLibrary {
  std::vector<ColorSwatch> swatches;
  std::map<std::string, ColorSwatch> swatchDictionary;  // swatches by their names

  void OnLoaded();
};
}  // namespace Corvid
