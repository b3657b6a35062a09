/*
 * Fills a scrolling grid with cards by standing between two parts: the view tells which cells come
 * and go, and the helper loads the data and makes the cards. Init starts over with a new helper,
 * and the grid gets its items once the total count arrives. ReloadCollectibles builds the cards
 * again from what is loaded, while Reload refreshes the data beneath the cards on show. The Latest
 * members tell work that is still wanted from work that was replaced or dropped. When a card's own
 * screen closes, the grid scrolls only if that card may be out of sight.
 */
#include "app/collectibles/collection/CollectionListController.h"

#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/collection/CollectionListView.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/base/Owned.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(CollectionListController, FIELD(collectionListView), FIELD(RandomizeFlipSpeed), FIELD(failure),
          METHOD(Retry))

void CollectionListController::OnCreated() {
  Listen(collectionListView->CellAdded, &CollectionListController::OnCellAdded);
  Listen(collectionListView->CellRemoved, &CollectionListController::OnCellRemoved);
  Listen(collectionListView->ScrolledEvent, &CollectionListController::OnScrolled);
}

void CollectionListController::OnDestroyed() {
  HideLoadingScreen();
  collectionHelper = nullptr;
}

// ---- Loading

void CollectionListController::Init(CollectionHelperInitializationData query,
                                    CollectibleCreationData creationData,
                                    std::shared_ptr<CollectibleDataController> dataController,
                                    CollectionListInitializationData data) {
  Begin(std::move(data));
  // Begin has to come first: it makes the helper and listens to it, so that no count, failure or
  // card that Init brings about goes unheard.
  collectionHelper->Init(std::move(query), loading.Begin().Token(), std::move(creationData),
                         std::move(dataController));
}

void CollectionListController::Init(CollectibleModels collectibles, CollectibleCreationData creationData,
                                    CollectionListInitializationData data,
                                    std::shared_ptr<CollectibleDataController> dataController) {
  Begin(std::move(data));
  collectionHelper->Init(std::move(collectibles), loading.Begin().Token(), std::move(creationData),
                         std::move(dataController));
}

void CollectionListController::Begin(CollectionListInitializationData data) {
  Reset();
  listData = std::move(data);
  // A new helper for each Init keeps the pages and cards of the former query out of this one.
  collectionHelper = MakeOwned<CollectionHelper>();
  Listen(collectionHelper->TotalCollectibleCountUpdated, &CollectionListController::OnTotalCount);
  Listen(collectionHelper->PageFailed, &CollectionListController::OnPageFailed);
  Listen(collectionHelper->CollectibleCreated, &CollectionListController::OnCardCreated);
  Listen(collectionHelper->CollectibleDestroyed, &CollectionListController::OnCardDestroyed);
  ShowLoadingScreen();
}

void CollectionListController::Reset() {
  // The helper must still be there at this point, because the cells that are cleared hand their
  // cards back to it through OnCellRemoved.
  DestroyCollectibles();
  collectionHelper = nullptr;
  collectibleCount.reset();
  lastSeenIndex.reset();
}

void CollectionListController::DestroyCollectibles() {
  EnsureCreated();
  // Work under way is dropped before the grid is emptied. Otherwise a late answer could scroll the
  // grid or open a card's screen for a list that is gone.
  for (Latest* work : {&opening, &reloading, &loading}) work->Forget();
  collectionListView->Clear();  // each cell that goes gives its card back
  failure.Show(false);
  HideLoadingScreen();
}

void CollectionListController::ReloadCollectibles(bool keepScrollPosition) {
  if (!collectionHelper) return;
  // Read before DestroyCollectibles, since the emptied grid no longer knows where the user was.
  const std::optional<double> position =
      keepScrollPosition ? collectionListView->GetNormalizedPosition() : listData.position;
  DestroyCollectibles();
  // With a known count the grid is filled again at once, below. Without one, the first load never
  // got through, so the loading screen stays up until OnTotalCount or OnPageFailed.
  if (!collectibleCount) ShowLoadingScreen();
  collectionHelper->RefreshWithExistingData(loading.Begin().Token());
  if (collectibleCount) collectionListView->Init(*collectibleCount, position);
}

