/*
 * Turns a query or a ready list of models into cards in the cells of a list. Init sets up
 * pagedData, which calls FetchPage for its pages; CollectibleReadyToDisplay then waits for one
 * model, takes its share of the frame and has the factory make the card. The map of cells records
 * which request and which card belong to a cell, and what is shown, flipped or removed goes by it.
 * Requests of cells run under queryToken, so a new query or Destroy ends their waiting. Init has
 * to come before cells are filled, and listeners belong on the events before Init.
 */
#include "app/collectibles/collection/CollectionHelper.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/binder/CollectibleService.h"
#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/cards/overlays/CollectibleLayerController.h"
#include "app/collectibles/collection/CollectibleLayerSettings.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/log/AppLog.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/lists/paged/PagedListData.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/GrowingPause.h"
#include "engine/base/Ration.h"
#include "engine/base/text/Format.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
namespace {
using Card = std::shared_ptr<CollectibleModel>;

// Ten new cards that are ready together thus take four frames: 3, 3, 3 and 1.
Ration newCards(3);  // a frame, for all lists together: a screen full of new cards takes longer than a frame

// Serves new cards and ToggleFlags alike, so that both follow the same stored choice.
void ShowChosenFlags(const Ref<CollectibleController>& card) {
  card->GetLayerController()->SetEnabledLayers(
      CollectibleLayerSettings::Instance()->GetCollectibleLayerTypes());
}
}  // namespace

CollectionHelper::~CollectionHelper() = default;

// Loading ends first, so that no cell is filled while the cards go. The cards go before the base
// class is torn down, so their removal is still announced as usual.
void CollectionHelper::Destroy() {
  querying.Forget();
  DestroyCollectibles();
  pagedData = nullptr;
  Listener::Destroy();
}

// ---- The list

void CollectionHelper::Begin(std::stop_token token, CollectibleCreationData creationData,
                             std::shared_ptr<CollectibleDataController> dataController) {
  queryToken = querying.Begin(std::move(token)).Token();
  collectibleCreationData = std::move(creationData);
  // Set on both ways of Init, which lets the display code use the controller without a null check.
  collectibleDataController =
      dataController ? std::move(dataController) : std::make_shared<CollectibleDataController>();
  hasToldOfFailure = false;
  // Starts from an empty query, so no filter or search of the former one lingers, not even when a
  // ready list of models follows.
  query = {};
  query.PageCount = CollectibleService::DefaultPageCount;
}

void CollectionHelper::Init(CollectionHelperInitializationData data, std::stop_token token,
                            CollectibleCreationData creationData,
                            std::shared_ptr<CollectibleDataController> dataController) {
  Begin(std::move(token), std::move(creationData), std::move(dataController));
  query.FilterFields = std::move(data.Filter);
  query.Sorts = std::move(data.Sort);
  query.Mode = std::move(data.mode);
  query.Search = std::move(data.search);
  // Settled once here: later pages ask for the same profile, and FetchPage makes their models with
  // it.
  query.ProfileId = data.profileId.empty() ? ProfileManager::GetCurrentId() : data.profileId;
  if (data.pageCount > 0) query.PageCount = data.pageCount;

  pagedData = MakeOwned<PagedListData<Card>>(
      [self = Ref(this)](CollectibleFindRequest request) { return self->FetchPage(std::move(request)); },
      query);
  // The events are passed on before the first page is asked for, so its total or its failure can't
  // be missed.
  pagedData->TotalCountSet.Add(this, [this](int total) { TotalCollectibleCountUpdated.Raise(total); });
  pagedData->PageFetched.Add(this, [this](int page, int pageCount) { PageFetched.Raise(page, pageCount); });
  pagedData->DataUpdated.Add(this, [this](bool hasCome) {
    if (!hasCome) PageFailed.Raise();
  });
  Forget(pagedData->GetData(0, queryToken));
}

// Nothing is fetched here, so the total is raised directly, and PageFetched and PageFailed aren't
// passed on.
void CollectionHelper::Init(CollectibleModels collectibles, std::stop_token token,
                            CollectibleCreationData creationData,
                            std::shared_ptr<CollectibleDataController> dataController) {
  Begin(std::move(token), std::move(creationData), std::move(dataController));
  pagedData = MakeOwned<PagedListData<Card>>(std::move(collectibles));
  TotalCollectibleCountUpdated.Raise(pagedData->GetTotalDataCount());
}

// The request's own token ends it when nobody waits for the page any more. The user hears once that pages
// fail, however often they are asked for until one comes.
Task<std::optional<CountedPage<Card>>> CollectionHelper::FetchPage(CollectibleFindRequest request) {
  const auto reply =
      co_await CollectibleService::Instance()->FetchCollectiblesAsync(request, request.CancellationToken);
  // Comes before the failure check, so a cancelled request neither bothers the user nor touches
  // hasToldOfFailure.
  if (request.CancellationToken.stop_requested()) co_return std::nullopt;
  // The exchange runs only on failure and yields the former value: the first failure gets false
  // and is reported, the next get true and stay silent until a page has come.
  if (!reply && !std::exchange(hasToldOfFailure, true)) ReportFailure(reply);
  if (!reply) co_return std::nullopt;
  hasToldOfFailure = false;
  co_return CountedPage<Card>{
      CollectibleManager::CreateCollectibleModelsFromData(reply.Data->Collectibles, request.ProfileId),
      reply.Data->TotalCount};
}

