/*
 * Drives the screen of one curated collection: loads it, shows its details and cards, and answers
 * the buttons of both views. Initialize must set the ids and modes before a load; UpdateDataAsync
 * then fetches the record, wraps it in `editableData` and passes its card ids to the list through
 * ShowCollectiblesAsync. `editableData` is null until a first load succeeds, and while `isEditing`
 * is set a reload doesn't replace it. Liking, copying and deleting are also refused during
 * editing.
 */
#include "app/social/curated/CuratedCollectionController.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/collectibles/detail/CollectibleDetailModeData.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/removable/FilteredPagedRemovableCollectiblesController.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/storage/PlayerPrefRecord.h"
#include "app/core/text/TermLookup.h"
#include "app/services/AnalyticsConstants.h"
#include "app/social/curated/CollectionNamePrompt.h"
#include "app/social/curated/CollectionNames.h"
#include "app/social/curated/CreationFailure.h"
#include "app/social/curated/CuratedCollectionDetailsView.h"
#include "app/social/curated/EditableCollectionDetailedInfo.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/sorting/SortFilterData.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(CuratedCollectionController, BASE(ScreenControllerBase), FIELD(collectionDetailsView),
          FIELD(collectiblesController), FIELD(panel), FIELD(failure), FIELD(pageCount),
          METHOD(RefreshAndScrollToTop))

static const PlayerPrefRecord<int> COLLECTION_VIEW_MODE("CURATED_COLLECTION_VIEW_MODE");
static const std::vector<ViewMode> VIEW_MODES{ViewMode::LIST, ViewMode::GRID, ViewMode::ICONS};

// ---- Opening

void CuratedCollectionController::OnScreenCreated() {
  using Self = CuratedCollectionController;
  CollectionScreenBase::OnScreenCreated();
  initialUpdateOnCanvasBecomeVisible = updateOnCanvasBecomeVisible;
  const auto& view = collectionDetailsView;
  Listen(view->ChangeFeaturedCollectibleSelected, &Self::OnChangeFeaturedCollectibleSelected);
  Listen(view->FeaturedCollectibleClicked, &Self::OnFeaturedCollectibleClicked);
  Listen(view->RenameSelected, &Self::OnRenameSelected);
  Listen(view->AddCollectibleSelected, &Self::OnAddCollectibleSelected);
  Listen(view->CompleteEditingSelected, &Self::OnCompleteEditingSelected);
  Listen(view->EditSelected, &Self::OnEditSelected);
  Listen(view->DuplicateSelected, &Self::DuplicateCollection);
  Listen(view->DeleteSelected, &Self::DeleteCollection);
  Listen(view->LikeClicked, &Self::OnLikeClicked);
  Listen(view->LikeCounterClicked, &Self::OnLikeCounterClicked);
  const Ref<IRemovableCollectiblesController> plainList = collectiblesController;
  Listen(plainList->RemoveCollectibleSelected, &Self::OnRemoveCollectibleSelected);
  Listen(collectiblesController->CollectibleClicked, &Self::OnCollectibleClicked);
  Listen(collectiblesController->RefreshSelected, &Self::RefreshAndScrollToTop);
  Listen(collectiblesController->SortFilterChangeSelected, &Self::OnSortFilterChangeSelected);
  Listen(collectiblesController->SearchChanged, &Self::OnSearchChanged);
  Listen(collectiblesController->SwitchViewModeSelected, &Self::OnSwitchViewModeSelected);
}

void CuratedCollectionController::Initialize(const CuratedCollectionInitializationData& data) {
  EnsureCreated();
  profileId = data.ProfileId;
  collectionId = data.CollectionId;
  initMode = data.InitMode;
  const int stored = COLLECTION_VIEW_MODE.GetValue();
  // The stored number is used only if it is one of VIEW_MODES. Anything else falls back to LIST,
  // so the screen opens in a mode that the list offers.
  const bool isKnown = std::ranges::count(VIEW_MODES, ViewMode(stored)) > 0;
  viewMode = isKnown ? ViewMode(stored) : ViewMode::LIST;
  InitCollectiblesControllerSortFilterData();
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::CURATED_COLLECTIONS_COLLECTION_DETAILS_SHOWN,
      {AnalyticsConstants::PROFILE_ID_EVENT, OthersId(profileId), AnalyticsConstants::VIEW_MODE,
       GetViewModeName(), AnalyticsConstants::COLLECTION_ID, collectionId});
}

// Nothing is loaded anew when the user comes back from a picker: that would undo the changes. But the picker
// may have come before the cards.
void CuratedCollectionController::OnCanvasVisible() {
  ShowInHeader(profileId);
  // `hasCards` turns true with the first successful showing, so later returns fetch nothing here.
  if (!updateOnCanvasBecomeVisible && !hasCards) Forget(ShowCollectiblesAsync(GetCancellationToken()));
}

