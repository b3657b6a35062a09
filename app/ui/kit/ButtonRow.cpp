/*
 * Measures and places its children as equal parts of one row, or as a stack. IsStacked is worked
 * out anew in both Measure and Arrange, from the same widths, so height and placing agree once the
 * width is known.
 */
#include "app/ui/kit/ButtonRow.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(ButtonRow, FIELD(spacing), BASE(Layout))

double ButtonRow::GetPreferred(Axis axis) const {
  double largest = 0;
  EachChild([&](Rectangle& button) { largest = std::max(largest, button.GetNeeds(axis).Preferred); });
  return largest;
}

double ButtonRow::GetEqualWidth() const {
  // Each of n buttons brings one spacing, though only n - 1 show: 320 of room, spacing 10 and 3
  // buttons give 330 / 3 - 10 = 100.
  return (GetRoom(Axis::X) + spacing) / std::max(1, CountChildren()) - spacing;
}

Needs ButtonRow::Measure(Axis axis) {
  const double around = GetPadding().Along(axis);
  if (axis == Axis::X) return {.Preferred = GetPreferred(axis) + around, .Flexible = 1};
  const int rows = IsStacked() ? CountChildren() : 1;
  const double height = rows * (GetPreferred(axis) + spacing) - spacing + around;
  return {.Minimum = height, .Preferred = height};
}

void ButtonRow::Arrange(Axis axis) {
  const bool isStacked = IsStacked();
  const double width = isStacked ? GetRoom(Axis::X) : GetEqualWidth();
  const double length = axis == Axis::X ? width : GetPreferred(axis);
  // Only one axis advances: Y in a stack, X in a row. On the other all buttons start at 0.
  const double step = isStacked == (axis == Axis::Y) ? length + spacing : 0;
  int index = 0;
  EachChild([&](Rectangle& button) { Put(button, axis, step * index++, length); });
}
}  // namespace Corvid
