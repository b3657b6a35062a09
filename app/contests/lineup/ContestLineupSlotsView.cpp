/*
 * Shows the slots of a lineup through pooled views and sizes a grid to hold them. Show sets the
 * number of views first, then the grid's columns and cell size, and at last fills each view with
 * its slot and the state that GetSlotState picks for it. A resize repeats only the sizing. What
 * the user does in a slot comes back through the listeners set in OnViewCreate, whose handlers
 * raise the events of the whole list.
 */
#include "app/contests/lineup/ContestLineupSlotsView.h"

#include <algorithm>

#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Grid.h"

namespace Corvid {
COMPONENT(ContestLineupSlotsView, FIELD(grid), FIELD(maxLineupSlotRowCount), FIELD(rowHeight),
          FIELD(slotWidth), BASE(BasePooledView))

static ContestLineupSlotViewState GetSlotState(bool isAssigned, bool isSelected, bool isBlocked,
                                               ContestLineupSlotsViewState lineupState) {
  using enum ContestLineupSlotViewState;
  // Blocking goes before the lineup's state: a blocked slot can look selected but is never
  // clearable, even in an EDITABLE lineup.
  if (isBlocked) return isSelected ? SELECTED : UNSELECTABLE;
  switch (lineupState) {
    case ContestLineupSlotsViewState::UNSELECTABLE:
      return UNSELECTABLE;
    case ContestLineupSlotsViewState::SELECTABLE:
      if (isSelected) return SELECTED;
      return isAssigned ? UNSELECTABLE : SELECTABLE;
    case ContestLineupSlotsViewState::CLEARABLE:
      return isAssigned ? CLEARABLE : UNSELECTABLE;
    case ContestLineupSlotsViewState::EDITABLE:
      if (isSelected) return isAssigned ? SELECTED_CLEARABLE : SELECTED;
      return isAssigned ? CLEARABLE : SELECTABLE;
  }
  return UNSELECTABLE;
}

void ContestLineupSlotsView::OnCreated() {
  PooledView::OnCreated();
  Check(grid, "grid");
}

void ContestLineupSlotsView::OnViewCreate(const Ref<ContestLineupSlotView>& view) {
  Listen(view->Selected, &ContestLineupSlotsView::OnSlotSelected);
  Listen(view->ClearClicked, &ContestLineupSlotsView::OnSlotClearClicked);
  Listen(view->CardClicked, &ContestLineupSlotsView::OnCardClicked);
}

void ContestLineupSlotsView::Show(const Slots& slots, ContestLineupSlotsViewState state,
                                  std::optional<int> selectedSlot, const std::vector<int>& blockedSlotIDs,
                                  const std::optional<Color>& slotsColorTint) {
  PooledView::Show(int(slots.size()));
  ResetViewsPreferredSize();
  for (int index = 0; const IContestSlotInfo& slot : slots) {
    const bool isBlocked = std::ranges::count(blockedSlotIDs, slot.Id) > 0;
    // Without a selectedSlot the comparison is false for every slot, as an empty optional equals
    // no number.
    GetView(index++)->Show(slot, GetSlotState(slot.IsAssigned(), slot.Id == selectedSlot, isBlocked, state),
                           slotsColorTint);
  }
}

void ContestLineupSlotsView::ResetViewsPreferredSize() {
  const int slotCount = GetViewCount();
  // With at least one slot and a maximum of at least 1, columns can't be 0 in the divisions below.
  if (!grid || slotCount < 1 || maxLineupSlotRowCount < 1) return;
  const Padding& padding = grid->GetPadding();
  const Vector2 room = Rectangle::Of(*grid->GetObject())->GetSize(), spacing = grid->GetSpacing();
  const double line = room.X - padding.Left - padding.Right;
  // A row of n slots has only n - 1 gaps, so one gap is added to the line before dividing. With a
  // line of 1000, slots of 100 and gaps of 10, 1010 / 110 gives 9.
  const int fitting = slotWidth > 0 ? int((line + spacing.X) / (slotWidth + spacing.X)) : 0;
  // The most slots in a row are also the fewest columns: only a row with room to spare has more.
  const int columns = std::min(slotCount, std::max(maxLineupSlotRowCount, fitting));
  // Rounds up: 7 slots in 5 columns make 6 / 5 + 1 = 2 rows.
  const int rows = (slotCount - 1) / columns + 1;
  const double width = (line - spacing.X * (columns - 1)) / columns;
  const double height = room.Y - padding.Top - padding.Bottom - spacing.Y * (rows - 1);
  grid->SetColumns(columns);
  // slotWidth is only an upper limit. Where 5 columns share a line of 400 with gaps of 10, each
  // cell shrinks to (400 - 40) / 5 = 72.
  grid->SetCellSize({slotWidth > 0 ? std::min<double>(width, slotWidth) : width,
                     rowHeight > 0 ? rowHeight : height / rows});
}
}  // namespace Corvid
