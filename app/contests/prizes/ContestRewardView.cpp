/*
 * Fits the number of a grid's columns or rows to the size of the component, after each Show and
 * each resize. With columns it also widens the left padding to bring the cells towards the middle.
 * The padding from OnCreated is the fixed base for that.
 */
#include "app/contests/prizes/ContestRewardView.h"

#include "engine/base/math/Number.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Grid.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(ContestRewardView, FIELD(grid), BASE(ContestPrizeInfoView))

void ContestRewardView::OnCreated() {
  ContestPrizeInfoView::OnCreated();
  // Kept because ResetGridConstraintCount overwrites the grid's left padding; starting from the
  // changed value would let it grow with each call.
  if (grid) originalGridLeftPadding = grid->GetPadding().Left;
}

void ContestRewardView::Show(const std::optional<Redeemable>& reward) {
  ContestPrizeInfoView::Show(reward);
  ResetGridConstraintCount();
}

// The first cell needs no spacing before it, so only those that follow are counted.
static int CountFurtherCells(double room, double cell, double spacing) {
  // Room for less than one cell gives a negative number, which becomes 0, so callers still get one
  // cell. A room of 330 with cells of 100 and gaps of 10 gives 230 / 110, so 2 further cells.
  return std::max(0, int(std::floor((room - cell) / (cell + spacing))));
}

void ContestRewardView::ResetGridConstraintCount() {
  if (!grid) return;
  const Rectangle& place = *Rectangle::Of(*GetObject());
  const Vector2 cell = grid->GetCellSize(), spacing = grid->GetSpacing();
  Padding padding = grid->GetPadding();
  // Columns win if both are set; rows are then left alone.
  if (grid->GetColumns() > 0) {
    const double room = place.GetWidth() - originalGridLeftPadding - padding.Right;
    const int further = CountFurtherCells(room, cell.X, spacing.X);
    const double rest = place.GetWidth() - cell.X * (further + 1) - spacing.X * further;
    // Half of the unused width centres the cells, within one to two times the original padding.
    // With a width of 350, paddings of 10 and three cells of 100 with gaps of 10, 30 is left and
    // the padding becomes 15.
    padding.Left = Clamp(std::floor(rest / 2), originalGridLeftPadding, originalGridLeftPadding * 2);
    grid->SetPadding(padding);
    grid->SetColumns(further + 1);
  } else if (grid->GetRows() > 0) {
    const double room = place.GetHeight() - padding.Top - padding.Bottom;
    grid->SetRows(CountFurtherCells(room, cell.Y, spacing.Y) + 1);
  }
}
}  // namespace Corvid
