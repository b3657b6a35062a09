/*
 * Makes an object touchable through the Visual it has, or through an added TouchArea. An object
 * with neither Visual nor Rectangle stays unchanged.
 */
#include "engine/ui/input/TouchArea.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Engine {
COMPONENT(TouchArea, BASE(Visual))

void TouchArea::Cover(SceneObject& object) {
  if (const Ref<Visual> visual = object.Get<Visual>())
    visual->TakesTouches = true;
  else if (Rectangle::Of(object))
    object.Add<TouchArea>();
}
}  // namespace Engine
