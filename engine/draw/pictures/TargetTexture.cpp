/*
 * Lends out textures to draw into and reuses their surfaces. A destroyed texture leaves its target
 * in `spare`, where Take looks for one of exactly the wanted size before a new one is made. Show
 * compares the renderer's traces with those of the last drawing and does nothing when they are
 * equal.
 */
#include "engine/draw/pictures/TargetTexture.h"

#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Surface.h"
#include "engine/scene/Loop.h"

namespace Engine {
namespace {
constexpr size_t MOST_SPARE = 8;

// Spare surfaces, the oldest first. Never destroyed, since textures may outlive them at the program's end.
std::vector<std::shared_ptr<Surface>>& spare = *new std::vector<std::shared_ptr<Surface>>;
const bool targetTextureJoined = Loop::AfterManagers([] { spare.clear(); });

std::shared_ptr<Surface> TakeSurface(int width, int height) {
  const auto fitting = std::ranges::find_if(spare, [&](const std::shared_ptr<Surface>& surface) {
    return surface->GetWidth() == width && surface->GetHeight() == height;
  });
  if (fitting == spare.end()) return Surface::MakeTarget(width, height);
  const std::shared_ptr<Surface> surface = std::move(*fitting);
  spare.erase(fitting);
  // The surface still holds what its last owner drew.
  surface->Wipe();
  return surface;
}
}  // namespace

std::shared_ptr<TargetTexture> TargetTexture::Take(int width, int height) {
  const auto texture = std::make_shared<TargetTexture>();
  texture->Hold(TakeSurface(std::max(1, width), std::max(1, height)));
  return texture;
}

TargetTexture::~TargetTexture() {
  // Replace can have put an ordinary surface, or none, in the target's place, and those aren't
  // kept.
  if (!GetSurface() || !GetSurface()->IsTarget()) return;
  // With 8 waiting, the oldest makes room.
  if (spare.size() == MOST_SPARE) spare.erase(spare.begin());
  spare.push_back(GetSurface());
}

void TargetTexture::Show(Renderer& renderer, int size) {
  std::vector<Trace> traces = FindTraces(renderer.GetBatch(), renderer.GetView());
  if (shown == traces) return;
  shown = std::move(traces);
  held = renderer.GetPatches();
  GetSurface()->DrawInto([&renderer] { renderer.Finish(); }, size);
}
}  // namespace Engine
