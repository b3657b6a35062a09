// SpacePicture: shows on a canvas what a camera sees in space, so that widgets and other screens may lie over
// it.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class SpacePicture final : public Component {
  void OnEnabled() override { OnResized(); }
  void OnResized() override;

  Ref<Camera> camera;
  Ref<Picture> picture;
};
}  // namespace Corvid
