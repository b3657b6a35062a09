/*
 * Gives an object that has a rectangle but no visual an invisible one to be touched.
 */
#include "engine/ui/TouchArea.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Rectangle.h"

namespace Engine {
COMPONENT(TouchArea, BASE(Visual))

void TouchArea::Cover(SceneObject& object) {
  if (Rectangle::Of(object) && !object.Get<Visual>()) object.Add<TouchArea>();
}
}  // namespace Engine
