// SequenceActionAnimator: a step that plays a state of an animator, once that is shown. It ends as well when
// the state is unknown or replaced, or the animator is hidden or destroyed.
#pragma once
#include "app/Corvid.h"
#include "app/ui/sequences/SequenceAction.h"

namespace Corvid {
class SequenceActionAnimator : public SequenceAction {
 public:
  bool IsPlaying() const { return isPlaying; }
  void CompleteAnimation();

  bool Iterate() override;

 protected:
  Task<bool> ExecuteInternal() override;
  void CancelInternal() override { CompleteAnimation(); }

 private:
  Ref<Animator> animator;
  std::string animationName;
  bool isPlaying = false;
};
}  // namespace Corvid
