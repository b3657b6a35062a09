/*
 * Sizes flow two ways here. The grid layout divides a window's length among its cells at each
 * resize, while the layout element measures other rectangles in each frame and writes the largest
 * length into a size hint. Both act along one axis at a time: the grid's fixed count picks it for
 * the first, the chosen property for the second.
 */
#include "app/shelf/layout/DynamicLayouts.h"

#include "app/core/log/AppLog.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Grid.h"

namespace Corvid {
COMPONENT(DynamicGridLayout, FIELD(gridWindow))
COMPONENT(DynamicLayoutElement, FIELD(property), FIELD(padding), FIELD(watched))

// The grid takes the room that it is given: what its cells need follows from that.
void DynamicGridLayout::OnCreated() {
  const Ref<Grid> grid = GetObject()->GetOrAdd<Grid>();
  const Ref<SizeHint> hint = GetObject()->GetOrAdd<SizeHint>();
  // The axis with the fixed count asks for no room, since ResizeGrid fits the cells to what is
  // there. Columns win if both counts are set, and the order must match the choice of axis in
  // ResizeGrid.
  const Vector2 none = {grid->GetColumns() > 0 ? 0. : -1.,
                        grid->GetColumns() == 0 && grid->GetRows() > 0 ? 0. : -1.};
  hint->SetMinimum(none);
  hint->SetPreferred(none);
  hint->SetFlexible({0, 0});
}

Ref<Rectangle> DynamicGridLayout::GetGridWindow() const {
  return gridWindow ? gridWindow : Rectangle::Of(*GetObject());
}

void DynamicGridLayout::ResizeGrid() {
  static constexpr double SMALLEST_CHANGE = 0.02;
  const Ref<Grid> grid = GetObject()->Get<Grid>();
  const Axis axis = grid->GetColumns() > 0 ? Axis::X : Axis::Y;
  const int count = axis == Axis::X ? grid->GetColumns() : grid->GetRows();
  if (count == 0) return AppLog::LogError("Dynamic Grid Layouts must be fixed size!");
  const double room = Along(GetGridWindow()->GetSize(), axis) - grid->GetPadding().Along(axis);
  // Four columns have three gaps: a window of 430 with padding of 10 leaves 420, and with spacing
  // of 20 each cell gets (420 - 60) / 4 = 90.
  const double length = (room - Along(grid->GetSpacing(), axis) * (count - 1)) / count;
  Vector2 size = grid->GetCellSize();
  // The exchange puts the new length into the size and hands back the old one to compare. Changes
  // below 0.02 are dropped, so that tiny differences don't set the cells again; the other axis
  // keeps its length.
  if (std::abs(std::exchange(Along(size, axis), length) - length) >= SMALLEST_CHANGE) grid->SetCellSize(size);
}

void DynamicGridLayout::PrintLayoutInfo() const {
  Rectangle& own = *Rectangle::Of(*GetObject());
  const Needs width = own.GetNeeds(Axis::X), height = own.GetNeeds(Axis::Y);
  const auto line = [](const char* name, double value) { return Format("{0}: {1}", name, value) + "\n"; };
  AppLog::LogWarning(line("preferredWidth", width.Preferred) + line("preferredHeight", height.Preferred) +
                     line("minWidth", width.Minimum) + line("minHeight", height.Minimum));
}

void DynamicLayoutElement::OnFrame() {
  // Leaves before a hint is added, so an element that watches nothing doesn't touch its object.
  if (watched.empty()) return;
  const Ref<SizeHint> hint = GetObject()->GetOrAdd<SizeHint>();
  switch (property) {
    case LayoutProperty::MinWidth:
      return hint->SetMinimumWidth(GetMax(Axis::X));
    case LayoutProperty::MinHeight:
      return hint->SetMinimumHeight(GetMax(Axis::Y));
    case LayoutProperty::PreferredWidth:
      return hint->SetPreferredWidth(GetMax(Axis::X));
    case LayoutProperty::PreferredHeight:
      return hint->SetPreferredHeight(GetMax(Axis::Y));
  }
}

// Unset rectangles are passed over, and if all are unset the padding alone remains. Lengths of 80
// and 120 with padding of 10 give 130.
double DynamicLayoutElement::GetMax(Axis axis) const {
  double most = 0;
  for (const Ref<Rectangle>& rectangle : watched)
    if (rectangle) most = std::max(most, Along(rectangle->GetSize(), axis));
  return most + padding;
}
}  // namespace Corvid
