#include "engine/draw/ShownSize.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <span>

#include "engine/draw/Pipeline.h"
#include "engine/draw/pictures/Surface.h"

namespace Engine {
namespace {
enum class Use { None, AsPicture, Otherwise };

Use UseOf(const Run& run, const Surface& picture) {
  if (!run.With.Of) return run.Page.get() == &picture ? Use::AsPicture : Use::None;
  const std::vector<Surface*> surfaces = run.With.GetSurfaces();  // the one that Picture() reads comes first
  if (std::ranges::find(surfaces.begin() + 1, surfaces.end(), &picture) != surfaces.end())
    return Use::Otherwise;
  return (run.Page ? run.Page.get() : surfaces[0]) == &picture ? Use::AsPicture : Use::None;
}

// Answers how many of the picture's pixels, at least, lie under one of the frame's along an edge of these
// triangles. Edges along little of the picture are no measure, as those of a card's outline and side.
double FindTexelsOfPixel(const Batch& batch, Run::Kind kind, std::span<const std::uint32_t> indices,
                         const Surface& picture) {
  const auto vertexAt = [&](std::size_t i) -> const Vertex& {
    return kind == Run::Kind::Look ? batch.LookVertices[indices[i]].Flat : batch.Vertices[indices[i]];
  };
  const double little = picture.GetWidth() / 32.;
  double least = std::numeric_limits<double>::infinity();
  for (std::size_t i = 0; i < indices.size(); ++i) {
    const Vertex &from = vertexAt(i), &to = vertexAt(i % 3 < 2 ? i + 1 : i - 2);
    const double texels =
                     std::hypot((to.U - from.U) * picture.GetWidth(), (to.V - from.V) * picture.GetHeight()),
                 pixels = std::hypot(to.X - from.X, to.Y - from.Y);
    if (texels > little) least = std::min(least, texels / pixels);
  }
  return least;
}
}  // namespace

int FindShownSize(const Batch& batch, const Surface& picture) {
  static constexpr double TO_LARGER = .1;  // as Picture() leans
  double texels = std::exp2(picture.GetSizeCount());
  std::size_t first = 0;
  for (const Run& run : batch.Runs) {
    const std::span indices = std::span(batch.Indices).subspan(first, run.Count);
    first += run.Count;
    const Use use = UseOf(run, picture);
    if (use == Use::Otherwise) return 0;
    if (use == Use::AsPicture) texels = std::min(texels, FindTexelsOfPixel(batch, run.Is, indices, picture));
  }
  return std::clamp(int(std::floor(std::log2(texels) + TO_LARGER)), 0, picture.GetSizeCount() - 1);
}
}  // namespace Engine
