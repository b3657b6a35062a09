// Front: brings what was drawn to the window.
#pragma once
#include <vector>

#include "engine/base/math/Box.h"

namespace Engine::Front {
// Shows the whole picture. What is left to draw into afterwards is anything.
void Swap();
// Shows these areas of the picture, in pixels. It stays as it is, so that the next one may be drawn over it
// in part. False, and nothing is shown, where the system can't do that or the window has another size by now.
bool Copy(const std::vector<Box>& areas, int width, int height);
}  // namespace Engine::Front
