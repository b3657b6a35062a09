// TransitionEnhanceable: moves its level by and by, for those that follow it.
#pragma once
#include "app/Corvid.h"
#include "app/ui/enhanceables/Enhanceable.h"
#include "engine/motion/Ease.h"

namespace Corvid {
class TransitionEnhanceable : public Enhanceable {
 public:
  // A hidden enhanceable takes its new level at once.
  void Enhance(double target) override { Enhance(target, false); }
  void Enhance(double target, bool immediate);
  // Stops a transition at the level it has reached.
  void ResetTransition();
  void Reset() override { Enhance(0, true); }

  void OnDisabled() override;

 private:
  Task<> Transition(double target);

  double transitionTime = 0;  // for the whole way from 0 to 1
  Ease::Type ease = Ease::Type::Linear;
  Routine TransitionRoutine{this};
  std::optional<double> heading;
};
}  // namespace Corvid
