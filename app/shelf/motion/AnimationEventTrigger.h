// AnimationEventTrigger: what an event of an animation calls, for content and code to hear of it. Ready for
// animations that tell when something happens.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AnimationEventTrigger : public Component {
 public:
  void TriggerAnimation() { Triggered.Raise(); }
  // Handlers that content names hear this first.
  Engine::Event<> Triggered;
};
}  // namespace Corvid
