// StageCamera: stands where the middle of its stage is seen within a rectangle of the interface, as large as
// fits. So things in space keep clear of the texts around them on every screen.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Vector.h"
#include "engine/scene/Component.h"

namespace Corvid {
class StageCamera final : public Component {
 public:
  void OnLateFrame() override;

 private:
  Ref<Camera> camera;
  Ref<Rectangle> window;
  Vector2 size{1, 1};  // the size in space of what is to fit
};
}  // namespace Corvid
