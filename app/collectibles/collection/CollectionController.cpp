/*
 * Loads the category keys of a collection, hands them to the view and fills the lists that the
 * view creates for them. Initialize builds the query, RefreshCollection fetches the keys, and
 * ShowCategories picks the category to open. The view reports lists created, selected and removed,
 * and the handlers join them to the flip, flag and scroll state. Sorting, filtering and searching
 * change the query and then load again. One run counter covers the loads, so a newer one makes the
 * older give up.
 */
#include "app/collectibles/collection/CollectionController.h"

#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/collection/CollectibleLayerSettings.h"
#include "app/collectibles/collection/CollectionListController.h"
#include "app/collectibles/collection/CollectionView.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/device/Preferences.h"
#include "engine/scene/Assets.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(CollectionController, FIELD(collectionView), FIELD(loadingScreen), METHOD(Retry))

void CollectionController::OnCreated() {
  Listen(GlobalEventDispatcher::Of<RedemptionAcquiredEvent>(), &CollectionController::OnRedemptionAcquired);
  Listen(GlobalEventDispatcher::Of<HoldingsChanged>(), &CollectionController::OnHoldingsChanged);
  Listen(collectionView->CategoryCreated, &CollectionController::OnCategoryCreated);
  Listen(collectionView->CategoryRemoved, &CollectionController::OnCategoryRemoved);
  Listen(collectionView->CategorySelected, &CollectionController::OnCategorySelected);
  Listen(collectionView->CategoryDeselected, &CollectionController::OnCategoryDeselected);
  Listen(collectionView->SortFilterEvent, &CollectionController::OnSortFilter);
  Listen(collectionView->SearchEvent, &CollectionController::SearchEditEndHandler);
  Listen(collectionView->FlipEvent, &CollectionController::FlipAllCollectibles);
  Listen(collectionView->ToggleFlagsEvent, &CollectionController::InvokeToggleFlags);
  collectionView->Clear();
  // The buttons are usable only while a listener is signed up for their events, which
  // OnCategoryCreated sees to.
  RefreshButtons();
}

void CollectionController::OnEnabled() {
  // Another screen may have switched the flags.
  ShowFlags(CollectibleLayerSettings::Instance()->GetAllFlagsEnabled());
  // Before Initialize this loads nothing, as RefreshCollection returns when there is no query. A
  // load that failed counts as fetched and isn't repeated here.
  if (!dataFetched && !isFetching) Forget(RefreshCollection(true));
}

// However many cards came while the collection was covered, it loads once, when it is seen again.
void CollectionController::OnLateFrame() {
  // A load in progress is begun again as well, since its answer may lack the new cards. With
  // nothing fetched or under way, the flag waits for the first load, which resets it.
  if (collectiblesAcquiredSinceRefresh && (dataFetched || isFetching) &&
      GetObject()->GetAbove<Canvas>()->IsEnabled())
    Forget(RefreshCollection(true));
}

void CollectionController::OnRedemptionAcquired(const RedemptionAcquiredEvent& event) {
  if (!event.Collectibles.empty()) collectiblesAcquiredSinceRefresh = true;
}

// ---- Setting up

void CollectionController::Initialize(CollectionInitializationData data, bool reuseExistingDataIfAvailable,
                                      bool keepScrollPosition) {
  // The shortcut keeps the former set-up and query, and the data passed in is dropped.
  if (initialized && reuseExistingDataIfAvailable && dataFetched)
    return RefreshWithExistingData(keepScrollPosition);
  Clear();
  // Without this the reload could take a key of the former collection for the current category of
  // the new one.
  indicesList.clear();
  setUp = std::move(data);
  // FlipAllCollectibles uses the shared controller without a test for null, so one must exist from
  // here on.
  if (!setUp.collectibleDataController)
    setUp.collectibleDataController = std::make_shared<CollectibleDataController>();
  query = CollectionQuery::Of(setUp);
  initialized = query.has_value();
  ShowSortFilterChoice();
  if (!initialized) return collectionView->Init({}, 0);

  pendingCategoryKey = setUp.defaultCategoryFilterKey;
  // The remembered category goes before the default one. Its preference key comes from the query,
  // which is known to exist by now.
  if (setUp.retainCategoryFilterKey && Preferences.Has(GetCategoryPreferenceKey()))
    pendingCategoryKey = Preferences.GetText(GetCategoryPreferenceKey());
  if (!keepScrollPosition) categoryCollectionScrollPositions.clear();
  Forget(RefreshCollection(keepScrollPosition));
}

