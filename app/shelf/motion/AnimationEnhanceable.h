// AnimationEnhanceable: gives its level to an animator, for a state that follows a parameter. Ready for
// panels that open by an animation.
#pragma once
#include "app/Corvid.h"
#include "app/ui/enhanceables/Enhanceable.h"

namespace Corvid {
class AnimationEnhanceable : public Enhanceable {
 public:
  void RefreshLevel() override;
  void OnEnabled() override { RefreshLevel(); }

 private:
  Ref<Animator> animator;
  std::string parameter = "progress";
};
}  // namespace Corvid
