// FadeAnimation: fades the visual beside it from one tint to the next, round and round, while it is enabled.
// Ready for marks that blink.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Corvid {
class FadeAnimation : public Component {
 public:
  void OnCreated() override;
  void OnEnabled() override { Run(&FadeAnimation::Fade); }

 private:
  Task<> Fade();

  std::vector<Color> tints{{1, 1, 1, 0.5}, {1, 1, 1, 1}};
  double duration = 1;  // of each fade
};
}  // namespace Corvid
