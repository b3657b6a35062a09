// Words: what a double click on a text selects.
#pragma once
#include "engine/base/text/Text.h"
#include "engine/draw/text/TextLayout.h"

namespace Engine {
// The word at this point, or what lies between two words. Of a masked text, all of it.
TextRange WordAt(const TextLayout& layout, Vector2 point);
}  // namespace Engine
