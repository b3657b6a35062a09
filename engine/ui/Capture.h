// Capture: pictures of what is shown, with or without a window.
#pragma once
#include "engine/base/math/Vector.h"
#include "engine/draw/pictures/Bitmap.h"
#include "engine/ui/Canvas.h"

namespace Engine {
// The whole screen, or one canvas alone on nothing, even if it is switched off. So many pixels large; zero:
// as large as it is on the screen. What is laid out stays as it is: it is scaled to fit.
Bitmap Capture(Vector2 size = {});
Bitmap Capture(const Ref<Canvas>& canvas, Vector2 size = {});
}  // namespace Engine