Task<> CollectionListController::Reload(std::stop_token token) {
  if (!collectionHelper) co_return;
  const auto run = reloading.Begin(std::move(token));
  // The index refers to the old order, so the card itself is fetched before the refresh.
  // Afterwards the same index may belong to another card.
  const auto lastSeen = lastSeenIndex ? collectionHelper->FindLoadedModel(*lastSeenIndex) : nullptr;
  ShowLoadingScreen();
  const std::optional<int> loaded =
      co_await collectionHelper->RefreshData(collectionListView->GetVisibleItemIndices(), run.Token())
          .Or(std::nullopt);
  // A run that has been replaced or dropped leaves the loading screen alone, as by now it may
  // belong to a newer run.
  if (!run.IsCurrent()) co_return;
  HideLoadingScreen();
  if (!loaded) co_return;
  // Cells that stayed in the grid raise no event of their own. Repeating them makes each visible
  // place ask the helper for its card again, now with the new data.
  collectionListView->RepeatCells();
  if (lastSeen) FollowLastSeen(*lastSeen);
}

void CollectionListController::OnPageFailed() {
  HideLoadingScreen();
  // Once a count is known there is a grid to show, so the failure of a later page doesn't cover
  // it.
  if (!collectibleCount) failure.Show();
}

void CollectionListController::OnTotalCount(int count) {
  HideLoadingScreen();
  failure.Show(false);
  // The test is whether a count was known, not whether it was above zero. Going from none to 0
  // runs Init at the starting position; going from 0 to 5 runs SetItemCount, which leaves the rows
  // in place.
  if (std::exchange(collectibleCount, count))
    collectionListView->SetItemCount(count);
  else
    collectionListView->Init(count, listData.position);
  CollectibleCountUpdated.Raise();
}

void CollectionListController::ShowLoadingScreen() {
  loadingScreen.Show(Rectangle::Of(*GetObject()));
}

// ---- Cards

void CollectionListController::OnCellAdded(const Ref<SceneObject>& place, int index) {
  Forget(collectionHelper->CollectibleReadyToDisplay(place, index,
                                                     collectionListView->GetMaxVisibleItemCount()));
}

void CollectionListController::OnCellRemoved(const Ref<SceneObject>& place, int) {
  // OnDestroyed drops the helper without clearing the grid, so a cell may still go when there is
  // no helper left.
  if (collectionHelper) collectionHelper->DestroyCollectibleWithParent(place);
}

void CollectionListController::OnCardCreated(const Ref<CollectibleController>& card, int) {
  // A card hangs directly under its cell's place, so its parent leads to the blank shape that it
  // replaces.
  CollectionListView::ShowPlaceholder(card->GetObject()->GetParent(), false);
  Listen(card->OnTap, &CollectionListController::OnCardTapped);
  OnCollectibleCreated.Raise(card);
}

void CollectionListController::OnCardDestroyed(const Ref<CollectibleController>& card, int) {
  OnCollectibleDestroyed.Raise(card);
}

void CollectionListController::FlipAllCollectibles() {
  if (collectionHelper) collectionHelper->FlipAllCollectibles(RandomizeFlipSpeed);
}

void CollectionListController::ToggleFlags(bool enabled) {
  if (collectionHelper) collectionHelper->ToggleFlags(enabled);
}

bool CollectionListController::UpdateCollectibleData(CollectibleCreationData creationData) {
  return collectionHelper && collectionHelper->UpdateCollectibleData(std::move(creationData));
}

CollectibleModels CollectionListController::GetAllModels() const {
  return collectionHelper ? collectionHelper->GetCollectibleModelsAsList() : CollectibleModels();
}

// ---- To a card's own screen, and back

void CollectionListController::OnCardTapped(Ref<CollectibleController> card) {
  Forget(OpenCardDetail(collectionHelper->GetIndexFromController(card)));
}

