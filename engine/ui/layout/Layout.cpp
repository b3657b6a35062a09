/*
 * Gives layouts their common ground: the room within the padding, the share of spare room before
 * the first child, and Put, which turns places counted from the top into ones counted from the
 * bottom. Join finds the rectangle that the other methods read, so it has to run before them.
 */
#include "engine/ui/layout/Layout.h"

#include "engine/scene/ComponentTable.h"

namespace Engine {
COMPONENT(Layout, PROPERTY(Padding), PROPERTY(Align))

void Layout::Join(Parts& parts) {
  rectangle = Rectangle::Of(*GetObject());
  parts.OfLayout = this;
}

int Layout::CountChildren() const {
  int count = 0;
  EachChild([&count](Rectangle&) { ++count; });
  return count;
}

double Layout::GetRoom(Axis axis) const {
  return rectangle->GetPresentLength(axis) - padding.Along(axis);
}

double Layout::GetShareBefore(Axis axis) const {
  const Vector2 share = ShareBefore(align);
  return axis == Axis::X ? share.X : 1 - share.Y;
}

void Layout::Put(Rectangle& child, Axis axis, double start, double length) const {
  // Arrange counts upward: in a room of 100, a child of 30 at start 0 gets 100 - 0 - 30 = 70.
  const double along = axis == Axis::X ? start : GetRoom(axis) - start - length;
  child.Arrange(axis, padding.Before(axis) + along, length);
}

RECORD(Padding, FIELD(Left, "left"), FIELD(Right, "right"), FIELD(Top, "top"), FIELD(Bottom, "bottom"))

void ReadValue(Padding& value, const Json& json, Reading& reading) {
  value = {};
  if (json.is_object()) return TableOf<Padding>().Read(&value, json.get_object(), reading);
  std::int64_t all = 0;
  if (ReadInteger(all, json, reading)) value = {int(all), int(all), int(all), int(all)};
}
void WriteValue(const Padding& value, Json& json) {
  TableOf<Padding>().Write(&value, json);
}
}  // namespace Engine