// The set-up and the query stay, so a later OnEnabled can load the collection again.
void CollectionController::Clear() {
  EnsureCreated();
  StopFetching();
  dataFetched = false;
  // The query forgets its search before the field is emptied. Should the field report the empty
  // text, SearchEditEndHandler sees no change and starts no load.
  if (query) query->SetSearch("");
  collectionView->Clear();
  collectionView->ClearSearch();
  collectionView->SetIsSearch(false);
}

// The keys and the fetched state stay, so RefreshWithExistingData can show the cards again without
// loading the categories.
void CollectionController::ClearCollectibles() {
  StopFetching();
  collectionView->DestroyCollectibles();
  ReleaseUnused();
}

void CollectionController::StopFetching() {
  fetching.Forget();
  // The load that was stopped returns without touching the loading screen, so it has to be hidden
  // here, and only if a load was under way.
  if (std::exchange(isFetching, false)) HideLoadingScreen();
}

void CollectionController::ShowLoadingScreen() {
  if (loadingScreen) return loadingScreen->ShowDefault();
  // Without a loading screen of its own the collection covers the rectangle of its parent object.
  generatedLoadingScreen.Show(Rectangle::Of(*GetObject()->GetParent()));
}

void CollectionController::HideLoadingScreen() {
  if (loadingScreen) return loadingScreen->Hide();
  generatedLoadingScreen.Hide();
}

// ---- Loading

Task<> CollectionController::RefreshCollection(bool preserveCategoryIndex) {
  collectiblesAcquiredSinceRefresh = false;
  if (!initialized) co_return;
  const auto run = fetching.Begin();
  // The key must be read before the list of keys is emptied below. A key that already waits is
  // kept: when a second load begins during the first, the list is empty and only the waiting key
  // still knows the category.
  if (preserveCategoryIndex && !pendingCategoryKey) pendingCategoryKey = GetCurrentCategoryFilterKey();
  collectionView->Clear();
  indicesList.clear();
  if (!preserveCategoryIndex) currentCategoryIndex = 0;
  dataFetched = false;
  isFetching = true;
  ShowLoadingScreen();

  // The empty key asks for the query of no particular category, from which the category keys are
  // collected.
  CollectionHelperInitializationData all = query->GetPageQuery("");
  auto keys = co_await CollectibleManager::Instance()->GetIndices(
      run.Token(), query->GetIndexField(), all.mode, all.profileId, std::move(all.Filter), all.search);
  // A load that was replaced or stopped must change nothing here, because isFetching and the
  // loading screen then belong to the newer load or are already reset.
  if (!run.IsCurrent() || IsGone()) co_return;
  dataFetched = true;
  isFetching = false;
  HideLoadingScreen();
  // dataFetched stays true after a failure while the list of keys is empty.
  // RefreshWithExistingData knows by that list that it has to load again.
  if (!keys) co_return collectionView->ShowFailure();
  ShowCategories(std::move(*keys));
}

void CollectionController::RefreshCategory() {
  // The category loads under the same run counter, so a later full load cancels it. While the keys
  // are still loading, or when the view can't refresh the category, everything is loaded again.
  if (isFetching || !collectionView->RefreshCategory(currentCategoryIndex, fetching.Begin().Token()))
    Forget(RefreshCollection(true));
}

void CollectionController::RefreshWithExistingData(bool keepScrollPosition) {
  if (!initialized) return AppLog::LogError("Trying to refresh an uninitialized collection");
  // Categories that failed to load have left nothing to show again.
  if (indicesList.empty() && !isFetching) return Forget(RefreshCollection(true));
  collectionView->Refresh(keepScrollPosition);
}

bool CollectionController::UpdateCollectibleData(const CollectibleCreationData& creationData) {
  // The current list decides first. If it refuses, nothing has been changed yet, and the caller
  // learns that the collection needs another way to take the data.
  if (!initialized || !currentListController || !currentListController->UpdateCollectibleData(creationData))
    return false;
  // This must come before the loop, because OnCategoryCreated starts a list with the data stored
  // here.
  setUp.collectibleCreationData = creationData;
  // A neighbouring list that is still loading refuses the new data, and begins anew.
  for (const auto& [list, index] : collectionView->GetLists())
    if (!list->UpdateCollectibleData(creationData)) OnCategoryCreated(list, index);
  RefreshWithExistingData(true);
  return true;
}

// ---- Categories

