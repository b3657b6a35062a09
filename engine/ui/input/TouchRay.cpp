/*
 * Keeps the rays in a roster, which they enter through Enlist, and finds the objects under a pixel
 * by casting from a ray's camera. Find needs that camera, and GetAll gives out only active rays
 * that have one.
 */
#include "engine/ui/input/TouchRay.h"

#include "engine/draw/space/Camera.h"
#include "engine/draw/space/TouchSurface.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Roster.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
COMPONENT(TouchRay, FIELD(camera))

static Roster<TouchRay> rays;

void TouchRay::Enlist() {
  rays.Add(*this);
}

std::vector<Ref<TouchRay>> TouchRay::GetAll() {
  std::vector<Ref<TouchRay>> all;
  rays.Each([&all](TouchRay& ray) {
    if (ray.IsActive() && ray.GetCamera()) all.push_back(&ray);
  });
  return all;
}

Ref<Camera> TouchRay::GetCamera() const {
  return camera ? camera : GetObject()->Get<Camera>();
}

std::vector<Ref<SceneObject>> TouchRay::Find(Vector2 pixel) const {
  const Ref<Camera> eye = GetCamera();
  std::vector<Ref<SceneObject>> found;
  // Hits keep the order of the cast, which ends at the camera's far distance. Objects that the
  // camera doesn't reach are left out.
  for (const TouchSurface::Hit& hit : TouchSurface::Cast(eye->Ray(pixel), eye->GetFar()))
    if (const Ref<SceneObject> object = hit.Surface->GetObject(); eye->Reaches(*object))
      found.push_back(object);
  return found;
}
}  // namespace Engine
