/*
 * Each late frame cuts the rectangle by every enabled clip above it and raises the event only when
 * the answer flips.
 */
#include "engine/ui/InView.h"

#include "engine/draw/Region.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Clip.h"
#include "engine/ui/layout/Rectangle.h"

namespace Engine {
COMPONENT(InView, FIELD(InViewChanged, "inViewChanged"))

static Region CornersOf(const Rectangle& rectangle) {
  std::vector<Vector2> corners;
  for (const Vector3& corner : rectangle.GetCorners()) corners.push_back({corner.X, corner.Y});
  return Region(std::move(corners));
}

static bool IsCutOff(const SceneObject& object) {
  const Rectangle* own = Rectangle::Of(object);
  if (!own) return false;
  Region left = CornersOf(*own);
  // Starts at the parent, so a clip on the object itself doesn't count, and stops once nothing is
  // left.
  for (Ref<SceneObject> above = object.GetParent(); above && !left.IsEmpty(); above = above->GetParent()) {
    const Rectangle* rectangle = Rectangle::Of(*above);
    if (rectangle && rectangle->GetParts().OfClip && rectangle->GetParts().OfClip->IsEnabled())
      left = left.Intersection(CornersOf(*rectangle));
  }
  return left.IsEmpty();
}

void InView::OnLateFrame() {
  const bool isNowInView = !IsCutOff(*GetObject());
  if (isNowInView == isInView) return;
  // Stored before the event is raised, so a handler that asks IsInView gets the new answer.
  isInView = isNowInView;
  InViewChanged.Raise(isInView);
}
}  // namespace Engine