void CollectionController::ShowCategories(std::vector<std::string> keys) {
  indicesList = std::move(keys);
  const int count = int(indicesList.size());
  // Without a waiting key, or with one that isn't listed, the search ends at count.
  const int pending = int(std::ranges::find(indicesList, pendingCategoryKey) - indicesList.begin());
  if (pending < count) pendingCategoryKey.reset();
  // If the waiting key isn't found, the former index is brought into range: with 5 categories an
  // index of 7 becomes 4. With none it becomes -1, for which GetCurrentCategoryFilterKey gives no
  // key.
  currentCategoryIndex = pending < count ? pending : std::min(std::max(currentCategoryIndex, 0), count - 1);

  std::vector<PreviewScrollbar::NodeData> categoryQuickScrollData;
  for (const std::string& key : indicesList) categoryQuickScrollData.push_back(DescribeCategory(key));
  collectionView->Init(std::move(categoryQuickScrollData), currentCategoryIndex);
  if (count == 0) NotifyCategoryChanged();  // otherwise the view has selected one
}

PreviewScrollbar::NodeData CollectionController::DescribeCategory(const std::string& key) const {
  // An override names every category alike and leaves the other parts of the description empty.
  if (setUp.categoryNameOverride.empty()) return query->DescribePage(key);
  return {setUp.categoryNameOverride, "", ""};
}

std::optional<std::string> CollectionController::GetCurrentCategoryFilterKey() const {
  if (currentCategoryIndex < 0 || currentCategoryIndex >= std::ssize(indicesList)) return {};
  return indicesList[size_t(currentCategoryIndex)];
}

std::string CollectionController::GetCategoryPreferenceKey() const {
  return "BinderCategory:" + query->GetScreenTypeKey();
}

void CollectionController::NotifyCategoryChanged() {
  const std::string key = GetCurrentCategoryFilterKey().value_or("");
  if (setUp.retainCategoryFilterKey)
    Preferences.SetText(GetCategoryPreferenceKey(), pendingCategoryKey.value_or(key));
  CurrentCategoryChanged.Raise(currentCategoryIndex, key);
}

// The listeners are added before Init, so that cards created during it are reported too.
void CollectionController::OnCategoryCreated(const List& list, int index) {
  Listen(list->OnCollectibleCreated, &CollectionController::OnCardCreated);
  Listen(list->OnCollectibleDestroyed, &CollectionController::OnCardDestroyed);
  FlipCollectibles.Add(&*list, &CollectionListController::FlipAllCollectibles);
  ToggleFlags.Add(&*list, &CollectionListController::ToggleFlags);
  RefreshButtons();

  const std::string& key = indicesList.at(size_t(index));
  CollectionListInitializationData listData{.profileId = setUp.profileId,
                                            .modeData = setUp.collectibleDetailMode};
  // Positions are kept by key, not by index, so a category finds its place again after the order
  // of the categories has changed.
  if (categoryCollectionScrollPositions.contains(key))
    listData.position = categoryCollectionScrollPositions.at(key);
  list->Init(query->GetPageQuery(key), setUp.collectibleCreationData, setUp.collectibleDataController,
             std::move(listData));
}

void CollectionController::OnCategoryRemoved(const List& list, int index) {
  // The list is deselected first, so that currentListController doesn't go on naming a removed
  // list. The events hold it by plain pointer, which is why it must be signed off below.
  OnCategoryDeselected(list, index);
  FlipCollectibles.Remove(&*list, &CollectionListController::FlipAllCollectibles);
  ToggleFlags.Remove(&*list, &CollectionListController::ToggleFlags);
  RefreshButtons();
}

void CollectionController::OnCategorySelected(const List& list, int index) {
  currentListController = list;
  // ShowCategories sets the index before the view selects, so that selection is no change and a
  // missing key goes on waiting. Only a move to another index gives the waiting key up.
  if (std::exchange(currentCategoryIndex, index) != index) pendingCategoryKey.reset();
  collectionView->SetCategoryText(DescribeCategory(indicesList.at(size_t(index))).Name);
  Listen(list->PositionUpdated, &CollectionController::OnPositionUpdated);
  NotifyCategoryChanged();
}

void CollectionController::OnCategoryDeselected(const List& list, int) {
  list->PositionUpdated.Remove(this, &CollectionController::OnPositionUpdated);
  // Another list may have been selected before this one is deselected, and that one must stay
  // current.
  if (currentListController == list) currentListController = nullptr;
}

// A category that was scrolled to either end isn't remembered there: a list that is being emptied reports its
// ends too.
void CollectionController::OnPositionUpdated(double position) {
  // Only the selected list is listened to, so the position belongs to the current key.
  const std::optional<std::string> key = GetCurrentCategoryFilterKey();
  if (key && position != 0 && position != 1) categoryCollectionScrollPositions[*key] = position;
}

