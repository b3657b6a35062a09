// DragHandlerMediator: gives a drag to one of two scrollers, by the way in which it begins.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/input/PointerEvent.h"

namespace Corvid {
// Offers the start of a touch to both scrollers, then sends the rest of the drag to the one chosen
// in OnDragBegin. The choice isn't made again until the next drag begins, even if the finger
// turns.
class DragHandlerMediator : public Component, public DragHandler {
 public:
  enum class Direction { Horizontal, Vertical };

  void SetScrollObject(Direction direction, Ref<SceneObject> object);
  void SetHorizontalObject(Ref<SceneObject> object) { horizontalScrollObject = std::move(object); }
  void SetVerticalObject(Ref<SceneObject> object) { verticalScrollObject = std::move(object); }

  // Goes to both objects, since the direction isn't known before the drag begins.
  void OnDragReady(PointerEvent& event) override;
  void OnDragBegin(PointerEvent& event) override;
  void OnDragMove(PointerEvent& event) override;
  void OnDragEnd(PointerEvent& event) override;

 private:
  void Forward(Direction direction, void (DragHandler::*method)(PointerEvent&), PointerEvent& event);

  Ref<SceneObject> horizontalScrollObject, verticalScrollObject;
  Direction dragDirection = Direction::Horizontal;
  // Set while an event is being sent on; one that comes back here meanwhile is dropped, which
  // stops endless recursion.
  bool isForwarding = false;
};
}  // namespace Corvid
