/*
 * Draws one character of the icon font with cairo and offers it as a single piece. At works out
 * the size in whole pixels and asks FindIcon, which runs DrawIcon for a picture that the cache
 * can't supply; the pixels end up in the atlas.
 */
#include "engine/draw/pictures/IconArtwork.h"

#include <cairo.h>
#include <cmath>
#include <string>

#include "engine/draw/PatchCache.h"
#include "engine/draw/text/Font.h"

namespace Engine {
namespace {
// U+20AC, for example, takes the third way and becomes e2 82 ac: four bits in the first byte, then
// six in each of the others.
std::string Utf8(char32_t codePoint) {
  const auto tail = [&](int shift) { return char(0x80 | (codePoint >> shift & 0x3f)); };
  if (codePoint < 0x80) return {char(codePoint)};
  if (codePoint < 0x800) return {char(0xc0 | codePoint >> 6), tail(0)};
  if (codePoint < 0x10000) return {char(0xe0 | codePoint >> 12), tail(6), tail(0)};
  return {char(0xf0 | codePoint >> 18), tail(12), tail(6), tail(0)};
}

PatchRef DrawIcon(char32_t codePoint, int pixels, int columns) {
  Font::Check(Font::ICONS);
  cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_A8, pixels, pixels);
  cairo_t* cairo = cairo_create(surface);
  cairo_select_font_face(cairo, Font::ICONS, CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_NORMAL);
  cairo_set_font_size(cairo, pixels);
  cairo_font_extents_t font;
  cairo_font_extents(cairo, &font);
  // Cairo starts text at its baseline. With 24 pixels, ascent 22 and descent 6, that is (24 - 28)
  // / 2 + 22 = 20, which centres the line.
  cairo_move_to(cairo, 0, (pixels - font.ascent - font.descent) / 2 + font.ascent);
  cairo_show_text(cairo, Utf8(codePoint).c_str());
  cairo_destroy(cairo);
  cairo_surface_flush(surface);

  std::vector<std::uint8_t> white;
  white.reserve(std::size_t(pixels) * pixels * 4);
  for (int y = 0; y < pixels; ++y) {
    const std::uint8_t* row =
        cairo_image_surface_get_data(surface) + y * cairo_image_surface_get_stride(surface);
    // Premultiplied white has the coverage in all four bytes. Columns past the shown part are
    // clear, so the picture stays square whatever the part.
    for (int x = 0; x < pixels; ++x) white.insert(white.end(), 4, x < columns ? row[x] : 0);
  }
  cairo_surface_destroy(surface);
  return Atlas::Add(pixels, pixels, white);
}

// All who show the same icon at the same size share one picture of it.
PatchRef FindIcon(char32_t codePoint, int pixels, int columns) {
  static auto& known = *new PatchCache<std::tuple<char32_t, int, int>>;
  return known.Find({codePoint, pixels, columns}, [&] { return DrawIcon(codePoint, pixels, columns); });
}
}  // namespace

const std::vector<Artwork::Piece>& IconArtwork::At(double pixelsPerUnit) {
  if (scale == pixelsPerUnit) return pieces;
  scale = pixelsPerUnit;
  // Size 10 at scale 1.25 is 12.5, so 13 pixels. They span 13 / 1.25 = 10.4 units, and a margin of
  // -0.2 keeps the icon centred, with one pixel of the picture to each on the screen.
  const int pixels = std::max(1, int(std::lround(size * scale)));
  const double shown = pixels / scale, margin = (size - shown) / 2;
  pieces = {{{margin, margin, shown, shown}, FindIcon(codePoint, pixels, int(std::lround(pixels * part)))}};
  return pieces;
}
}  // namespace Engine
