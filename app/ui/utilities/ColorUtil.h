// ColorUtil, ColorSwatch: colours as servers write them, and colours by name.
#pragma once
#include <map>
#include <string_view>

#include "app/Corvid.h"
#include "engine/base/math/Color.h"

namespace Corvid {
class ColorUtil {
 public:
  // "#FF8800", or with an intensity that is added to all four channels' 1: "#FF8800:0.5". White for what is
  // no colour.
  static Color TryParseHtmlStringHDR(std::string_view text);
  // Mixed with as much white as it takes to be read on the dark ground.
  static Color ForText(const Color& color);
};

struct ColorSwatch {
  std::string name;
  Color color;
  std::string guid;

  bool operator==(const ColorSwatch& other) const { return name == other.name; }
};

// A data asset.
struct ColorSwatchesLibrary {
  std::vector<ColorSwatch> swatches;
  std::map<std::string, ColorSwatch> swatchDictionary;  // the same by name

  void OnLoaded();
};
}  // namespace Corvid
