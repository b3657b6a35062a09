// PointerEvent: what a finger or the mouse does, and the interfaces by which components take part. Each kind
// of event goes to the nearest object upwards that handles it, there to every component that does.
#pragma once
#include <vector>

#include "engine/base/Object.h"
#include "engine/base/math/Vector.h"

namespace Engine {
class Camera;
class SceneObject;

enum class PointerButton { Left, Middle, Right };

// There is one record for each gesture, from the press to the release: what a handler changes in it, the
// later ones see.
struct PointerEvent {
  Vector2 Position;  // in pixels of the screen
  Vector2 PressPosition;
  Vector2 Delta;  // since the last move
  Vector2 Wheel;  // in steps, up and to the right
  PointerButton Button = PointerButton::Left;
  bool Dragging = false;
  // Whether the pointer has to go some way before a drag begins. Switched on again with every press.
  bool UseThreshold = true;
  // Whether the release may be a click. Switched on again with every press.
  bool MayClick = true;
  Ref<SceneObject> Pressed;
  std::vector<Ref<SceneObject>> Hits;  // what lies under the pointer, uppermost first
  Ref<Camera> PressCamera;
};

class PressHandler {
 public:
  virtual void OnPress(PointerEvent& /*event*/) {}
  // The release is also told when the pointer is elsewhere by now.
  virtual void OnRelease(PointerEvent& /*event*/) {}

 protected:
  ~PressHandler() = default;
};

// A click is a press and a release on the same object.
// It may have moved meanwhile, but must still stand for the same thing. Where a list shows that thing in
// another row by then, the click goes to that row. After a drag on that object the event is marked
// `Dragging`.
class ClickHandler {
 public:
  virtual void OnClick(PointerEvent& event) = 0;

 protected:
  ~ClickHandler() = default;
};

class HoverHandler {
 public:
  virtual void OnEnter(PointerEvent& /*event*/) {}
  virtual void OnLeave(PointerEvent& /*event*/) {}

 protected:
  ~HoverHandler() = default;
};

class DragHandler {
 public:
  virtual void OnDragReady(PointerEvent& /*event*/) {}  // pressed: a drag may follow
  virtual void OnDragBegin(PointerEvent& /*event*/) {}
  virtual void OnDragMove(PointerEvent& /*event*/) {}
  virtual void OnDragEnd(PointerEvent& /*event*/) {}

 protected:
  ~DragHandler() = default;
};

class WheelHandler {
 public:
  virtual void OnWheel(PointerEvent& event) = 0;

 protected:
  ~WheelHandler() = default;
};

class SelectHandler {
 public:
  virtual void OnSelect() {}
  virtual void OnDeselect() {}

 protected:
  ~SelectHandler() = default;
};
}  // namespace Engine
