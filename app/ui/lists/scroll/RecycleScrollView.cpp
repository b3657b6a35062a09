/*
 * Fills a vertical list with a run of neighbouring cells that follows the viewport.
 * CheckIfCanAddCell raises CanAddCell for the item before or after the run, AddCell answers with a
 * pooled or cloned cell, and Stack measures and places the run; scrolling also returns far cells
 * to the pool. topIndex and the order of visibleCells give the items, windowTop and runHeight the
 * place, so they have to change together. isFilling and isChanging stop events raised on the way
 * from starting the same work again.
 */
#include "app/ui/lists/scroll/RecycleScrollView.h"

#include "app/core/log/AppLog.h"
#include "app/ui/lists/scroll/Anchoring.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "app/ui/utilities/Check.h"
#include "engine/base/OnExit.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(RecycleScrollCell)
COMPONENT(RecycleScrollView, FIELD(cellWindow), FIELD(cellTemplate), FIELD(cellTemplateObject),
          FIELD(spacing), FIELD(bufferSize), FIELD(loadingScreen), FIELD(loadingCell),
          FIELD(adaptivePositionOnResize), BASE(ScrollArea))

static void PlaceBelow(Rectangle& rectangle, double top) {
  rectangle.SetPosition({rectangle.GetPosition().X, -top});
}

void RecycleScrollView::OnCreated() {
  if (!loadingCell) Check(loadingScreen, "loadingScreen");
  BehaviourExtension::Check(*this, bool(cellTemplate) != bool(cellTemplateObject), "cellTemplate");
  Horizontal = false;
  Vertical = true;
  AnchorToStart(*Content, Axis::Y);
  AnchorToStart(*cellWindow, Axis::Y);
  SetScrollOffset(*Content, Axis::Y, 0);
  cellTemplate = PrepareCellTemplate(cellTemplate, cellTemplateObject, Content);
  if (loadingCell) Adopt(loadingCell);
  Listen(Scrolled, &RecycleScrollView::OnScrolled);
  HideLoading();
  CheckIfCanAddCell();
}

// A view that was hidden or had no height couldn't fill itself, and tries again here.
void RecycleScrollView::OnFrame() {
  if (!validated) CheckIfCanAddCell();
}

void RecycleScrollView::Init(bool removesCyclically, bool removesBeforeAdding) {
  cyclicallyRemoveCells = removesCyclically;
  removeCellBeforeAdd = removesBeforeAdding;
  Clear();
  CheckIfCanAddCell();
}

void RecycleScrollView::Clear() {
  EnsureCreated();
  while (!visibleCells.empty()) RemoveFromEnd();
  topIndex = 0;
  windowTop = 0;
  Halt();
  SetScrollOffset(*Content, Axis::Y, 0);
  HideLoading();
}

// topIndex and windowTop stay, so the run grows again from the same item. Removing two rows of 100
// with spacing 10 leaves runHeight at 210 - 220 = -10; the Stack in HideLoading sets it to 0
// before cells are asked for.
void RecycleScrollView::Refresh() {
  EnsureCreated();
  while (!visibleCells.empty()) RemoveFromEnd();
  HideLoading();
  CheckIfCanAddCell();
}

std::vector<Ref<RecycleScrollCell>> RecycleScrollView::GetVisibleCells() const {
  std::vector<Ref<RecycleScrollCell>> cells;
  for (const Live& live : visibleCells) cells.push_back(live.Cell);
  return cells;
}

void RecycleScrollView::ShowLoading() {
  EnsureCreated();
  if (loadingScreen) loadingScreen->ShowDefault();
  loadingCell.Show();
  Stack();
}

void RecycleScrollView::HideLoading() {
  EnsureCreated();
  if (loadingScreen) loadingScreen->Hide();
  loadingCell.Show(false);
  Stack();
}

// ---- Scrolling

void RecycleScrollView::OnScrolled() {
  if (!ScrollEnabled) return;
  // Removing first lets the cells that leave serve the items that come; adding first may need a
  // few more cells.
  if (removeCellBeforeAdd) CheckIfCanRemoveCell();
  CheckIfCanAddCell();
  if (!removeCellBeforeAdd) CheckIfCanRemoveCell();
}

void RecycleScrollView::ScrollContentToCell(const Ref<Rectangle>& cell) {
  if (cell) SetScrollOffset(*Content, Axis::Y, windowTop - cell->GetPosition().Y);
}

