/*
 * Stands between a cache of pages and the list view that shows it. Begin joins the cache to a
 * binder, which passes delivered items on by index; the view asks for items through
 * CellNeedsUpdate, and UpdateCellData serves them from the cache. Requests that got no answer wait
 * in unanswered until a page is stored. A stored page first sets the view's count, then answers
 * these requests, and only then is announced by DataUpdated. Destroy lets go of the cache, so
 * calls that need it must come before.
 */
#include "app/ui/lists/paged/PagesControllerBase.h"

#include "app/core/log/AppLog.h"
#include "app/ui/lists/paged/BasePagedScroll.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "engine/base/text/Format.h"

namespace Corvid {
PagesControllerBase::PagedRequest::PagedRequest(int pageCount) : PageCount(std::max(pageCount, 0)) {
  if (pageCount >= 0) return;
  AppLog::LogWarning(
      Format("{0} initialized with invalid parameter PageCount={1}", "PagedRequest", pageCount));
}

std::shared_ptr<IPagedRequest> PagesControllerBase::PagedRequest::ShallowCopy() const {
  const auto copy = std::make_shared<PagedRequest>(PageCount);
  copy->Page = Page;
  return copy;
}

// This binder fills no cell itself: every item reaches the list view by its index.
class PagesControllerBase::Binder final : public BasePagedScroll {
 public:
  Ref<IPagedCellsHandler> CellsHandler;

 private:
  void Deliver(const Ref<ScrollCell>& /*cell*/, const std::any& model, int index) override {
    CellsHandler.Try(&IPagedCellsHandler::HandleCellDataUpdated, index, model);
  }
  void TakeBack(const Ref<ScrollCell>& /*cell*/, int /*index*/) override {}
};

PagesControllerBase::~PagesControllerBase() = default;

void PagesControllerBase::Begin(std::shared_ptr<PagedData> data, const Ref<IPagedCellsHandler>& handler) {
  pagedData = std::move(data);
  pagedData->IsCachingEnabled = false;
  pagedData->IsTotalCountMutable = true;
  if (!pagedScroll) pagedScroll = MakeOwned<Binder>();
  Listen(pagedScroll->DataUpdated, &PagesControllerBase::OnDataUpdated);
  pagedScroll->SetPagedData(pagedData);
  // Comes last, as SetPagedCellsHandler reads the cache and returns early while there is no
  // binder.
  SetPagedCellsHandler(handler, pagedData->GetRequestPageCount());
}

void PagesControllerBase::Destroy() {
  pagedScroll.reset();
  pagedData.reset();
  Listener::Destroy();
}

void PagesControllerBase::SetPagedCellsHandler(const Ref<IPagedCellsHandler>& handler, int itemsOnPage) {
  pageCount = itemsOnPage;
  if (handler == pagedCellsHandler || !pagedScroll) return;
  ofHandler.Clear();
  // The former view asked for these indices; if kept, they would be answered into the new one.
  unanswered.clear();
  pagedScroll->CellsHandler = pagedCellsHandler = handler;
  if (handler) ofHandler.Listen(handler->CellNeedsUpdate, this, &PagesControllerBase::UpdateCellData);
  pagedData->VisibleItemCount = GetMaxVisibleItemCount();
  pagedScroll->SetScrollView(handler ? handler->GetScrollView() : nullptr);
}

int PagesControllerBase::GetMaxVisibleItemCount() const {
  return pagedCellsHandler ? pagedCellsHandler->GetMaxVisibleItemCount() : 0;
}

std::optional<int> PagesControllerBase::GetTotalCount() const {
  const int total = pagedData->GetTotalDataCount();
  return total < 0 ? std::nullopt : std::optional(total);
}

// Never none: with 20 items here it answers 20 while the total is -1, and 50 once the total is 50.
// SetCount relies on this.
std::optional<int> PagesControllerBase::GetKnownCount() const {
  return GetTotalCount().value_or(pagedData->GetCurrentDataCount());
}

std::optional<double> PagesControllerBase::GetDataUpdateTimeOfItems(ItemRange items) const {
  return pagedData->GetDataUpdateTime(items);
}

Task<std::optional<int>> PagesControllerBase::FetchData(std::optional<ItemRange> visibleItemIndices,
                                                        std::stop_token token) {
  // Read anew before the pull, as the cache looks ahead by half of what a page holds beyond the
  // visible items: 20 on a page and 8 visible make 6.
  pagedData->VisibleItemCount = GetMaxVisibleItemCount();
  try {
    co_return co_await pagedData->RefreshData(visibleItemIndices, token);
  } catch (const std::exception&) {
    co_return std::nullopt;
  }
}

void PagesControllerBase::OnDataUpdated(bool success) {
  // The view or a listener may destroy this object midway, so self is tested before each further
  // step.
  const Ref<PagesControllerBase> self = this;
  if (success) SetCount();
  if (self && success) AnswerOpenRequests();
  if (self) DataUpdated.Raise(success);
}

// Only a view of fixed cells needs the count: a recycling one grows by asking.
void PagesControllerBase::SetCount() {
  if (!pagedCellsHandler) return;
  if (const auto view = pagedCellsHandler->GetScrollView().As<AutoScrollView>())
    view->Init(*GetKnownCount(), {}, true);
}

Task<> PagesControllerBase::UpdateCellData(int index, std::stop_token token) {
  const PagedData::Served served = co_await pagedData->Serve(index, token);
  // The wait may outlast this object or the cell's interest, so no member is touched before this
  // test.
  if (IsGone() || token.stop_requested()) co_return;
  if (!served.IsAnswered) unanswered[index] = token;
  if (served.Model.has_value())
    pagedCellsHandler.Try(&IPagedCellsHandler::HandleCellDataUpdated, index, served.Model);
}

void PagesControllerBase::AnswerOpenRequests() {
  const Ref<PagesControllerBase> self = this;
  // The map is emptied first because UpdateCellData may add to it during the loop. With 3 and 25
  // open and items 0 to 19 here, 3 is served and 25 goes back.
  for (const auto& [index, token] : std::exchange(unanswered, {})) {
    if (!self || token.stop_requested()) continue;
    if (pagedData->HasDataAtIndex(index))
      Forget(UpdateCellData(index, token));
    else
      unanswered.emplace(index, token);
  }
}
}  // namespace Corvid
