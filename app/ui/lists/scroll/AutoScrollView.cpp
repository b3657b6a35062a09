/*
 * Shows a long list or grid with only the cells that cover the viewport and its buffer, and reuses
 * them while it scrolls. Rebuild works in a fixed order, since each step needs the one before:
 * columns and pitch, content length, scrollbar, cells. CheckForReposition then turns the scroll
 * offset into a first row, and PositionCells hands items to cells, which raise CellRemoved and
 * CellAdded as their item changes. Init rebuilds at once, a dirty view at its next frame, while
 * mere scrolling moves cells only when the first row changes.
 */
#include "app/ui/lists/scroll/AutoScrollView.h"

#include "app/ui/lists/scroll/Anchoring.h"
#include "app/ui/lists/scrollbars/ReleaseScrollbar.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(AutoScrollCell, BASE(LoadableScrollCell))
COMPONENT(AutoScrollView, FIELD(cellTemplate), FIELD(cellTemplateObject), FIELD(layout), FIELD(spacing),
          FIELD(buffer), FIELD(centerContent), FIELD(keepPivot), FIELD(verticalReleaseScrollbar),
          FIELD(permanentReleaseScrollbar), METHOD(ScrollToTop), BASE(ScrollArea))

static Axis Across(Axis axis) {
  return axis == Axis::X ? Axis::Y : Axis::X;
}

void AutoScrollCell::SetState(std::optional<int> itemIndex) {
  Show(itemIndex.has_value());
  if (itemIndex == index) return;
  // The index is emptied before the event, so that the next line can tell whether a listener has
  // given this cell an item meanwhile.
  if (const auto former = std::exchange(index, std::nullopt)) CellRemoved.Raise(this, *former);
  if (!itemIndex || index) return;  // a listener may have placed the cells anew
  index = itemIndex;
  CellAdded.Raise(this, *itemIndex);
}

void AutoScrollView::OnCreated() {
  Listen(Scrolled, &AutoScrollView::OnScrolled);
  cellTemplate = PrepareCellTemplate(cellTemplate, cellTemplateObject, Content);
  Check(cellTemplate, "cellTemplate");
  SetDirection();
  // Passes a copy, because SetScrollbar empties the member before it reads its argument: given the
  // member itself, it would find null and stop.
  SetScrollbar(Ref(verticalReleaseScrollbar));
}

void AutoScrollView::SetDirection() {
  Vertical = GetAxis() == Axis::Y;
  Horizontal = !Vertical;
}

void AutoScrollView::SetLayout(Layout value, Vector2 cellSize) {
  EnsureCreated();
  if (value == layout && cellTemplate->GetRectTransform()->GetSize() == cellSize) return;
  const int count = itemCount;
  Clear();
  // AddCell sizes and anchors a cell only once, when it is made, so cells of the former layout
  // can't serve the new one.
  for (const Ref<AutoScrollCell>& cell : std::exchange(cells, {})) cell.Destroy();
  layout = value;
  SetDirection();
  // InitContent sets anchors and length along the scroll axis only. Without this reset the content
  // would keep those of the former axis when the direction changes.
  Content->SetAnchorMin({0, 0});
  Content->SetAnchorMax({1, 1});
  Content->SetExtraSize({});
  Content->SetPosition({});
  cellTemplate->GetRectTransform()->SetWidth(cellSize.X);
  cellTemplate->GetRectTransform()->SetHeight(cellSize.Y);
  Init(count);
}

void AutoScrollView::OnFrame() {
  if (!std::exchange(dirty, false)) return;
  Rebuild();
  CheckForReposition(ForceRepositionOnDirty);
}

void AutoScrollView::Init(int numItems, std::optional<double> startPos, bool maintainPos) {
  EnsureCreated();
  itemCount = std::max(numItems, 0);
  Rebuild();
  if (maintainPos) return CheckForReposition(true);  // rows that have got their items mustn't stay empty
  if (startPos) return ScrollToPosition(*startPos);
  ScrollToTop();
}

Axis AutoScrollView::GetAxis() const {
  return layout == Layout::VerticalList || layout == Layout::VerticalGrid ? Axis::Y : Axis::X;
}

double AutoScrollView::GetMostOffset() const {
  return std::max(0., Along(Content->GetSize() - Viewport->GetSize(), GetAxis()));
}

std::optional<ItemRange> AutoScrollView::GetVisibleItemIndices() const {
  if (visibleRowCount < 1) return {};
  // Counts whole rows, with the buffer and the spare one, so it may reach past the last item.
  // First row 2, 5 rows and 3 columns give 6 to 20.
  return ItemRange{firstVisibleRowIndex * columnCount,
                   (firstVisibleRowIndex + visibleRowCount) * columnCount - 1};
}

