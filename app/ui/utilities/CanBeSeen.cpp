#include "app/ui/utilities/CanBeSeen.h"

#include "engine/draw/space/Camera.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
bool CanBeSeen(const SceneObject& object) {
  if (const Ref<Canvas> canvas = Canvas::Of(object); canvas && canvas->IsShown()) return true;
  return std::ranges::any_of(Camera::GetSpecial(), [&object](const Ref<Camera>& camera) {
    return camera->SeesSpace() && camera->Reaches(object);
  });
}
}  // namespace Corvid
