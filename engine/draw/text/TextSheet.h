// TextSheet: what a piece of text is painted on, in pixels, y down.
#pragma once
#include <cairo.h>
#include <cstdint>
#include <vector>

#include "engine/base/math/Color.h"
#include "engine/draw/text/TextBlock.h"

namespace Engine {
struct PixelArea {
  double Left = 1e9, Top = 1e9, Right = -1e9, Bottom = -1e9;

  void Add(const PixelArea& other);
};

class TextSheet {
 public:
  // Unless the sheet is coloured, its pixels are white with an opacity.
  TextSheet(const PixelArea& area, double scale, bool colored);
  ~TextSheet();
  TextSheet(const TextSheet&) = delete;

  void Fill(const PixelArea& area, const Color& color);
  // The run's origin is on its baseline.
  void Write(const TextBlock::Run& run, double x, double y, const Color& color);
  std::vector<std::uint8_t> Pixels() const;

 private:
  void WriteGlyphs(const TextBlock::Run& run);
  void SetColor(const Color& color);

  int left, top, width, height;
  double scale;
  bool colored;
  cairo_surface_t* surface;
  cairo_t* cairo;
};
}  // namespace Engine
