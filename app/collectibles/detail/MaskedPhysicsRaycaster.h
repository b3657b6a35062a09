// MaskedPhysicsRaycaster: lets touches reach things in space only through one area of the interface, and only
// where nothing covers that: a menu, a loading view, a button.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/input/TouchRay.h"

namespace Corvid {
class MaskedPhysicsRaycaster final : public TouchRay {
 public:
  // While the mask is ignored, touches reach things in space anywhere.
  void IgnoreMask(bool state) { ignore = state; }

  std::vector<Ref<SceneObject>> Find(Vector2 pixel) const override;

 private:
  Ref<SceneObject> raycaskMask;  // the area that lets touches through; it takes touches itself
  bool ignore = false;
};
}  // namespace Corvid
