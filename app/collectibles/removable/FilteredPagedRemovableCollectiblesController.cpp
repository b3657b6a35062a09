/*
 * Narrows and sorts a paged list by a search text, sorts and a filter, which are kept here and
 * written into each query. A new search, or a call of ApplySortFilterData, changes them and runs
 * ApplyFilteringAsync, which loads the list again from its top. What the user picks in the sort
 * and filter popup isn't applied here: it goes out as SortFilterChangeSelected, and takes effect
 * when the caller passes the result to ApplySortFilterData.
 */
#include "app/collectibles/removable/FilteredPagedRemovableCollectiblesController.h"

#include "app/collectibles/removable/PagedRemovableCollectiblesView.h"
#include "app/core/text/TermLookup.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/sorting/SortFilterData.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(FilteredPagedRemovableCollectiblesController, BASE(PagedRemovableCollectiblesController))

bool FilteredPagedRemovableCollectiblesController::IsShowingOriginalItemsOrder() const {
  return search.empty() && sorts.empty() && filter.empty();
}

Task<std::optional<FilteredPagedRemovableCollectiblesController::PageOfCards>>
FilteredPagedRemovableCollectiblesController::GetCollectiblesAsync(CollectibleIdQuery query,
                                                                   std::stop_token token) {
  query.Search = search;
  query.Sorts = sorts;
  query.Filter = filter;
  // A search or filter alone leaves the cards in the caller's order. So with a search and no sorts
  // KeepOrder is true, although IsShowingOriginalItemsOrder is false.
  query.KeepOrder = sorts.empty();
  return PagedRemovableCollectiblesController::GetCollectiblesAsync(std::move(query), std::move(token));
}

// ---- Filtering

void FilteredPagedRemovableCollectiblesController::ApplySortFilterData(
    const std::shared_ptr<SortFilterData>& data, const Sorts& newSorts, const JsonMap& newFilter) {
  // The values are kept even when no list is shown yet; ApplyFilteringAsync then only updates the
  // label, and the first query carries them.
  EnsureCreated();
  sortFilterData = data;
  sorts = newSorts;
  filter = newFilter;
  Forget(ApplyFilteringAsync());
}

Task<bool> FilteredPagedRemovableCollectiblesController::ApplyFilteringAsync() {
  UpdateFilterView();
  if (!IsInitialized()) co_return false;
  view.Try(&IPagedRemovableCollectiblesView::ResetLastScrollPosition);
  const Ref<IPagedCellsHandler> cells = view.As<IPagedCellsHandler>();
  const int seen = cells ? cells->GetMaxVisibleItemCount() : 0;
  // The old scroll range means nothing in the new result, so the range starts over at the top:
  // with 12 cells in sight it is {0, 12}.
  cachedVisibleItemIndices = seen > 0 ? std::optional(ItemRange{0, seen}) : std::nullopt;
  co_return co_await RefreshCollectiblesDataAsync();
}

// Joins the active options, by label or else by name: one labelled "Rare" and one without a label
// named "fire" give "Rare, fire". Without such names a general term stands in, which depends on
// whether a filter is set.
void FilteredPagedRemovableCollectiblesController::UpdateFilterView() {
  std::string names;
  if (sortFilterData && !filter.empty())
    for (const FilterData& option : sortFilterData->GetFilters())
      if (option.Active)
        names += (names.empty() ? "" : ", ") + (option.Label.empty() ? option.Name : option.Label);
  if (names.empty()) names = TermLookup::Get(filter.empty() ? "Common/ALL" : "Common/Filter");
  GetFilteredView().Try(&FilteredPagedRemovableCollectiblesView::SetFilterName, names);
}

void FilteredPagedRemovableCollectiblesController::UpdateView() {
  PagedRemovableCollectiblesController::UpdateView();
  // Sorts don't count as filtering here, as they leave the number of cards the same.
  GetFilteredView().Try(&FilteredPagedRemovableCollectiblesView::SetIsFiltered,
                        !search.empty() || !filter.empty(), int(GetCollectibleIds().size()));
}

