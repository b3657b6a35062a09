/*
 * Holds a layer's order, and notes a change when that order or the camera's switching may alter
 * the picture.
 */
#include "engine/draw/Camera.h"

#include "engine/base/Changes.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
COMPONENT(Camera, PROPERTY(Order))

Ref<Camera> Camera::Main() {
  static Ref<Camera> main;
  if (!main) {
    main = SceneObject::Make("Main Camera")->Add<Camera>();
    main->SetOrder(10);
  }
  return main;
}

void Camera::OnSwitched() {
  NoteChange();
}

void Camera::SetOrder(double value) {
  // An equal order notes nothing, so Display::Show needn't draw again.
  if (order == value) return;
  order = value;
  NoteChange();
}
}  // namespace Engine
