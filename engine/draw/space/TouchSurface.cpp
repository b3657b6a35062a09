/*
 * Finds the shapes in space that a ray meets. Each surface puts itself on a shared roster through
 * Enlist, and Cast tests the active ones in their world placement and sorts what it finds. The
 * shape is looked up anew on each call, so that a changed mesh counts at once.
 */
#include "engine/draw/space/TouchSurface.h"

#include "engine/draw/space/Mesh.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Roster.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
COMPONENT(TouchSurface, FIELD(Shape, "shape"))

static Roster<TouchSurface> surfaces;

void TouchSurface::Enlist() {
  surfaces.Add(*this);
}

std::shared_ptr<Geometry> TouchSurface::FindShape() const {
  if (Shape) return Shape;
  const Ref<Mesh> mesh = GetObject()->Get<Mesh>();
  return mesh ? mesh->GetShape() : nullptr;
}

Bounds TouchSurface::GetBounds() const {
  const Transform& world = GetObject()->GetPlacement().GetWorld();
  const std::shared_ptr<Geometry> shape = FindShape();
  return shape && GetObject()->IsActiveInTree() ? shape->GetBounds(world) : Bounds::At(world.Origin);
}

std::vector<TouchSurface::Hit> TouchSurface::Cast(const Ray& ray, double distance) {
  std::vector<Hit> hits;
  surfaces.Each([&](TouchSurface& surface) {
    const std::shared_ptr<Geometry> shape = surface.IsActive() ? surface.FindShape() : nullptr;
    const auto met = shape ? shape->Meet(ray, surface.GetObject()->GetPlacement().GetWorld()) : std::nullopt;
    if (met && met->Distance <= distance)
      hits.push_back({&surface, ray.At(met->Distance), met->Distance, met->Texel});
  });
  // The sort isn't stable, so hits at equal distances may come in either order.
  std::ranges::sort(hits, {}, &Hit::Distance);
  return hits;
}
}  // namespace Engine
