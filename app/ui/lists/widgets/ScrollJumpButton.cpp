#include "app/ui/lists/widgets/ScrollJumpButton.h"

#include "app/ui/lists/scroll/Anchoring.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {
COMPONENT(ScrollJumpButton, FIELD(animator), FIELD(visibleAnimatorParameterName), FIELD(button),
          FIELD(scrollView), FIELD(shiftToShow), FIELD(shiftToHide), FIELD(showDuration),
          FIELD(hideVelocityRatio), FIELD(hideVelocity), FIELD(JumpClicked, "jumpClicked"))

void ScrollJumpButton::OnCreated() {
  if (Check(animator, "animator")) SetVisible(false, true);
  if (Check(button, "button")) button->Clicked.Add(this, [this] { JumpClicked.Raise(); });
  if (Check(scrollView, "scrollView")) Listen(scrollView->Scrolled, &ScrollJumpButton::OnScrolled);
  button.Show(false);  // the animation brings the button back
  shiftToHide = std::min(shiftToHide, shiftToShow);
}

// The routine that would have hidden the button ends when the list is hidden.
void ScrollJumpButton::OnDisabled() {
  if (HidesItself()) SetVisible(false, true);
}

// A locked list can't jump, so its button goes.
void ScrollJumpButton::OnLateFrame() {
  if (!scrollView || std::exchange(scrollRectEnabled, scrollView->IsEnabled()) == scrollView->IsEnabled())
    return;
  if (!scrollRectEnabled && visible) return SetVisible(false, false);
  if (!HidesItself() && !visible) Refresh(false, false);
}

double ScrollJumpButton::GetSpeed() const {
  return std::abs(scrollView->GetVelocity().Y);
}

// Of all that scrolls the list only a drag brings the button. It leaves at the top however the list came
// there.
void ScrollJumpButton::OnScrolled() {
  if (scrollView->IsDragging()) return Refresh(false, HidesItself());
  if (visible) Refresh(false, false);
}

void ScrollJumpButton::Refresh(bool instantly, bool force) {
  if (!scrollView || !scrollView->Content || !scrollView->IsEnabled()) return;
  const double offset = GetScrollOffset(*scrollView->Content, Axis::Y);
  if ((force || !visible) && offset > shiftToShow) return SetVisible(true, instantly);
  if ((force || visible) && offset < shiftToHide) SetVisible(false, instantly);
}

void ScrollJumpButton::SetVisible(bool value, bool instantly) {
  if (!animator) return;
  visible = value;
  Animate(value, instantly);
  autoHideButtonRoutine.Stop();
  if (value && HidesItself()) autoHideButtonRoutine.Start(&ScrollJumpButton::AutoHide);
}

void ScrollJumpButton::Animate(bool value, bool instantly) {
  static constexpr double WITHIN_A_FRAME = 10'000;
  animator->Set(visibleAnimatorParameterName, value);
  animator->SetSpeed(instantly ? WITHIN_A_FRAME : 1);
}

// The button leaves, but `visible` stays set, so that the next drag shows the button again.
Task<> ScrollJumpButton::AutoHide() {
  static constexpr double THROWN = 100;
  while (scrollView->IsDragging()) co_await NextFrame();
  const double thrown = hideVelocityRatio > 0 ? GetSpeed() : 0;
  while (thrown > THROWN && GetSpeed() > thrown * hideVelocityRatio) co_await NextFrame();
  while (hideVelocity > 0 && GetSpeed() > hideVelocity) co_await NextFrame();
  co_await Delay(showDuration);
  Animate(false, false);
}
}  // namespace Corvid
