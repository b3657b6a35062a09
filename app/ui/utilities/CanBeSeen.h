// CanBeSeen: for work that is worth doing only before somebody's eyes, such as an endless movement or the
// repeated fetch of a picture. An active object doesn't tell: a screen that is left keeps its objects active.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// Whether the object lies on a canvas that is shown, or within the reach of a camera in space that is on.
bool CanBeSeen(const SceneObject& object);
}  // namespace Corvid
