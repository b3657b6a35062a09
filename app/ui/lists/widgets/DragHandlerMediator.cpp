#include "app/ui/lists/widgets/DragHandlerMediator.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/input/Pointer.h"

namespace Corvid {
COMPONENT(DragHandlerMediator, FIELD(horizontalScrollObject), FIELD(verticalScrollObject))

void DragHandlerMediator::SetScrollObject(Direction direction, Ref<SceneObject> object) {
  (direction == Direction::Horizontal ? horizontalScrollObject : verticalScrollObject) = std::move(object);
}

void DragHandlerMediator::OnDragReady(PointerEvent& event) {
  Forward(Direction::Horizontal, &DragHandler::OnDragReady, event);
  Forward(Direction::Vertical, &DragHandler::OnDragReady, event);
}

// An exactly diagonal drag counts as vertical to the left, and as horizontal to the right.
void DragHandlerMediator::OnDragBegin(PointerEvent& event) {
  const Vector2 way = event.Position - event.PressPosition;
  const bool isVertical = way.X < 0 ? std::abs(way.Y) >= -way.X : std::abs(way.Y) > way.X;
  dragDirection = isVertical ? Direction::Vertical : Direction::Horizontal;
  Forward(dragDirection, &DragHandler::OnDragBegin, event);
}

void DragHandlerMediator::OnDragMove(PointerEvent& event) {
  Forward(dragDirection, &DragHandler::OnDragMove, event);
}

void DragHandlerMediator::OnDragEnd(PointerEvent& event) {
  Forward(dragDirection, &DragHandler::OnDragEnd, event);
}

// A scroll area tells the handlers above it too, and this mediator may be one of them.
void DragHandlerMediator::Forward(Direction direction, void (DragHandler::*method)(PointerEvent&),
                                  PointerEvent& event) {
  if (std::exchange(isForwarding, true)) return;
  Pointer::Send(direction == Direction::Horizontal ? horizontalScrollObject : verticalScrollObject, method,
                event);
  isForwarding = false;
}
}  // namespace Corvid
