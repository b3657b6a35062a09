/*
 * Finds the things in space under a touch, after asking the interface what lies at that pixel.
 */
#include "app/collectibles/detail/MaskedPhysicsRaycaster.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Visual.h"

namespace Corvid {
COMPONENT(MaskedPhysicsRaycaster, FIELD(raycaskMask), BASE(TouchRay))

std::vector<Ref<SceneObject>> MaskedPhysicsRaycaster::Find(Vector2 pixel) const {
  if (ignore) return TouchRay::Find(pixel);
  const std::vector<Ref<Visual>> touched = VisualsAt(pixel);
  // Only the front widget decides, and a pixel without widgets lets nothing through either.
  if (touched.empty() || !touched.front()->GetObject()->IsBelow(*raycaskMask)) return {};
  return TouchRay::Find(pixel);
}
}  // namespace Corvid
