// Font: the families that texts are set in, and the context in which Pango shapes them.
#pragma once
#include <pango/pango.h>
#include <string>

namespace Engine {
inline double FromPango(int length) {
  return double(length) / PANGO_SCALE;
}
}  // namespace Engine

namespace Engine::Font {
inline constexpr const char* ICONS = "Material Design Icons";

// Shapes without hinting or rounded places, so that a text has the same proportions at every size.
PangoContext* Context();
// Logs once when a family isn't installed. Another one takes its place then.
void Check(const std::string& family);
// How far above the baseline the middle of capitals lies, as a share of the em. Lines are centred there.
double MiddleOf(const std::string& family);
// Whether the font brings its own colours, as emoji do.
bool IsColored(PangoFont* font);
}  // namespace Engine::Font
