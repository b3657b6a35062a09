// TransitionManager: covers the whole screen while scenes are swapped, with one of its animations.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class TransitionAnimation;

class TransitionManager final : public SceneSingleton<TransitionManager> {
 public:
  // Covers the screen. Does nothing while a transition is under way.
  void Begin();
  // True when the screen is covered, or nothing is going to cover it.
  bool IsReadyForUIChange() const;
  // Uncovers the screen after this many seconds.
  void EndLoop(double delay);
  // True from Begin until EndLoop.
  bool IsPlaying() const { return bool(currentAnimation); }
  // True until the screen is free again.
  bool IsCovering() const;

 private:
  std::vector<Ref<TransitionAnimation>> transitions;
  Ref<TransitionAnimation> currentAnimation;
};
}  // namespace Corvid
