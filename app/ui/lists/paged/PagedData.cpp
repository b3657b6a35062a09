#include "app/ui/lists/paged/PagedData.h"

#include <list>

#include "app/core/log/AppLog.h"
#include "app/net/OldAnswers.h"
#include "app/net/Owed.h"
#include "engine/base/OnExit.h"

namespace Corvid {
// All who want a page share one pull, which is given up when they all have given up.
class PagedData::PagePullTaskInfo {
 public:
  explicit PagePullTaskInfo(Object* owner) : Result(owner, Pulled{}) {}

  Completion<Pulled> Result;
  std::stop_source Stop;

  bool IsActive() const { return Result.IsOpen() && !Stop.stop_requested(); }
  void AddWaiter(const std::stop_token& token) {
    ++waiters;
    if (token.stop_possible()) callbacks.emplace_back(token, GiveUp{this});
  }

 private:
  struct GiveUp {
    PagePullTaskInfo* pull;
    void operator()() const {
      std::stop_source stop = pull->Stop;  // stopping may end the pull, and this callback with it
      if (--pull->waiters == 0) stop.request_stop();
    }
  };
  int waiters = 0;
  std::list<std::stop_callback<GiveUp>> callbacks;
};

PagedData::PagedData(DataSource dataSource, std::shared_ptr<IPagedRequest> request)
    : BasePagedData(request ? request->GetPageCount() : 0),
      dataSource(std::move(dataSource)),
      requestTemplate(std::move(request)) {}

PagedData::~PagedData() = default;

void PagedData::Clear() {
  BasePagedData::Clear();
  failedPages.clear();
  StopPulls();
}

void PagedData::Destroy() {
  dataSource = {};
  StopPulls();
  BasePagedData::Destroy();
}

void PagedData::StopPulls() {
  lookingAheadLater.Forget();
  for (const auto& [page, pull] : std::exchange(activePagePullAndParseTasks, {})) {
    pull->Stop.request_stop();
    pull->Result.Complete(Pulled{});
  }
}

// ---- Serving

bool PagedData::EndsOnFullPage() const {
  return GetRequestPageCount() < 1 || (GetCurrentDataCount() - leadingCount) % GetRequestPageCount() == 0;
}

Task<PagedData::Served> PagedData::Serve(int index, std::stop_token token) {
  if (!IsIndexWithinDataBounds(index)) co_return Served{.IsAnswered = true};
  // A short page would have fixed the total, so a list without one that ends unevenly was edited.
  bool fullPageLoaded = EndsOnFullPage() || (GetTotalDataCount() < 0 && !IsTotalCountMutable);
  if (!HasDataAtIndex(index) && !IsUsingLocalDataOnly()) {
    const Pulled pulled = co_await GetPageDataFromDataSource(GetPageNumberContainingIndex(index), token);
    if (!pulled.IsPulled || token.stop_requested()) co_return Served{.Error = pulled.Error};
    fullPageLoaded = pulled.IsFullPage;
  }
  Served served{.IsAnswered = true};
  if (const auto found = models.find(index); found != models.end()) served.Model = found->second;
  CheckIfShouldAutoPullNextPage(index, fullPageLoaded, token);
  co_return served;
}

void PagedData::CheckIfShouldAutoPullNextPage(int index, bool fullPageLoaded, const std::stop_token& token) {
  if (IsUsingLocalDataOnly()) return;
  // Without looking ahead a list of unknown length would never get its next page.
  const int distance = GetLookAhead() == 0 ? 1 : GetLookAhead();
  if (fullPageLoaded) AttemptToAutoPullData(index + distance, token);
  AttemptToAutoPullData(index - distance, token);
}

void PagedData::AttemptToAutoPullData(int index, const std::stop_token& token) {
  index = std::max(index, 0);
  const int page = GetPageNumberContainingIndex(index);
  if (!IsIndexWithinDataBounds(index) || models.contains(index) || IsPulling(page)) return;
  if (failedPages.contains(page) && RealTime() < pausedUntil) return Forget(LookAheadAfterPause(index));
  Forget(GetPageDataFromDataSource(page, token));
}

// The user may have come to rest at the last item during the pause, where nothing else would ask for more.
Task<> PagedData::LookAheadAfterPause(int index) {
  const Latest::Run run = lookingAheadLater.Begin();
  co_await Delay(pausedUntil - RealTime(), Clock::Real, run.Token());
  if (run.IsCurrent()) AttemptToAutoPullData(index, {});
}

// ---- Pulling

bool PagedData::IsPulling(int page) const {
  const auto found = activePagePullAndParseTasks.find(page);
  return found != activePagePullAndParseTasks.end() && found->second->IsActive();
}

void PagedData::RetryFailedPages() {
  for (const int page : std::exchange(failedPages, {})) Forget(GetPageDataFromDataSource(page, {}));
}

Task<PagedData::Pulled> PagedData::GetPageDataFromDataSource(int page, std::stop_token token) {
  if (token.stop_requested() || IsUsingLocalDataOnly()) co_return Pulled{};
  const bool isNew = !IsPulling(page);
  if (isNew) activePagePullAndParseTasks[page] = std::make_shared<PagePullTaskInfo>(this);
  const std::shared_ptr<PagePullTaskInfo> pull = activePagePullAndParseTasks[page];
  pull->AddWaiter(token);
  if (isNew) Forget(PullPage(page, pull));
  co_return co_await pull->Result.Answer();
}

Task<> PagedData::PullPage(int page, std::shared_ptr<PagePullTaskInfo> pull) {
  const std::shared_ptr<IPagedRequest> request = requestTemplate->ShallowCopy();
  request->SetPage(page);
  request->SetCancellationToken(pull->Stop.get_token());
  std::optional<Page> response;
  Pulled pulled;
  const OldAnswers old;
  const bool isShown = actualPagesUpdateTime.contains(page);
  bool hasSource = true;  // until the screen that it belongs to is closed
  try {
    const auto source = dataSource(request);
    response = co_await source.Or(std::nullopt);
    hasSource = source.Core()->GetState() != TaskCore::State::Ended;
  } catch (const std::exception&) {
    pulled.Error = std::current_exception();
  }
  std::erase_if(activePagePullAndParseTasks, [&](const auto& entry) { return entry.second == pull; });

  // Those who wait are answered even when a listener throws.
  const OnExit answer([&] { pull->Result.Complete(pulled); });
  if (pull->Stop.stop_requested()) {
    pulled = {};
  } else if (isShown && old.HaveCome()) {
    OldPageCame.Raise();
  } else if (response) {
    failedPages.erase(page);
    pulled.IsPulled = true;
    pulled.IsFullPage = ParseResponse(std::move(*response), page);
    if (old.HaveCome()) OldPageCame.Raise();
  } else if (!isShown || !Owed::IsSilent()) {
    if (hasSource) AppLog::LogError("Null result received when pulling page!");
    if (!failedPages.insert(page).second) pausedUntil = RealTime() + PAUSE_AFTER_FAILURE;
    DataUpdated.Raise(false);
  }
}

// True for a full page, behind which there may be more.
bool PagedData::ParseResponse(Page response, int page) {
  // Some servers answer all items, whichever page is asked for. One that pages does so at most with its
  // first.
  comesWhole = response.Total == int(response.Items.size());
  if (comesWhole) page = 1;
  const int end = PopulateModelData(std::move(response.Items), page);
  const bool isFull = end >= GetFirstIndex(page + 1);
  // An empty page far beyond the last doesn't tell where the list ends.
  const bool showsEnd = !isFull && GetCurrentDataCount() == end;
  DataUpdated.Raise(true);
  if (response.Total)
    SetTotalCount(std::min(*response.Total, INT_MAX - leadingCount) + leadingCount - newerCount);
  else if (showsEnd && !IsTotalCountMutable)
    SetTotalCount(end);
  PageFetched.Raise(page, GetRequestPageCount());
  return isFull;
}

int PagedData::GetFirstIndex(int page) const {
  return leadingCount + GetRequestPageCount() * (page - 1) - newerCount;
}

// A page that begins with the end of the one before tells that there are newer items at the top. They come
// with the first page; until then all items keep their places, and none stands twice.
void PagedData::NoticeGrowth(const std::vector<std::any>& items, int page) {
  if (page == 1) return Shift(leadingCount, std::exchange(newerCount, 0));
  const int begin = GetFirstIndex(page);
  const auto former = models.find(begin - 1);
  if (former == models.end() || begin <= leadingCount) return;
  const auto isSame = [this](const std::any& one, const std::any& other) {
    const std::string id = GetItemId(one);
    return !id.empty() && id == GetItemId(other);
  };
  const auto repeated =
      std::ranges::find_if(items, [&](const std::any& item) { return isSame(item, former->second); });
  if (repeated != items.end()) newerCount += int(repeated - items.begin()) + 1;
}

// The answer is the index behind the page's last item.
int PagedData::PopulateModelData(std::vector<std::any> items, int page) {
  actualPagesUpdateTime[page] = RealTime();
  NoticeGrowth(items, page);
  int next = GetFirstIndex(page);
  for (std::any& item : items) Store(next++, std::move(item));
  if (comesWhole || int(items.size()) < GetRequestPageCount())
    models.erase(models.lower_bound(next), models.end());
  return next;
}

// ---- Refreshing

std::pair<int, int> PagedData::GetPageIndices(ItemRange items, bool fullPageLoaded) const {
  const int distance = std::max(GetLookAhead(), 0);
  return {GetPageNumberContainingIndex(std::max(items.First - distance, 0)),
          GetPageNumberContainingIndex(std::max(items.Last + (fullPageLoaded ? distance : 0), 0))};
}

Task<std::optional<int>> PagedData::RefreshData(std::optional<ItemRange> items, std::stop_token token) {
  if (IsUsingLocalDataOnly()) co_return std::nullopt;
  if (!items) {
    const Served first = co_await Serve(0, token);
    if (first.Error) std::rethrow_exception(first.Error);
    co_return first.IsAnswered && !token.stop_requested() ? std::optional(GetCurrentDataCount())
                                                          : std::nullopt;
  }
  const auto [firstPage, lastPage] = GetPageIndices(*items, EndsOnFullPage());
  std::vector<Task<Pulled>> pulls;
  for (int page = firstPage; page <= lastPage; ++page)
    pulls.push_back(GetPageDataFromDataSource(page, token));
  co_await AllOf(Each(pulls));
  for (const Task<Pulled>& pull : pulls) {
    if (pull.Peek()->Error) std::rethrow_exception(pull.Peek()->Error);
    if (!pull.Peek()->IsPulled || token.stop_requested()) co_return std::nullopt;
  }
  ResetActualPages();
  for (int page = firstPage; page <= lastPage; ++page) actualPagesUpdateTime[page] = RealTime();
  co_return GetCurrentDataCount();
}

std::optional<double> PagedData::GetDataUpdateTime(std::optional<ItemRange> items) const {
  if (!items) return {};
  std::optional<double> oldest;
  const auto [firstPage, lastPage] = GetPageIndices(*items, true);
  for (int page = firstPage; page <= lastPage; ++page) {
    const auto stamp = actualPagesUpdateTime.find(page);
    if (stamp == actualPagesUpdateTime.end()) return {};
    oldest = std::min(stamp->second, oldest.value_or(stamp->second));
  }
  return oldest;
}
}  // namespace Corvid
