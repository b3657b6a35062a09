// Pipeline: the program that draws the whole interface, texture x colour x rounded box, and a short one for
// large areas of plain colour.
#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Color.h"

namespace Engine {
class Surface;

// A rounded box in pixels, by which everything drawn is cut; at first one too large to matter.
struct Rounding {
  float HalfWidth = 1e5, HalfHeight = 1e5, Radius = 0, Border = -100;  // -100: without
};

struct Vertex {
  float X, Y;                // pixels from the lower left corner
  float U, V;                // 0 to 1 across the texture
  float FromBoxX, FromBoxY;  // pixels from the middle of the rounded box
  Rounding Round;
  std::uint32_t Fill, Line;  // premultiplied
};

// What is drawn in one call, since it needs no other texture.
struct Run {
  // Colours alone need neither page nor box. Opaque ones needn't look at what lies below either.
  enum class Kind { Full, Plain, Opaque };

  Kind Is = Kind::Full;
  std::shared_ptr<Surface> Page;
  bool Shared = false;  // an atlas page, with a white spot
  int Count = 0;        // indices
};

struct Batch {
  std::vector<Vertex> Vertices;
  std::vector<std::uint32_t> Indices;  // triangles
  std::vector<Run> Runs;
};

// Clears the current target and draws the batch into it.
void DrawBatch(const Batch& batch, int width, int height, const Color& ground);
}  // namespace Engine
