// CanBeSeen: for what moves without end. A screen that is left keeps its objects active, and whatever moves
// there has frames drawn for nobody.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// Whether the object lies on a canvas that is shown, or within the reach of a camera in space that is on.
bool CanBeSeen(const SceneObject& object);
}  // namespace Corvid
