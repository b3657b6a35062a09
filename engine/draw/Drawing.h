// Drawing: what something has painted. Its owner keeps it until it has to be painted anew, and hands it to
// the renderer in every drawn frame.
#pragma once
#include <memory>
#include <variant>
#include <vector>

#include "engine/base/math/Box.h"
#include "engine/draw/Tint.h"
#include "engine/draw/pictures/Atlas.h"

namespace Engine {
class Artwork;
class Texture;

class Drawing {
 public:
  bool IsEmpty() const { return strokes.empty(); }
  void Clear() {
    strokes.clear();
    corners.clear();
  }

 private:
  friend class Painter;
  friend class Renderer;

  struct Corner {
    Vector2 At;
    Vector2 Share;  // of its source's width and height, from the upper left corner
    Color Shade;
  };
  // A convex part of a picture, cut by a rounded box.
  struct Face {
    std::variant<PatchRef, std::shared_ptr<Texture>> Source;  // an absent patch: white
    int First = 0, Count = 0;                                 // its corners
    bool Boxed = false;
    Box Around;
    double Radius = 0, Border = 0;
    Color Line = CLEAR;
  };
  struct Ink {
    std::shared_ptr<Artwork> What;
    Vector2 At;
    Tint Shades;
    Box Extent;  // what the shades are spread over, around the artwork's origin
  };

  std::vector<std::variant<Face, Ink>> strokes;
  std::vector<Corner> corners;
};
}  // namespace Engine
