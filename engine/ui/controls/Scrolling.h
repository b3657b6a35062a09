// Scrolling: moves scroll areas at once, for those who know where something lies on the screen.
#pragma once
#include "engine/ui/controls/ScrollArea.h"

namespace Engine {
// So that what lies this many pixels from its middle comes there. False when it is at its end.
bool ScrollBy(ScrollArea& area, Vector2 way);
// In each area around it that isn't locked, as far as that goes.
void ScrollToMiddle(const Ref<SceneObject>& object);
// The same, but an area that shows all of it stays as it is.
void ScrollIntoView(const Ref<SceneObject>& object);
}  // namespace Engine
