// WebLength: the lengths of style sheets that litehtml can't read, and takes for pixels or for none.
#pragma once
#include <string>

#include "engine/base/math/Vector.h"

namespace Engine {
// The length as litehtml knows it: 520px for 65ch, 1.75rem for calc(1.5rem + 4px). Other words stay as they
// are, and so does a sum that only the layout can tell. Empty for an unknown unit.
std::string ReadWebLength(const std::string& word, Vector2 window);
}  // namespace Engine
