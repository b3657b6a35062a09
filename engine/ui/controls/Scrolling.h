// Scrolling: moves scroll areas at once, for those who know where something lies on the screen.
#pragma once
#include "engine/ui/controls/ScrollArea.h"

namespace Engine {
// Scrolls so that whatever lies this many pixels from the area's middle comes there. False when the area is
// at its end.
bool ScrollBy(ScrollArea& area, Vector2 way);
// Brings the object to the middle of each area around it that isn't locked, as far as that goes.
void ScrollToMiddle(const Ref<SceneObject>& object);
// Brings the object into view, and leaves areas that show all of it as they are.
void ScrollIntoView(const Ref<SceneObject>& object);
}  // namespace Engine
