// Switch: the picture of the toggle in the same node or above, whose knob slides over.
#pragma once
#include "engine/ui/Visual.h"
#include "engine/ui/controls/Glide.h"
#include "engine/ui/controls/Toggle.h"

namespace Engine {
class Switch final : public Visual {
 public:
  void OnEnabled() override;
  void OnLateFrame() override;

 private:
  void Draw(Painter& painter) override;

  Ref<Toggle> toggle;
  Glide way{"move"};  // of the knob: 0 is off, 1 is on
  bool isOff = false;
};
}  // namespace Engine
