/*
 * Settles what a canvas takes from those around it: order, camera and visibility are each found by
 * asking the next canvas up the tree, until one has an answer or none is left.
 */
#include "engine/ui/Canvas.h"

#include "engine/base/Changes.h"
#include "engine/draw/space/Camera.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
COMPONENT(Canvas, FIELD(order), FIELD(camera), FIELD(Switched, "switched"))

static Ref<Canvas> Above(const Canvas& canvas) {
  // Starts at the parent, since Of would find this canvas itself.
  const Ref<SceneObject> parent = canvas.GetObject()->GetParent();
  return parent ? Canvas::Of(*parent) : Ref<Canvas>();
}

Ref<Canvas> Canvas::Of(const SceneObject& object) {
  return object.GetAbove<Canvas>(Inactive::Too);
}

int Canvas::GetOrder() const {
  // An order of 0 that was set counts as set: inside a canvas of order 5 it gives 0, while an
  // unset one gives 5.
  if (order) return *order;
  const Ref<Canvas> above = Above(*this);
  return above ? above->GetOrder() : 0;
}

void Canvas::SetOrder(int value) {
  if (order == value) return;
  order = value;
  NoteChange();
}

Ref<Camera> Canvas::GetCamera() const {
  if (camera) return camera;
  const Ref<Canvas> above = Above(*this);
  return above ? above->GetCamera() : Camera::Main();
}

void Canvas::SetCamera(const Ref<Camera>& value) {
  if (camera == value) return;
  camera = value;
  NoteChange();
}

bool Canvas::IsShown() const {
  if (!IsActive() || !GetCamera()->IsActive()) return false;
  const Ref<Canvas> above = Above(*this);
  return !above || above->IsShown();
}

void Canvas::OnSwitched() {
  Part::OnSwitched();
  Switched.Raise(IsEnabled());
}
}  // namespace Engine
