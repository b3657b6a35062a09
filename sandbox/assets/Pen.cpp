// Pen: Cairo for the shapes, Pango for the letters.
#include "sandbox/assets/Pen.h"

#include <cmath>
#include <pango/pangocairo.h>

#include "sandbox/assets/Encoding.h"

namespace Sandbox {

// In units of the drawing, not pixels. A stroke runs along the middle of the edge, so 0.75 of it
// lies outside the shape.
static constexpr double SEAM = 1.5;

Fill::Fill(const Tint& color, double opacity) {
  ScreenColor seen = ToScreen(color);
  pattern.reset(cairo_pattern_create_rgba(seen.Red, seen.Green, seen.Blue, opacity), cairo_pattern_destroy);
}

// Stops are handed over as screen values and Cairo blends between those, so the middle of a
// gradient isn't the even mix in linear light.
Fill::Fill(Point from, Point to, std::span<const Stop> stops)
    : pattern(cairo_pattern_create_linear(from.X, from.Y, to.X, to.Y), cairo_pattern_destroy) {
  for (const Stop& stop : stops) {
    ScreenColor seen = ToScreen(stop.Color);
    cairo_pattern_add_color_stop_rgba(pattern.get(), stop.At, seen.Red, seen.Green, seen.Blue, stop.Opacity);
  }
}

// One scale serves both directions, so the height in units follows from the width: 640 by 360
// pixels at 1 unit wide is 0.5625 units high. The even-odd rule makes overlaps into holes, and
// CutOut depends on it.
Pen::Pen(int width, int height, double unitsWide)
    : surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height)),
      context(cairo_create(surface)) {
  cairo_set_fill_rule(context, CAIRO_FILL_RULE_EVEN_ODD);
  Scale(width / unitsWide);
}

Pen::~Pen() {
  cairo_destroy(context);
  cairo_surface_destroy(surface);
}

Pen& Pen::Disc(Point centre, double radius) {
  return Arc(centre, radius, 0, 1);
}

// The new sub-path keeps Cairo from drawing a line from the previous shape to the start of the
// arc. The arc stays open, so Line draws no chord.
Pen& Pen::Arc(Point centre, double radius, double from, double to) {
  cairo_new_sub_path(context);
  cairo_arc(context, centre.X, centre.Y, radius, from * TURN, to * TURN);
  return *this;
}

// Starting at the centre makes Cairo add the first straight edge, and closing the path adds the
// second.
Pen& Pen::Sector(Point centre, double radius, double from, double to) {
  cairo_move_to(context, centre.X, centre.Y);
  cairo_arc(context, centre.X, centre.Y, radius, from * TURN, to * TURN);
  cairo_close_path(context);
  return *this;
}

Pen& Pen::Box(double left, double top, double width, double height, double radius) {
  if (radius <= 0) {
    cairo_rectangle(context, left, top, width, height);
    return *this;
  }
  // The arcs run clockwise from the top left, and Cairo joins them with the straight sides. The
  // radius should be at most half the shorter side, or the corners run into each other.
  double right = left + width, bottom = top + height;
  cairo_new_sub_path(context);
  cairo_arc(context, left + radius, top + radius, radius, TURN / 2, TURN * 3 / 4);
  cairo_arc(context, right - radius, top + radius, radius, TURN * 3 / 4, TURN);
  cairo_arc(context, right - radius, bottom - radius, radius, 0, TURN / 4);
  cairo_arc(context, left + radius, bottom - radius, radius, TURN / 4, TURN / 2);
  cairo_close_path(context);
  return *this;
}

Pen& Pen::Polygon(std::initializer_list<Point> points) {
  cairo_new_sub_path(context);
  for (Point point : points) cairo_line_to(context, point.X, point.Y);
  cairo_close_path(context);
  return *this;
}

// Filling uses up the path, so the next shape starts afresh.
void Pen::Paint(const Fill& fill) {
  cairo_set_source(context, fill.Pattern());
  cairo_fill(context);
}

void Pen::PaintSeamless(const Fill& fill) {
  cairo_set_source(context, fill.Pattern());
  // Keeps the path for the stroke, which then uses it up.
  cairo_fill_preserve(context);
  cairo_set_line_width(context, SEAM);
  cairo_stroke(context);
}

void Pen::Line(const Fill& fill, double width) {
  cairo_set_source(context, fill.Pattern());
  cairo_set_line_width(context, width);
  cairo_stroke(context);
}

