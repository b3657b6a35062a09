/*
 * Turns one query into cards that sit in the cells of a list. Init builds the query and its paged
 * data, and must come first: until then a cell that asks for a card is only emptied.
 * CollectibleReadyToDisplay waits for the model at an index, then has the factory build the card.
 * The map of cells holds the pending request and the card of each cell, so emptying a cell both
 * abandons its wait and gives its card back.
 */
#include "app/collectibles/browser/CollectionHelper.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/binder/CollectibleService.h"
#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/lists/paged/PagedListData.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
namespace {
using Card = std::shared_ptr<CollectibleModel>;

Task<std::optional<CountedPage<Card>>> FetchPage(CollectibleFindRequest request, std::stop_token token) {
  auto page = co_await CollectibleManager::Instance()->GetCollectiblesWithCount(std::move(request), token);
  if (!page) co_return std::nullopt;
  co_return CountedPage<Card>{std::move(page->Collectibles), page->TotalCount};
}
}  // namespace

CollectionHelper::~CollectionHelper() = default;

void CollectionHelper::Init(CollectionHelperInitializationData data, std::stop_token token,
                            CollectibleCreationData creationData,
                            std::shared_ptr<CollectibleDataController> dataController) {
  // Begins the new run before anything else changes, so that what still waits for the old query is
  // out of date. Everything started below hangs on this token.
  queryToken = querying.Begin(std::move(token)).Token();
  collectibleCreationData = std::move(creationData);
  collectibleDataController = std::move(dataController);

  query = {};
  query.FilterFields = std::move(data.Filter);
  query.Sorts = std::move(data.Sort);
  query.Mode = std::move(data.mode);
  query.Search = std::move(data.search);
  query.ProfileId = data.profileId.empty() ? ProfileManager::GetCurrentId() : data.profileId;
  // Zero and negative counts both become the default, which keeps the division in
  // GetRequestDataContainingIndex from meeting a zero given by the caller.
  query.PageCount = data.pageCount > 0 ? data.pageCount : CollectibleService::DefaultPageCount;

  // The fetcher holds its own copy of the token, so its requests stay tied to this query even
  // after another Init has replaced queryToken.
  pagedData = MakeOwned<PagedListData<Card>>(
      [token = queryToken](const CollectibleFindRequest& page) { return FetchPage(page, token); }, query);
  pagedData->TotalCountSet.Add(this, [this](int total) { TotalCollectibleCountUpdated.Raise(total); });
  pagedData->DataUpdated.Add(this, [this](bool hasCome) {
    if (!hasCome) PageFailed.Raise();
  });
  // Asked for only after both listeners are in place, so that neither the count nor a failure can
  // be missed.
  Forget(pagedData->GetData(0, queryToken));
}

CollectibleFindRequest CollectionHelper::GetRequestDataContainingIndex(int index) const {
  CollectibleFindRequest request = query;
  // Pages count from 1, indexes from 0. With 20 cards to a page, index 19 gives 19 / 20 + 1 = 1
  // and index 20 gives page 2.
  request.Page = index / query.PageCount + 1;
  return request;
}

Task<> CollectionHelper::CollectibleReadyToDisplay(Ref<SceneObject> cell, int index,
                                                   int maxVisibleItemCount) {
  DestroyCollectibleWithParent(cell);
  if (!pagedData) co_return;
  // The line above removed the cell's entry, so this makes a new one, with a request that belongs
  // to this index alone.
  const auto run = cells[cell].Request.Begin(queryToken);
  pagedData->VisibleItemCount = maxVisibleItemCount;
  const auto model = co_await pagedData->GetData(index, run.Token()).Or(std::nullopt);
  // During the wait the cell may have been reused, emptied or destroyed, or the page may have
  // failed. In each case no card is built.
  if (run.IsCurrent() && model && cell) DisplayCollectibleAtIndex(cell, index, *model);
}

void CollectionHelper::DisplayCollectibleAtIndex(const Ref<SceneObject>& cell, int index, const Card& model) {
  const auto card = CollectibleFactory::Instance()->Create(
      model, collectibleCreationData, collectibleDataController->selectionController, cell);
  if (!card) return;  // the factory has logged why
  // New cards must match the side that the others show. The turn is immediate, so the card doesn't
  // flip before the user's eyes.
  if (!collectibleDataController->instanceController.IsRotatedFront()) {
    CollectibleActionParams toBack(true);
    toBack.SetParam(CollectibleActionParams::ROTATE_FRONT, false);
    Forget(card->ExecuteAction(CollectibleAction::ROTATE_180, toBack));
  }
  // Recorded before the event, so that a handler which empties this cell finds the card.
  cells[cell].Card = card;
  cells[cell].Index = index;
  CollectibleCreated.Raise(card, index);
}

void CollectionHelper::DestroyCollectibleWithParent(const Ref<SceneObject>& cell) {
  // Taking the entry out first means that a handler which calls back for the same cell finds
  // nothing to destroy twice. The extracted node keeps the card alive until the end. A cell that
  // was still waiting has no card, and leaves without an event.
  const auto left = cells.extract(cell);
  if (!left || !left.mapped().Card) return;
  const Ref<CollectibleController>& card = left.mapped().Card;
  // Listeners hear of it while the card still has its model, which the factory's Destroy clears.
  CollectibleDestroyed.Raise(card, left.mapped().Index);
  if (const auto factory = CollectibleFactory::Instance()) factory->Destroy(card);
}

// Starts again from the first entry each time, because the call removes it and handlers may change
// the map as well.
void CollectionHelper::DestroyCollectibles() {
  while (!cells.empty()) DestroyCollectibleWithParent(Ref(cells.begin()->first));
}

void CollectionHelper::Destroy() {
  // Ends the query before the cells are emptied, so that a late page can't fill one again.
  querying.Forget();
  DestroyCollectibles();
  pagedData = nullptr;
  Listener::Destroy();
}
}  // namespace Corvid
