/*
 * Switches a list between its items, an empty mark, a loading screen and a failure mark, and keeps
 * a record of which cell shows which index. Show is the way into each of these states: it stores
 * the count, resets the marks, then starts or clears the scroll view, whose activation events fill
 * the record. The two subclasses fit this to a scroll view of equal cells, which keeps its
 * position between calls, and to one of rows that are added one at a time.
 */
#include "app/ui/lists/views/BasePooledScrollView.h"

#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/lists/scroll/RecycleScrollView.h"
#include "app/ui/utilities/Check.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(BasePooledScrollView, FIELD(content), FIELD(hideOnNoItems), FIELD(noItemsMark), FIELD(failureMark))
COMPONENT(BaseAutoPooledScrollView, FIELD(scrollView), BASE(BasePooledScrollView))
COMPONENT(BaseRecyclePooledScrollView, FIELD(scrollView), BASE(BasePooledScrollView))

void BasePooledScrollView::OnCreated() {
  const bool areSet = !hideOnNoItems.empty() && std::ranges::all_of(hideOnNoItems, &Ref<SceneObject>::WasSet);
  Check(content, "content");
  BehaviourExtension::Check(*this, areSet, "hideOnNoItems");
  Check(noItemsMark, "noItemsMark");
  if (const Ref<IBaseScrollView> view = GetUntypedScrollView(); Check(view, "scrollView")) {
    Listen(view->CellActivated, &BasePooledScrollView::OnCellActivated);
    Listen(view->CellDeactivated, &BasePooledScrollView::OnCellDeactivated);
    ListenToScrollView();
  }
  OnSetUp();
}

void BasePooledScrollView::Show(int count) {
  Component::Show(true);
  EnsureCreated();
  if (count < std::exchange(numItems, count)) GetObject()->Repurpose();
  HideLoading();
  for (const Ref<SceneObject>& object : hideOnNoItems) object.Show(count > 0);
  noItemsMark.Show(count < 1);
  failureMark.Show(false);
  if (!GetUntypedScrollView()) return;
  if (count < 1) return ClearScrollView();
  InitScrollView();
  // A cell that stays on its item may get no new activation, so the cells in the record are
  // updated here. The loop runs over a copy, because an update may make cells come or go and so
  // change the record.
  for (const Shown& shown : std::vector(viewPool))
    if (shown.Index >= 0 && shown.Index < numItems) OnCellUpdated(shown.Cell, shown.Index);
  SaveScrollViewPosition();
}

void BasePooledScrollView::Hide() {
  numItems = 0;
  HideLoading();
  Component::Show(false);
}

void BasePooledScrollView::ShowLoading() {
  // Goes first, since Show brings the content back, hides the loading screen and sets the empty
  // mark; the lines below then undo what doesn't suit loading.
  Show(0);
  noItemsMark.Show(false);  // whether there are items isn't known yet
  content.Show(false);
  loadingScreen.Show(GetLoadingScreenTarget());
}

void BasePooledScrollView::ShowFailure() {
  // Show hides the failure mark, so it can be shown only afterwards.
  Show(0);
  noItemsMark.Show(false);
  failureMark.Show();
}

void BasePooledScrollView::ShowRefreshing() {
  noItemsMark.Show(false);
  // An active list keeps its items under the loading screen; one that is off has to be opened
  // empty first.
  if (!GetObject()->IsActive()) return ShowLoading();
  loadingScreen.Show(GetLoadingScreenTarget());
}

void BasePooledScrollView::HideLoading() {
  content.Show();
  loadingScreen.Hide();
}

Ref<Rectangle> BasePooledScrollView::GetLoadingScreenTarget() const {
  return Rectangle::Of(*GetObject());
}

Ref<ScrollCell> BasePooledScrollView::FindCell(int index) const {
  const auto found = std::ranges::find(viewPool, index, &Shown::Index);
  // The test for a negative index keeps -1 from finding a cell that has lost its item.
  return index < 0 || found == viewPool.end() ? nullptr : found->Cell;
}

void BasePooledScrollView::OnCellActivated(const Ref<ScrollCell>& cell, int index) {
  // An item may reach a new cell before its old one is deactivated. If cell A has 3 and B is
  // activated with 3, A's entry becomes -1 and FindCell(3) gives B; A's entry stays until A itself
  // leaves.
  for (Shown& other : viewPool)
    if (other.Index == index) other.Index = -1;
  viewPool.push_back({cell, index});
  OnCellShown(cell, index);
}

