/*
 * Keeps the ids of a list of cards beside a paged cache of the cards themselves, and drives one
 * view from both. Show fills the cache with cards the caller has, while ShowAsync and the
 * refreshes fetch pages by the current ids. A change goes to the ids first and then to the cached
 * pages, and turns into a refresh when the pages can't follow. Overlapping work is sorted out by
 * loading, which tells a load whether it is still the current one, and by changes, which tells a
 * page request that its list is out of date. Begin creates pagesController, so a Show has to come
 * before the calls that use it unchecked.
 */
#include "app/collectibles/removable/PagedRemovableCollectiblesControllerBase.h"

#include "app/collectibles/binder/CollectibleCache.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/log/AppLog.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/lists/widgets/PullRefreshPanel.h"
#include "engine/base/Owned.h"

namespace Corvid {
// A task may keep the destroyed list in memory, but its requests must end.
void PagedRemovableCollectiblesControllerBase::OnDestroyed() {
  loading.Forget();
  // Code that resumes after a co_await tests IsGone() before it touches pagesController, because
  // it is null from here on.
  pagesController.reset();
}

// ---- Showing

void PagedRemovableCollectiblesControllerBase::Begin(std::vector<std::string> ids, const std::string& ownerId,
                                                     const CacheTag& tag,
                                                     const CollectibleCreationData& data) {
  EnsureCreated();
  // The controller of the pages is made once and reused by later shows. The page count and the
  // view are read only at this point, so both must be settled before the first Show.
  if (!pagesController) {
    pagesController = MakeOwned<IPagesController<Model>>();
    const auto fetch = [self = Ref<PagedRemovableCollectiblesControllerBase>(this)](
                           const PagesControllerBase::PagedRequest& request) {
      // self is tested at each request, and a list that is gone answers with a default task.
      return self ? self->UpdatePageCollectibleModelsAsync(request) : Task<Page>();
    };
    pagesController->Initialize(GetPageCount(), fetch, view.As<IPagedCellsHandler>());
  }
  initialized = true;
  // Page requests still under way compare this counter when they resume, and then ask again with
  // the ids set below.
  ++changes;
  collectibleIdList = std::move(ids);
  profileId = ownerId;
  cacheTag = tag;
  collectibleCreationData = data;
}

// Shows cards the caller already holds, without a request, if the list keeps the caller's order.
// Null cards are dropped first so that ids and cards match index for index: {a, null, b} gives two
// ids and a total of 2.
bool PagedRemovableCollectiblesControllerBase::Show(const CollectibleModels& collectibles,
                                                    const std::string& ownerId, const CacheTag& tag,
                                                    const CollectibleCreationData& data) {
  CollectibleModels cards;
  std::vector<std::string> ids;
  for (const Model& card : collectibles) {
    if (!card) continue;
    cards.push_back(card);
    ids.push_back(card->GetId());
  }
  // The server decides the order here, so the given cards can't be placed and only their ids are
  // used. The result is true before anything has loaded; a failure reaches the view alone.
  if (!IsShowingOriginalItemsOrder()) {
    Forget(ShowAsync(std::move(ids), ownerId, tag, data));
    return true;
  }
  // An earlier load must not finish later and show its result over these cards.
  loading.Forget();
  Begin(std::move(ids), ownerId, tag, data);
  // Begin has to come first, since Cache builds its key from the profile and the tag set there.
  for (const Model& card : cards) Cache(card);
  pagesController->Clear();
  cachedVisibleItemIndices.reset();
  pagesController->SetCache(std::move(cards));
  pagesController->SetTotalCount(int(collectibleIdList.size()));
  UpdateView();
  return true;
}

// Takes its arguments by value because the coroutine can go on after the caller's own objects are
// gone. The result is false when the load failed, was cancelled or gave way to a newer one.
Task<bool> PagedRemovableCollectiblesControllerBase::ShowAsync(std::vector<std::string> ids,
                                                               std::string ownerId, CacheTag tag,
                                                               CollectibleCreationData data,
                                                               std::stop_token token, bool refreshData) {
  const auto run = loading.Begin(std::move(token));
  Begin(std::move(ids), ownerId, tag, data);
  // Cards already on screen stay there while the new list loads; only a list not shown since the
  // last Hide turns to its loading state.
  if (!shown) ShowLoading();
  // HasPagesOfList goes by counts and not by ids, so a caller that passes refreshData = false
  // relies on the held pages being of these same ids.
  if (!refreshData && HasPagesOfList()) {
    UpdateView();
    co_return true;
  }
  pagesController->ResetCache();
  const bool isUpdated = co_await UpdateCollectiblesDataAsync(run.Token());
  // A load that was overtaken leaves the view to the newer one.
  if (!isUpdated && run.IsCurrent()) ShowFailure();
  co_return isUpdated;
}

// In another order than its own the list may have pages of fewer cards than it names: the server may have
// found fewer.
bool PagedRemovableCollectiblesControllerBase::HasPagesOfList() const {
  // With 40 ids and a total of 38, the pages are accepted in the server's order but loaded again
  // in the list's own order. Without a total there are no pages to reuse.
  const std::optional<int> total = pagesController->GetTotalCount();
  return total && (*total == int(collectibleIdList.size()) || !IsShowingOriginalItemsOrder());
}

// The flags are set even without a view, so that a later failure doesn't count as one of a waiting
// list. An unknown total is shown as 0.
void PagedRemovableCollectiblesControllerBase::UpdateView() {
  shown = true;
  isWaiting = false;
  if (!view) return;
  view->Show(pagesController->GetTotalCount().value_or(0), collectibleCreationData);
  view->SetEditing(isEditing, collectibleCreationData);
}

// Cards that are shown stay after a failure: only a list that still waits has nothing to show.
void PagedRemovableCollectiblesControllerBase::ShowFailure() {
  // The flag is cleared in the same step, so one wait reports at most one failure.
  if (std::exchange(isWaiting, false)) view.Try(&IPagedRemovableCollectiblesView::ShowFailure);
}

void PagedRemovableCollectiblesControllerBase::ShowLoading() {
  EnsureCreated();
  // The range is read before the view turns to loading, while the cards are still in place.
  // UpdateCollectiblesDataAsync then loads these items first.
  cachedVisibleItemIndices = view ? view->GetVisibleItemIndices() : std::nullopt;
  ShowViewLoading();
}

void PagedRemovableCollectiblesControllerBase::ShowViewLoading() {
  isWaiting = true;
  view.Try(&IPagedRemovableCollectiblesView::ShowLoading);
}

void PagedRemovableCollectiblesControllerBase::ShowRefreshing() {
  view.Try(&IPagedRemovableCollectiblesView::ShowRefreshing);
}

void PagedRemovableCollectiblesControllerBase::ResetLastScrollPosition() {
  view.Try(&IPagedRemovableCollectiblesView::ResetLastScrollPosition);
  if (!pagesController) return;
  pagesController->ResetCache();
  // In the list's own order -1 can't equal the number of ids, so HasPagesOfList is false and the
  // next ShowAsync loads again.
  pagesController->SetTotalCount(-1);
}

// Keeps pagesController and its pages for a later Show. A page request still under way may ask
// again with the empty id list and get an empty page; since initialized is false by then, that
// page doesn't overwrite the total.
void PagedRemovableCollectiblesControllerBase::Hide() {
  loading.Forget();
  view.Try(&IPagedRemovableCollectiblesView::Hide);
  ++changes;
  collectibleIdList.clear();
  collectibleCreationData = {};
  isWaiting = shown = initialized = false;
}

// ---- Loading

// A page that was asked for before the list changed belongs to another list, so it is asked for again.
Task<PagedRemovableCollectiblesControllerBase::Page>
PagedRemovableCollectiblesControllerBase::UpdatePageCollectibleModelsAsync(
    PagesControllerBase::PagedRequest request) {
  std::optional<PageOfCards> page;
  int changesBefore = 0;
  do {
    // Noted before each request: if changes is 4 here and a removal makes it 5 during the wait,
    // the answer is dropped and the same page is asked for again.
    changesBefore = changes;
    page = co_await GetCollectiblesAsync(
        {.Page = request.Page, .PageCount = request.PageCount, .KeepOrder = true}, request.CancellationToken);
  } while (changes != changesBefore && !IsGone() && !request.CancellationToken.stop_requested());
  if (!page || IsGone() || request.CancellationToken.stop_requested()) co_return std::nullopt;
  // The total comes from the answer, not from the ids, as fewer cards may have been found than
  // were named.
  if (initialized) pagesController->SetTotalCount(page->TotalCount);
  co_return std::move(page->Collectibles);
}

Task<std::optional<PagedRemovableCollectiblesControllerBase::PageOfCards>>
PagedRemovableCollectiblesControllerBase::GetCollectiblesAsync(CollectibleIdQuery query,
                                                               std::stop_token token) {
  // An empty list is answered with an empty page and no request. That is a success, unlike
  // std::nullopt.
  if (collectibleIdList.empty()) co_return PageOfCards();
  auto found = co_await CollectibleManager::Instance()
                   ->GetCollectiblesByIdAsync(collectibleIdList, profileId, cacheTag, token, std::move(query))
                   .Or(std::nullopt);
  if (!found) {
    // A cancelled request is an expected end and isn't logged.
    if (!token.stop_requested())
      AppLog::LogError("Failed to get collectibles info: the binder did not answer");
    co_return std::nullopt;
  }
  PageOfCards page{.TotalCount = found->TotalCount};
  for (const auto& [id, card] : found->Collectibles) page.Collectibles.push_back(card);
  co_return page;
}

Task<bool> PagedRemovableCollectiblesControllerBase::UpdateCollectiblesDataAsync(std::stop_token token) {
  const int count = int(collectibleIdList.size());
  if (count > 0) {
    // The range remembered by ShowLoading goes before what the view reports now, because a loading
    // view may no longer have the cards in place.
    std::optional<ItemRange> first = cachedVisibleItemIndices;
    if (!first && view) first = view->GetVisibleItemIndices();
    // The list may have become shorter than the remembered range: with 10 ids, 8 to 14 becomes 8
    // to 9, and 12 to 14 becomes 9 to 9. count is above 0 here, so the limit is never negative.
    if (first) first = ItemRange{std::min(first->First, count - 1), std::min(first->Last, count - 1)};
    // A list that was empty may have got cards since.
    if (pagesController->GetTotalCount() == 0) pagesController->SetTotalCount(-1);
    const std::optional<int> loaded = co_await pagesController->FetchData(first, token);
    if (!loaded || IsGone() || token.stop_requested()) co_return false;
  } else {
    pagesController->SetTotalCount(0);
  }
  // Cleared only after a success; a failed load keeps the remembered place.
  cachedVisibleItemIndices.reset();
  UpdateView();
  co_return true;
}

// Loads the same ids again and keeps the place in the list. It needs pagesController, so a Show
// must have come before. The result is that of the first attempt, even if the retry from the top
// succeeds later.
Task<bool> PagedRemovableCollectiblesControllerBase::RefreshCollectiblesDataAsync() {
  const auto run = loading.Begin();
  ++changes;
  pagesController->ResetCache();
  ShowRefreshing();
  const bool isUpdated = co_await UpdateCollectiblesDataAsync(run.Token());
  if (!isUpdated && run.IsCurrent()) Forget(RefreshAndScrollToTop());
  co_return isUpdated;
}

// A refresh that failed is tried once more from the top, and no further.
Task<> PagedRemovableCollectiblesControllerBase::RefreshAndScrollToTop() {
  const auto run = loading.Begin();
  ResetLastScrollPosition();
  ShowLoading();
  // ShowLoading has just noted the old range, which would lead the load back to the place being
  // left.
  cachedVisibleItemIndices.reset();
  const bool isUpdated = co_await UpdateCollectiblesDataAsync(run.Token());
  if (!isUpdated && run.IsCurrent()) ShowFailure();
}

void PagedRemovableCollectiblesControllerBase::Retry() {
  // After Hide there are no ids to load, and before the first Show there is no pagesController.
  if (initialized) Forget(RefreshAndScrollToTop());
}

// ---- Changes

void PagedRemovableCollectiblesControllerBase::Cache(const Model& collectible) {
  // collectible must not be null. Cards of the current profile are stored under their bare id,
  // others with the profile id in front: card c1 of profile p7 gets the key p7c1.
  const auto cache = CollectibleManager::Instance()->GetCache(cacheTag);
  if (!cache) return;
  const std::string prefix = profileId == ProfileManager::GetCurrentId() ? "" : profileId;
  cache->Add(prefix + collectible->GetId(), collectible);
}

bool PagedRemovableCollectiblesControllerBase::RemoveCollectible(int index, const Model& collectible) {
  if (!collectible || index < 0 || index >= int(collectibleIdList.size())) return false;
  // The id is searched for rather than erased at index, because index is the place on screen,
  // which differs from the place in the ids when the server orders the cards.
  const auto found = std::ranges::find(collectibleIdList, collectible->GetId());
  if (found != collectibleIdList.end()) collectibleIdList.erase(found);
  ++changes;
  RemoveCollectiblesFromPagesControllerCache({{index, collectible}});
  return true;
}

bool PagedRemovableCollectiblesControllerBase::RemoveCollectiblesFromPagesControllerCache(
    const std::map<int, Model>& collectibles) {
  std::vector<int> indices;
  for (const auto& [index, card] : collectibles) {
    Cache(card);  // the card may be put back
    indices.push_back(index);
  }
  // This fails when the pages can't drop the cards in place, and the refresh then loads them anew
  // from the ids, which the caller has already shortened.
  const bool wereHere = pagesController->RemoveItemsFromCache(std::move(indices));
  if (wereHere)
    UpdateView();
  else
    Forget(RefreshCollectiblesDataAsync());
  return wereHere;
}

bool PagedRemovableCollectiblesControllerBase::AddCollectibles(const std::map<int, Model>& collectibles) {
  // Indices refer to the list as it will be: with 3 ids and 2 new cards, 0 to 4 are accepted. One
  // bad entry refuses the whole call before anything has changed.
  const int count = int(collectibleIdList.size() + collectibles.size());
  const auto fits = [count](const auto& entry) {
    return entry.first >= 0 && entry.first < count && entry.second && !entry.second->GetId().empty();
  };
  if (!initialized || collectibles.empty() || !std::ranges::all_of(collectibles, fits)) return false;
  // The map runs in ascending order, so each index already counts the cards inserted before it: a,
  // b with x at 1 and y at 3 becomes a, x, b, y. As the indices are distinct and below count, none
  // lies beyond the end when its turn comes.
  for (const auto& [index, card] : collectibles) {
    collectibleIdList.insert(collectibleIdList.begin() + index, card->GetId());
    Cache(card);
  }
  ++changes;
  // In the server's order the first test fails, so the pages are left alone and a refresh finds
  // where the new cards belong.
  if (IsShowingOriginalItemsOrder() && pagesController->InsertItemsIntoCache(collectibles))
    UpdateView();
  else
    Forget(RefreshCollectiblesDataAsync());
  return true;
}

void PagedRemovableCollectiblesControllerBase::SetEditing(bool editing, const CollectibleCreationData& data) {
  EnsureCreated();
  // Mode and data are kept for a view or panel that comes later: UpdateView and InitView pass them
  // on.
  isEditing = editing;
  collectibleCreationData = data;
  refreshPanel.Try(&PullRefreshPanel::SetEnabled, !editing);
  view.Try(&IPagedRemovableCollectiblesView::SetEditing, editing, data);
}

// ---- The view

void PagedRemovableCollectiblesControllerBase::InitView(const Ref<IPagedRemovableCollectiblesView>& shownView,
                                                        const Ref<PullRefreshPanel>& panel) {
  // The old view and panel must be let go first, or their events would still be raised here.
  ResetView();
  view = shownView;
  refreshPanel = panel;
  if (view) {
    ofView.Listen(view->CollectibleClicked, this,
                  &PagedRemovableCollectiblesControllerBase::OnCollectibleClicked);
    ofView.Listen(view->RemoveSelected, this,
                  &PagedRemovableCollectiblesControllerBase::OnRemoveCollectibleSelected);
  }
  if (!refreshPanel) return;
  ofView.Listen(refreshPanel->OnRefresh, this, &PagedRemovableCollectiblesControllerBase::OnRefresh);
  refreshPanel->SetEnabled(!isEditing);
}

// Drops the subscriptions only; view and refreshPanel stay set until InitView replaces them.
void PagedRemovableCollectiblesControllerBase::ResetView() {
  ofView.Clear();
}

void PagedRemovableCollectiblesControllerBase::OnCollectibleClicked(const Model& collectible, int index) {
  if (collectible) CollectibleClicked.Raise(collectible, index);
}

void PagedRemovableCollectiblesControllerBase::OnRemoveCollectibleSelected(const Model& collectible,
                                                                           int index) {
  if (collectible) RemoveCollectibleSelected.Raise(collectible, index);
}
}  // namespace Corvid
