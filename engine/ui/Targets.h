// Targets: draws what cameras with a target see, before the frame that shows it.
#pragma once
#include "engine/base/math/Vector.h"

namespace Engine {
class Camera;
class Rectangle;
class Renderer;

namespace Targets {
// Draws the targets that the gathered frame shows, no larger than it shows them. One that is seen in another
// target too is drawn for whichever comes first.
void DrawShownBy(const Renderer& frame);
// The others are got ready too, ahead of need, a step a frame.
void DrawFor(const Renderer& frame);

// The canvas that fills this camera's target, on this rectangle or above it. Null when there is none.
const Rectangle* FindCanvas(const Rectangle& within, const Camera& camera);
// Where a pixel of the target lies on that canvas, in the canvas's own units.
Vector2 ToCanvas(Vector2 pixel, const Rectangle& canvas, const Camera& camera);
}  // namespace Targets
}  // namespace Engine
