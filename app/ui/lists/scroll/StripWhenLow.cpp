/*
 * Compares the component's own height with a limit, and gives the list the layout and the cell
 * size that go with the outcome.
 */
#include "app/ui/lists/scroll/StripWhenLow.h"

#include "app/ui/lists/scroll/AutoScrollView.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(StripWhenLow, FIELD(list), FIELD(lowHeight), FIELD(cellSize), FIELD(stripCellSize))

void StripWhenLow::Fit() {
  using enum AutoScrollView::Layout;
  const bool isLow = Rectangle::Of(*GetObject())->GetHeight() < lowHeight;
  if (list) list->SetLayout(isLow ? HorizontalGrid : VerticalGrid, isLow ? stripCellSize : cellSize);
}
}  // namespace Corvid
