/*
 * Builds the Pango context that texts are shaped in and answers questions about fonts. The context
 * is made on first use, and both Check and MiddleOf go through it. These two also remember the
 * families they have seen, so repeated calls cost only a lookup.
 */
#include "engine/draw/text/Font.h"

#include <hb-ot.h>
#include <map>
#include <pango/pangocairo.h>
#include <set>

#include "engine/base/Log.h"

namespace Engine::Font {
PangoContext* Context() {
  // The context is never given back, since texts live to the program's end.
  static PangoContext* const CONTEXT = [] {
    PangoFontMap* map = pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT);
    PangoContext* context = pango_font_map_create_context(map);
    cairo_font_options_t* options = cairo_font_options_create();
    // Hinting fits outlines and advances to the pixels of one size, so widths would no longer grow
    // evenly with the size.
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    pango_cairo_context_set_font_options(context, options);
    cairo_font_options_destroy(options);
    pango_context_set_round_glyph_positions(context, false);
    return context;
  }();
  return CONTEXT;
}

void Check(const std::string& family) {
  static std::set<std::string> checked;
  if (!checked.insert(family).second) return;
  if (pango_font_map_get_family(pango_context_get_font_map(Context()), family.c_str())) return;
  Log(LogLevel::Error, "The font \"" + family +
                           "\" is not installed, so texts look different and may not fit. "
                           "Install it (./corvid does) and start again.");
}

double MiddleOf(const std::string& family) {
  static std::map<std::string, double> known;
  // The 0 only holds the place until the measured value is stored at the end.
  const auto [entry, isNew] = known.try_emplace(family, 0);
  if (!isNew) return entry->second;
  PangoFontDescription* description = pango_font_description_new();
  pango_font_description_set_family(description, family.c_str());
  // A large size keeps the rounding of the metrics small against the result. An ascent of 950 and
  // a descent of 250 give (950 - 250) / 2 / 1000 = .35.
  pango_font_description_set_absolute_size(description, 1000 * PANGO_SCALE);
  PangoFontMetrics* metrics = pango_context_get_metrics(Context(), description, nullptr);
  const int above = pango_font_metrics_get_ascent(metrics), below = pango_font_metrics_get_descent(metrics);
  pango_font_metrics_unref(metrics);
  pango_font_description_free(description);
  return entry->second = (above - below) / 2. / PANGO_SCALE / 1000;
}

bool IsColored(PangoFont* font) {
  // Both the HarfBuzz font and its face are borrowed, so nothing is released here.
  hb_face_t* face = hb_font_get_face(pango_font_get_hb_font(font));
  return hb_ot_color_has_png(face) || hb_ot_color_has_layers(face) || hb_ot_color_has_svg(face);
}
}  // namespace Engine::Font
