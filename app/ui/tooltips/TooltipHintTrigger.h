// TooltipHintTrigger: the help button of a screen. It only shows where there is help, and pulses while the
// user seems to hesitate, until it was tapped.
#pragma once
#include "app/ui/tooltips/TooltipTrigger.h"

namespace Corvid {
class TooltipHintTrigger : public TooltipTrigger {
 public:
  // Seconds without a touch before the first pulse, and between the others.
  static constexpr double INITIAL_HIGHLIGHT = 10, NEXT_HIGHLIGHT = 20;
  static constexpr const char* ANIM_HIGHLIGHT = "Highlight";

  // The key is the name of the screen's scene.
  void SetKey(const std::string& key, const std::string& screenTitle);

  void OnStarted() override;
  void OnFrame() override;

 private:
  void OnClick() override;

  Ref<SceneObject> root;
  Ref<Animator> animator;
  double timer = INITIAL_HIGHLIGHT;
  bool triggered = false;
};
}  // namespace Corvid
