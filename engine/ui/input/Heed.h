// Heed: which presses count. A finger that is on its way was meant for what had been there.
#pragma once
#include "engine/base/math/Vector.h"

namespace Engine::Pointer {
// For so many seconds no press counts. Whoever shows or removes what fills the screen calls this.
void Rest(double seconds = 0.3);
// Whether a press there counts now.
// The second tap of a double tap doesn't, if something else has come up there.
bool Heeds(Vector2 at);
}  // namespace Engine::Pointer