// The new token ends the waiting of cells under the old one. The first page is asked for only if
// nothing is loaded, otherwise the loaded pages serve as they are.
void CollectionHelper::RefreshWithExistingData(std::stop_token token) {
  if (!pagedData) return AppLog::LogError("Trying to refresh an uninitialized collection helper");
  queryToken = querying.Begin(std::move(token)).Token();
  hasToldOfFailure = false;
  if (!IsDataFetched()) Forget(pagedData->GetData(0, queryToken));
}

Task<std::optional<int>> CollectionHelper::RefreshData(std::optional<ItemRange> itemIndices,
                                                       std::stop_token token) {
  if (!pagedData || IsUsingLocalModelsOnly()) co_return std::nullopt;
  // Either side can end the refresh: a new query through queryToken, or the caller through its own
  // token.
  const Linked stop(queryToken, std::move(token));
  hasToldOfFailure = false;
  pagedData->Clear();
  co_return co_await pagedData->RefreshData(itemIndices, stop.Token()).Or(std::nullopt);
}

// Cells still waiting get the new look too, since it is read only when their card is made. Cards
// already shown keep theirs.
bool CollectionHelper::UpdateCollectibleData(CollectibleCreationData creationData) {
  if (!IsDataFetched()) return false;
  collectibleCreationData = std::move(creationData);
  return true;
}

// Counts loaded cards, so a query that has matched nothing is also treated as not fetched.
bool CollectionHelper::IsDataFetched() const {
  return pagedData && pagedData->GetCurrentDataCount() > 0;
}

bool CollectionHelper::IsUsingLocalModelsOnly() const {
  return pagedData && pagedData->IsUsingLocalDataOnly();
}

// ---- Cells

Task<> CollectionHelper::CollectibleReadyToDisplay(
    Ref<SceneObject> cell, int index, int maxVisibleItemCount, Ref<ICollectionHelperInvoker> invoker,
    std::optional<CollectibleCreationData> overrideCreationData) {
  // A card that replaces another comes at once, or the cell would blink.
  const bool replacesCard = cells.contains(cell) && cells.at(cell).Card;
  // Drops the cell's entry along with its pending request. That is why replacesCard is worked out
  // before.
  DestroyCollectibleWithParent(cell);
  if (!pagedData) co_return;
  // The entry has to exist before the first wait, as its Request tells whether the cell still
  // wants this card. If a cell asks for index 4 and then for 9, the run for 4 is no longer current
  // and ends without a card.
  const auto run = cells.insert_or_assign(cell, Cell{.Invoker = invoker, .Index = index})
                       .first->second.Request.Begin(queryToken);
  pagedData->VisibleItemCount = maxVisibleItemCount;
  const Card model = co_await WaitForModel(index, run.Token());
  if (!model) co_return;
  while (run.IsCurrent() && !replacesCard && !newCards.Take()) co_await NextFrame();
  // Checked after the last wait. A current run also means that the cell still has its entry, which
  // DisplayCollectibleAtIndex looks up with at().
  if (!run.IsCurrent() || !cell) co_return;
  try {
    DisplayCollectibleAtIndex(cell, model, overrideCreationData.value_or(collectibleCreationData));
  } catch (const std::exception& error) {
    // Clears away what was made before the error, so the cell is left empty and the other cells
    // carry on.
    DestroyCollectibleWithParent(cell);
    AppLog::LogError(Format("{0} failed to create '{1}' collectible because of an error: {2}",
                            "CollectionHelper", model->GetId(), error.what()));
  }
}

// A page that has failed is asked for again, less and less often, while somebody waits. The first page isn't:
// without it there is no list, and whoever shows the list offers a new try.
Task<Card> CollectionHelper::WaitForModel(int index, std::stop_token token) {
  for (GrowingPause pause(3, 30);;) {
    const auto model = co_await pagedData->GetData(index, token).Or(std::nullopt);
    // Ends with the model, or with null where another try is pointless: a local list has nothing
    // to fetch, and without any loaded card the first page is missing.
    if (model || IsUsingLocalModelsOnly() || !IsDataFetched()) co_return model.value_or(nullptr);
    // Destroy may have dropped pagedData during the pause, so it is tested again before the next
    // round.
    if (!co_await pause.Wait(token) || !pagedData) co_return nullptr;
  }
}

