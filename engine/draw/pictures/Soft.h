// Soft: blurred and round-blended pictures. Each is drawn once, small, and stretched to the size shown.
#pragma once
#include "engine/draw/Shape.h"
#include "engine/draw/pictures/Atlas.h"

namespace Engine {
// A soft shadow of a box as a white picture, of which the middle of each side may be stretched.
struct SoftBox {
  PatchRef Pixels;
  double Spread = 0;    // how far it reaches beyond the box, in units
  Vector2 Corner;       // what keeps its size at each end, in units
  Vector2 CornerShare;  // the corner, as a share of the picture
};
SoftBox FindSoftBox(Vector2 size, double radius, double blur);

// A picture with the gradient's colours from the centre of a square to its rim.
PatchRef FindRoundBlend(const Gradient& gradient);
}  // namespace Engine