// A text that equals the present search does nothing. For a new text SearchChanged is raised at
// once; for a cleared one it waits until the filtering has ended, well or not.
Task<> FilteredPagedRemovableCollectiblesController::OnSearchEvent(std::string text) {
  static constexpr double SECONDS_WITHOUT_REPOSITION = 0.1;
  if (text == search) co_return;
  search = text;
  if (!text.empty()) {
    Forget(ApplyFilteringAsync());
  } else {
    // The search field folds in at this moment, which mustn't move the list.
    SetRepositionOnDirtyEnabled(false);
    const Task<bool> filtering = ApplyFilteringAsync();
    // Whichever comes first ends the pause, so a slow answer holds up repositioning for 0.1
    // seconds at most.
    co_await FirstOf({filtering, Delay(SECONDS_WITHOUT_REPOSITION)});
    SetRepositionOnDirtyEnabled(true);
    co_await filtering.Or(false);
  }
  // While this waited the user may have typed something else, which raises its own event.
  if (search == text) SearchChanged.Raise(search);
}

void FilteredPagedRemovableCollectiblesController::OnSortFilterEvent() {
  if (!sortFilterData) return;
  // The popup can outlast this list, so the Ref is checked when the answer comes. A choice left
  // unchanged raises nothing.
  const auto accept = [self = Ref<FilteredPagedRemovableCollectiblesController>(this)](
                          const SortFilterData& chosen, bool unchanged) {
    if (self && !unchanged) self->SortFilterChangeSelected.Raise(chosen);
  };
  PopupManager::Instance()->InstantiateSortFilterPopup(*sortFilterData, accept, {});
}

// ---- The view

Ref<FilteredPagedRemovableCollectiblesView> FilteredPagedRemovableCollectiblesController::GetFilteredView()
    const {
  return view.As<FilteredPagedRemovableCollectiblesView>();
}

void FilteredPagedRemovableCollectiblesController::InitView(
    const Ref<IPagedRemovableCollectiblesView>& shownView, const Ref<PullRefreshPanel>& panel) {
  // Goes first, because GetFilteredView reads the view that this call sets.
  PagedRemovableCollectiblesController::InitView(shownView, panel);
  const Ref<FilteredPagedRemovableCollectiblesView> bar = GetFilteredView();
  if (!bar) return;
  ofBar.Listen(bar->SortFilterEvent, this, &FilteredPagedRemovableCollectiblesController::OnSortFilterEvent);
  ofBar.Listen(bar->SearchEvent, this, &FilteredPagedRemovableCollectiblesController::OnSearchEvent);
}

void FilteredPagedRemovableCollectiblesController::ResetView() {
  // A search cleared a moment ago may have left this off, and its coroutine would switch it on
  // again only in whichever view is shown by then.
  SetRepositionOnDirtyEnabled(true);
  ofBar.Clear();
  PagedRemovableCollectiblesController::ResetView();
}

void FilteredPagedRemovableCollectiblesController::SetRepositionOnDirtyEnabled(bool enabled) {
  GetFilteredView().Try(&FilteredPagedRemovableCollectiblesView::SetRepositionOnDirtyEnabled, enabled);
}

void FilteredPagedRemovableCollectiblesController::OnCollectibleClicked(const Model& collectible, int index) {
  PagedRemovableCollectiblesController::OnCollectibleClicked(collectible, index);
  if (collectible) CollectibleClicked.Raise(collectible, index, search, sorts, filter);
}

void FilteredPagedRemovableCollectiblesController::OnRemoveCollectibleSelected(const Model& collectible,
                                                                               int index) {
  PagedRemovableCollectiblesController::OnRemoveCollectibleSelected(collectible, index);
  if (collectible) RemoveCollectibleSelected.Raise(collectible, index, search, sorts, filter);
}
}  // namespace Corvid