CollectibleModels CollectionController::GetAllModels() const {
  return currentListController ? currentListController->GetAllModels() : CollectibleModels();
}

void CollectionController::ScrollToTop() {
  // The remembered place goes too, or the list would return to it when it is next created.
  if (const auto key = GetCurrentCategoryFilterKey()) categoryCollectionScrollPositions.erase(*key);
  currentListController.Try(&CollectionListController::ScrollToTop);
}

// ---- Flip and flags

void CollectionController::RefreshButtons() {
  collectionView->SetFlipButtonInteractable(FlipCollectibles.HasListeners());
  collectionView->SetToggleFlagsButtonInteractable(ToggleFlags.HasListeners());
}

void CollectionController::FlipAllCollectibles() {
  if (!FlipCollectibles.HasListeners()) return;
  // The shared side turns before the event is raised, so cards made from now on already agree with
  // those that the lists turn.
  setUp.collectibleDataController->instanceController.FlipAll();
  collectionView->RotateFlipButtonImage();
  FlipCollectibles.Raise();
}

void CollectionController::InvokeToggleFlags() {
  if (!ToggleFlags.HasListeners()) return;
  ShowFlags(!toggleFlags);
  AnalyticsManager::TrackEvent(AnalyticsConstants::COLLECTION_TOGGLE_TAGS_EYES_BUTTON,
                               {AnalyticsConstants::TAGS_ON, toggleFlags ? "True" : "False"});
}

void CollectionController::ShowFlags(bool on) {
  collectionView->SwapToggleFlags(on);
  // The button is set in any case, but the lists hear only of a real change. Calling this with the
  // same value, as OnEnabled may, leaves them alone.
  if (std::exchange(toggleFlags, on) != on) ToggleFlags.Raise(on);
}

// ---- Sort, filter and search

void CollectionController::OnSortFilter() {
  if (!initialized) return;
  PopupManager::Instance()->InstantiateSortFilterPopup(
      query->GetSortFilterData(),
      Handler<void(const SortFilterData&, bool)>(this, &CollectionController::OnAcceptSortFilter), {});
}

void CollectionController::OnAcceptSortFilter(const SortFilterData& choice, bool unchanged) {
  if (unchanged) return;
  // The reload below resets the index to 0 and doesn't look up the current key itself. Noting the
  // key here lets the same category open again if the new choice still contains it.
  if (!pendingCategoryKey) pendingCategoryKey = GetCurrentCategoryFilterKey();
  ApplySortFilter(choice, false);
}

void CollectionController::ApplySortFilter(SortFilterData choice, bool keepScrollPosition) {
  if (!initialized) return;
  query->Choose(std::move(choice));
  ShowSortFilterChoice();
  if (!keepScrollPosition) categoryCollectionScrollPositions.clear();
  Forget(RefreshCollection(keepScrollPosition));
}

// Changes the query and the label only. The cards follow with the next load, which the caller has
// to start.
void CollectionController::ResetFilters() {
  if (query) query->ResetFilters();
  ShowSortFilterChoice();
}

void CollectionController::ShowSortFilterChoice() {
  const SortFilterData choice = query ? query->GetSortFilterData() : SortFilterData();
  const std::vector<SortData>& sorts = choice.GetSorts();
  // A query without sorts, or no query, shows an empty label, as there is no element to index.
  collectionView->SetSortFilterChoice(sorts.empty() ? "" : sorts[size_t(choice.GetSortIndex())].Label,
                                      int(choice.GetFilterKeys().size()));
}

void CollectionController::EndSearch() {
  collectionView->ClearSearch();
}

void CollectionController::SearchEditEndHandler(std::string text) {
  // An unchanged text would cost a reload and lose the scroll positions for nothing.
  if (!query || text == query->GetSearch()) return;
  query->SetSearch(text);
  collectionView->SetIsSearch(!text.empty());
  if (!text.empty()) AnalyticsManager::TrackSearch("Cards", text, false, query->DescribeSorts());
  // The category waits through the search: if no card in it matches, another opens, and it returns
  // once it is listed again.
  if (!pendingCategoryKey) pendingCategoryKey = GetCurrentCategoryFilterKey();
  categoryCollectionScrollPositions.clear();  // the positions were places among other cards
  Forget(RefreshCollection(false));
  SearchEvent.Raise(std::move(text));
}
}  // namespace Corvid
