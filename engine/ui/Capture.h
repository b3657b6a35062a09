// Capture: pictures of what is shown, with or without a window.
#pragma once
#include "engine/base/math/Vector.h"
#include "engine/draw/pictures/Bitmap.h"
#include "engine/ui/Canvas.h"

namespace Engine {
// Takes a picture of the whole screen, or of one canvas alone on nothing, even if that is switched off. The
// picture has so many pixels; with a size of zero it is as large as on the screen. What is laid out stays as
// it is, and is scaled to fit.
Bitmap Capture(Vector2 size = {});
Bitmap Capture(const Ref<Canvas>& canvas, Vector2 size = {});
}  // namespace Engine
