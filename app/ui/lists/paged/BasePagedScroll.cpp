/*
 * Runs one load per shown cell: it waits for the item, takes back what the cell held before and
 * delivers the new one. Removing the cell, or changing the view or the data, stops its load, and a
 * page that comes lets the unfilled cells try again. The kinds at the end lay out their view for a
 * new total, or add a cell once its item is there.
 */
#include "app/ui/lists/paged/BasePagedScroll.h"

#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/lists/scroll/RecycleScrollView.h"
#include "app/ui/lists/scroll/SnapScrollView.h"

namespace Corvid {
void BasePagedScroll::SetPagedData(std::shared_ptr<PagedData> value) {
  // This also drops the subscription made by FollowTotal, which has to be called again for the new
  // data.
  ofData.Clear();
  StopLoads();
  pagedData = std::move(value);
  // Only IsFilled is reset. HoldsItem stays, so that the old item is taken back when the new one
  // comes.
  for (Shown& entry : shown) entry.IsFilled = false;
  if (!pagedData) return;
  ofData.Listen(pagedData->DataUpdated, this, &BasePagedScroll::OnDataUpdated);
  LoadWaiting(false);
}

void BasePagedScroll::SetScrollView(const Ref<IBaseScrollView>& view) {
  if (view == scrollView) return;
  ofView.Clear();
  // Loads have to stop before the entries go, because a load that resumes unstopped expects to
  // find its entry.
  StopLoads();
  shown.clear();
  scrollView = view;
  if (!view) return;
  if (pagedData) ofData.Listen(pagedData->DataUpdated, this, &BasePagedScroll::OnDataUpdated);
  ofView.Listen(view->CellAdded, this, &BasePagedScroll::OnCellAdded);
  ofView.Listen(view->CellRemoved, this, &BasePagedScroll::OnCellRemoved);
  OnBound();
}

void BasePagedScroll::RemoveListeners() {
  SetScrollView({});
  ofData.Clear();
}

void BasePagedScroll::Destroy() {
  RemoveListeners();
  pagedData.reset();
  Listener::Destroy();
}

void BasePagedScroll::SetTotalDataCount(int count) {
  if (pagedData) pagedData->SetTotalCount(count);
}

void BasePagedScroll::FollowTotal() {
  ofData.Listen(pagedData->TotalCountSet, this, &BasePagedScroll::HandleTotalCountSet);
}

Task<int> BasePagedScroll::LoadFirstPage() {
  // Data must be set before this call. They may be gone after the wait, so the reference is tested
  // again before the total is read.
  const Ref<PagedData> asked = pagedData.get();
  const PagedData::Served first = co_await asked->Serve(0);
  if (first.Error) std::rethrow_exception(first.Error);
  co_return asked ? asked->GetTotalDataCount() : -1;
}

void BasePagedScroll::Retry() {
  if (pagedData) pagedData->RetryFailedPages();
}

void BasePagedScroll::RefillCells(std::optional<ItemRange> items) {
  for (Shown& entry : shown)
    if (!items || (entry.Index >= items->First && entry.Index <= items->Last)) entry.IsFilled = false;
  LoadWaiting(true);
}

void BasePagedScroll::OnDataUpdated(bool success) {
  // A listener may destroy this object, so it is tested before the cells are touched.
  const Ref<BasePagedScroll> self = this;
  DataUpdated.Raise(success);
  if (self && success) LoadWaiting(true);
}

// ---- Cells

BasePagedScroll::Shown* BasePagedScroll::FindShown(const Ref<ScrollCell>& cell) {
  // The pointer goes into the vector and holds only until a cell is added or removed.
  const auto found = std::ranges::find(shown, cell, &Shown::Cell);
  return found == shown.end() ? nullptr : &*found;
}

void BasePagedScroll::OnCellAdded(const Ref<ScrollCell>& cell, int index) {
  // The entry has to exist before the load starts, which writes its stop source there.
  shown.push_back({cell, index});
  if (pagedData) Forget(Load(cell, index));
}

void BasePagedScroll::OnCellRemoved(const Ref<ScrollCell>& cell, int index) {
  const Shown* entry = FindShown(cell);
  // The copy outlives the erased entry and shares its stop state, so the load can still be stopped
  // through it.
  std::optional<std::stop_source> loading = entry ? entry->Loading : std::nullopt;
  std::erase_if(shown, [&cell](const Shown& other) { return other.Cell == cell; });
  if (loading) loading->request_stop();
  TakeBack(cell, index);
}

// Filling one cell may move the others, so each is looked up again.
void BasePagedScroll::LoadWaiting(bool pulls) {
  const Ref<BasePagedScroll> self = this;
  // Walks a copy, as a load that finishes at once may change the list.
  for (const Shown& before : std::vector(shown)) {
    if (!self || !pagedData) return;
    const Shown* entry = FindShown(before.Cell);
    if (!entry || entry->IsFilled || entry->Loading) continue;
    // Without pulls, a cell whose item isn't cached stays as it is and no page is fetched for it.
    if (pulls || pagedData->HasDataAtIndex(entry->Index)) Forget(Load(entry->Cell, entry->Index));
  }
}

void BasePagedScroll::StopLoads() {
  std::vector<std::stop_source> loads;
  for (Shown& entry : shown)
    if (auto loading = std::exchange(entry.Loading, std::nullopt)) loads.push_back(*loading);
  // Stopping may run other code, so it begins only after the walk over the entries is done.
  for (std::stop_source& load : loads) load.request_stop();
}

Task<> BasePagedScroll::Load(Ref<ScrollCell> cell, int index) {
  const std::stop_source loading;
  FindShown(cell)->Loading = loading;
  if (!pagedData->HasDataAtIndex(index)) cell.As<LoadableScrollCell>().Try(&LoadableScrollCell::ShowLoading);
  const PagedData::Served served = co_await pagedData->Serve(index, loading.get_token());
  // This test comes before the entry is looked up, since a stopped load may have lost it. An
  // unstopped one still has it, because whatever removes an entry also stops its load.
  if (loading.stop_requested() || !cell) co_return;
  Shown& entry = *FindShown(cell);
  entry.Loading.reset();
  // IsFilled stays false here, so the next page that comes makes the cell try again.
  if (!served.IsAnswered) co_return;
  entry.IsFilled = true;
  // The first fill finds false and takes nothing back; each later one returns the former item
  // before the new one is delivered.
  if (std::exchange(entry.HoldsItem, true)) TakeBack(cell, index);
  cell.As<LoadableScrollCell>().Try(&LoadableScrollCell::HideLoading);
  // An item that was counted but not sent has no id to stand for, yet the empty model is still
  // delivered.
  if (served.Model.has_value()) cell->GetObject()->StandFor(pagedData->GetItemId(served.Model));
  Deliver(cell, served.Model, index);
}

// ---- The three kinds

void BasePagedAutoScroll::HandleTotalCountSet(int count) {
  const Ref<AutoScrollView> view = scrollView.As<AutoScrollView>();
  if (!view) return;
  view->Clear();
  view->Init(count);
}

void BasePagedSnapScroll::HandleTotalCountSet(int count) {
  const Ref<SnapScrollView> view = scrollView.As<SnapScrollView>();
  if (!view) return;
  view->Clear();
  view->Init(count, 0, true);
}

void BasePagedRecycleScroll::OnBound() {
  ofView.Listen(scrollView.As<RecycleScrollView>()->CanAddCell, this, &BasePagedRecycleScroll::OnCanAddCell);
}

void BasePagedRecycleScroll::Retry() {
  BasePagedScroll::Retry();
  // Fetching the pages again adds no cells by itself, so the view is made to repeat its requests.
  scrollView.As<RecycleScrollView>().Try(&RecycleScrollView::CheckIfCanAddCell);
}

void BasePagedRecycleScroll::OnDataUpdated(bool success) {
  // Noted before the event goes out, so that a request made by a listener already meets the pause.
  if (!success) failedAt = RealTime();
  BasePagedScroll::OnDataUpdated(success);
}

void BasePagedRecycleScroll::OnCanAddCell(int index) {
  // The view asks for cells in every frame in which it moves, so a server that fails is left alone for a
  // while.
  const Ref<RecycleScrollView> view = scrollView.As<RecycleScrollView>();
  if (!addCells || !pagedData || !pagedData->IsIndexWithinDataBounds(index)) return;
  if (pagedData->HasDataAtIndex(index)) return view->AddCell(index);
  // Its page came without this item, so asking again is pointless until that page is no longer
  // current.
  if (index == missing && pagedData->IsOnCurrentPage(index)) return;
  const bool hasFailed = pagedData->GetFailedPages().contains(pagedData->GetPageNumberContainingIndex(index));
  if (hasFailed && RealTime() < failedAt + PagedData::PAUSE_AFTER_FAILURE) return;
  // The view may repeat a request while the item is on its way; the set lets only the first one
  // start a load.
  if (awaited.insert(index).second) Forget(AddWhenLoaded(view, index));
}

Task<> BasePagedRecycleScroll::AddWhenLoaded(Ref<RecycleScrollView> view, int index) {
  view->ShowLoading();
  const PagedData::Served served = co_await pagedData->Serve(index);
  // Removed before the view is tested, so that the item can be requested again even if this view
  // is gone.
  awaited.erase(index);
  if (served.IsAnswered && !served.Model.has_value()) missing = index;
  if (!view) co_return;
  // Other items may still be on their way, and the last one to come hides the sign.
  if (awaited.empty()) view->HideLoading();
  // The view may have scrolled on by now, or show another list, so it asks again for what it needs.
  const bool wasGivenUp = !served.IsAnswered;
  // A missing item doesn't make the view ask again, but a pull that was given up or failed does.
  if (served.Model.has_value() || wasGivenUp) view->CheckIfCanAddCell();
}
}  // namespace Corvid
