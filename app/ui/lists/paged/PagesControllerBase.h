// PagesControllerBase: what a list screen talks to. It holds the cache of the list, hands each item to the
// list view that asks for it, and leaves the total to the screen. PagesController knows the items' type.
#pragma once
#include "app/Corvid.h"
#include "app/ui/lists/paged/IPagedCellsHandler.h"
#include "app/ui/lists/paged/PagedData.h"
#include "engine/base/Owned.h"

namespace Corvid {
class BasePagedScroll;

class PagesControllerBase : public Listener {
 public:
  // The request that the source gets for each page.
  struct PagedRequest final : IPagedRequest {
    explicit PagedRequest(int pageCount);

    int Page = 1, PageCount;
    std::stop_token CancellationToken;

    int GetPage() const override { return Page; }
    void SetPage(int page) override { Page = page; }
    int GetPageCount() const override { return PageCount; }
    std::stop_token GetCancellationToken() const override { return CancellationToken; }
    void SetCancellationToken(std::stop_token token) override { CancellationToken = std::move(token); }
    std::shared_ptr<IPagedRequest> ShallowCopy() const override;
  };

  Engine::Event<bool> DataUpdated;  // a page has come, or else it failed

  bool HasFailedPages() const { return !pagedData->GetFailedPages().empty(); }
  // Pulls the failed pages once more. Cells that asked for their items in vain get them when they come.
  void Retry() { pagedData->RetryFailedPages(); }

  // Shows the same list in another list view, whose scroll view may be of the other kind.
  void SetPagedCellsHandler(const Ref<IPagedCellsHandler>& handler, int itemsOnPage);

  std::optional<int> GetTotalCount() const;
  void SetTotalCount(int count) { pagedData->SetTotalCount(count); }  // -1: not known
  std::optional<int> GetKnownCount() const;                           // the total, else how many are here

  // Pulls the pages around these items again. Answers how many items are here, none if it failed in any way.
  Task<std::optional<int>> FetchData(std::optional<ItemRange> visibleItemIndices, std::stop_token token = {});
  std::optional<double> GetDataUpdateTimeOfItems(ItemRange items) const;
  void ResetCache() { pagedData->ResetActualPages(); }
  void Clear() { pagedData->Clear(); }
  bool RemoveItemFromCache(int index) { return pagedData->RemoveItemFromCache(index); }
  bool RemoveItemsFromCache(std::vector<int> indices) {
    return pagedData->RemoveItemsFromCache(std::move(indices));
  }

  void Destroy() override;

 protected:
  ~PagesControllerBase() override;
  void Begin(std::shared_ptr<PagedData> data, const Ref<IPagedCellsHandler>& handler);

  std::shared_ptr<PagedData> pagedData = MakeOwned<PagedData>();
  int pageCount = 0;

 private:
  class Binder;

  int GetMaxVisibleItemCount() const;
  void OnDataUpdated(bool success);
  void SetCount();
  void AnswerOpenRequests();
  Task<> UpdateCellData(int index, std::stop_token token);

  std::shared_ptr<Binder> pagedScroll;
  Ref<IPagedCellsHandler> pagedCellsHandler;
  Subscriptions ofHandler;
  std::map<int, std::stop_token> unanswered;  // the items that its list view asked for, whose page failed
};
}  // namespace Corvid
