/*
 * Fills the reused cells of a paged list and, in the filtered variant, joins it to a search and
 * filter bar. A cell shows that it is loading when it is added, shows its card once the model
 * arrives, and is disconnected and hidden when it leaves. The filtered list hands calls down to
 * the bar and raises the bar's events as its own, so its user deals with one object.
 */
#include "app/collectibles/removable/PagedRemovableCollectiblesView.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(PagedRemovableCollectiblesView, BASE(BaseAutoPooledScrollView))
COMPONENT(FilteredPagedRemovableCollectiblesView, FIELD(sortFilterView), BASE(PagedRemovableCollectiblesView))

void PagedRemovableCollectiblesView::Show(int totalCount, const CollectibleCreationData& data) {
  ShowKeepingPosition(totalCount, data);
}

// Only the number of models is used; the cells get their cards through OnViewDataUpdated.
void PagedRemovableCollectiblesView::Show(const CollectibleModels& models,
                                          const CollectibleCreationData& data) {
  Show(int(models.size()), data);
}

void PagedRemovableCollectiblesView::OnViewAdded(const Ref<Cell>& cell, int index) {
  RemovableCollectiblesViewBase::OnViewAdded(cell, index);
  // Paired with Leave in OnViewRemoved. A reused cell that kept its old handlers would report each
  // click twice.
  ListenTo(cell);
  cell->ShowLoading();
}

void PagedRemovableCollectiblesView::OnViewDataUpdated(const Ref<Cell>& cell, int /*index*/,
                                                       const Model& model) {
  // A null model puts the cell into its loading state, also if it showed a card before.
  if (model)
    ShowCard(cell, model);
  else
    cell->ShowLoading();
}

void PagedRemovableCollectiblesView::OnViewRemoved(const Ref<Cell>& cell, int index) {
  RemovableCollectiblesViewBase::OnViewRemoved(cell, index);
  Leave(cell);
}

// ---- With a bar above it

void FilteredPagedRemovableCollectiblesView::OnSetUp() {
  // Without a bar the list still works: nothing is listened to, and the calls passed to the bar
  // have no effect.
  if (!Check(sortFilterView, "sortFilterView")) return;
  Listen(sortFilterView->SortFilterEvent, &FilteredPagedRemovableCollectiblesView::OnSortFilter);
  Listen(sortFilterView->SearchEvent, &FilteredPagedRemovableCollectiblesView::OnSearch);
}

void FilteredPagedRemovableCollectiblesView::SetIsFiltered(bool filtered, int totalCount) {
  sortFilterView.Try(&SortFilterView::SetIsFiltered, filtered, totalCount);
}

void FilteredPagedRemovableCollectiblesView::SetFilterName(const std::string& filterName) {
  sortFilterView.Try(&SortFilterView::SetFilterName, filterName);
}

void FilteredPagedRemovableCollectiblesView::ClearSearch() {
  sortFilterView.Try(&SortFilterView::ClearSearch);
}

void FilteredPagedRemovableCollectiblesView::SetRepositionOnDirtyEnabled(bool enabled) {
  if (scrollView) scrollView->ForceRepositionOnDirty = enabled;
}
}  // namespace Corvid
