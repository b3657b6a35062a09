/*
 * Hands selection and pointer events on to the linked object, or to the nearest above it that
 * handles the kind. Each handler only names its method; Pass does the sending and holds the flag
 * that stops loops.
 */
#include "app/ui/input/PointerEventLink.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Pointer.h"

namespace Corvid {

COMPONENT(PointerEventLink, FIELD(link))

// What comes back here on its way up from the link ends here.
template <class Method, class... A>
void PointerEventLink::Pass(Method method, A&... event) {
  // The flag is shared by all kinds of event: while one is on its way, any other that arrives here
  // is dropped too. Only the outermost call clears it.
  if (std::exchange(isPassing, true)) return;
  Pointer::SendUp(link, method, event...);
  isPassing = false;
}

void PointerEventLink::OnSelect() {
  Pass(&SelectHandler::OnSelect);
}
void PointerEventLink::OnDeselect() {
  Pass(&SelectHandler::OnDeselect);
}
void PointerEventLink::OnEnter(PointerEvent& event) {
  Pass(&HoverHandler::OnEnter, event);
}
void PointerEventLink::OnLeave(PointerEvent& event) {
  Pass(&HoverHandler::OnLeave, event);
}
void PointerEventLink::OnPress(PointerEvent& event) {
  Pass(&PressHandler::OnPress, event);
}
void PointerEventLink::OnRelease(PointerEvent& event) {
  Pass(&PressHandler::OnRelease, event);
}
void PointerEventLink::OnClick(PointerEvent& event) {
  Pass(&Engine::ClickHandler::OnClick, event);
}
void PointerEventLink::OnDragReady(PointerEvent& event) {
  Pass(&DragHandler::OnDragReady, event);
}
void PointerEventLink::OnDragBegin(PointerEvent& event) {
  Pass(&DragHandler::OnDragBegin, event);
}
void PointerEventLink::OnDragMove(PointerEvent& event) {
  Pass(&DragHandler::OnDragMove, event);
}
void PointerEventLink::OnDragEnd(PointerEvent& event) {
  Pass(&DragHandler::OnDragEnd, event);
}
}  // namespace Corvid
