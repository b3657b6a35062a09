// How the owner of a collection changes it. Every change lies on the editable copy alone until it is applied.
#include <fmt/ranges.h>

#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/detail/CollectibleDetailModeData.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/picker/CollectiblesSelectionSceneData.h"
#include "app/collectibles/removable/FilteredPagedRemovableCollectiblesController.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/services/AnalyticsConstants.h"
#include "app/social/curated/CollectionNamePrompt.h"
#include "app/social/curated/CollectionNames.h"
#include "app/social/curated/CuratedCollectionController.h"
#include "app/social/curated/CuratedCollectionDetailsView.h"
#include "app/social/curated/EditableCollectionDetailedInfo.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"

namespace Corvid {
// Switches the screen, its head and its list of cards together, so that they agree on the mode. It
// neither sends nor drops changes; ApplyChanges and DiscardChanges do that before they call it
// with false.
void CuratedCollectionController::SetEditing(bool editing) {
  isEditing = editing;
  // Off while editing, so that coming back to this screen, for instance from the picker, doesn't
  // start an update over unsaved changes. Afterwards the initial setting counts again.
  updateOnCanvasBecomeVisible = initialUpdateOnCanvasBecomeVisible && !editing;
  collectionDetailsView->SetEditing(editing);
  collectiblesController->SetEditing(editing, GetCollectibleCreationData());
}

void CuratedCollectionController::OnEditSelected() {
  if (IsOwner()) SetEditing(true);
}

// ---- Choosing cards

static CollectiblesSelectionSceneData MakePickerRequest() {
  using enum CollectibleLayerType;
  // Holds what both choosers share. The callers add how many cards may be selected, which ones are
  // blocked, and who gets the answer.
  CollectiblesSelectionSceneData request;
  request.InitializationData = {
      .pageCount = 75,
      .profileId = ProfileManager::GetCurrentId(),
      .permanentFiltersDict = {{"availability", boost::json::object{{"ne", "coming_soon"}}}},
      .retainCategoryFilterKey = true,
      .saveSortFilterFeatureKey = "CuratedCollectionController",
      .collectibleCreationData = {.AllowRotation = true,
                                  .LayerTypes = {Count, Need, Status, Selection},
                                  .SelectionOverrideLimit = 1,
                                  .SelectionMode = CollectibleSelectionMode::Single},
      .collectibleDetailMode = CollectibleDetailModeData::CuratedCollections};
  request.CollectionModes = OwnCollectionModes();
  request.DefaultCollectionModeIndex = 1;
  // A collection lists a card once, so one instance of each is enough, and an empty choice can't
  // be completed.
  request.MaxInstanceCount = request.MinimumSelectCount = 1;
  return request;
}

void CuratedCollectionController::OpenPicker(CollectiblesSelectionSceneData request,
                                             const char* event) const {
  Navigator::Open(LayoutDefinitions::GetCollectiblesSelectionScreen("CuratedCollections/COLLECTIBLES",
                                                                    std::move(request)));
  AnalyticsManager::TrackEvent(event, {AnalyticsConstants::COLLECTION_ID, collectionId,
                                       AnalyticsConstants::VIEW_MODE, GetViewModeName()});
}

// Drops the counts, as the collection knows only whether a card is in it.
static std::vector<std::shared_ptr<CollectibleModel>> CardsIn(const CardCounts& chosen) {
  std::vector<std::shared_ptr<CollectibleModel>> cards;
  for (const auto& [card, count] : chosen) cards.push_back(card);
  return cards;
}

// Cards that were taken out before go back to their old places.
void CuratedCollectionController::InsertIntoList(const Cards& added) {
  // The places are looked up in the edited list, so the cards must have been added to editableData
  // before this runs. With ids a, b, c, d and added cards d and b, the map becomes 1: b, 3: d, in
  // rising order whatever the order of the choice. A card that isn't in the list would get the
  // index just past its end.
  const std::vector<std::string>& ids = editableData->GetCollectibleIdList();
  std::map<int, Card> byIndex;
  for (const Card& card : added) byIndex[int(std::ranges::find(ids, card->GetId()) - ids.begin())] = card;
  collectiblesController->AddCollectibles(byIndex);
}

void CuratedCollectionController::OnChangeFeaturedCollectibleSelected(
    const std::shared_ptr<ICollectionDetailedInfo>&) {
  if (!IsOwner()) return;
  CollectiblesSelectionSceneData request = MakePickerRequest();
  request.SelectCount = 1;
  // The present featured card can't be picked again, as that would change nothing.
  if (const std::string& featured = editableData->GetFeaturedCollectibleId(); !featured.empty())
    request.BlockedCollectibles[featured] = 1;
  request.OnComplete = {this, &CuratedCollectionController::OnFeaturedChosen};
  OpenPicker(std::move(request),
             AnalyticsConstants::CURATED_COLLECTIONS_COLLECTION_SET_FEATURED_COLLECTIBLE_CLICKED);
}

void CuratedCollectionController::OnFeaturedChosen(const CardCounts& chosen, GeneralResponseCode code,
                                                   const std::string&) {
  // Anything but a successful choice of exactly one card leaves the collection as it was.
  if (code != GeneralResponseCode::SUCCESS || chosen.size() != 1) return;
  const Cards cards = CardsIn(chosen);
  const auto change = editableData->SetFeaturedCollectibleId(cards.front());
  if (!change.IsChanged) return;
  // The picker also offers cards from outside the collection. Such a card joins the collection
  // when it is featured, and then the list has to show it too.
  if (change.IsAdded) InsertIntoList(cards);
  UpdateView();
  SetEditing(true);
}

// ---- Adding and removing

std::optional<int> CuratedCollectionController::CountFreePlaces() const {
  // Counts the edited list, so unsaved additions and removals are included. A missing limit, or
  // one of 0 or less, means no limit. The result can be negative: a limit of 50 with 53 cards
  // gives -3, which ApplyChanges turns into an excess of 3.
  const std::optional<int> most = editableData->GetMaxCount();
  if (!most || *most <= 0) return std::nullopt;
  return *most - int(editableData->GetCollectibleIdList().size());
}

void CuratedCollectionController::TellOfLimit(std::string message) {
  ShowMessage(UpdateCollectionResultCode::COLLECTIBLES_LIMIT_EXCEEDED,
              TermLookup::Get("CuratedCollections/TITLE_MAX_COLLECTIBLES_LIMIT_EXCEEDED"), {},
              std::move(message));
}

void CuratedCollectionController::OnAddCollectibleSelected() {
  if (!IsOwner()) return;
  const std::optional<int> free = CountFreePlaces();
  // Stops before the picker opens, because there would be nothing to select. Without a limit free
  // is empty, and the picker gets no maximum below.
  if (free && *free <= 0)
    return TellOfLimit(TermLookup::Get("CuratedCollections/MSG_MAX_COLLECTIBLES_LIMIT_EXCEEDED_TEMPLATE",
                                       *editableData->GetMaxCount()));
  CollectiblesSelectionSceneData request = MakePickerRequest();
  request.SelectCount = free;
  request.PreviewModes = {ViewMode::LIST, ViewMode::GRID, ViewMode::ICONS};
  // Cards that are in the edited list already can't be chosen twice. One that was removed but not
  // yet applied is no longer in it and can be picked again.
  for (const std::string& id : editableData->GetCollectibleIdList()) request.BlockedCollectibles[id] = 1;
  request.OnComplete = {this, &CuratedCollectionController::OnCollectiblesChosen};
  OpenPicker(std::move(request), AnalyticsConstants::CURATED_COLLECTIONS_COLLECTION_ADD_COLLECTIBLES_CLICKED);
}

void CuratedCollectionController::OnCollectiblesChosen(const CardCounts& chosen, GeneralResponseCode code,
                                                       const std::string&) {
  if (code != GeneralResponseCode::SUCCESS || chosen.empty()) return;
  const Cards cards = CardsIn(chosen);
  if (editableData->AddCollectibles(cards) > 0) InsertIntoList(cards);
  UpdateView();
  // Adding needs ownership but not edit mode, so it may begin here. The new cards are only on the
  // copy, and the controls to apply or discard them belong to edit mode.
  SetEditing(true);
}

// The card is taken by value because the coroutine may wait for an answer long after the caller's
// own reference is gone. The index is the card's place in the shown list.
Task<> CuratedCollectionController::OnRemoveCollectibleSelected(Card card, int index) {
  if (!isEditing || !card) co_return;
  // Only the featured card needs a question, and any answer other than Confirmed keeps it.
  if (card->GetId() == editableData->GetFeaturedCollectibleId()) {
    const PopupAnswer answer = co_await Ask(
        {.message = TermLookup::Get("CuratedCollections/MSG_SURE_TO_REMOVE_FEATURED_COLLECTIBLE"),
         .confirmText = TermLookup::Get("Common/Yes"),
         .cancelText = TermLookup::Get("Common/Cancel")});
    if (answer != PopupAnswer::Confirmed) co_return;
  }
  // When the copy didn't lose a card, the shown list must not lose one either.
  if (editableData->RemoveCollectibles({card}) == 0) co_return;
  collectiblesController->RemoveCollectible(index, card);
  UpdateView();
}

// ---- The name

// What only the server knows, such as that the name is in use, shows when the changes are applied.
Task<> CuratedCollectionController::OnRenameSelected() {
  // The prompt starts from the edited name, not the saved one, so a second rename continues from
  // the first. Closing it without a name changes nothing.
  if (!isEditing) co_return;
  const CollectionNamePrompt prompt({"CuratedCollections/TITLE_CHOOSE_COLLECTION_NAME",
                                     "CuratedCollections/MSG_RENAME_COLLECTION", "Common/APPLY"},
                                    editableData->GetName());
  if (const std::optional<std::string> name = co_await AskForName(prompt)) {
    if (editableData->SetName(*name)) UpdateView();
  }
}

// ApplyChanges comes here when the server refuses the name, and this calls it again with the next
// one. The two take turns until a name is accepted, another check stops them or the user closes
// the prompt; then edit mode and the other changes remain.
Task<> CuratedCollectionController::RenameAndApply(const char* warningTerm) {
  const CollectionNamePrompt prompt({"CuratedCollections/TITLE_CHOOSE_ANOTHER_COLLECTION_NAME",
                                     "CuratedCollections/MSG_RENAME_COLLECTION", "Common/SAVE"},
                                    editableData->GetName());
  prompt.Warn(TermLookup::Get(warningTerm));
  const std::optional<std::string> name = co_await AskForName(prompt);
  if (!name) co_return;
  if (editableData->SetName(*name)) UpdateView();
  co_await ApplyChanges();
}

// ---- The end of it

void CuratedCollectionController::OnCompleteEditingSelected(bool apply) {
  // The press can't wait for the coroutine, so it is started and left to finish by itself.
  if (isEditing) Forget(apply ? ApplyChanges() : DiscardChanges());
}

// The changes as they go to the server, and into the report.
struct CollectionChanges {
  // An empty Name or Featured means that it hasn't changed. ApplyChanges turns back a collection
  // without a featured card before it builds this, so an empty Featured can't mean that it was
  // taken away.
  std::string Name, Featured;
  std::vector<std::string> Added, Removed;

