// View: the part of the plane that a frame shows.
#pragma once
#include <algorithm>

#include "engine/base/math/Box.h"
#include "engine/base/math/Color.h"

namespace Engine {
struct View {
  int Width = 0, Height = 0;  // pixels
  double PixelsPerUnit = 1;
  Vector2 Corner;  // what lies in the lower left corner
  Color Ground = BLACK;
  bool IsUpsideDown = false;  // as textures are kept

  // Shows `area` in the middle of so many pixels.
  static View Around(const Box& area, Vector2 pixels, const Color& ground) {
    const Vector2 whole{std::round(pixels.X), std::round(pixels.Y)};
    const double scale = std::min(whole.X / area.Width, whole.Y / area.Height);
    return {int(whole.X), int(whole.Y), scale, area.Center() - whole / (2 * scale), ground};
  }

  bool operator==(const View&) const = default;
  Box GetArea() const { return {Corner.X, Corner.Y, Width / PixelsPerUnit, Height / PixelsPerUnit}; }
};
}  // namespace Engine
