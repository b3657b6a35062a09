// MaskedPhysicsRaycaster: lets touches reach things in space only through one area of the interface, and only
// where nothing covers that: a menu, a loading view, a button.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/input/TouchRay.h"

namespace Corvid {
class MaskedPhysicsRaycaster final : public TouchRay {
 public:
  // Then they do so anywhere.
  void IgnoreMask(bool state) { ignore = state; }

  std::vector<Ref<SceneObject>> Find(Vector2 pixel) const override;

 private:
  Ref<SceneObject> raycaskMask;  // it takes touches itself
  bool ignore = false;
};
}  // namespace Corvid
