/*
 * Works out which state a control is in and shows it by colour and scale. Pointer and selection
 * handlers note what happened and call ShowState(), which compares GetState() with the state last
 * shown and passes only a change on to OnState() and StateShown. Changes in groups or the tree
 * reach no handler here, so ControlStates checks for them once per Layout stage.
 */
#include "engine/ui/controls/Control.h"

#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Roster.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/Theme.h"
#include "engine/ui/input/Pointer.h"
#include "engine/ui/input/Selection.h"
#include "engine/ui/input/TouchArea.h"

namespace Engine {
RECORD(ControlColors, FIELD(Normal, "normal"), FIELD(Highlighted, "highlighted"), FIELD(Pressed, "pressed"),
       FIELD(Selected, "selected"), FIELD(Disabled, "disabled"), FIELD(Fade, "fade"))
COMPONENT(Control, FLAG(Interactable), PROPERTY(Colors), FIELD(Target, "target"),
          FIELD(PressedScale, "pressedScale"), FIELD(resting), METHOD(SetInteractable))

const Color& ControlColors::Of(ControlState state) const {
  // Colours that were left out fall back to Normal.
  switch (state) {
    case ControlState::Normal:
      return Normal;
    case ControlState::Highlighted:
      return Highlighted ? *Highlighted : Normal;
    case ControlState::Pressed:
      return Pressed ? *Pressed : Normal;
    case ControlState::Selected:
      return Selected ? *Selected : Normal;
    case ControlState::Disabled:
      return Disabled ? *Disabled : Normal;
  }
  return Normal;
}

// Shows all controls' states anew when a group or the tree has changed, for the controls don't hear of that.
class ControlStates {
 public:
  static void Add(Control& control) {
    controls.Add(control);
    isAsked = true;
  }
  static void Ask() { isAsked = true; }
  static void Refresh() {
    const std::pair now(SceneObject::TreeChanges(), Group::Switches());
    // The request is cleared first, whatever the counters say. A frame without request or change
    // ends here, without visiting a control.
    if (!std::exchange(isAsked, false) && now == seen) return;
    seen = now;
    controls.Each([](Control& control) { control.ShowState(); });
  }

 private:
  static inline Roster<Control> controls;
  static inline std::pair<std::uint64_t, std::uint64_t> seen;
  static inline bool isAsked = false;
};
static const bool controlJoined = Loop::Join(Loop::Stage::Layout, ControlStates::Refresh);

void Control::Enlist() {
  TouchArea::Cover(*GetObject());
  // Also asks for a refresh, which gives the new control its first state.
  ControlStates::Add(*this);
}

void Control::OnSwitched() {
  ControlStates::Ask();
}

void Control::SetInteractable(bool value) {
  if (interactable == value) return;
  interactable = value;
  ShowState();
}

void Control::SetColors(const std::optional<ControlColors>& value) {
  if (colors == value) return;
  colors = value;
  // Shows the new colours without a fade. If no state was shown yet, ShowState() will do it.
  if (shown) OnState(*shown, true);
}

bool Control::IsAllowed() const {
  return interactable && Group::AllowUse(*GetObject());
}

bool Control::IsUsable() const {
  if (!IsActive() || !IsAllowed()) return false;
  // A canvas that isn't shown stops use but doesn't count in GetState(), so the control doesn't
  // turn to its disabled look.
  const Ref<Canvas> canvas = Canvas::Of(*GetObject());
  return !canvas || canvas->IsShown();
}

ControlState Control::GetState() const {
  if (!IsAllowed()) return ControlState::Disabled;
  // A press shows only under the pointer. Dragged off, a held control that is still selected shows
  // Selected, and Pressed again when the pointer returns.
  if (isPressed && isHovered) return ControlState::Pressed;
  if (Selection::Get() == GetObject()) return ControlState::Selected;
  return isHovered ? ControlState::Highlighted : ControlState::Normal;
}

void Control::ShowState() {
  if (!IsActive()) {
    // Forgets the pointer, so that the control doesn't come back looking pressed. Clearing the
    // shown state makes the next one appear at once.
    isPressed = isHovered = false;
    if (shown && !IsEnabled()) OnState(ControlState::Normal, true);
    shown.reset();
    return;
  }
  const ControlState now = GetState();
  if (shown == now) return;
  const bool atOnce = !shown;
  // Noted before the handlers run, so a ShowState() from one of them doesn't show the same state
  // twice.
  shown = now;
  Guard([&] {
    OnState(now, atOnce);
    StateShown.Raise(atOnce);
  });
}

void Control::OnState(ControlState state, bool atOnce) {
  const double seconds = atOnce ? 0 : colors ? colors->Fade : ControlColors().Fade;
  const Ref<Visual> target = Target ? Target : GetObject()->Get<Visual>();
  if (colors) target.Try(&Visual::FadeTo, colors->Of(state), seconds, Clock::Real);
  if (PressedScale != 1 && target) ScaleTo(state == ControlState::Pressed ? PressedScale : 1, atOnce);
}

void Control::ScaleTo(double scale, bool atOnce) {
  const Ref<SceneObject> object = Target ? Target->GetObject() : GetObject();
  if (!resting && scale == 1) return;
  const Vector3 from = object->GetPlacement().GetLocalScale();
  // Kept until the way back is finished. With a rest of 1 and a pressed scale of 0.9, a second
  // press at 0.95 still aims for 0.9, not for 0.855.
  if (!resting) resting = from;
  const Vector3 to = *resting * Vector3{scale, scale, 1};
  scaling.Stop();
  const Motion motion = Theme::GetMotion("press");
  // Holds references that are checked at each step, as the control or its target may be gone
  // before the animation ends.
  const auto apply = [self = Ref<Control>(this), object, from, to, scale, motion](double share) {
    if (!self || !object) return;
    object->GetPlacement().SetLocalScale(Mix(from, to, motion.At(share)));
    if (share == 1 && scale == 1) self->resting.reset();
  };
  // Runs linearly because motion.At() already bends the share.
  scaling = Animate(atOnce ? 0 : motion.Seconds, Ease::Type::Linear, apply, Clock::Real);
}

void Control::OnPress(PointerEvent& event) {
  if (event.Button != PointerButton::Left || !IsUsable()) return;
  // Set before the selection, so that a ShowState() from OnSelect() already finds the press.
  isPressed = true;
  Selection::Set(GetObject());
  ShowState();
}

void Control::OnRelease(PointerEvent&) {
  // Asks nothing about use, so a control that was disabled while held doesn't stay pressed.
  isPressed = false;
  ShowState();
}

void Control::OnEnter(PointerEvent&) {
  isHovered = true;
  ShowState();
}

void Control::OnLeave(PointerEvent&) {
  isHovered = false;
  ShowState();
}

void Control::OnSelect() {
  ShowState();
}

void Control::OnDeselect() {
  ShowState();
}
}  // namespace Engine
