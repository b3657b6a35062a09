// Heed: which presses count. A finger that is on its way was meant for what had been there.
#pragma once
#include "engine/base/math/Vector.h"

namespace Engine::Pointer {
// For so long none does. Whoever shows or removes what fills the screen says so.
void Rest(double seconds = 0.3);
// Whether one there counts now. The second of a double tap doesn't where something else has come up.
bool Heeds(Vector2 at);
}  // namespace Engine::Pointer
