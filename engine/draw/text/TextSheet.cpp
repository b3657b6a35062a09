/*
 * Paints glyphs, rules and markers of one tile with Cairo and hands them out as bytes in the order
 * red, green, blue, opacity. The surface is several times wider than the tile, so every x is
 * stretched on the way in and Pixels averages each group of columns back into one. Callers give
 * positions in the pixels of the whole ink, from which the tile's corner is subtracted. What is
 * painted later lies over what came before, so the order of calls matters.
 */
#include "engine/draw/text/TextSheet.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <pango/pangocairo.h>
#include <span>

#include "engine/draw/text/Font.h"

namespace Engine {
namespace {
// Cairo sets glyphs on whole pixels. Painted this much wider and averaged afterwards, they stand on quarters
// of a pixel.
constexpr int FINENESS = 4;

// The sheet without colours holds one byte of opacity per column; four columns become one white
// pixel.
void AverageOpacities(const std::uint8_t* in, std::uint8_t* out, int width) {
  for (int x = 0; x < width; ++x, in += FINENESS, out += 4) {
    // Adding 2 rounds to the nearest: 255, 255, 0 and 0 sum to 510 and give 128. The
    // multiplication copies this byte into all four channels, so the white is already multiplied
    // by its opacity.
    const std::uint32_t opacity = (in[0] + in[1] + in[2] + in[3] + 2) / FINENESS,
                        white = opacity * 0x01010101;
    std::memcpy(out, &white, sizeof white);
  }
}

void AverageColors(const std::uint8_t* in, std::uint8_t* out, int width) {
  // Cairo's order is blue, green, red, opacity.
  constexpr int ORDER[] = {2, 1, 0, 3};
  for (int x = 0; x < width; ++x, in += 4 * FINENESS, out += 4) {
    // Columns of one channel lie four bytes apart. Cairo's colours are already multiplied by
    // opacity, so plain averages are right even beside transparent columns.
    for (int from = 0; from < 4; ++from)
      out[ORDER[from]] =
          std::uint8_t((in[from] + in[from + 4] + in[from + 8] + in[from + 12] + 2) / FINENESS);
  }
}
}  // namespace

// Grows this area to the smallest that holds both; y grows downward, so Top takes the lesser
// value.
void PixelArea::Add(const PixelArea& other) {
  Left = std::min(Left, other.Left);
  Top = std::min(Top, other.Top);
  Right = std::max(Right, other.Right);
  Bottom = std::max(Bottom, other.Bottom);
}

// The edges should be whole numbers, as TextInk makes them, since int cuts off fractions. Without
// colours a surface of opacity alone is enough, at a quarter of the memory.
TextSheet::TextSheet(const PixelArea& area, double scale, bool colored)
    : left(int(area.Left)),
      top(int(area.Top)),
      width(int(area.Right) - left),
      height(int(area.Bottom) - top),
      scale(scale),
      colored(colored),
      surface(cairo_image_surface_create(colored ? CAIRO_FORMAT_ARGB32 : CAIRO_FORMAT_A8, width * FINENESS,
                                         height)),
      cairo(cairo_create(surface)) {}

TextSheet::~TextSheet() {
  cairo_destroy(cairo);
  cairo_surface_destroy(surface);
}

void TextSheet::SetColor(const Color& color) {
  cairo_set_source_rgba(cairo, color.R, color.G, color.B, color.A);
}

// An area is filled to whole pixels, so that neighbours meet without a seam.
void TextSheet::Fill(const PixelArea& area, const Color& color) {
  // Across, edges round to columns of the wide surface: 2.3 pixels from the left is 9.2, so column
  // 9, or 2.25 pixels.
  const double from = std::round((area.Left - left) * FINENESS),
               to = std::round((area.Right - left) * FINENESS);
  // However thin the area, it is at least one row high.
  const double upper = std::round(area.Top - top), lower = std::max(std::round(area.Bottom - top), upper + 1);
  SetColor(color);
  cairo_rectangle(cairo, from, upper, to - from, lower - upper);
  cairo_fill(cairo);
}

void TextSheet::Write(const TextBlock::Run& run, double x, double y, const Color& color) {
  SetColor(color);
  // Glyphs with colours of their own take no others, so they are painted apart and faded as a picture.
  const bool fades = color.A < 1 && Font::IsColored(run.Shaped->item->analysis.font);
  if (fades) cairo_push_group(cairo);
  // The position, the scale and the font set in WriteGlyphs last only until the restore, which
  // must come before the group is popped.
  cairo_save(cairo);
  // Moving comes before scaling, so the position is in pixels, while the glyphs that follow are in
  // units.
  cairo_translate(cairo, (x - left) * FINENESS, y - top);
  cairo_scale(cairo, scale * FINENESS, scale);
  WriteGlyphs(run);
  cairo_restore(cairo);
  if (!fades) return;
  cairo_pop_group_to_source(cairo);
  cairo_paint_with_alpha(cairo, color.A);
}

void TextSheet::WriteGlyphs(const TextBlock::Run& run) {
  auto* font = PANGO_CAIRO_FONT(run.Shaped->item->analysis.font);
  // The scaled font belongs to the Pango font and is not released here, unlike the options created
  // below.
  cairo_scaled_font_t* scaled = pango_cairo_font_get_scaled_font(font);
  if (!scaled) return;
  cairo_matrix_t matrix;
  cairo_scaled_font_get_font_matrix(scaled, &matrix);
  cairo_font_options_t* options = cairo_font_options_create();
  cairo_scaled_font_get_font_options(scaled, options);
  cairo_set_font_face(cairo, cairo_scaled_font_get_font_face(scaled));
  cairo_set_font_matrix(cairo, &matrix);
  cairo_set_font_options(cairo, options);
  cairo_font_options_destroy(options);

  std::vector<cairo_glyph_t> glyphs;
  double x = 0;
  const PangoGlyphString& shaped = *run.Shaped->glyphs;
  for (const PangoGlyphInfo& glyph : std::span(shaped.glyphs, shaped.num_glyphs)) {
    // The offset moves only this glyph; the width also moves those after it. Empty glyphs paint
    // nothing but still take their width.
    const double at = x + FromPango(glyph.geometry.x_offset), width = FromPango(glyph.geometry.width);
    x += width;
    if (glyph.glyph == PANGO_GLYPH_EMPTY) continue;
    if (glyph.glyph & PANGO_GLYPH_UNKNOWN_FLAG) {
      // When no font has a character, an empty frame tells that something stands here.
      cairo_set_line_width(cairo, run.Em / 16);
      // The frame leaves 15% of the width free on both sides: a width of 10 gives a box from 1.5
      // to 8.5, standing on the baseline.
      cairo_rectangle(cairo, at + width * .15, -run.Em * .7, width * .7, run.Em * .7);
      cairo_stroke(cairo);
      continue;
    }
    glyphs.push_back({glyph.glyph, at, FromPango(glyph.geometry.y_offset)});
  }
  cairo_show_glyphs(cairo, glyphs.data(), int(glyphs.size()));
}

std::vector<std::uint8_t> TextSheet::Pixels() const {
  // Cairo must finish its pending drawing before the bytes are read directly.
  cairo_surface_flush(surface);
  const std::uint8_t* data = cairo_image_surface_get_data(surface);
  const int stride = cairo_image_surface_get_stride(surface);
  std::vector<std::uint8_t> pixels(std::size_t(width) * height * 4);
  const auto average = colored ? AverageColors : AverageOpacities;
  // Rows are found by stride, as Cairo may pad them, while the result is packed tightly.
  for (int y = 0; y < height; ++y)
    average(data + std::size_t(y) * stride, &pixels[std::size_t(y) * width * 4], width);
  return pixels;
}
}  // namespace Engine
