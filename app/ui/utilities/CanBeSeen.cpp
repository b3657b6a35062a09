#include "app/ui/utilities/CanBeSeen.h"

#include "engine/base/Time.h"
#include "engine/draw/space/Camera.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
// Dozens of objects ask for the cameras in each frame, so these are collected once a frame.
static const std::vector<Ref<Camera>>& SpecialCameras() {
  static std::vector<Ref<Camera>> cameras;
  static std::int64_t frame = -1;
  if (std::exchange(frame, FrameNumber()) != FrameNumber()) cameras = Camera::GetSpecial();
  return cameras;
}

bool CanBeSeen(const SceneObject& object) {
  if (const Ref<Canvas> canvas = Canvas::Of(object); canvas && canvas->IsShown()) return true;
  return std::ranges::any_of(SpecialCameras(), [&object](const Ref<Camera>& camera) {
    return camera && camera->SeesSpace() && camera->Reaches(object);
  });
}
}  // namespace Corvid
