// PooledScrollViewBase, PagedScrollViewBase and their recycling kin: the bases of the features' list views.
//
//   class PrizesView : public PooledScrollViewBase<PrizeView> { … };
//   COMPONENT(PrizesView, BASE(BaseAutoPooledScrollView))
#pragma once
#include "app/Corvid.h"
#include "app/ui/lists/paged/IPagedCellsHandler.h"
#include "app/ui/lists/views/BasePooledScrollView.h"
#include "engine/base/Latest.h"

namespace Corvid {
template <class TView, class Kind = BaseAutoPooledScrollView>
class PooledScrollViewBase : public Kind {
 protected:
  // The view is absent for a cell that has none.
  virtual void OnViewAdded(const Ref<TView>& view, int index) = 0;
  virtual void OnViewRemoved(const Ref<TView>& view, int index) = 0;
  // Called by every Show, for each view that is shown.
  virtual void OnViewUpdated(const Ref<TView>& view, int index) = 0;

  Ref<TView> FindView(int index) const {
    const Ref<ScrollCell> cell = this->FindCell(index);
    return cell ? cell->Find<TView>() : nullptr;
  }

 private:
  void OnCellShown(const Ref<ScrollCell>& cell, int index) final { OnViewAdded(cell->Find<TView>(), index); }
  void OnCellLeft(const Ref<ScrollCell>& cell, int index) final { OnViewRemoved(cell->Find<TView>(), index); }
  void OnCellUpdated(const Ref<ScrollCell>& cell, int index) final {
    if (const Ref<TView> view = cell->Find<TView>()) OnViewUpdated(view, index);
  }
};

// A list view that gets its items from a PagesController with the same TData.
template <class TView, class TData, class Kind = BaseAutoPooledScrollView>
class PagedScrollViewBase : public PooledScrollViewBase<TView, Kind>, public IPagedCellsHandler {
 public:
  Ref<IBaseScrollView> GetScrollView() final {
    this->EnsureCreated();
    return this->GetUntypedScrollView();
  }
  int GetMaxVisibleItemCount() const final { return this->CountVisiblePlaces(); }
  void HandleCellDataUpdated(int index, const std::any& data) final {
    if (const Ref<TView> view = this->FindView(index))
      OnViewDataUpdated(view, index, data.has_value() ? std::any_cast<TData>(data) : TData{});
  }

 protected:
  virtual void OnViewDataUpdated(const Ref<TView>& view, int index, const TData& data) = 0;
  void OnViewAdded(const Ref<TView>& /*view*/, int index) override { CancelUpdateDataTokenFor(index); }
  void OnViewRemoved(const Ref<TView>& /*view*/, int index) override { CancelUpdateDataTokenFor(index); }
  void OnViewUpdated(const Ref<TView>& /*view*/, int index) override { EmitCellUpdated(index); }

  void EmitCellUpdated(int index) {
    CellNeedsUpdate.Raise(index, cancellationTokenSources.Begin(index).Token());
  }
  void CancelUpdateDataTokenFor(int index) { cancellationTokenSources.Forget(index); }

 private:
  LatestBy<int> cancellationTokenSources;
};

template <class TView>
using RecyclePooledScrollViewBase = PooledScrollViewBase<TView, BaseRecyclePooledScrollView>;
template <class TView, class TData>
using RecyclePagedScrollViewBase = PagedScrollViewBase<TView, TData, BaseRecyclePooledScrollView>;
}  // namespace Corvid
