#include "app/ui/lists/widgets/PointerEventMediator.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Pointer.h"

namespace Corvid {
COMPONENT(PointerEventMediator, FIELD(handler), FIELD(enableDrag))

void PointerEventMediator::Init(Ref<SceneObject> to, bool withDrags) {
  handler = std::move(to);
  enableDrag = withDrags;
}

Ref<SceneObject> PointerEventMediator::GetTarget(bool forwards) const {
  return forwards && handler ? handler : GetObject()->GetParent();
}

void PointerEventMediator::OnEnter(PointerEvent& event) {
  Pointer::SendUp(GetTarget(), &HoverHandler::OnEnter, event);
}

void PointerEventMediator::OnLeave(PointerEvent& event) {
  Pointer::SendUp(GetTarget(), &HoverHandler::OnLeave, event);
}

void PointerEventMediator::OnPress(PointerEvent& event) {
  Pointer::SendUp(GetTarget(), &PressHandler::OnPress, event);
}

void PointerEventMediator::OnRelease(PointerEvent& event) {
  Pointer::SendUp(GetTarget(), &PressHandler::OnRelease, event);
}

void PointerEventMediator::OnClick(PointerEvent& event) {
  Pointer::SendUp(GetTarget(), &Engine::ClickHandler::OnClick, event);
}

void PointerEventMediator::OnDragReady(PointerEvent& event) {
  Pointer::SendUp(GetTarget(enableDrag), &DragHandler::OnDragReady, event);
}

void PointerEventMediator::OnDragBegin(PointerEvent& event) {
  Pointer::SendUp(GetTarget(enableDrag), &DragHandler::OnDragBegin, event);
}

void PointerEventMediator::OnDragMove(PointerEvent& event) {
  Pointer::SendUp(GetTarget(enableDrag), &DragHandler::OnDragMove, event);
}

void PointerEventMediator::OnDragEnd(PointerEvent& event) {
  Pointer::SendUp(GetTarget(enableDrag), &DragHandler::OnDragEnd, event);
}
}  // namespace Corvid
