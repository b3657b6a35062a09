/*
 * Draws the app's mark in two ways: into a bitmap for the icon, and on screen as two tinted
 * pictures. Both go through Trace, so the shapes agree. On screen each limb is a MarkArtwork,
 * which paints a white picture at the pixel size that the scale calls for and shares it through a
 * cache. While Loading is set, OnLateFrame changes the light by the clock, and Draw dims the limb
 * that isn't lit.
 */
#include "app/ui/kit/AppMark.h"

#include <cairo.h>

#include "engine/draw/Painter.h"
#include "engine/draw/PatchCache.h"
#include "engine/draw/pictures/Artwork.h"
#include "engine/draw/pictures/Bitmap.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Theme.h"

namespace Corvid {

COMPONENT(AppMark, PROPERTY(Light), FIELD(Loading, "loading"), FIELD(body), FIELD(beak), BASE(Visual))

namespace {
enum class Limb { Body, Beak };

// Each limb is traced in a box of 2 x 2, with y pointing down.
void Trace(cairo_t* cairo, Limb part) {
  static constexpr double QUARTER = 3.14159265358979 / 2;
  if (part == Limb::Beak) {
    cairo_move_to(cairo, 1, 0);
    cairo_line_to(cairo, 2, 1);
    cairo_line_to(cairo, 1, 1);
  } else {
    cairo_move_to(cairo, 1, 1);
    cairo_arc(cairo, 1, 1, 1, 2 * QUARTER, 3 * QUARTER);
    cairo_close_path(cairo);
    // Without this move to the centre the path would run from (0, 2) straight back to (1, 1), and
    // leave only a sliver of the quarter disc.
    cairo_move_to(cairo, 0, 1);
    cairo_arc(cairo, 0, 1, 1, 0, QUARTER);
  }
  cairo_close_path(cairo);
}

PatchRef Paint(Limb part, int pixels) {
  cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, pixels, pixels);
  cairo_t* cairo = cairo_create(surface);
  cairo_scale(cairo, pixels / 2.0, pixels / 2.0);
  // White, so that the colour given at drawing time tints it.
  cairo_set_source_rgb(cairo, 1, 1, 1);
  Trace(cairo, part);
  cairo_fill(cairo);
  cairo_destroy(cairo);
  cairo_surface_flush(surface);
  const unsigned char* white =
      cairo_image_surface_get_data(surface);  // rows have no gaps at four bytes a pixel
  PatchRef patch = Atlas::Add(pixels, pixels, {white, size_t(pixels) * size_t(pixels) * 4});
  cairo_surface_destroy(surface);
  return patch;
}

class MarkArtwork : public Artwork {
 public:
  MarkArtwork(Limb part, double size) : part(part), size(size) {}
  const std::vector<Piece>& At(double pixelsPerUnit) override {
    // The scale starts at 0, so the first call builds the pieces; later ones do so only when the
    // scale changes.
    if (scale == pixelsPerUnit) return pieces;
    scale = pixelsPerUnit;
    static auto& known = *new PatchCache<std::pair<Limb, int>>;
    // An even number, so that body and beak meet between two pixels.
    const int pixels = 2 * std::max(1, int(std::lround(size * scale / 2)));
    // Whole pixels rarely fit the size: 24 units at a scale of 1.1 give 26 pixels, or 23.64 units,
    // centred by a margin of 0.18.
    const double shown = pixels / scale, margin = (size - shown) / 2;
    pieces = {
        {{margin, margin, shown, shown}, known.Find({part, pixels}, [&] { return Paint(part, pixels); })}};
    return pieces;
  }

 private:
  Limb part;
  double size, scale = 0;
  std::vector<Piece> pieces;
};
}  // namespace

Bitmap DrawAppIcon(int pixels) {
  static constexpr double QUARTER = 3.14159265358979 / 2, CORNER = 0.22, MARGIN = 0.22;
  Bitmap icon{pixels, pixels, std::vector<std::uint8_t>(size_t(pixels) * size_t(pixels) * 4)};
  cairo_surface_t* surface = cairo_image_surface_create_for_data(icon.Pixels.data(), CAIRO_FORMAT_ARGB32,
                                                                 pixels, pixels, pixels * 4);
  cairo_t* cairo = cairo_create(surface);
  const auto fill = [cairo](const char* color) {
    const Color named = Theme::GetColor(color);
    cairo_set_source_rgb(cairo, named.B, named.G, named.R);  // cairo keeps blue where a bitmap has red
    cairo_fill(cairo);
  };
  cairo_scale(cairo, pixels, pixels);
  // Four quarter arcs, clockwise from the lower right corner; cairo joins them with the straight
  // edges.
  for (int corner = 0; corner < 4; ++corner) {
    const double x = corner == 0 || corner == 3 ? 1 - CORNER : CORNER, y = corner < 2 ? 1 - CORNER : CORNER;
    cairo_arc(cairo, x, y, CORNER, corner * QUARTER, (corner + 1) * QUARTER);
  }
  fill("surface");
  cairo_translate(cairo, MARGIN, MARGIN);
  // The box of 2 becomes 0.56 wide, from 0.22 to 0.78 of the icon.
  cairo_scale(cairo, 0.5 - MARGIN, 0.5 - MARGIN);
  Trace(cairo, Limb::Body);
  fill("text");
  Trace(cairo, Limb::Beak);
  fill("accent");
  cairo_destroy(cairo);
  cairo_surface_destroy(surface);
  return icon;
}

void AppMark::SetLight(MarkLight value) {
  // Called on every frame while loading, so an unchanged light must not cause a redraw.
  if (light == value) return;
  light = value;
  Redraw();
}

void AppMark::OnEnabled() {
  began = RealTime();
}

void AppMark::OnLateFrame() {
  static constexpr MarkLight TURNS[] = {MarkLight::Body, MarkLight::Beak, MarkLight::Both};
  // Each light gets a third of the wait: 0.7 seconds into one of 1.5 gives int(1.4), which is the
  // beak.
  if (Loading) SetLight(TURNS[int((RealTime() - began) / Theme::GetMotion("wait").Seconds * 3) % 3]);
}

void AppMark::Draw(Painter& painter) {
  static constexpr float UNLIT = 0.25f;
  const Box area = GetArea();
  // The largest square that fits, in the middle of the area.
  const double size = std::min(area.Width, area.Height);
  const Vector2 corner = area.Center() - Vector2{size, size} / 2;
  const auto draw = [&](Limb limb, const Color& color, bool isLit) {
    painter.Draw(corner, std::make_shared<MarkArtwork>(limb, size),
                 color.WithOpacity(isLit ? color.A : color.A * UNLIT) * GetColor());
  };
  draw(Limb::Body, body.value_or(Theme::GetColor("text")), light != MarkLight::Beak);
  draw(Limb::Beak, beak.value_or(Theme::GetColor("accent")), light != MarkLight::Body);
}
}  // namespace Corvid
