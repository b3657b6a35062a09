// Pipeline: the program that draws the whole interface, texture x colour x rounded box, and shorter ones for
// what needs only a part of that. What has a material brings its own.
#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/draw/Finish.h"
#include "engine/draw/View.h"

namespace Engine {
class Surface;

// A rounded box in pixels, by which everything drawn is cut. At first it is too large to matter.
struct Rounding {
  float HalfWidth = 1e5, HalfHeight = 1e5, Radius = 0, Border = -100;  // -100: without

  bool operator==(const Rounding&) const = default;
};

struct Vertex {
  float X, Y;                // pixels from the lower left corner
  float U, V;                // 0 to 1 across the texture
  float FromBoxX, FromBoxY;  // pixels from the middle of the rounded box
  Rounding Round;
  std::uint32_t Fill, Line;  // premultiplied
};

// A vertex for a look, which may ask for more than the interface's own program.
struct LookVertex {
  Vertex Flat;
  float PlaceX, PlaceY;  // 0 to 1 across its widget or mesh
  float NormalX = 0, NormalY = 0, NormalZ = 1;
  float Shrink = 1;  // by perspective
};

// What is drawn in one call, since it all needs the same texture.
struct Run {
  // A text is all texture, and most frames are only a box. Large areas of colour need neither, and opaque
  // ones needn't look at what lies below.
  enum class Kind { Full, Texture, Box, Plain, Opaque, Look };

  Kind Is = Kind::Full;
  std::shared_ptr<Surface> Page;
  bool Shared = false;  // an atlas page
  int Count = 0;        // indices
  Finish With;          // of a look

  // Takes in another run. False when that has to be drawn by itself.
  bool Join(const Run& next);
};

struct Batch {
  // What one drawing added begins here.
  struct Part {
    std::size_t Vertex, LookVertex, Index, Run;
  };

  std::vector<Vertex> Vertices;
  std::vector<LookVertex> LookVertices;
  std::vector<std::uint32_t> Indices;  // triangles, of the vertices that their run takes
  std::vector<Run> Runs;
  std::vector<Part> Parts;

  // Where the next part would begin.
  Part GetEnd() const { return {Vertices.size(), LookVertices.size(), Indices.size(), Runs.size()}; }
  Part GetEnd(std::size_t part) const { return part + 1 < Parts.size() ? Parts[part + 1] : GetEnd(); }
};

// Clears the current target, or this area of it, in pixels, and draws the batch there.
void DrawBatch(const Batch& batch, const View& view, const std::optional<Box>& within = {});
// Draws a triangle without area, for which the driver needs all that it needs for such a run.
void Rehearse(const Run& run);
}  // namespace Engine