void CollectionHelper::DisplayCollectibleAtIndex(const Ref<SceneObject>& cell, const Card& model,
                                                 const CollectibleCreationData& creationData) {
  const auto card = CollectibleFactory::Instance()->Create(
      model, creationData, collectibleDataController->selectionController, cell);
  if (!card) return;  // the factory has logged why
  Cell& shown = cells.at(cell);
  // Recorded before the steps that may throw, so that the cleanup after an error finds the card
  // and destroys it.
  shown.Card = card;
  ShowChosenFlags(card);
  // Cards made while the others show their backs are turned as well, to match them.
  if (!collectibleDataController->instanceController.IsRotatedFront()) {
    CollectibleActionParams toBack(true);
    toBack.SetParam(CollectibleActionParams::ROTATE_FRONT, false);
    Forget(card->ExecuteAction(CollectibleAction::ROTATE_180, toBack));
  }
  // Copied because the invoker may empty the cell during its call, which would leave the reference
  // to the entry dangling.
  const int index = shown.Index;
  if (shown.Invoker) shown.Invoker->PassCreatedCollectible(card, index);
  CollectibleCreated.Raise(card, index);
}

void CollectionHelper::DestroyCollectibleWithParent(const Ref<SceneObject>& cell) {
  // Taken out of the map before anybody is told. A handler that removes the same cell again finds
  // nothing, so the card isn't destroyed twice, while the extracted node keeps the entry alive to
  // the end of the call.
  const auto left = cells.extract(cell);
  if (!left || !left.mapped().Card) return;
  const Cell& shown = left.mapped();
  if (shown.Invoker) shown.Invoker->PassDestroyedCollectible(shown.Card, shown.Index);
  CollectibleDestroyed.Raise(shown.Card, shown.Index);
  // Last, so that the handlers above still get a card that exists.
  if (const auto factory = CollectibleFactory::Instance()) factory->Destroy(shown.Card);
}

// Starts over from the first cell each time, since handlers may change the map and would
// invalidate an iterator.
void CollectionHelper::DestroyCollectibles() {
  while (!cells.empty()) DestroyCollectibleWithParent(Ref(cells.begin()->first));
}

// Reads the side to show but doesn't change it, so the caller switches the instance controller
// first. Cells still waiting are skipped; their cards are turned when they are made.
void CollectionHelper::FlipAllCollectibles(float randomRange) {
  if (!collectibleDataController) return;
  CollectibleActionParams turn;
  turn.SetParam(CollectibleActionParams::ROTATE_FRONT,
                collectibleDataController->instanceController.IsRotatedFront());
  turn.SetParam(CollectibleActionParams::ROTATE_RANDOM_SPEED, randomRange);
  for (const auto& [cell, shown] : cells) {
    if (!shown.Card) continue;
    // Ends a turn still under way, so that quick repeated flips don't run against each other.
    shown.Card->CancelAction(CollectibleAction::ROTATE_180);
    Forget(shown.Card->ExecuteAction(CollectibleAction::ROTATE_180, turn));
  }
}

void CollectionHelper::ToggleFlags(bool enabled) {
  // Stored first, because ShowChosenFlags reads the choice back for each card.
  CollectibleLayerSettings::Instance()->SetAllFlagsEnabled(enabled);
  for (const auto& [cell, shown] : cells)
    if (shown.Card) ShowChosenFlags(shown.Card);
}

// ---- Models

Task<Card> CollectionHelper::GetCollectibleModelAtIndex(int index, std::stop_token token) {
  const Linked stop(queryToken, std::move(token));
  std::optional<Card> model;
  if (pagedData) model = co_await pagedData->GetData(index, stop.Token()).Or(std::nullopt);
  // Tested before the log line, so that a cancelled call isn't logged as a card that can't be
  // found.
  if (stop.Token().stop_requested()) co_return nullptr;
  if (!model) AppLog::LogError(Format("No Collectible found at index {0}", index));
  co_return model.value_or(nullptr);
}

Card CollectionHelper::FindLoadedModel(int index) const {
  return pagedData ? pagedData->TryGetCachedData(index).value_or(nullptr) : nullptr;
}

CollectibleModels CollectionHelper::GetCollectibleModelsAsList() const {
  return pagedData ? pagedData->GetDataAsList() : CollectibleModels();
}

void CollectionHelper::UpdateCollectibleModelAtIndexLocally(int index, Card updatedModel) {
  if (pagedData) pagedData->ReplaceItemInCache(index, std::move(updatedModel));
}

// The test for a card keeps a null controller from matching a cell whose card hasn't come.
int CollectionHelper::GetIndexFromController(const Ref<CollectibleController>& controller) const {
  for (const auto& [cell, shown] : cells)
    if (shown.Card && shown.Card == controller) return shown.Index;
  return 0;
}

CollectibleFindRequest CollectionHelper::GetRequestDataContainingIndex(int index) const {
  CollectibleFindRequest request = query;
  // Indices count from 0 and pages from 1, and PageCount is the number of cards on a page. With 20
  // to a page, index 19 is on page 1 and index 45 on page 45 / 20 + 1 = 3. The lower bound of 1
  // prevents a division by zero.
  request.Page = index / std::max(query.PageCount, 1) + 1;
  return request;
}
}  // namespace Corvid
