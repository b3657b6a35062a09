/*
 * Drives a list on the screen between its Source, which makes the paged data and fills the cells,
 * and the data, which raises events as pages come. Open, SetSearch and Choose first store their
 * state and then call Reload, which makes new data, so its requests see the new values. Refresh
 * instead keeps the data and its rows and pulls the pages again. ShowMarks then picks the words to
 * show from hasPage, the count and the failed pages.
 */
#include "app/ui/lists/PagedList.h"

#include "app/ui/lists/paged/BasePagedScroll.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/lists/scroll/RecycleScrollView.h"
#include "app/ui/lists/widgets/PullRefreshPanel.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/widgets/Searchbar.h"
#include "app/ui/widgets/figures/RoosterItem.h"
#include "engine/base/Owned.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(PagedList, FIELD(scrollView), FIELD(recycleScrollView), FIELD(pageCount), FIELD(nothing),
          FIELD(nothingFound), FIELD(failure), FIELD(moreFailure), FIELD(refreshPanel), FIELD(refreshingMark),
          FIELD(searchbar), FIELD(sortButton), FIELD(sortName), FIELD(filterCount), METHOD(Retry),
          METHOD(ScrollToTop))

template <class Kind>
class PagedList::Binder final : public Kind {
 public:
  explicit Binder(const Ref<PagedList>& list) : list(list) {}

 private:
  // Where the server counted an item that it didn't send, the cell stays blank.
  void Deliver(const Ref<ScrollCell>& cell, const std::any& item, int index) override {
    if (!item.has_value()) return cell.As<LoadableScrollCell>().Try(&LoadableScrollCell::ShowLoading);
    if (list) list->source.Try(&Source::FillCell, cell, item, index);
  }
  void TakeBack(const Ref<ScrollCell>& cell, int index) override {
    if (list) list->source.Try(&Source::EmptyCell, cell, index);
  }

  Ref<PagedList> list;
};

void PagedList::OnCreated() {
  // The recycling view wins if both are set. The other methods make the same test, so they agree
  // with the kind of binder made here.
  if (recycleScrollView) {
    binder = MakeOwned<Binder<BasePagedRecycleScroll>>(this);
    binder->SetScrollView(recycleScrollView);
  } else if (Check(scrollView, "scrollView")) {
    binder = MakeOwned<Binder<BasePagedAutoScroll>>(this);
    binder->SetScrollView(scrollView);
  }
  if (refreshPanel) {
    Listen(refreshPanel->OnRefresh, &PagedList::OnPulled);
    Listen(refreshPanel->OnRefreshEnding, &PagedList::OnPulledAtEnd);
  }
  if (searchbar) Listen(searchbar->OnValueSet, &PagedList::SetSearch);
  if (sortButton) Listen(sortButton->Clicked, &PagedList::OpenSortFilter);
}

// A task may keep the destroyed list in memory, but its requests must end.
void PagedList::OnDestroyed() {
  refreshing.Forget();
  newerPage.Forget();
  binder.reset();
  data.reset();
}

void PagedList::Open(const Ref<Source>& from, ListChoices choicesOfMode) {
  // Reload needs the binder that OnCreated makes, and a screen may open its list from its own
  // OnCreated, before the list's has run.
  EnsureCreated();
  source = from;
  choices = std::move(choicesOfMode);
  ShowChoices();
  Reload();
}

int PagedList::GetCount() const {
  if (!data) return 0;
  // A negative total means that it isn't known: -1 with 30 items loaded gives 30, while a total of
  // 120 gives 120.
  return data->GetTotalDataCount() < 0 ? data->GetCurrentDataCount() : data->GetTotalDataCount();
}

// ---- Loading