// ---- Layout

void AutoScrollView::Rebuild() {
  InitLayout();
  InitContent();
  InitScrollbar();
  InitCells();
}

void AutoScrollView::InitLayout() {
  static constexpr double NEARLY = 1e-6;
  const Vector2 pitch = cellTemplate->GetRectTransform()->GetSize() + spacing;
  // At least 1, as row and column counts are found by dividing by it.
  totalSpacing = {std::max(pitch.X, 1.), std::max(pitch.Y, 1.)};
  const Axis across = Across(GetAxis());
  // The last cell needs no spacing after it, so one spacing is added to the room: width 320, cells
  // of 100 and spacing 10 give 330 / 110 = 3 columns. NEARLY keeps a rounding error from making
  // that 2.
  const double fitting = Along(Viewport->GetSize() + spacing, across) / Along(totalSpacing, across);
  columnCount = IsGrid() ? std::max(1, int(fitting + NEARLY)) : 1;
  // The outer columns meet the margins; the room that is left goes between the columns.
  if (layout == Layout::VerticalGrid && columnCount > 1)
    totalSpacing.X = (Viewport->GetWidth() - (pitch - spacing).X) / (columnCount - 1);
}

void AutoScrollView::InitContent() {
  const Axis axis = GetAxis();
  // Rounds up, so 7 items in 3 columns take 3 rows.
  const int rows = (itemCount + columnCount - 1) / columnCount;
  const double length = GetPitch() * rows - Along(spacing, axis), room = Along(Viewport->GetSize(), axis);
  // The pivot tells whether the content was centred, so it is read before AnchorToStart overwrites
  // it.
  const bool wasCentred = Along(Content->GetPivot(), axis) == 0.5, isCentred = centerContent && length < room;
  AnchorToStart(*Content, axis);
  axis == Axis::Y ? Content->SetHeight(length) : Content->SetWidth(length);
  if (isCentred) Content->SetPivot({0.5, 0.5});
  // A length of 320 in a room of 500 gives -90, which starts the list 90 after the edge. Content
  // that stops being centred returns to 0; otherwise the offset isn't set here.
  if (isCentred || wasCentred) SetScrollOffset(*Content, axis, isCentred ? (length - room) / 2 : 0);
}

void AutoScrollView::InitCells() {
  const double covered = Along(Viewport->GetSize() + spacing, GetAxis()) + 2 * buffer;
  // The extra row is for a view that cuts rows at both ends. Viewport 600, spacing 10, buffer 50
  // and pitch 110 give 710 / 110, rounded up to 7, plus 1.
  visibleRowCount = std::max(0, int(std::ceil(covered / GetPitch()))) + 1;
  // No more cells are made than there are items: a list that still waits for them costs its frame next to
  // nothing.
  while (int(cells.size()) < std::min(GetMaxVisibleItemCount(), std::max(itemCount, 1))) AddCell();
  for (size_t surplus = size_t(GetMaxVisibleItemCount()); surplus < cells.size(); ++surplus)
    cells[surplus]->SetState({});
}

void AutoScrollView::AddCell() {
  const Ref<AutoScrollCell> cell = Clone(cellTemplate);
  cell->GetObject()->SetName("Cell" + std::to_string(cells.size()));
  Rectangle& rectangle = *cell->GetRectTransform();
  if (IsGrid()) {
    const Vector2 size = cellTemplate->GetRectTransform()->GetSize();
    rectangle.SetAnchorMin({0.5, 0.5});
    rectangle.SetAnchorMax({0.5, 0.5});
    rectangle.SetExtraSize(size);
  }
  // Must precede AnchorToStart, which puts the pivot at the start along the scroll axis. So
  // keepPivot matters only across it.
  if (!keepPivot) rectangle.SetPivot({0.5, 0.5});
  AnchorToStart(rectangle, GetAxis());
  cell->CellAdded.Add(this, &AutoScrollView::TellAdded);
  cell->CellRemoved.Add(this, &AutoScrollView::TellRemoved);
  cells.push_back(cell);
}

void AutoScrollView::CheckForReposition(bool force) {
  if (cells.empty()) return;
  const double offset = std::min(GetScrollOffset(*Content, GetAxis()), GetMostOffset());
  // Pulling the content beyond its start still gives row 0. Offset 500 with buffer 50 and pitch
  // 110 gives row 4.
  const int first = int(std::max(0., offset - buffer) / GetPitch());
  if (std::exchange(firstVisibleRowIndex, first) != first || force) PositionCells();
}