  // Compares the edited copy with the original it was made from and copies the results, so the
  // report later tells exactly what was sent.
  explicit CollectionChanges(const EditableCollectionDetailedInfo& edited)
      : Name(Changed(edited.GetOriginalValue().GetName(), edited.GetName())),
        Featured(
            Changed(edited.GetOriginalValue().GetFeaturedCollectibleId(), edited.GetFeaturedCollectibleId())),
        Added(IdsOf(edited.GetAddedCollectibleModels())),
        Removed(IdsOf(edited.GetRemovedCollectibleModels())) {}

 private:
  // From "Old" to "New" gives "New"; from "Old" to "Old" gives an empty string.
  static std::string Changed(const std::string& from, const std::string& to) { return from == to ? "" : to; }
  static std::vector<std::string> IdsOf(const EditableCollectionDetailedInfo::Cards& cards) {
    std::vector<std::string> ids;
    for (const auto& [id, card] : cards) ids.push_back(id);
    return ids;
  }
};

static AnalyticsManager::Pairs MetadataOf(const CollectionChanges& changes) {
  AnalyticsManager::Pairs pairs{"new_name",      changes.Name,
                                "new_featured",  changes.Featured,
                                "added_count",   std::to_string(changes.Added.size()),
                                "removed_count", std::to_string(changes.Removed.size())};
  // The counts are always reported, the ids only when this setting is on, and it is off by
  // default. Ids are joined into one value, as in "a;b;c".
  if (ConfigManager::Get(ConfigSection::Config, "CuratedCollectionChangedCollectiblesAnalytics", false))
    pairs.insert(pairs.end(), {"added_collectibles", fmt::to_string(fmt::join(changes.Added, ";")),
                               "removed_collectibles", fmt::to_string(fmt::join(changes.Removed, ";"))});
  return pairs;
}

// Whatever goes wrong, the changes stay, to be mended and applied again.
Task<> CuratedCollectionController::ApplyChanges() {
  using enum UpdateCollectionResultCode;
  // With nothing to send, applying just ends the editing, without a request.
  if (!editableData->HasChanges()) co_return SetEditing(false);
  // Free places turned negative are the excess: -3 free gives 3 and stops here, while 5 free gives
  // -5 and no limit gives 0, and both go on. An excess above 0 proves that there is a limit, so
  // GetMaxCount can be dereferenced below.
  if (const int excess = -CountFreePlaces().value_or(0); excess > 0)
    co_return TellOfLimit(
        Format(TermLookup::GetPlural("CuratedCollections/MSG_MAX_COLLECTIBLES_LIMIT_EXCEEDED_TEMPLATE_PLURAL",
                                     excess),
               *editableData->GetMaxCount()));
  // Checked here because the server would read an empty id as no change.
  if (editableData->GetFeaturedCollectibleId().empty()) {
    popupManager->Instantiate(TermLookup::Get("CuratedCollections/MSG_SET_FEATURED_COLLECTIBLE"));
    co_return;
  }

  StopUpdateData();  // it would bring back what was there before
  LoadingLease loading;
  const CollectionChanges changes(*editableData);
  const auto result = co_await curatedCollectionsService->UpdateCollection(
      collectionId, changes.Name, changes.Featured, changes.Added, changes.Removed);
  // Given back before any prompt or message below; otherwise the loading state would last while
  // the user is typing another name.
  loading.Release();
  if (const char* warningTerm = NameWarningOf(result.Code)) co_return co_await RenameAndApply(warningTerm);
  // The server checks the limit as well, and its answer counts even if the check above has passed.
  if (result.Code == COLLECTIBLES_LIMIT_EXCEEDED)
    co_return TellOfLimit(TermLookup::Get("CuratedCollections/MSG_MAX_COLLECTIBLES_LIMIT_EXCEEDED"));
  if (!CheckError(result, "update curated collections")) co_return;

  AnalyticsManager::Pairs metadata = MetadataOf(changes);
  metadata.insert(metadata.end(), {"collection_id", collectionId, "view_mode", GetViewModeName()});
  AnalyticsManager::TrackEvent(AnalyticsConstants::CURATED_COLLECTION_COLLECTION_CHANGES_APPLIED, metadata);
  // The server's answer becomes the new original, so later changes are compared with what is saved
  // now. This comes before UpdateView, which shows the new copy.
  editableData = std::make_shared<EditableCollectionDetailedInfo>(result.Value);
  SetEditing(false);
  UpdateView();
  co_await ShowCollectiblesAsync(GetCancellationToken());
}

static PopupData QuestionOf(const char* messageTerm) {
  return {.message = TermLookup::Get(messageTerm),
          .confirmText = TermLookup::Get("Common/Yes"),
          .cancelText = TermLookup::Get("Common/No")};
}

Task<> CuratedCollectionController::DiscardChanges() {
  // Asks only if something would be lost; any answer but Confirmed keeps the user in edit mode
  // with the changes in place.
  if (editableData->HasChanges() &&
      co_await Ask(QuestionOf("CuratedCollections/MSG_SURE_TO_CANCEL_CHANGES")) != PopupAnswer::Confirmed)
    co_return;
  // Must be read before the changes are dropped, since afterwards there is no difference left to
  // find. A new name alone doesn't need the cards to be loaded again.
  const bool hadOtherCards = editableData->HasCollectiblesChanges();
  editableData->DiscardChanges();
  SetEditing(false);
  UpdateView();
  if (hadOtherCards) co_await ShowCollectiblesAsync(GetCancellationToken());
}

Task<bool> CuratedCollectionController::TryHaltAsync() {
  // True lets the user leave. The changes aren't discarded here, so a refusal leaves the editing
  // just as it was.
  if (!isEditing || !editableData->HasChanges()) co_return true;
  co_return co_await Ask(QuestionOf("CuratedCollections/MSG_SURE_TO_LEAVE_PAGE")) == PopupAnswer::Confirmed;
}
}  // namespace Corvid
