// ScrollJumpButton: the way back to the top, shown once a list was dragged far enough down. With a duration
// it leaves again when the list has come to rest.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ScrollJumpButton : public Component {
 public:
  Engine::Event<> JumpClicked;

  void OnCreated() override;
  void OnEnabled() override { Refresh(true, !HidesItself()); }
  void OnDisabled() override;
  void OnLateFrame() override;

 private:
  bool HidesItself() const { return showDuration > 0; }
  double GetSpeed() const;
  void OnScrolled();
  void Refresh(bool instantly, bool force);
  void SetVisible(bool value, bool instantly);
  void Animate(bool value, bool instantly);
  Task<> AutoHide();

  Ref<Animator> animator;
  std::string visibleAnimatorParameterName = "Visible";
  Ref<Button> button;
  Ref<ScrollArea> scrollView;
  double shiftToShow = 1000, shiftToHide = 850;
  double showDuration = 2;
  double hideVelocityRatio = 0.3, hideVelocity = 250;  // the list is at rest below both

  bool visible = false, scrollRectEnabled = true;
  Routine autoHideButtonRoutine{this};
};
}  // namespace Corvid
