/*
 * Turns distances on the screen into the 0 to 1 places of scroll areas. ScrollAreasAround climbs
 * from the object through its parents and measures the boxes anew for each area, because scrolling
 * an inner area moves the object within the outer ones.
 */
#include "engine/ui/controls/Scrolling.h"

namespace Engine {
bool ScrollBy(ScrollArea& area, Vector2 way) {
  if (!area.Content || !area.Viewport) return false;
  const Vector2 hidden = area.Content->GetOnScreen().Size() - area.Viewport->GetOnScreen().Size();
  const Vector2 before = area.GetAt();
  Vector2 at = before;
  // With content of 500 in a window of 100, 400 are hidden, so a way of 100 adds 0.25.
  if (area.Horizontal && hidden.X > 0) at.X = std::clamp(at.X + way.X / hidden.X, 0.0, 1.0);
  if (area.Vertical && hidden.Y > 0) at.Y = std::clamp(at.Y + way.Y / hidden.Y, 0.0, 1.0);
  area.SetAt(at);
  return (at - before).Length() > 1e-6;
}

static void ScrollAreasAround(const Ref<SceneObject>& object, bool onlyWhereCutOff) {
  for (Ref<SceneObject> at = object; at; at = at->GetParent()) {
    const Ref<ScrollArea> area = at->Get<ScrollArea>();
    if (!area || !area->IsEnabled() || !area->Viewport) continue;
    const Box box = Rectangle::Of(*object)->GetOnScreen(), view = area->Viewport->GetOnScreen();
    const bool isCutOff = (box.Size() - box.Intersection(view).Size()).Length() >= 1;
    if (isCutOff || !onlyWhereCutOff) ScrollBy(*area, box.Center() - view.Center());
  }
}

void ScrollToMiddle(const Ref<SceneObject>& object) {
  ScrollAreasAround(object, false);
}

void ScrollIntoView(const Ref<SceneObject>& object) {
  ScrollAreasAround(object, true);
}
}  // namespace Engine