void CuratedCollectionController::ShowDataLoading() {
  failure.Show(false);
  panel.Show();
  collectionDetailsView->ShowLoading(profileId);
}

void CuratedCollectionController::RefreshAndScrollToTop() {
  collectiblesController->ShowLoading();
  collectiblesController->ResetLastScrollPosition();
  ShowDataLoading();
  StartUpdateData();
}

// True only if the cards were shown in the end. When a stop has been requested, it returns before
// it touches the screen or `editableData`, as the answer is no longer wanted.
Task<bool> CuratedCollectionController::UpdateDataAsync(std::stop_token cancellationToken) {
  const auto result =
      co_await curatedCollectionsService->GetCollectionsDetailedInfo({collectionId}, cancellationToken);
  if (cancellationToken.stop_requested()) co_return false;
  // A collection that no longer exists gets words of its own, and closing the message leads back.
  // After other failures the user stays here.
  const bool isGone = result.Code == GetCollectionsResultCode::NOT_EXISTS;
  // The message may be closed when this screen is already gone, so the reference is tested at that
  // moment.
  const auto leave = [self = Ref(this)] {
    if (self) self->NavigateBack();
  };
  if (!CheckError(result, "load curated collections",
                  isGone ? "CuratedCollections/MSG_UNKNOWN_COLLECTION" : nullptr,
                  isGone ? leave : Action())) {
    // The wish to edit ends with a failed load. Otherwise a later refresh that succeeds would open
    // the picker for the featured card unasked.
    initMode = InitMode::VIEW;
    // After a failure the cards that were shown before stay.
    panel.Show(editableData != nullptr);
    // The failure panel is for a screen with nothing to show: not when older data is there, and
    // not when the collection is gone and the user is led away.
    failure.Show(!editableData && !isGone);
    if (!editableData) co_return false;
    // RefreshAndScrollToTop has put the list into its loading state, so the earlier cards must be
    // shown again, this time without refreshing their data.
    co_return co_await ShowCollectiblesAsync(cancellationToken, false);
  }

  // The owner may have begun to change the collection meanwhile: the changes stay.
  if (!isEditing) editableData = std::make_shared<EditableCollectionDetailedInfo>(result.Value.front());
  UpdateView();
  // The mode is reset as it is read, so the picker opens after the first load and not after every
  // refresh. The cards are still shown below it.
  if (std::exchange(initMode, InitMode::VIEW) == InitMode::EDIT_CURATED_COLLECTIBLE)
    OnChangeFeaturedCollectibleSelected(editableData);
  co_return co_await ShowCollectiblesAsync(cancellationToken);
}

// Goes by the loaded record and not by `profileId`, so before the first load nobody is the owner.
bool CuratedCollectionController::IsOwner() const {
  return editableData && IsMine(*editableData);
}

// ---- Showing

void CuratedCollectionController::UpdateView() {
  collectionDetailsView->Show(editableData, editableData->HasChanges(), CacheTag);
}

Task<bool> CuratedCollectionController::ShowCollectiblesAsync(std::stop_token cancellationToken,
                                                              bool refreshData) {
  if (!editableData) co_return false;
  collectiblesController->SetViewMode(viewMode, VIEW_MODES);
  const bool isShown = co_await collectiblesController->ShowAsync(
      editableData->GetCollectibleIdList(), profileId, CacheTag, GetCollectibleCreationData(),
      cancellationToken, refreshData);
  // One success is enough for good: a later showing that fails doesn't make OnCanvasVisible fetch
  // the cards again.
  hasCards = hasCards || isShown;
  co_return isShown;
}

// The layers depend on both the view mode and editing, so the data must be built anew when either
// changes. A grid outside editing gets Count, Need, Status and Type; a list during editing gets
// none.
CollectibleCreationData CuratedCollectionController::GetCollectibleCreationData() const {
  using enum CollectibleLayerType;
  CollectibleCreationData data{.ShowNotOwned = ConfigManager::Get(
                                   ConfigSection::Config, "MarkUnownedCuratedCollectionCollectibles", true)};
  if (!isEditing) data.LayerTypes.push_back(Count);
  if (viewMode == ViewMode::GRID) data.LayerTypes.insert(data.LayerTypes.end(), {Need, Status, Type});
  return data;
}

