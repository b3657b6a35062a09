// Heed: which presses count. Every honest one does, however fast they come. But a finger that is on its way
// was meant for what had been there, so a double tap is one deed.
//
// What was tapped last takes taps on and on. Anything else that has come up in its place takes them after a
// pause of 0.4 seconds, or, for whoever taps without one, 1.2 seconds after the last tap that counted. What
// another screen, or any other canvas, brings there, be it late, must also have been there for 0.7 seconds.
// Two things can't be told by looking: what every screen has at the same place is one to the user (Fixture),
// and a row that a list has given to the next item is another (SceneObject::Repurpose).
#pragma once
#include "engine/base/math/Vector.h"

namespace Engine::Pointer {
// For so many seconds no press counts, and where the user tapped last, the pause begins only after that.
// Whoever shows or removes what fills the screen calls this.
void Rest(double seconds = 0.3);
// Whether a press there counts now.
bool Heeds(Vector2 at);
}  // namespace Engine::Pointer
