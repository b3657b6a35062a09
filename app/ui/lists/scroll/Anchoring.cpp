/*
 * Measures and sets scrolling as a distance from the list's start, the top edge on Y and the left
 * edge on X, so that it grows towards the list's end on both axes.
 */
#include "app/ui/lists/scroll/Anchoring.h"

namespace Corvid {
static Vector2 With(Vector2 vector, Axis axis, double value) {
  Along(vector, axis) = value;
  return vector;
}

void AnchorToStart(Rectangle& rectangle, Axis axis) {
  const double start = axis == Axis::Y ? 1 : 0;
  rectangle.SetAnchorMin(With(rectangle.GetAnchorMin(), axis, start));
  rectangle.SetAnchorMax(With(rectangle.GetAnchorMax(), axis, start));
  rectangle.SetPivot(With(rectangle.GetPivot(), axis, start));
}

double GetScrollOffset(const Rectangle& content, Axis axis) {
  return axis == Axis::Y ? content.GetOffsetMax().Y : -content.GetOffsetMin().X;
}

void SetScrollOffset(Rectangle& content, Axis axis, double offset) {
  const Vector2 size = content.GetExtraSize(), pivot = content.GetPivot();
  // The position is that of the pivot: offset 50 with height 400 gives 50 for a pivot at 1, but
  // -150 for one at 0.5.
  const double place = axis == Axis::Y ? offset - size.Y * (1 - pivot.Y) : size.X * pivot.X - offset;
  content.SetPosition(With(content.GetPosition(), axis, place));
}
}  // namespace Corvid