void CuratedCollectionController::OnSwitchViewModeSelected(ViewMode mode) {
  viewMode = mode;
  COLLECTION_VIEW_MODE.SetValue(int(mode));
  // A default stop token never asks to stop, so this showing isn't bound to a load. The cards stay
  // the same and only their look changes, hence no refresh.
  Forget(ShowCollectiblesAsync({}, false));
  // The list needs the creation data for editing again, because it was made for the former view
  // mode.
  if (isEditing) collectiblesController->SetEditing(true, GetCollectibleCreationData());
  AnalyticsManager::TrackEvent(AnalyticsConstants::CURATED_COLLECTIONS_COLLECTION_VIEW_ODE_SWITCHED,
                               {AnalyticsConstants::VIEW_MODE, GetViewModeName(),
                                AnalyticsConstants::COLLECTION_EDITING, isEditing ? "True" : "False"});
}

// ---- Its cards

static const CollectibleDetailModeData& DetailModeOf(bool isOthers) {
  return isOthers ? CollectibleDetailModeData::OthersCuratedCollections
                  : CollectibleDetailModeData::CuratedCollections;
}

// Merges the sort maps into one. A field that occurs twice takes its last direction: {a: true},
// {b: false}, {a: false} gives false for both a and b.
static OrderedMap<std::string, bool> Joined(const std::vector<JsonMap>& sorts) {
  OrderedMap<std::string, bool> joined;
  for (const JsonMap& sort : sorts)
    for (const auto& [field, ascending] : sort) joined[field] = ascending.as_bool();
  return joined;
}

// The card's own screen leafs through the same cards in the same order.
void CuratedCollectionController::OnCollectibleClicked(const Card& card, int index, const std::string& search,
                                                       const Sorts& sorts, const JsonMap& filter) {
  if (!card || !editableData) return;
  // IsMine is false for an empty id, so the empty case is tested apart: a screen without a profile
  // id counts as the user's own.
  const CollectibleDetailModeData& mode = DetailModeOf(!profileId.empty() && !IsMine(profileId));
  const std::vector<std::string>& ids = editableData->GetCollectibleIdList();
  // With a search, sorting or filter, `index` counts in the list as shown and not in `ids`. It
  // therefore goes along with the same criteria. Without them the position is found by the card's
  // id instead.
  if (!search.empty() || !sorts.empty() || !filter.empty())
    return ShowCollectibleDetails(ids, index, mode, search, Joined(sorts), filter);

  // For a card that isn't in the collection, find returns the end: with 3 ids the position is 3,
  // which isn't below 3, so `isListed` is false.
  const int position = int(std::ranges::find(ids, card->GetId()) - ids.begin());
  const bool isListed = position < std::ssize(ids);
  // With a `pageCount` of 50, a collection of 50 cards still takes the asynchronous way below and
  // one of 51 doesn't. A card that isn't listed is shown by itself.
  if (isListed && std::ssize(ids) > pageCount) return ShowCollectibleDetails(ids, position, mode);
  Forget(isListed ? ShowCollectibleDetailsAsync(ids, position, mode, CacheTag)
                  : ShowCollectibleDetailsAsync({card->GetId()}, 0, mode, CacheTag));
}

// The list handed over holds this card alone, so its screen has no others to leaf through.
void CuratedCollectionController::OnFeaturedCollectibleClicked(
    const std::shared_ptr<ICollectionDetailedInfo>&, const Card& card) {
  Forget(ShowCollectibleDetailsAsync({card->GetId()}, 0,
                                     DetailModeOf(!profileId.empty() && !IsMine(profileId)), CacheTag));
}

// ---- Likes

void CuratedCollectionController::OnLikeClicked(const std::shared_ptr<ICollectionDetailedInfo>& collection,
                                                bool isLiked) {
  // `isLiked` is what the heart showed at the tap; ToggleLike asks for the opposite.
  if (collection && !isEditing) Forget(ToggleLike(collection, isLiked));
}

void CuratedCollectionController::OnLikeCounterClicked(
    const std::shared_ptr<ICollectionDetailedInfo>& collection) {
  if (collection && !isEditing) Forget(ShowLikers(collection));
}

// An answer may come when another collection is on the screen, and the id keeps it off that one.
// When the like already stands as asked, SetLiked returns false and nothing is redrawn.
void CuratedCollectionController::ShowLike(const std::string& shownId, bool isLiked) {
  if (editableData && editableData->GetId() == shownId && editableData->SetLiked(isLiked)) UpdateView();
}

CollectionScreenBase::LikeEvents CuratedCollectionController::GetLikeEvents() const {
  return {AnalyticsConstants::CURATED_COLLECTIONS_COLLECTION_LIKE_CLICKED,
          AnalyticsConstants::CURATED_COLLECTIONS_COLLECTION_UNLIKE_CLICKED,
          AnalyticsConstants::CURATED_COLLECTIONS_COLLECTION_VIEW_LIKES_CLICKED};
}