void RecycleScrollView::ScrollContentToCell(int position) {
  EnsureCreated();
  if (position < 0 || !cellTemplate) return;
  // CanAddCell isn't raised here: for position 5 with 3 cells, 3 more are added at once, so the
  // caller must know that the items exist.
  for (int missing = position + 1 - int(visibleCells.size()); missing > 0; --missing) AddToEnd();
  if (position < int(visibleCells.size()))
    ScrollContentToCell(visibleCells[size_t(position)].Cell->GetRectTransform());
  OnScrolled();
}

// ---- Adding

void RecycleScrollView::CheckIfCanAddCell() {
  // Rows without height never fill the view, so it stops asking after this many in a row. A few may be meant.
  static constexpr int MOST_FLAT_ROWS = 16;
  validated = GetObject()->IsActiveInTree() && Viewport && Viewport->GetHeight() > 0;
  // A view that can't be filled yet leaves validated false for OnFrame. An AddCell from inside the
  // loop returns here through isFilling, and the running loop goes on.
  if (!validated || std::exchange(isFilling, true)) return;
  const OnExit done([this] { isFilling = false; });
  for (int flatRows = 0; flatRows < MOST_FLAT_ROWS;) {
    const double before = runHeight;
    if (!AskForCells()) return;
    flatRows = runHeight > before ? 0 : flatRows + 1;
    // A long way needs no more cells than a short one.
    if (ScrollEnabled && cyclicallyRemoveCells) CheckIfCanRemoveCell();
  }
}

// True when cells have come, which may leave room for more.
bool RecycleScrollView::AskForCells() {
  const std::optional<ItemRange> before = GetVisibleItemIndices();
  // At offset 600 with windowTop 500, 100 is left above, less than a buffer of 200, so the item
  // before is wanted. The way below is worked out afterwards, as the answer may have changed the
  // run.
  if (topIndex > 0 && GetOffset() - windowTop < bufferSize) CanAddCell.Raise(topIndex - 1);
  if (GetReach() < bufferSize) CanAddCell.Raise(GetEndIndex());
  return GetVisibleItemIndices() != before;
}

void RecycleScrollView::AddCell(int index) {
  if (index < 0) return;
  EnsureCreated();
  if (!cellTemplate) return;
  // With topIndex 3 and four cells only 2 and 7 fit; a second answer for the same item is refused.
  if (index == topIndex - 1)
    AddToStart();
  else if (index == GetEndIndex())
    AddToEnd();
  else
    AppLog::LogWarning("Attempting to add a cell in the middle!");
  CheckIfCanAddCell();
}

void RecycleScrollView::AddToStart() {
  const Ref<RecycleScrollCell> cell = GetCell();
  visibleCells.push_front({.Cell = cell, .GrowsUpward = true});
  // Stack takes off the height too: windowTop 300 with spacing 10 and height 80 becomes 210, and
  // the old first cell still begins at 300.
  windowTop -= spacing;
  Fill(cell, --topIndex);
}

void RecycleScrollView::AddToEnd() {
  const Ref<RecycleScrollCell> cell = GetCell();
  visibleCells.push_back({.Cell = cell});
  Fill(cell, GetEndIndex() - 1);
}

// A cell is measured as soon as it shows its item, so that nothing jumps a frame later.
void RecycleScrollView::Fill(const Ref<RecycleScrollCell>& cell, int index) {
  // CellResized finds isChanging set while listeners fill the cell, so the run is stacked once,
  // afterwards. A fill inside another leaves that to the outer one.
  const OnExit stack([this, was = std::exchange(isChanging, true)] {
    isChanging = was;
    Stack();
  });
  cell.Show();
  TellAdded(cell, index);
}

Ref<RecycleScrollCell> RecycleScrollView::GetCell() {
  if (!pooledCells.empty()) {
    Ref<RecycleScrollCell> cell = pooledCells.front();
    pooledCells.pop_front();
    return cell;
  }
  Ref<RecycleScrollCell> cell = Clone(cellTemplate, cellWindow->GetObject());
  cell->GetObject()->SetName("Cell" + std::to_string(cellCount++));
  Adopt(cell);
  return cell;
}

void RecycleScrollView::Adopt(const Ref<RecycleScrollCell>& cell) {
  AnchorToStart(*cell->GetRectTransform(), Axis::Y);
  Listen(cell->CellResized, &RecycleScrollView::Stack);
}