Task<> CollectionListController::OpenCardDetail(int index) {
  // A second tap during the wait for the profile replaces the first, so only one screen opens.
  const auto run = opening.Begin();
  CollectibleDetailInitializationData detail{.OnClose = {this, &CollectionListController::OnCardDetailClosed},
                                             .Mode = listData.modeData,
                                             .startIndex = index,
                                             .OwnerProfileId = listData.profileId};
  // A list at hand can't be asked for again, so the detail screen gets all of its models. For a
  // query it gets the request whose page holds the tapped card. Both are read before the wait
  // below, during which the helper may go.
  if (collectionHelper->IsUsingLocalModelsOnly())
    detail.CollectibleList = GetAllModels();
  else
    detail.Filter = collectionHelper->GetRequestDataContainingIndex(index);

  ProfileViewModel owner;
  if (!listData.profileId.empty() && listData.profileId != ProfileManager::GetCurrentId()) {
    // Only the default mode gives way to the one for other people's cards; a mode that the caller
    // chose stays.
    if (detail.Mode == CollectibleDetailModeData::Default)
      detail.Mode = CollectibleDetailModeData::SomeoneElsesCard;
    const LoadingLease waiting;
    owner = co_await ProfileManager::Instance()->GetProfileWithId(listData.profileId);
  }
  // Reset or a newer tap may have come during the wait, or this component may be gone, so nothing
  // of it is used before this check.
  if (!run.IsCurrent() || IsGone()) co_return;
  Navigator::Open(LayoutDefinitions::GetUserCollectibleDetailScreen(std::move(detail), std::move(owner)));
  AnalyticsManager::TrackEvent(AnalyticsConstants::CARD_VIEWED_CARD,
                               {AnalyticsConstants::FROM, AnalyticsConstants::COLLECTION});
}

void CollectionListController::OnCardDetailClosed(int startIndex, int currentIndex) {
  ScrollBack(startIndex, currentIndex);
  lastSeenIndex = currentIndex;
}

// Cards before the one that was seen last may have left the list, so its new place is looked for. A user who
// has scrolled away since stays there.
void CollectionListController::FollowLastSeen(const CollectibleModel& card) {
  const std::optional<ItemRange> visible = collectionListView->GetVisibleItemIndices();
  // If the first visible item already lies past the card, the user has scrolled on and the grid
  // stays.
  if (!lastSeenIndex || !visible || *lastSeenIndex < visible->First) return;
  // The index is taken out, so one visit to a card's screen is followed up by one reload at most.
  const int before = *std::exchange(lastSeenIndex, std::nullopt);
  // Cards that left ahead of it can only have moved the card towards the start, so the search runs
  // downwards. If it was at 12 and three cards before it went, 12, 11 and 10 fail and 9 matches.
  // Starting no later than the last visible item keeps a user who has scrolled up where they are.
  for (int index = std::min(before, visible->Last); index >= 0; --index)
    if (card.Equals(collectionHelper->FindLoadedModel(index).get())) return ScrollBack(before, index);
}

// The first row that has cells may be partly out of sight, and so may the last two.
void CollectionListController::ScrollBack(int startIndex, int currentIndex) {
  const std::optional<ItemRange> visible = collectionListView->GetVisibleItemIndices();
  const int columns = collectionListView->GetColumnCount();
  // Division rounds towards zero, so without this check an index of -1 would pass for a card in
  // row 0.
  if (currentIndex < 0 || !visible) return;
  const int row = currentIndex / columns, startRow = startIndex / columns;
  // With 3 columns and items 6 to 20 visible, firstRow is 2 and lastRow is 20 / 3 - 1 = 5. Rows 3
  // and 4 need no scrolling. Row 2 is scrolled to only when the user came up from a lower row, and
  // row 5 only when they came down from a higher one. Item 19, in row 6, always makes the grid
  // scroll.
  const int firstRow = visible->First / columns, lastRow = visible->Last / columns - 1;
  if (row < firstRow || (row == firstRow && row < startRow))
    return collectionListView->ScrollToIndex(currentIndex);
  if (row > lastRow || (row == lastRow && row > startRow)) collectionListView->ScrollEndToIndex(currentIndex);
}

void CollectionListController::ScrollToTop() {
  collectionListView->ScrollToTop();
}

void CollectionListController::SetScrollbar(const Ref<ReleaseScrollbar>& scrollbar) {
  collectionListView->SetScrollbar(scrollbar);
}

void CollectionListController::RemoveScrollbar(const Ref<ReleaseScrollbar>& scrollbar) {
  collectionListView->RemoveScrollbar(scrollbar);
}
}  // namespace Corvid
