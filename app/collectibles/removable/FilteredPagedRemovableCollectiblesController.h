// FilteredPagedRemovableCollectiblesController: a list of removable cards with a search field and a choice of
// sorts and filters above it, which the server applies within the list. Its content is the template
// "collectibles/FilteredRemovableList".
#pragma once
#include "app/collectibles/removable/PagedRemovableCollectiblesController.h"

namespace Corvid {
// Declares a removable card list that adds a search, sorts and a filter to the paged one. It
// mostly overrides the base's hooks: for the query, the view's setup and reset, and the clicks.
class FilteredPagedRemovableCollectiblesView;

// Both bases have events called CollectibleClicked and RemoveCollectibleSelected. The using lines
// settle that these names mean the ones that carry search, sorts and filter; the plain ones are
// reached through the other base.
class FilteredPagedRemovableCollectiblesController final
    : public PagedRemovableCollectiblesController,
      public IFilteredPagedRemovableCollectiblesController {
 public:
  using IFilteredPagedRemovableCollectiblesController::CollectibleClicked;
  using IFilteredPagedRemovableCollectiblesController::RemoveCollectibleSelected;

  void ApplySortFilterData(const std::shared_ptr<SortFilterData>& data, const Sorts& newSorts,
                           const JsonMap& newFilter) override;
  void SetRepositionOnDirtyEnabled(bool enabled) override;
  const std::string& GetSearch() const { return search; }

 private:
  bool IsShowingOriginalItemsOrder() const override;
  Task<std::optional<PageOfCards>> GetCollectiblesAsync(CollectibleIdQuery query,
                                                        std::stop_token token) override;
  void InitView(const Ref<IPagedRemovableCollectiblesView>& shownView,
                const Ref<PullRefreshPanel>& panel) override;
  void ResetView() override;
  void UpdateView() override;
  // The view that takes over hasn't been given the filter's name yet.
  void OnViewModeSwitched() override { UpdateFilterView(); }
  void OnCollectibleClicked(const Model& collectible, int index) override;
  void OnRemoveCollectibleSelected(const Model& collectible, int index) override;

  Ref<FilteredPagedRemovableCollectiblesView> GetFilteredView() const;
  Task<bool> ApplyFilteringAsync();
  void UpdateFilterView();
  Task<> OnSearchEvent(std::string text);
  void OnSortFilterEvent();

  std::string search;
  Sorts sorts;
  JsonMap filter;
  // Gives the label its names and the popup its options; while it is null the sort and filter
  // button does nothing.
  std::shared_ptr<SortFilterData> sortFilterData;
  // Holds the listeners on the shown view's bar, until ResetView clears them.
  Subscriptions ofBar;
};
}  // namespace Corvid