void BasePooledScrollView::OnCellDeactivated(const Ref<ScrollCell>& cell, int index) {
  // Matched by cell, as the entry's index may be -1 by now, or the item may already belong to
  // another cell.
  std::erase_if(viewPool, [&cell](const Shown& shown) { return shown.Cell == cell; });
  OnCellLeft(cell, index);
}

// ---- Over cells of one size

Ref<IBaseScrollView> BaseAutoPooledScrollView::GetUntypedScrollView() const {
  return scrollView;
}

void BaseAutoPooledScrollView::ListenToScrollView() {
  Listen(scrollView->ScrolledEvent, &BaseAutoPooledScrollView::OnScrolled);
}

// An empty list has no position worth keeping.
void BaseAutoPooledScrollView::OnScrolled() {
  // A position is followed only once Show has saved a first one.
  if (scrollPosition && scrollView->GetItemCount() > 0) SaveScrollViewPosition();
}

void BaseAutoPooledScrollView::InitScrollView() {
  scrollView->Init(GetNumItems(), scrollPosition);
}

void BaseAutoPooledScrollView::SaveScrollViewPosition() {
  scrollPosition = scrollView->GetScrollPosition();
}

void BaseAutoPooledScrollView::ClearScrollView() {
  scrollView.Try(&AutoScrollView::Clear);
}

void BaseAutoPooledScrollView::Hide() {
  // Dropped before the clearing, so that a scroll event raised by it finds no position to
  // overwrite.
  ResetLastScrollPosition();
  ClearScrollView();
  BasePooledScrollView::Hide();
}

void BaseAutoPooledScrollView::NavigateTo(int index) {
  scrollView->ScrollToIndex(std::max(0, std::min(index, GetNumItems())));
}

void BaseAutoPooledScrollView::SetRepositionOnDirtyEnabled(bool enabled) {
  scrollView->ForceRepositionOnDirty = enabled;
}

std::optional<ItemRange> BaseAutoPooledScrollView::GetVisibleItemIndices() const {
  return scrollView ? scrollView->GetVisibleItemIndices() : std::nullopt;
}

int BaseAutoPooledScrollView::CountVisiblePlaces() const {
  return scrollView ? scrollView->GetMaxVisibleItemCount() : 0;
}

// ---- Over rows of any height

Ref<IBaseScrollView> BaseRecyclePooledScrollView::GetUntypedScrollView() const {
  return scrollView;
}

void BaseRecyclePooledScrollView::ListenToScrollView() {
  Listen(scrollView->CanAddCell, &BaseRecyclePooledScrollView::OnCanAddCell);
}

void BaseRecyclePooledScrollView::OnCanAddCell(int index) {
  // The scroll view asks for each row by its index, and gets it only if the list agrees; otherwise
  // no row is added.
  if (CanAddCell(index)) scrollView->AddCell(index);
}

void BaseRecyclePooledScrollView::InitScrollView() {
  const ItemRange shown = *scrollView->GetVisibleItemIndices();
  // With 4 to 9 on show, a count of 4 or less leaves nothing of that range, so the view starts
  // over. A count of 7 cuts into it and needs a refresh, while 20 keeps the rows and may only add
  // more.
  if (!std::exchange(initialized, true) || GetNumItems() <= shown.First) return scrollView->Init(true, true);
  if (GetNumItems() < shown.Last) return scrollView->Refresh();
  scrollView->CheckIfCanAddCell();
}

void BaseRecyclePooledScrollView::ClearScrollView() {
  scrollView->Clear();
  // Makes the next InitScrollView start over, whatever range the view reports then.
  initialized = false;
}

void BaseRecyclePooledScrollView::Refresh() {
  // At the top the view can be built again from its first row; further down Refresh is used
  // instead.
  if (scrollView->GetVisibleItemIndices()->First == 0) return scrollView->Init(false, false);
  scrollView->Refresh();
}

std::optional<ItemRange> BaseRecyclePooledScrollView::GetVisibleItemIndices() const {
  return scrollView ? scrollView->GetVisibleItemIndices() : std::nullopt;
}
}  // namespace Corvid
