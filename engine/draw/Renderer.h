// Renderer: gathers the drawings of one frame, in order, and draws them in few calls.
#pragma once
#include <memory>
#include <vector>

#include "engine/draw/Drawing.h"
#include "engine/draw/Pipeline.h"
#include "engine/draw/Place.h"
#include "engine/draw/Region.h"

namespace Engine {
class Renderer {
 public:
  // What a drawing gets besides its own colours.
  struct Coat {
    Color Shade;
    std::shared_ptr<const Material> Of;
    Box Area;  // that the material's look is spread over, in the drawing's units
  };
  struct SolidPoint {
    Vector2 At;  // in the plane of the view
    double Shrink;
    Vector2 Texel;  // from the upper left corner
    Vector3 Normal;
  };
  // Something in space as it is seen.
  struct Solid {
    const std::vector<SolidPoint>& Points;
    std::vector<std::array<int, 3>> Triangles;
    std::vector<std::array<int, 2>> Outline;  // counter-clockwise
  };

  // A small picture in space that faces the camera. Its corners are in the order of QUAD_SHARES.
  struct Speck {
    std::array<Vector2, 4> Corners;  // in the plane of the view
    Color Shade;
  };

  // Begins a frame. What the last one needed is kept, so a single renderer serves all frames.
  void Begin(const View& view);
  const View& GetView() const { return view; }
  // Whatever is drawn later lies on top. The clip lies in the plane of the view, not in the drawing's own.
  void Draw(const Drawing& drawing, const Place& place, const Region& clip = {}, double opacity = 1);
  void Draw(const Drawing& drawing, const Place& place, const Region& clip, const Coat& coat);
  void Draw(const Solid& solid, const Engine::Finish& finish, const Color& color);
  void Draw(const std::vector<Speck>& specks, const Engine::Finish& finish);
  // Draws all that was gathered into the current target of the context.
  void Finish();

  const Batch& GetBatch() const { return batch; }
  const std::vector<PatchRef>& GetPatches() const { return held; }
  // All surfaces from which the frame draws.
  std::vector<Surface*> GetSurfaces() const;

 private:
  // Where pixels come from. Without a page it is just white.
  struct Source {
    const std::shared_ptr<Surface>& Page;
    bool Shared;
    Vector2 Start, Size;  // 0 to 1 across the page, from its upper left corner
  };
  struct Point {
    Vector2 At;       // pixels from the lower left corner
    Vector2 Texel;    // 0 to 1 across the page
    Vector2 FromBox;  // pixels from the middle of the rounded box
    Color Shade;      // premultiplied

    friend Point Mix(const Point& from, const Point& to, double share) {
      return {Mix(from.At, to.At, share), Mix(from.Texel, to.Texel, share),
              Mix(from.FromBox, to.FromBox, share), Mix(from.Shade, to.Shade, float(share))};
    }
  };
  // An edge of the clip, in pixels.
  struct Edge {
    Vector2 Inward;
    double Offset;
    double Side(Vector2 at) const { return Dot(Inward, at) + Offset; }
  };

  void SetClip(const Region& region);
  static Source SourceOf(const PatchRef& patch);
  static Source SourceOf(const std::shared_ptr<Texture>& texture);
  void DrawFace(const Drawing& drawing, const Drawing::Face& face);
  void DrawInk(const Drawing::Ink& ink);
  // False when all of this box, in the drawing's units, lies beyond one edge of the view or clip.
  bool Sees(const Box& area) const;
  bool Sees(const Solid& solid) const;
  void DrawPiece(const Drawing::Ink& ink, const Box& area, const PatchRef& patch);
  bool IsUpright() const;
  Color Premultiplied(const Color& color) const;
  // Adds the polygon, cut by the clip, unless nothing of it is seen.
  void Add(const Source& source, const Rounding& round, const Color& line);
  // Adds a polygon that a box cuts, which fills what lies within `inner`.
  void AddBoxed(const Source& source, const Rounding& round, const Color& line, const Box& inner);
  bool HidesAll() const;
  Run::Kind KindOf(const Source& source, const Rounding& round) const;
  void AddRun(const Source& source, const Rounding& round, int count);

  View view;
  Place toPixels;
  Coat coat;
  Region clip;
  std::vector<Edge> edges;
  std::vector<Point> polygon, cut, rest;
  Batch batch;
  std::vector<PatchRef> held;  // artworks may drop theirs before the frame is drawn
};
}  // namespace Engine
