// PagedRemovableCollectiblesView: a list of removable cards that come page by page.
// FilteredPagedRemovableCollectiblesView: one with a bar above it, to search and filter by.
#pragma once
#include "app/collectibles/removable/RemovableCollectiblesViewBase.h"
#include "app/ui/sorting/SortFilterView.h"

namespace Corvid {
// Joins a paged scroll view, whose data are shared card models, to the interface that the
// controller talks to. The cells are known only by IRemovableCollectibleView, so rows and tiles
// both fit.
class PagedRemovableCollectiblesView
    : public RemovableCollectiblesViewBase<
          PagedScrollViewBase<IRemovableCollectibleView, std::shared_ptr<CollectibleModel>>,
          IPagedRemovableCollectiblesView> {
 public:
  using RemovableCollectiblesViewBase::Show;
  void Show(int totalCount, const CollectibleCreationData& data) override;
  void Show(const CollectibleModels& models, const CollectibleCreationData& data) override;
  // The interface and the scroll view each have a ShowFailure, and this override connects the two.
  void ShowFailure() override { BasePooledScrollView::ShowFailure(); }

 private:
  // These three follow a cell from its entry into the list to its removal; they are private
  // because the scroll view calls them through its own virtual methods.
  void OnViewAdded(const Ref<Cell>& cell, int index) override;
  void OnViewDataUpdated(const Ref<Cell>& cell, int index, const Model& model) override;
  void OnViewRemoved(const Ref<Cell>& cell, int index) override;
};

class IFilteredPagedRemovableCollectiblesView : public ISortFilterView {
 public:
  virtual void SetRepositionOnDirtyEnabled(bool enabled) = 0;

 protected:
  // Protected, so that nobody can delete the list through this interface.
  ~IFilteredPagedRemovableCollectiblesView() = default;
};

class FilteredPagedRemovableCollectiblesView final : public PagedRemovableCollectiblesView,
                                                     public IFilteredPagedRemovableCollectiblesView {
 public:
  void SetIsFiltered(bool filtered, int totalCount) override;
  void SetFilterName(const std::string& filterName) override;
  void ClearSearch() override;
  void SetRepositionOnDirtyEnabled(bool enabled) override;

 private:
  void OnSetUp() override;
  // The events raised here are the list's own, inherited through ISortFilterView, and not those of
  // the bar.
  void OnSortFilter() { SortFilterEvent.Raise(); }
  void OnSearch(const std::string& text) { SearchEvent.Raise(text); }

  Ref<SortFilterView> sortFilterView;
};
}  // namespace Corvid
