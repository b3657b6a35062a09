/*
 * Decides whether a touch belongs to a control on the card's face or to the card itself. OnPress
 * looks up who takes the press and who would take a click, and keeps both; OnRelease goes back to
 * the first, and OnClick must find the second again. Meanwhile the updater has the trigger look
 * under the finger, at the press, on each frame while held and at the release, which adds or
 * removes the sub-triggers for scrolling.
 */
#include "app/ui/input/InteractableTrigger.h"

#include "app/ui/input/InteractableSubTrigger.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(InteractableTrigger, BASE(Control))
COMPONENT(InteractableTriggerUpdater, FIELD(trigger))

void InteractableTrigger::OnPress(PointerEvent& event) {
  Control::OnPress(event);
  // Cleared before the usability check, so that a press on an unusable card keeps nothing from the
  // last one.
  preventClick = false;
  pressed = {};
  clickable = nullptr;
  if (!IsUsable()) return;
  clickable = EventPasser<Engine::ClickHandler>(GetObject(), event, InputType::InteractableTrigger).Target;
  pressed = EventPasser<PressHandler>(GetObject(), event, InputType::PointerDown);
  pressed.Send(&HoverHandler::OnEnter);  // a control looks pressed only under the pointer
  if (!pressed.Send(&PressHandler::OnPress)) OnPressedStateChanged.Raise(true);
}

void InteractableTrigger::OnRelease(PointerEvent& event) {
  Control::OnRelease(event);
  if (!pressed.Target.WasSet()) return OnPressedStateChanged.Raise(false);
  // Only the event is renewed: the release still goes to the control that was pressed, even if the
  // finger is now over another.
  if (const auto here = EventPasser<PressHandler>(GetObject(), event, InputType::PointerUp))
    pressed.Event = here.Event;
  pressed.Send(&PressHandler::OnRelease);
  pressed.Send(&HoverHandler::OnLeave);
}

void InteractableTrigger::OnClick(PointerEvent& event) {
  const bool isPrevented = std::exchange(preventClick, false);
  if (!IsUsable()) return;
  ForwardedInput clicked = EventPasser<Engine::ClickHandler>(GetObject(), event, InputType::PointerClick);
  // Two absent targets are equal, so a tap on the bare card gets through; a press on a button that
  // ends on the bare card does not.
  if (clicked.Target != clickable) return;
  if (!clicked.Send(&Engine::ClickHandler::OnClick) && !isPrevented && !event.Dragging) OnClicked.Raise();
}

void InteractableTrigger::CheckForInteractiveTrigger(PointerEvent& event) {
  if (!IsUsable()) return;
  const ForwardedInput found =
      EventPasser<InteractableTriggerHandler>(GetObject(), event, InputType::InteractableTrigger);
  const Ref<InteractableTriggerHandler> handler =
      found ? found.Target->Get<InteractableTriggerHandler>() : nullptr;
  // Stays set when the finger slides off again, until the next press or click.
  if (handler) preventClick = true;
  // A scrollbar that comes under the finger only after the press would jump to it.
  const bool isPressed = found.Target == pressed.Target;
  SetupHandler<InteractableScrollbarTrigger>(
      event, scrollbarHandler, isPressed ? handler.As<InteractableTriggerScrollbarHandler>() : nullptr);
  SetupHandler<InteractableScrollRectTrigger>(event, scrollRectHandler,
                                              handler.As<InteractableTriggerScrollRectHandler>());
}

template <class SubTrigger>
void InteractableTrigger::SetupHandler(PointerEvent& event, Ref<InteractableSubTrigger>& subTrigger,
                                       const Ref<InteractableTriggerHandler>& handler) {
  if (!handler) {
    subTrigger.Try(&InteractableSubTrigger::WrapUp, event);
    return Remove(subTrigger);
  }
  // When the finger goes straight from one scroll area to another, the sub-trigger stays and
  // collects both handlers.
  if (!subTrigger) subTrigger = GetObject()->Add<SubTrigger>();
  subTrigger->AddHandler(handler, event);
}

void InteractableTrigger::RemoveAllSubTriggers() {
  Remove(scrollbarHandler);
  Remove(scrollRectHandler);
}

void InteractableTrigger::Remove(Ref<InteractableSubTrigger>& subTrigger) {
  if (subTrigger) GetObject()->Remove(std::exchange(subTrigger, nullptr));
}

void InteractableTriggerUpdater::Hold(bool value, const PointerEvent& event) {
  isHeld = value;
  Check(event.Position);
}

void InteractableTriggerUpdater::OnFrame() {
  if (isHeld) Check(Pointer::GetPosition());
}

void InteractableTriggerUpdater::Check(Vector2 pixel) {
  PointerEvent event{.Position = pixel};
  trigger.Try(&InteractableTrigger::CheckForInteractiveTrigger, event);
}
}  // namespace Corvid