// ---- Copying and deleting

Task<> CuratedCollectionController::DuplicateCollection() {
  using enum CreateCollectionResultCode;
  // The guest popup comes last in the condition, so a guest isn't asked to log in for a tap that
  // would do nothing anyway.
  if (isEditing || !editableData ||
      LoginNavigationHandler::ShowGuestPopup(
          AnalyticsConstants::CURATED_COLLECTION_COLLECTION_DUPLICATE_CLICKED))
    co_return;
  const CollectionNamePrompt prompt({"CuratedCollections/TITLE_CHOOSE_COLLECTION_NAME",
                                     "CuratedCollections/MSG_CREATE_COLLECTION", "Common/DUPLICATE"});
  AnalyticsManager::TrackEvent(AnalyticsConstants::CURATED_COLLECTION_COLLECTION_DUPLICATE_CLICKED,
                               {AnalyticsConstants::PROFILE_ID_EVENT, OthersId(profileId),
                                AnalyticsConstants::ORIGINAL_COLLECTION_ID, collectionId});
  // Only trouble with the name leads to another round, with the same popup still open. Any other
  // result closes it and returns. When there is no name, the loop ends and nothing is sent.
  while (const std::optional<std::string> name = co_await prompt.AskNext()) {
    // The popup stays open under its cover until the server has judged the name, since the user
    // may have to correct it.
    const auto result =
        co_await WhileCovered(prompt, curatedCollectionsService->DuplicateCollection(collectionId, *name));
    if (const char* term = NameWarningOf(result.Code)) {
      prompt.Warn(TermLookup::Get(term));
      continue;
    }
    prompt.Close();
    if (result.Code != SUCCESS) co_return OnDuplicateFailed(result);

    const ICollectionInfo& copy = *result.Value;
    AnalyticsManager::TrackEvent(
        AnalyticsConstants::CURATED_COLLECTIONS_COLLECTIONS_DUPLICATED,
        {AnalyticsConstants::PROFILE_ID_EVENT, OthersId(profileId),
         AnalyticsConstants::ORIGINAL_COLLECTION_ID, collectionId, AnalyticsConstants::COLLECTION_ID,
         copy.GetId(), AnalyticsConstants::VIEW_MODE, GetViewModeName(), AnalyticsConstants::COLLECTION_NAME,
         copy.GetName()});
    // If the user has left the screen meanwhile, the copy isn't opened over the new one. Otherwise
    // it takes this screen's place in the stack, so going back doesn't lead to the original.
    if (IsCanvasVisible())
      Navigator::Open(LayoutDefinitions::GetUserCuratedCollectionScreen(copy.GetOwnerProfileId(),
                                                                        copy.GetId(), InitMode::VIEW),
                      {.removeCurrentFromStack = true});
    co_return;
  }
}

void CuratedCollectionController::OnDuplicateFailed(
    const ServiceResult<Collection, CreateCollectionResultCode>& result) {
  const CreationFailure failure = CreationFailure::Of(result.Code);
  // UNREGISTERED comes without a title and lands here too, where CheckError finds the same words
  // for it. A cancelled request ends here silently.
  if (failure.Title.empty())
    CheckError(result, "create curated collection");
  else
    ShowMessage(result.Code, failure.Title, {}, failure.Message);
}

Task<> CuratedCollectionController::DeleteCollection() {
  if (isEditing || !IsOwner()) co_return;
  // The click is reported before the question and the deletion only after the server has agreed,
  // so the events also tell of users who changed their minds.
  AnalyticsManager::TrackEvent(AnalyticsConstants::CURATED_COLLECTION_COLLECTION_DELETE_CLICKED,
                               {AnalyticsConstants::COLLECTION_ID, collectionId});
  const PopupAnswer answer =
      co_await Ask({.message = TermLookup::Get("CuratedCollections/MSG_SURE_TO_DELETE_COLLECTION"),
                    .confirmText = TermLookup::Get("Common/DELETE"),
                    .cancelText = TermLookup::Get("Common/Cancel")});
  // Any answer other than a clear yes leaves the collection alone.
  if (answer != PopupAnswer::Confirmed) co_return;

  LoadingLease loading;
  const auto result = co_await curatedCollectionsService->DeleteCollections({collectionId});
  // The cover goes before a message is shown or the screen is left.
  loading.Release();
  if (!CheckError(result, "delete curated collections")) co_return;
  AnalyticsManager::TrackEvent(AnalyticsConstants::CURATED_COLLECTIONS_COLLECTION_DELETED,
                               {AnalyticsConstants::COLLECTION_ID, collectionId});
  NavigateBack();
}
}  // namespace Corvid
