/*
 * Shows one item in the middle of a ring of reused cells and lets a finger move the list from item
 * to item. cellIndex is the slot of the middle cell, itemIndex its item, and travel the way moved
 * from its rest; a step or a jump changes the first two together, so that cells keep their items.
 * Drags and OnFrame change travel, Step hands the middle to a neighbour, and UpdateCells places
 * the cells and raises the events. dragState goes from Dragging to Snapping, with inertia through
 * Released, and ends in Idle.
 */
#include "app/ui/lists/scroll/SnapScrollView.h"

#include "app/core/log/AppLog.h"
#include "app/ui/lists/scroll/Anchoring.h"
#include "app/ui/lists/scrollbars/NotchedScrollbar.h"
#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/input/Pointer.h"
#include "engine/ui/input/TouchArea.h"

namespace Corvid {
COMPONENT(SnapScrollCell, FIELD(canvas), BASE(LoadableScrollCell))
COMPONENT(SnapScrollView, FIELD(direction), FIELD(viewport), FIELD(cellTemplate), FIELD(cellTemplateObject),
          FIELD(outsideCellCount), FIELD(hideOutsideCells), FIELD(snapTime), FIELD(allowWrapping),
          FIELD(useInertia), FIELD(inertiaRate), FIELD(momentumThreshold), FIELD(scrollbar),
          FIELD(autoHideScrollbar), METHOD(IncrementIndex), METHOD(DecrementIndex))

static int Wrap(int index, int count) {
  // The remainder keeps the sign of index, so count is added once: -1 of 5 gives 4. The count must
  // not be 0.
  return (index % count + count) % count;
}

static int SignOf(double value) {
  return int(value > 0) - int(value < 0);
}

void SnapScrollCell::SetVisible(bool visible) {
  if (canvas) return canvas->SetEnabled(visible);
  Show(visible);
}

void SnapScrollView::OnCreated() {
  if (!viewport) viewport = Rectangle::Of(*GetObject());
  TouchArea::Cover(*GetObject());
  cellTemplate = PrepareCellTemplate(cellTemplate, cellTemplate ? nullptr : cellTemplateObject, viewport);
  Check(cellTemplate, "cellTemplate");
}

void SnapScrollView::OnFrame() {
  if (dragState == DragState::Released) return RunOn();
  if (dragState == DragState::Snapping) Snap();
}

void SnapScrollView::OnResized() {
  if (!cells.empty() && !initialization) UpdateCells(TransitionType::DimensionsChange);
}

// A hidden view doesn't hear of the end of a drag, so it snaps from where it is.
void SnapScrollView::OnDisabled() {
  if (IsDragging()) dragState = DragState::Snapping;
}

// ---- Items

void SnapScrollView::Init(int numItems, int startIndex, bool wrap, bool maintainPos) {
  preDisplayCount = 0;
  Begin(numItems, startIndex, wrap, maintainPos);
}

void SnapScrollView::InitWithDisplayInfo(int numItems, int startIndex, bool wrap, bool maintainPos) {
  if (!wrap || numItems < 2) return Init(numItems, startIndex, wrap, maintainPos);
  // Twice the items give the two neighbours different indices: around item 0 of 2 both would be 1,
  // but of 4 they are 3 and 1.
  preDisplayCount = numItems;
  Begin(2 * numItems, startIndex, wrap, maintainPos);
}

void SnapScrollView::Clear() {
  if (!cells.empty()) Init(0);
}

void SnapScrollView::Begin(int numItems, int startIndex, bool wrap, bool maintainPos) {
  EnsureCreated();
  initialization = true;
  itemCount = std::max(numItems, 0);
  allowWrapping = wrap && itemCount > 1;
  if (cells.empty()) GenerateCells();
  // Needs the cells, as Wrap divides by their number. With maintainPos the slots stay, so cells
  // that keep their items aren't told anew.
  if (!maintainPos) cellIndex = Wrap(startIndex, GetCellCount());
  // An empty list ends with -1, and a start of 7 among 5 items with 4.
  itemIndex = std::min(std::max(maintainPos ? itemIndex : startIndex, 0), itemCount - 1);
  // A page of items may arrive while the finger holds the list.
  const bool isHeld = IsDragging() && itemCount > 0;
  if (!isHeld) dragState = DragState::Idle;
  // Travel survives only while a finger holds the list, the position is kept, and there is still
  // an item on the side it has moved towards.
  if (!isHeld || !maintainPos || !CanShowItemAtIndex(itemIndex + SignOf(travel))) travel = momentum = 0;
  InitScrollbar();
  UpdateCells(TransitionType::Initialization);
  initialization = false;
}

void SnapScrollView::GenerateCells() {
  outsideCellCount = std::max(outsideCellCount, 0);
  for (int slot = 0; slot < 2 * outsideCellCount + 1; ++slot) {
    cells.push_back(Clone(cellTemplate));
    cells.back()->GetObject()->SetName("Cell" + std::to_string(slot));
    cells.back().Show();
  }
}

void SnapScrollView::InitScrollbar() {
  if (!scrollbar) return;
  const int count = preDisplayCount > 0 ? preDisplayCount : itemCount;
  scrollbar.Show(!autoHideScrollbar || count > 1);
  scrollbar->Init(count, DisplayIndexOf(itemIndex), {this, &SnapScrollView::JumpToIndex});
}

// Cells that keep their items over a jump keep their slots too.
void SnapScrollView::JumpToIndex(int index) {
  if (index < 0 || index >= itemCount) return AppLog::LogWarning("Attempting to jump to an invalid index!");
  // Taken before itemIndex changes: with 3 cells and item 4 in slot 1, a jump to 5 makes slot 2
  // the middle, which shows item 5 already.
  cellIndex = GetCellIndexByOffset(index - itemIndex);
  itemIndex = index;
  travel = momentum = 0;
  UpdateCells(TransitionType::Jump);
}

// ---- Cells

void SnapScrollView::UpdateCells(TransitionType transition) {
  static constexpr double NEARLY = 0.1;
  cellSpacing = viewport->GetWidth();
  for (int offset = -outsideCellCount; offset <= outsideCellCount; ++offset) {
    const Ref<SnapScrollCell> cell = GetCellByOffset(offset);
    const int item = GetItemIndexByOffset(offset);
    const bool hasItem = CanShowItemAtIndex(item);
    // With spacing 300 and travel 100 the places are -400, -100 and 200, so of the outside cells
    // only the last is in view. At rest they lie 300 away, and NEARLY keeps a small rounding error
    // from showing them.
    const double place = offset * cellSpacing - travel;
    if (hasItem)
      cell->GetRectTransform()->SetPosition(IsHorizontal() ? Vector2{place, 0} : Vector2{0, -place});
    cell->SetVisible(hasItem && (offset == 0 || !hideOutsideCells || std::abs(place) < cellSpacing - NEARLY));
    SetState(cell, hasItem && offset == 0, hasItem ? std::optional(item) : std::nullopt);
  }
  if (scrollbar && itemCount > 0) scrollbar->SetIndex(DisplayIndexOf(itemIndex));
  ScrolledEvent.Raise(GetCurrentNormalizedPosition(), itemIndex, transition);
}

void SnapScrollView::SetState(const Ref<SnapScrollCell>& cell, bool isSelected, std::optional<int> index) {
  const bool wasSelected = std::exchange(cell->selected, isSelected);
  const std::optional<int> former = cell->index;
  // Listeners hear of the removal while the cell still has its old index, and of the new item
  // after it was set.
  if (former && index != former) TellRemoved(cell, *former);
  cell->index = index;
  cell->displayIndex = index ? std::optional(DisplayIndexOf(*index)) : std::nullopt;
  if (index == former && isSelected == wasSelected) return;
  if (index && index != former) TellAdded(cell, *index);
  // A listener of TellAdded may have put the cell on another item, and then the selection here is
  // out of date.
  if (!index || cell->index != index) return;
  if (isSelected) return CellSelected.Raise(cell, *index, DisplayIndexOf(*index));
  if (wasSelected) CellDeselected.Raise(cell, *index, DisplayIndexOf(*index));
}

double SnapScrollView::GetCurrentNormalizedPosition() const {
  return cellSpacing > 0 ? travel / cellSpacing : 0;
}

Ref<SnapScrollCell> SnapScrollView::GetCell(int slot) const {
  return slot >= 0 && slot < GetCellCount() ? cells[size_t(slot)] : nullptr;
}

Ref<SnapScrollCell> SnapScrollView::GetCellByCellIndex(int index) const {
  const auto found = std::ranges::find_if(cells, [index](const auto& cell) { return cell->index == index; });
  return found == cells.end() ? nullptr : *found;
}

int SnapScrollView::GetCellIndexByOffset(int offset) const {
  return cells.empty() ? 0 : Wrap(cellIndex + offset, GetCellCount());
}

int SnapScrollView::GetItemIndexByOffset(int index, int offset) const {
  return allowWrapping && itemCount > 0 ? Wrap(index + offset, itemCount) : index + offset;
}

bool SnapScrollView::CanShowItemAtIndex(int index) const {
  return itemCount > 0 && (allowWrapping || (index >= 0 && index < itemCount));
}

int SnapScrollView::GetOffsetBetweenIndexes(int startIndex, int endIndex, int way) const {
  if (itemCount < 1) return 0;
  const int steps = (endIndex - startIndex) * way;
  // Among 5 wrapped items from 4 to 1, way 1 gives Wrap(-4, 5) + 1 = 2 and way -1 gives -3; equal
  // indices give a full round of 5. Without wrapping, a target on the other side gives 0.
  return way * (allowWrapping ? Wrap(steps - 1, itemCount) + 1 : std::max(steps, 0));
}

// ---- Moving

// The neighbour becomes the middle without moving: the travel counts from its place now.
bool SnapScrollView::Step(int way) {
  if (!CanShowItemAtIndex(itemIndex + way)) return false;
  cellIndex = GetCellIndexByOffset(way);
  itemIndex = GetItemIndexByOffset(way);
  // Travel 160 at spacing 300 becomes -140: the neighbour stood at 300 - 160 = 140 and still does.
  travel -= way * cellSpacing;
  return true;
}

bool SnapScrollView::StepAndSnap(int way) {
  if (!Step(way)) return false;
  if (!IsDragging()) dragState = DragState::Snapping;
  UpdateCells(TransitionType::Move);
  return true;
}

// True when another item has become the middle. The list can't be moved beyond its ends.
bool SnapScrollView::MoveCells(double distance) {
  travel += distance;
  const bool hasStepped = std::abs(travel) > cellSpacing / 2 && Step(SignOf(travel));
  // Item 0 has nothing before it, so a travel of -20 there becomes 0 unless the list wraps, and
  // its momentum ends.
  if (!CanShowItemAtIndex(itemIndex + SignOf(travel))) travel = momentum = 0;
  UpdateCells(TransitionType::Move);
  return hasStepped;
}

void SnapScrollView::RunOn() {
  momentum *= inertiaRate;
  const double distance = momentum * FrameTime();
  // A step ends the run, so one release passes at most one item before snapping.
  if (MoveCells(distance) || std::abs(distance) < 1) dragState = DragState::Snapping;
}

void SnapScrollView::Snap() {
  travel = Approach(travel, 0, momentum, snapTime);
  if (std::abs(travel) < 1) {
    travel = momentum = 0;
    dragState = DragState::Idle;
  }
  UpdateCells(TransitionType::Snapping);
}

// ---- The finger

Ref<SceneObject> SnapScrollView::FindOuter() const {
  return Pointer::FindUp<DragHandler>(GetObject()->GetParent());
}

void SnapScrollView::OnDragReady(PointerEvent& event) {
  Pointer::Send(FindOuter(), &DragHandler::OnDragReady, event);
}

void SnapScrollView::OnDragBegin(PointerEvent& event) {
  const Vector2 way = event.Position - event.PressPosition;
  // A drag mostly across the list, such as (30, 5) on a vertical one, is offered to the handler
  // above; if Send returns false, this view takes it.
  outer = (std::abs(way.X) >= std::abs(way.Y)) != IsHorizontal() ? FindOuter() : nullptr;
  if (Pointer::Send(outer, &DragHandler::OnDragBegin, event) || itemCount < 1) return;
  dragState = DragState::Dragging;
  // The place before this event, so that Drag below counts its movement too. Travel stays, so a
  // moving list is caught where it is.
  finger = viewport->FromScreen(event.Position - event.Delta, event.PressCamera);
  momentum = 0;
  Drag(event);
}

void SnapScrollView::OnDragMove(PointerEvent& event) {
  if (!Pointer::Send(outer, &DragHandler::OnDragMove, event) && IsDragging()) Drag(event);
}

void SnapScrollView::OnDragEnd(PointerEvent& event) {
  static constexpr double REST = 0.06;  // seconds: a finger that stood still so long doesn't flick
  if (Pointer::Send(std::exchange(outer, nullptr), &DragHandler::OnDragEnd, event) || !IsDragging()) return;
  Drag(event);
  // fingerTime changes only when the finger moves, so standing still lets it age.
  if (RealTime() - fingerTime > REST) momentum = 0;
  dragState = useInertia ? DragState::Released : DragState::Snapping;
  // Travel must point the same way: if the drag has already made the neighbour the middle, travel
  // has turned to, say, -140, and the flick adds no second step.
  const bool isFlick = std::abs(momentum) >= momentumThreshold && momentum * travel > 0;
  if (!useInertia && isFlick) StepAndSnap(SignOf(momentum));
}

void SnapScrollView::Drag(const PointerEvent& event) {
  static constexpr double SHORTEST_FRAME = 0.001;
  const Vector2 last = std::exchange(finger, viewport->FromScreen(event.Position, event.PressCamera));
  // Moving left or up is positive, which brings the next items.
  const double distance = IsHorizontal() ? last.X - finger.X : finger.Y - last.Y;
  if (distance == 0) return;
  if (std::exchange(fingerTime, RealTime()) != RealTime()) momentum = 0;  // moves of one frame add up
  momentum += distance / std::max(FrameTime(), SHORTEST_FRAME);
  MoveCells(distance);
}
}  // namespace Corvid
