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
  return axis == Axis::Y ? content.GetPosition().Y : -content.GetPosition().X;
}

void SetScrollOffset(Rectangle& content, Axis axis, double offset) {
  content.SetPosition(With(content.GetPosition(), axis, axis == Axis::Y ? offset : -offset));
}
}  // namespace Corvid
