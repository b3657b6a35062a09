// Painter: what a widget draws itself with, in its own units, y up. It records into a drawing.
#pragma once
#include <memory>

#include "engine/base/Box.h"
#include "engine/base/Color.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Shape.h"

namespace Engine {
class Artwork;
class Sprite;
class Texture;

// A colour for each corner, blended between them; mostly one for all.
struct Tint {
  Color LowerLeft, LowerRight, UpperRight, UpperLeft;

  constexpr Tint(const Color& all = WHITE) : Tint(all, all, all, all) {}
  constexpr Tint(const Color& lowerLeft, const Color& lowerRight, const Color& upperRight,
                 const Color& upperLeft)
      : LowerLeft(lowerLeft), LowerRight(lowerRight), UpperRight(upperRight), UpperLeft(upperLeft) {}
  bool operator==(const Tint&) const = default;
  // The colour at this share of the width and height.
  constexpr Color At(double x, double y) const {
    return Mix(Mix(LowerLeft, LowerRight, float(x)), Mix(UpperLeft, UpperRight, float(x)), float(y));
  }
};

class Painter {
 public:
  // Begins the drawing anew.
  explicit Painter(Drawing& drawing) : drawing(drawing) { drawing.Clear(); }

  void Fill(const Box& area, const Color& color, double radius = 0);
  void Draw(const Box& area, const Shape& shape, const Tint& tint = {});
  // Icons keep their proportions and stand in the middle. `part`: how much of the width is shown, from the
  // left.
  void Draw(const Box& area, const Sprite& sprite, const Tint& tint = {}, double radius = 0, double part = 1);
  void Draw(const Box& area, const std::shared_ptr<Texture>& texture, const Tint& tint = {},
            double radius = 0, double part = 1);
  // A text, mostly, with its origin at this point. A tint of several colours is spread over `extent`, which
  // lies around the same origin.
  void Draw(Vector2 at, std::shared_ptr<Artwork> artwork, const Color& tint = WHITE);
  void Draw(Vector2 at, std::shared_ptr<Artwork> artwork, const Tint& tint, const Box& extent);

 private:
  Drawing& drawing;
};
}  // namespace Engine
