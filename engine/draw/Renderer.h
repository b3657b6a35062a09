// Renderer: gathers the drawings of one frame, in order, and draws them with one program and few calls.
#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/draw/Drawing.h"
#include "engine/draw/Place.h"
#include "engine/draw/Region.h"

namespace Engine {
// The part of the plane that a frame shows.
struct View {
  int Width = 0, Height = 0;  // pixels
  double PixelsPerUnit = 1;
  Vector2 Corner;  // what lies in the lower left corner
  Color Ground = BLACK;
};

class Renderer {
 public:
  explicit Renderer(const View& view);

  const View& GetView() const { return view; }
  // What is drawn later lies on top. The clip lies in the plane of the view, not in the drawing's own.
  void Draw(const Drawing& drawing, const Place& place, const Region& clip = {}, double opacity = 1);

 private:
  View view;
};
}  // namespace Engine