void PagedList::Reload() {
  if (!source) return;
  // A refresh under way and an owed one belong to the old data, so they end before it is replaced.
  refreshing.Forget();
  newerPage.Forget();
  refreshingMark.Show(false);
  binder->SetPagedData({});
  ClearView();
  PagedRequest request;
  request.PageCount = pageCount;
  choices.AddTo(request);
  hasRefreshFailed = false;
  totalBeforeRefresh = -1;
  data = source->MakeData(request);
  // Data that already has its first page needs no fetch to count as loaded; otherwise
  // OnPageFetched sets this.
  hasPage = data->IsUsingLocalDataOnly() || data->IsOnCurrentPage(0);
  data->IsCachingEnabled = false;  // a page that a refresh has passed over is pulled when it is seen again
  // Listening comes before the data is bound and asked for its first page, so that an early event
  // isn't missed.
  Listen(data->PageFetched, &PagedList::OnPageFetched);
  Listen(data->DataUpdated, &PagedList::OnDataUpdated);
  Listen(data->OldPageCame, &PagedList::AskAgain);
  binder->SetPagedData(data);
  ShowMarks();
  ShowFirstPage();
}

void PagedList::ClearView() {
  recycleScrollView ? recycleScrollView->Clear() : scrollView->Clear();
}

// The list view asks for the first page, and shows blank shapes meanwhile.
void PagedList::ShowFirstPage() {
  if (recycleScrollView) {
    recycleScrollView->Init(true, true);
    return Forget(data->Serve(0));  // a hidden view asks for nothing
  }
  data->VisibleItemCount = scrollView->GetMaxVisibleItemCount();
  // If 8 cells fit and a page has 30, 8 blank shapes appear; if 50 fit, only 30 do.
  scrollView->Init(std::min(data->VisibleItemCount, pageCount));
}

void PagedList::OnPageFetched() {
  hasPage = true;
  ShowCount();
}

void PagedList::OnDataUpdated(bool success) {
  if (success) return;
  // Only when the first page fails are the blank shapes taken away. Rows that are already there
  // stay, with moreFailure over them.
  if (!hasPage && GetCount() == 0) ClearView();
  ShowMarks();
}

void PagedList::AskAgain() {
  if (!data->IsUsingLocalDataOnly()) newerPage.KeepFetching([this] { return Refresh(); });
}

Task<bool> PagedList::Refresh() {
  const bool hasFailed = data && !data->GetFailedPages().empty();  // the words for that stay meanwhile
  // Before a first page there are no rows to keep, so the list starts over, and the answer is
  // false because nobody waits for that load here. If the first page has failed, the data is
  // refreshed in place instead.
  if (!hasPage && !hasFailed) {
    Reload();
    co_return false;
  }
  const Latest::Run run = refreshing.Begin();
  const Ref<PagedData> refreshed = data.get();
  // A second refresh during the first finds -1 here and so keeps the total noted before, such as
  // 120.
  if (refreshed->GetTotalDataCount() >= 0) totalBeforeRefresh = refreshed->GetTotalDataCount();
  refreshed->SetTotalCount(-1);  // the list may have grown
  const Task<std::optional<int>> pulling = refreshed->RefreshData(GetVisibleItems(), run.Token());
  co_await Outcome{pulling};
  // After the wait a newer refresh or a Reload may have taken over. The mark and the saved total
  // are then theirs, so nothing may be changed before this check.
  if (!run.IsCurrent() || !refreshed) co_return false;
  refreshingMark.Show(false);
  // It counts as failed both when the task has no result to look at and when its result is an
  // empty optional.
  hasRefreshFailed = !pulling.Peek() || !*pulling.Peek();
  const int total = std::exchange(totalBeforeRefresh, -1);
  // The old total goes back only if no page has brought a new one meanwhile.
  if (hasRefreshFailed && refreshed->GetTotalDataCount() < 0) refreshed->SetTotalCount(total);
  ShowMarks();
  if (!hasRefreshFailed) binder->RefillCells();
  co_return !hasRefreshFailed;
}

void PagedList::OnPulled() {
  refreshingMark.Show();
  Forget(Refresh());
}

// After a pull at the list's end the panel rests there until it is reset.
Task<> PagedList::OnPulledAtEnd() {
  refreshingMark.Show();
  co_await Outcome{Refresh()};
  refreshPanel->Reset();
}

void PagedList::Retry() {
  if (!hasPage) return Reload();
  // A failed refresh is repeated as a whole, while failed pages are left to the binder. The flag
  // is cleared first, as Refresh sets it anew when it ends.
  if (std::exchange(hasRefreshFailed, false)) Forget(Refresh());
  binder->Retry();
  ShowMarks();
}

