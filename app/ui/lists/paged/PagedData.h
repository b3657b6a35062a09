// PagedData: fills the cache of a list from the server. All who need a page share one pull of it, and the
// pages around what was asked for come ahead of time. Made by MakeOwned; its pulls end with it.
#pragma once
#include <set>

#include "app/Corvid.h"
#include "app/net/IPagedRequest.h"
#include "app/ui/lists/paged/BasePagedData.h"
#include "app/ui/lists/scroll/ItemRange.h"
#include "engine/base/Latest.h"

namespace Corvid {
class PagedData : public BasePagedData {
 public:
  struct Page {
    std::vector<std::any> Items;
    std::optional<int> Total;
  };
  // Answers nothing when the page can't be had. That isn't an empty page: the items that are here stay.
  using DataSource = std::function<Task<std::optional<Page>>(std::shared_ptr<IPagedRequest>)>;
  struct Served {
    std::any Model;           // empty when the list has none there
    bool IsAnswered = false;  // not when its page failed, or wasn't waited for
    std::exception_ptr Error;
  };

  // A server that keeps failing isn't asked ahead of need for so many seconds.
  static constexpr double PAUSE_AFTER_FAILURE = 5;

  // Without a source the list holds only what it is given.
  explicit PagedData(DataSource dataSource = {}, std::shared_ptr<IPagedRequest> request = {});

  Engine::Event<bool> DataUpdated;      // a page was stored, or else it failed
  Engine::Event<int, int> PageFetched;  // its number and size; after the total was set
  // A page may tell of the time before the user's latest deed. One that is shown already keeps its items.
  Engine::Event<> OldPageCame;

  // Empty for items without an id.
  // Such an item may be listed twice when the server's list has grown meanwhile.
  virtual std::string GetItemId(const std::any& /*item*/) const { return {}; }

  bool IsUsingLocalDataOnly() const { return !dataSource || !requestTemplate; }
  // Answers from the cache if it can, else once the item's page is there.
  Task<Served> Serve(int index, std::stop_token token = {});
  // Pulls the pages around these items again, or the first page if that is missing. All others become stale.
  // Answers how many items are here afterwards, none if it failed.
  Task<std::optional<int>> RefreshData(std::optional<ItemRange> items = {}, std::stop_token token = {});
  // When the oldest of the pages around these items came. None if one of these pages isn't current.
  std::optional<double> GetDataUpdateTime(std::optional<ItemRange> items) const;

  // The pages whose last pull failed. Asking for one of their items tries again, and so does looking ahead.
  const std::set<int>& GetFailedPages() const { return failedPages; }
  void RetryFailedPages();

  // Also gives up the pulls under way, as they asked for the former list.
  void Clear() override;
  void Destroy() override;

 protected:
  ~PagedData() override;

 private:
  struct Pulled {
    bool IsPulled = false, IsFullPage = false;
    std::exception_ptr Error;
  };
  class PagePullTaskInfo;

  int GetLookAhead() const { return (GetRequestPageCount() - VisibleItemCount) / 2; }
  bool EndsOnFullPage() const;
  std::pair<int, int> GetPageIndices(ItemRange items, bool fullPageLoaded) const;

  void CheckIfShouldAutoPullNextPage(int index, bool fullPageLoaded, const std::stop_token& token);
  void AttemptToAutoPullData(int index, const std::stop_token& token);
  Task<> LookAheadAfterPause(int index);
  bool IsPulling(int page) const;
  Task<Pulled> GetPageDataFromDataSource(int page, std::stop_token token);
  Task<> PullPage(int page, std::shared_ptr<PagePullTaskInfo> pull);
  bool ParseResponse(Page response, int page);
  void NoticeGrowth(const std::vector<std::any>& items, int page);
  int GetFirstIndex(int page) const;
  int PopulateModelData(std::vector<std::any> items, int page);
  void StopPulls();

  DataSource dataSource;
  std::shared_ptr<IPagedRequest> requestTemplate;
  std::map<int, std::shared_ptr<PagePullTaskInfo>> activePagePullAndParseTasks;
  std::set<int> failedPages;
  double pausedUntil = 0;  // in real time; set by a page that has failed twice running
  Latest lookingAheadLater;
};
}  // namespace Corvid
