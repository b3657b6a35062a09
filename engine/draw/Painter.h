// Painter: what a widget draws itself with, in its own units, y up. It records into a drawing.
#pragma once
#include <array>
#include <memory>

#include "engine/base/math/Box.h"
#include "engine/base/math/Color.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Shape.h"

namespace Engine {
class Artwork;
class Sprite;
class Texture;
struct Cutout;
struct Icon;

// Where the corners of a whole picture lie in it, from the lower left one on, counter-clockwise.
inline constexpr std::array<Vector2, 4> QUAD_SHARES{{{0, 1}, {1, 1}, {1, 0}, {0, 0}}};

class Painter {
 public:
  // Begins the drawing anew.
  explicit Painter(Drawing& drawing) : drawing(drawing) { drawing.Clear(); }

  void Fill(const Box& area, const Color& color, double radius = 0);
  void Draw(const Box& area, const Shape& shape, const Tint& tint = {});
  // Icons keep their proportions and stand in the middle.
  // `part` is how much of the width is shown, from the left.
  void Draw(const Box& area, const Sprite& sprite, const Tint& tint = {}, double radius = 0, double part = 1);
  void Draw(const Box& area, const std::shared_ptr<Texture>& texture, const Tint& tint = {},
            double radius = 0, double part = 1);
  // Draws a picture that is turned in any way. The corners are the lower left, lower right, upper right and
  // upper left one. The edges aren't smoothed.
  void DrawQuad(const std::array<Vector2, 4>& corners, const std::shared_ptr<Texture>& texture,
                const Color& tint);
  // Draws an artwork, which mostly is a text, with its origin at this point. A tint of several colours is
  // spread over `extent`, which lies around the same origin.
  void Draw(Vector2 at, std::shared_ptr<Artwork> artwork, const Color& tint = WHITE);
  void Draw(Vector2 at, std::shared_ptr<Artwork> artwork, const Tint& tint, const Box& extent);

 private:
  // Adds a part of the face. `share` is that part of the source, from the lower left corner.
  void AddQuad(const Drawing::Face& face, const Box& area, const Box& share, const Tint& tint);
  void AddFace(Drawing::Face face, int corners);
  void DrawShadow(const Box& area, const Shape& shape, const Color& tint);
  void DrawBlend(const Drawing::Face& face, const Gradient& blend, const Tint& tint);
  void DrawCutout(const Box& area, const Cutout& cutout, const Tint& tint, double radius, double part);
  void DrawIcon(const Box& area, const Icon& icon, const Tint& tint, double part);

  Drawing& drawing;
};
}  // namespace Engine