// Each row keeps its block of cells: a row that enters takes over the cells of the one that left, the others
// stay.
void AutoScrollView::PositionCells() {
  for (int place = 0; place < GetMaxVisibleItemCount(); ++place) {
    const int row = firstVisibleRowIndex + place / columnCount, column = place % columnCount;
    // With 8 rows and one column, moving from first row 4 to 5 puts row 12 into slot 12 % 8 = 4,
    // which row 4 has just left.
    const int item = row * columnCount + column, slot = row % visibleRowCount * columnCount + column;
    // InitCells makes no more cells than there are items, so the later slots may have none.
    if (slot >= int(cells.size())) continue;
    const Ref<AutoScrollCell> cell = cells[size_t(slot)];
    if (item >= itemCount) {
      cell->SetState({});
      continue;
    }
    // Columns are counted from the middle: -1, 0, 1 for three, and 0 for a single one.
    const double aside = column - (columnCount - 1) / 2.;
    const Vector2 steps = GetAxis() == Axis::Y ? Vector2{aside, double(-row)} : Vector2{double(row), -aside};
    cell->GetRectTransform()->SetPosition(steps * totalSpacing);
    cell->SetState(item);
  }
}

// ---- Scrolling

double AutoScrollView::GetScrollPosition() const {
  // A strip whose items all fit is at 0, or it would open at its end when it grows.
  if (GetAxis() == Axis::X && GetMostOffset() == 0) return 0;
  return Along(GetAt(), GetAxis());
}

void AutoScrollView::ScrollToTop() {
  Halt();
  ScrollToOffset(0);
}

void AutoScrollView::ScrollToPosition(double position) {
  // Position 1 is the top on Y, but the far end on X: with 400 to scroll, 0.75 gives offset 100 on
  // Y and 300 on X.
  ScrollToOffset((GetAxis() == Axis::Y ? 1 - position : position) * GetMostOffset());
}

void AutoScrollView::ScrollToIndex(int index) {
  const int row = index / columnCount;
  ScrollToOffset(row * GetPitch());
}

void AutoScrollView::ScrollEndToIndex(int index) {
  const int row = index / columnCount;
  // Brings the row's end to the viewport's end: row 9 with pitch 110 and viewport 600 gives 500.
  // Early rows give a negative offset, which ScrollToOffset raises to 0.
  ScrollToOffset((row + 1) * GetPitch() - Along(Viewport->GetSize(), GetAxis()));
}

void AutoScrollView::ScrollToOffset(double offset) {
  const bool isCentred = Along(Content->GetPivot(), GetAxis()) == 0.5;
  // Centred content fits as a whole and stays where InitContent put it.
  if (!isCentred) SetScrollOffset(*Content, GetAxis(), std::clamp(offset, 0., GetMostOffset()));
  CheckForReposition(true);
  TriggerScrolledEvent();
}

void AutoScrollView::OnScrolled() {
  CheckForReposition(false);
  TriggerScrolledEvent();
}

void AutoScrollView::TriggerScrolledEvent() {
  const double position = GetScrollPosition();
  ScrolledEvent.Raise(position);
  if (GetAxis() == Axis::Y) verticalReleaseScrollbar.Try(&ReleaseScrollbar::SetNormalizedPosition, position);
}

// ---- The scrollbar

void AutoScrollView::SetScrollbar(const Ref<ReleaseScrollbar>& scrollbar) {
  // The old bar is let go first, so setting the same bar again doesn't subscribe to it twice.
  RemoveScrollbar(verticalReleaseScrollbar);
  verticalReleaseScrollbar = scrollbar;
  if (!scrollbar) return;
  Listen(scrollbar->OnValueChanged, &AutoScrollView::ScrollToPosition);
  InitScrollbar();
}

void AutoScrollView::RemoveScrollbar(const Ref<ReleaseScrollbar>& scrollbar) {
  if (scrollbar) scrollbar->OnValueChanged.Remove(this, &AutoScrollView::ScrollToPosition);
  verticalReleaseScrollbar = nullptr;
}

void AutoScrollView::InitScrollbar() {
  if (!verticalReleaseScrollbar || GetAxis() != Axis::Y) return;
  const bool fits = GetMostOffset() == 0;
  // A viewport of 600 over content of 1000 gives a handle of 0.6. Content that fits takes 1, which
  // also avoids dividing by the height of an empty list.
  verticalReleaseScrollbar->SetDragHandleSize(fits ? 1 : Viewport->GetHeight() / Content->GetHeight());
  if (!permanentReleaseScrollbar) verticalReleaseScrollbar.Show(!fits);
  verticalReleaseScrollbar->SetNormalizedPosition(GetScrollPosition());
}
}  // namespace Corvid