void PagedList::ScrollToTop() {
  recycleScrollView ? recycleScrollView->Init(true, true) : scrollView->ScrollToTop();
}

// ---- Showing

ItemRange PagedList::GetVisibleItems() const {
  const auto places =
      recycleScrollView ? recycleScrollView->GetVisibleItemIndices() : scrollView->GetVisibleItemIndices();
  return places.value_or(ItemRange{});
}

void PagedList::ShowCount() {
  const int count = GetCount();
  const ItemRange shown = GetVisibleItems();
  // With rows 20 to 30 in view, a count of 15 leaves none of them, so the view starts again at the
  // top. A count of 25 leaves some, so they are refreshed in place, and with 120 there may be room
  // for more cells.
  if (!recycleScrollView)
    scrollView->Init(count, {}, true);
  else if (count <= shown.First)
    recycleScrollView->Init(true, true);
  else if (count < shown.Last)
    recycleScrollView->Refresh();
  else
    recycleScrollView->CheckIfCanAddCell();
  ShowMarks();
  CountChanged.Raise(count);
}

// At most one of the four marks shows, and none while the first page is still on its way.
void PagedList::ShowMarks() {
  const bool hasFailed = !data->GetFailedPages().empty(), isEmpty = GetCount() == 0;
  // Without a nothingFound object a narrowed list that is empty shows the plain "nothing" instead.
  const bool isNarrowed = nothingFound && (!search.empty() || !choices.GetFilterKeys().empty());
  const bool hasNothing = hasPage && isEmpty && !hasFailed;
  nothing.Show(hasNothing && !isNarrowed);
  nothingFound.Show(hasNothing && isNarrowed);
  failure.Show(hasFailed && isEmpty);
  moreFailure.Show(hasFailed && !isEmpty);
}

// ---- Search, sort and filter

void PagedList::SetSearch(std::string text) {
  if (text == search) return;
  search = std::move(text);
  Reload();
  Searched.Raise();
}

void PagedList::OpenSortFilter() {
  if (choices.IsEmpty()) return;
  // The popup can outlast the list, so the callback holds a Ref and not a bare pointer. Closing it
  // with the same choices doesn't reload.
  const auto accept = [self = Ref<PagedList>(this)](const SortFilterData& chosen, bool unchanged) {
    if (!unchanged) self.Try(&PagedList::Choose, chosen);
  };
  PopupManager::Instance()->InstantiateSortFilterPopup(choices.MakeSortFilterData(), accept, {});
}

void PagedList::Choose(const SortFilterData& chosen) {
  choices.Choose(chosen);
  ShowChoices();
  Reload();
  Sorted.Raise();
}

void PagedList::ShowChoices() {
  if (const ListSort* sort = choices.GetSort(); sort && sortName) sortName->SetTerm(sort->Term);
  if (filterCount) filterCount->SetRoosterCount(int(choices.GetFilterKeys().size()));
}

// ---- Edits

std::optional<int> PagedList::FindIndex(const Matcher& matches) const {
  if (!data) return {};
  for (const auto& [index, item] : data->GetModels())
    if (matches(item)) return index;
  return {};
}

bool PagedList::Replace(const Matcher& matches, std::any item) {
  const std::optional<int> index = FindIndex(matches);
  if (!index || !data->Replace(*index, std::move(item))) return false;
  // The range includes both ends, so this refills a single cell.
  binder->RefillCells(ItemRange{*index, *index});
  return true;
}

bool PagedList::Remove(const Matcher& matches) {
  const std::optional<int> index = FindIndex(matches);
  if (!index || !data->RemoveItemFromCache(*index)) return false;
  // If a refresh under way fails, its saved total is put back, so it has to lose the removed item
  // too: 120 becomes 119.
  if (totalBeforeRefresh > 0) --totalBeforeRefresh;
  GetObject()->Repurpose();
  ShowCount();
  // The items after the removed one move up a place, so the cells from there on need filling
  // again, while those before it keep theirs.
  binder->RefillCells(ItemRange{*index, GetCount()});
  return true;
}
}  // namespace Corvid