// ---- Removing

void RecycleScrollView::CheckIfCanRemoveCell() {
  const auto isFirstFar = [this] {
    // More than bufferSize is still left above afterwards, so the same item isn't asked for again
    // at once: with height 100, spacing 10 and buffer 200 the cell goes beyond 310.
    return GetReach() > bufferSize &&
           GetOffset() - windowTop > visibleCells.front().Height + spacing + bufferSize;
  };
  const auto isLastFar = [this] {
    // A list pulled down past its top reaches further below for a moment and keeps its rows.
    return GetOffset() >= 0 && GetReach() > visibleCells.back().Height + spacing + bufferSize;
  };
  const int most = cyclicallyRemoveCells ? int(visibleCells.size()) : 1;
  int fromStart = 0, fromEnd = 0;
  for (; fromStart < most && visibleCells.size() > 1 && isFirstFar(); ++fromStart) RemoveFromStart();
  for (; fromEnd < most && visibleCells.size() > 1 && isLastFar(); ++fromEnd) RemoveFromEnd();
  if (fromStart + fromEnd > 0) Stack();
}

void RecycleScrollView::RemoveFromStart() {
  const Live first = visibleCells.front();
  visibleCells.pop_front();
  windowTop += first.Height + spacing;
  runHeight -= first.Height + spacing;
  ReleaseCell(first.Cell, topIndex++);
}

void RecycleScrollView::RemoveFromEnd() {
  const Live last = visibleCells.back();
  visibleCells.pop_back();
  runHeight -= last.Height + spacing;
  // After the pop the end index is that of the removed item: topIndex 3 with three cells left
  // gives 6.
  ReleaseCell(last.Cell, GetEndIndex());
}

// The last cell to go is the first to come back, so a list that is filled anew keeps its rows in their cells:
// a press on one of them still counts.
void RecycleScrollView::ReleaseCell(const Ref<RecycleScrollCell>& cell, int index) {
  cell.Show(false);
  TellRemoved(cell, index);
  // Only after TellRemoved, so that a listener that adds cells isn't handed this one.
  pooledCells.push_front(cell);
}

// ---- Places

// How far the cells reach below the viewport.
double RecycleScrollView::GetReach() const {
  return windowTop + runHeight - GetOffset() - Viewport->GetHeight();
}

void RecycleScrollView::Measure() {
  const bool adapts = adaptivePositionOnResize && ScrollEnabled;
  const double offset = GetOffset();
  double bottom = windowTop;
  // Old heights decide what lay above the viewport. If such a row grows from 50 to 80 and the view
  // adapts, windowTop goes up by 30 and the rows in view stay put.
  for (Live& live : visibleCells) {
    const double height = live.Cell->GetRectTransform()->GetHeight();
    bottom += live.Height;
    const bool isAbove = live.Height > 0 && bottom <= offset;
    if (std::exchange(live.GrowsUpward, false) || (adapts && isAbove)) windowTop -= height - live.Height;
    live.Height = height;
    bottom += spacing;
  }
  // Rows that were passed may have other heights now. The content makes room, or closes up, under what is
  // seen.
  if (windowTop < 0 || (topIndex == 0 && windowTop > 0))
    SetScrollOffset(*Content, Axis::Y, offset - std::exchange(windowTop, 0));
}

void RecycleScrollView::Stack() {
  if (std::exchange(isChanging, true)) return;
  const OnExit done([this] { isChanging = false; });
  // Heights and windowTop must be settled before anything is placed. Rows of 100 and 60 with
  // spacing 10 then begin at 0 and 110, the loading cell at 180, and runHeight is 170.
  Measure();
  double top = 0;
  for (const Live& live : visibleCells) {
    PlaceBelow(*live.Cell->GetRectTransform(), top);
    top += live.Height + spacing;
  }
  runHeight = std::max(0., top - spacing);
  double height = runHeight;
  if (loadingCell && loadingCell->GetObject()->IsActive()) {
    PlaceBelow(*loadingCell->GetRectTransform(), top);
    height = top + loadingCell->GetRectTransform()->GetHeight();
  }
  PlaceBelow(*cellWindow, windowTop);
  cellWindow->SetHeight(height);
  Content->SetHeight(windowTop + height);
}
}  // namespace Corvid
