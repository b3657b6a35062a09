// Theme: the look by name, from content/theme.json. An edition brings its own accent and nothing else.
#pragma once
#include <optional>
#include <string_view>

#include "engine/base/records/Json.h"
#include "engine/draw/pictures/Sprite.h"
#include "engine/draw/text/TextLayout.h"
#include "engine/motion/Motion.h"

namespace Engine::Theme {
using Motion = Engine::Motion;

// A name that isn't there is logged, with those that are.
Color GetColor(std::string_view name);
double GetNumber(std::string_view name);  // a radius or a space
TextStyle GetType(std::string_view name);
Shadow GetShadow(std::string_view name);
Motion GetMotion(std::string_view name);
Icon GetIcon(std::string_view name);

// Sets the accent colour; without one it is the theme's own. What was made before follows, also in the
// colours that are mixed from the accent.
void SetAccent(const std::optional<Color>& color);

// Switches effects off: what moves is there at once, and only fades are left. Animations that were read
// before go on as they were.
void SetCalm(bool value);

// For content: what stands behind the name, of the kind "color", "number", "type", "shadow", "motion" or
// "icon". Null when there is no such name. For an empty name, all of the kind.
const Json* Find(std::string_view kind, std::string_view name);
}  // namespace Engine::Theme
