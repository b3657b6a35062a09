// FpsCounter: writes the frame rate and the memory in use into the upper left corner. It begins switched off.
// Ready for trying frames on a device.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class FpsCounter : public Component {
 public:
  void OnCreated() override { SetEnabled(false); }
  void OnEnabled() override;
  void OnDisabled() override { label.Destroy(); }

 private:
  Task<> Count();

  std::string pattern = "{0}FPS [{1:0.#}MB]";
  double fontSize = 35, shift_x = 3, shift_y = 3;
  Ref<SceneObject> label;
};
}  // namespace Corvid
