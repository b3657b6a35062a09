/*
 * Sends pointer events to an object that the derived class names. GetTarget is asked anew for each
 * event sent, so the target may change between two of them, and one flag shared by all kinds of
 * event stops those that come back.
 */
#include "app/ui/input/PointerForwarder.h"

#include "engine/ui/input/Pointer.h"

namespace Corvid {
void PointerForwarder::Pass(const std::function<void()>& send) {
  if (std::exchange(isPassing, true)) return;
  Guard(send);
  isPassing = false;
}

template <class Kind>
void PointerForwarder::Pass(void (Kind::*method)(PointerEvent&), PointerEvent& event) {
  // The handler's type picks the target: OnDragMove asks for GetTarget(true), OnClick for
  // GetTarget(false).
  Pass([&] { Pointer::SendUp(GetTarget(std::is_same_v<Kind, DragHandler>), method, event); });
}

void PointerForwarder::OnEnter(PointerEvent& event) {
  Pass(&HoverHandler::OnEnter, event);
}
void PointerForwarder::OnLeave(PointerEvent& event) {
  Pass(&HoverHandler::OnLeave, event);
}
void PointerForwarder::OnPress(PointerEvent& event) {
  Pass(&PressHandler::OnPress, event);
}
void PointerForwarder::OnRelease(PointerEvent& event) {
  Pass(&PressHandler::OnRelease, event);
}
void PointerForwarder::OnClick(PointerEvent& event) {
  Pass(&Engine::ClickHandler::OnClick, event);
}
void PointerForwarder::OnDragReady(PointerEvent& event) {
  Pass(&DragHandler::OnDragReady, event);
}
void PointerForwarder::OnDragBegin(PointerEvent& event) {
  Pass(&DragHandler::OnDragBegin, event);
}
void PointerForwarder::OnDragMove(PointerEvent& event) {
  Pass(&DragHandler::OnDragMove, event);
}
void PointerForwarder::OnDragEnd(PointerEvent& event) {
  Pass(&DragHandler::OnDragEnd, event);
}
}  // namespace Corvid