// Adds a box over the whole clip to the shapes already laid down. Under the even-odd rule those
// shapes become holes in it, so clearing the box spares what they cover. The operator has to go
// back to OVER, or later painting would clear too.
void Pen::CutOut() {
  double left, top, right, bottom;
  cairo_clip_extents(context, &left, &top, &right, &bottom);
  Box(left, top, right - left, bottom - top);
  cairo_set_operator(context, CAIRO_OPERATOR_CLEAR);
  cairo_fill(context);
  cairo_set_operator(context, CAIRO_OPERATOR_OVER);
}

// Narrows the clip that is already set. It widens again only when the enclosing Frame ends.
void Pen::Clip() {
  cairo_clip(context);
}
// Move, Scale and Turn add up, each working in the frame that the earlier ones left. They affect
// only what is laid down afterwards.
void Pen::Move(Point by) {
  cairo_translate(context, by.X, by.Y);
}
void Pen::Scale(double factor) {
  cairo_scale(context, factor, factor);
}
void Pen::Turn(double radians) {
  cairo_rotate(context, radians);
}

// Pango's fonts belong to the thread that made them, and so does this layout.
static PangoLayout* LayOut(const std::string& text, const Letters& letters) {
  struct Release {
    void operator()(gpointer object) const { g_object_unref(object); }
  };
  thread_local std::unique_ptr<PangoLayout, Release> layout = [] {
    std::unique_ptr<PangoContext, Release> context(
        pango_font_map_create_context(pango_cairo_font_map_get_default()));
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
    // Without hinting and rounding, widths grow evenly with the size of the letters, which
    // WriteFitting counts on.
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    pango_cairo_context_set_font_options(context.get(), options);
    cairo_font_options_destroy(options);
    pango_context_set_round_glyph_positions(context.get(), false);
    return std::unique_ptr<PangoLayout, Release>(pango_layout_new(context.get()));
  }();

  // The thread's one layout is set up anew on each call. The answer therefore holds only until the
  // next call, and it isn't the caller's to release.
  PangoFontDescription* font = pango_font_description_new();
  pango_font_description_set_family_static(font, "Inter");
  pango_font_description_set_weight(font, static_cast<PangoWeight>(letters.Weight));
  // An absolute size is in units of the drawing, so no conversion from points by screen resolution
  // comes in.
  pango_font_description_set_absolute_size(font, letters.Size * PANGO_SCALE);
  pango_layout_set_font_description(layout.get(), font);
  pango_font_description_free(font);

  PangoAttrList* attributes = pango_attr_list_new();
  // Digits of equal width keep numbers from shifting as they change. The list is made afresh, so
  // tracking from an earlier text doesn't linger.
  pango_attr_list_insert(attributes, pango_attr_font_features_new("tnum"));
  if (letters.Tracking != 0)
    pango_attr_list_insert(attributes,
                           pango_attr_letter_spacing_new(std::lround(letters.Tracking * PANGO_SCALE)));
  pango_layout_set_attributes(layout.get(), attributes);
  pango_attr_list_unref(attributes);

  pango_layout_set_single_paragraph_mode(layout.get(), true);
  pango_layout_set_text(layout.get(), text.data(), static_cast<int>(text.size()));
  return layout.get();
}

static double Width(PangoLayout* layout) {
  PangoRectangle logical;
  pango_layout_get_extents(layout, nullptr, &logical);
  return static_cast<double>(logical.width) / PANGO_SCALE;
}

double Pen::Width(const std::string& text, const Letters& letters) {
  // The qualifier is needed: a plain Width would find this member instead of the function above.
  return Sandbox::Width(LayOut(text, letters));
}

void Pen::Write(const std::string& text, Point baseline, const Letters& letters, const Fill& fill) {
  PangoLayout* layout = LayOut(text, letters);
  cairo_set_source(context, fill.Pattern());
  cairo_move_to(context, baseline.X, baseline.Y);
  pango_cairo_show_layout_line(context, pango_layout_get_line_readonly(layout, 0));
  // Drops the current point that the text leaves behind, so it can't join the next shape.
  cairo_new_path(context);
}

void Pen::WriteFitting(const std::string& text, Point baseline, Letters letters, double most,
                       const Fill& fill) {
  double width = Width(text, letters);
  // Without tracking, a text 500 wide at size 50 with room for 400 is written at size 40.
  if (width > most) letters.Size *= most / width;
  Write(text, baseline, letters, fill);
}

void Pen::WriteCentred(const std::string& text, Point baseline, const Letters& letters, const Fill& fill) {
  Write(text, {baseline.X - Width(text, letters) / 2, baseline.Y}, letters, fill);
}

std::string Pen::Png() const {
  return EncodePng(surface);
}
std::string Pen::Jpeg() const {
  return EncodeJpeg(surface);
}

}  // namespace Sandbox
