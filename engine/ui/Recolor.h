// Recolor: replaces colours in the listed fields of all components, in scenes and in templates. Content gives
// them the theme's values, not its names, so this is how they follow a change of the theme.
#pragma once
#include <vector>

#include "engine/base/math/Color.h"

namespace Engine {
struct ColorChange {
  Color From, To;
};

void Recolor(const std::vector<ColorChange>& changes);
}  // namespace Engine
