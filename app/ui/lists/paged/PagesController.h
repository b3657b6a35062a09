// PagesController: the pages of a list screen, with the type of their items. Made by MakeOwned.
#pragma once
#include "app/Corvid.h"
#include "app/ui/lists/paged/PagedListData.h"
#include "app/ui/lists/paged/PagesControllerBase.h"

namespace Corvid {
template <class TData>
class PagesController : public PagesControllerBase {
 public:
  // Answers none for a page that failed. The source sets the total, by SetTotalCount, before it answers.
  using DataSource = std::function<Task<std::optional<std::vector<TData>>>(PagedRequest)>;

  // Call this before anything else.
  void Initialize(int itemsOnPage, DataSource dataSource, const Ref<IPagedCellsHandler>& handler) {
    Begin(MakeOwned<Data>(std::move(dataSource), PagedRequest(itemsOnPage)), handler);
  }

  std::optional<TData> TryGetCachedData(int index) const { return Typed().TryGetCachedData(index); }
  int Count(const std::function<bool(const TData&)>& predicate) const { return Typed().Count(predicate); }
  bool InsertItemsIntoCache(const std::map<int, TData>& items) { return Typed().InsertItemsIntoCache(items); }
  bool ReplaceItemInCache(int index, TData item) {
    return Typed().ReplaceItemInCache(index, std::move(item));
  }
  void SetCache(std::vector<TData> items) {
    Typed().SetCache(std::move(items), pagedData->GetRequestPageCount());
  }

 protected:
  ~PagesController() override = default;

 private:
  using Data = PagedListData<TData>;
  Data& Typed() const { return dynamic_cast<Data&>(*pagedData); }
};

// One class under the names of both scroll views: the list view tells which of them it has.
template <class TData>
using IPagesController = PagesController<TData>;
template <class TData>
using AutoScrollPagesController = PagesController<TData>;
template <class TData>
using RecycleScrollPagesController = PagesController<TData>;
}  // namespace Corvid
