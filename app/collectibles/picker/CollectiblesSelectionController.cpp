/*
 * Runs a selection as a coroutine: the request is kept in data, a collection is shown over a
 * selection object, and the caller waits on answer until the user accepts, the run is cancelled or
 * a new one replaces it. Count changes go from the selection through OnCountChanged to the bar and
 * then to the caller's handlers. Those handlers may end the run, so data is checked again after
 * them. Reset takes a run apart, both on closing and before the next one starts.
 */
#include "app/collectibles/picker/CollectiblesSelectionController.h"

#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/cards/overlays/CollectibleLayerController.h"
#include "app/collectibles/collection/CollectionController.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/picker/CollectiblesSelectionPreviewController.h"
#include "app/collectibles/picker/CollectiblesSelectionView.h"
#include "app/collectibles/slots/CollectibleSelectionController.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(CollectiblesSelectionController, BASE(UserCollectionControllerBase), FIELD(selectionView),
          FIELD(previewController))

void CollectiblesSelectionController::OnCreated() {
  UserCollectionControllerBase::OnCreated();
  // These listeners stay between runs, so events can come while data is empty. That is why
  // OnCardCreated and OnCategoryChanged check it first.
  Listen(collectionController->OnCollectibleCreated, &CollectiblesSelectionController::OnCardCreated);
  Listen(collectionController->SearchEvent, &CollectiblesSelectionController::OnSearch);
  Listen(collectionController->CurrentCategoryChanged, &CollectiblesSelectionController::OnCategoryChanged);
  if (selectionView) {
    Listen(selectionView->AutoSelectSelected, &CollectiblesSelectionController::OnAutoSelect);
    Listen(selectionView->CancelSelected, &CollectiblesSelectionController::CancelSelection);
    Listen(selectionView->AcceptSelected, &CollectiblesSelectionController::AcceptSelection);
    Listen(selectionView->ModeSelected, &CollectiblesSelectionController::OnMode);
  }
  if (!previewController) return;
  Listen(previewController->CollectibleClicked, &CollectiblesSelectionController::OnPreviewTapped);
  Listen(previewController->RemoveCollectibleSelected, &CollectiblesSelectionController::OnPreviewRemoved);
  Listen(previewController->RefreshSelected, &CollectiblesSelectionController::OnPreviewRefresh);
}

// ---- A run

Task<CollectiblesSelection> CollectiblesSelectionController::SelectCollectiblesAsync(
    CollectiblesSelectionData request) {
  // Ends a run that is still open, and its caller gets Cancelled.
  Reset();
  // Whoever has just been told that the former run is over may have begun the next.
  if (IsSelecting() || request.CancellationToken.stop_requested())
    co_return CollectiblesSelection::Cancelled();

  answer = Completion<CollectiblesSelection>(this, CollectiblesSelection::Cancelled());
  // Taken before anything is shown. ShowCollection calls the caller's handlers, and if one of them
  // ends the run, Reset moves answer away, but this task still brings the outcome.
  const Task<CollectiblesSelection> chosen = answer.Answer();
  // emplace destroys the former callback first, so the token of an earlier run can't cancel this
  // one. A stop goes the same way as the cancel button and may therefore ask the user.
  cancellation.emplace(request.CancellationToken,
                       Handler<void()>(this, &CollectiblesSelectionController::CancelSelection));
  data = std::move(request);
  Show(true);
  ShowCollection();
  co_return co_await chosen;
}

// The selection has to be in place before Initialize: GenerateCollectionInitializationData passes
// collectibleDataController on, and OnCardCreated sets blocked counts on its selection.
void CollectiblesSelectionController::ShowCollection() {
  std::shared_ptr<CollectibleSelectionController> selection = data->CollectibleSelectionController;
  if (selection)
    selection->SetSelectionCounts(data->SelectCount, data->SelectedCollectibles);
  else
    selection =
        std::make_shared<CollectibleSelectionController>(data->SelectCount, data->SelectedCollectibles);
  // Listening begins after the starting counts are set, so they aren't reported as changes by the
  // user. TellSelection below reports them once, as a whole.
  selectionChanges.Listen(selection->OnItemCountChanged, this,
                          &CollectiblesSelectionController::OnCountChanged);
  collectibleDataController = std::make_shared<CollectibleDataController>();
  collectibleDataController->selectionController = std::move(selection);

  const CollectionInitializationData& collection = data->InitializationData;
  // Without a type, the index decides which mode opens. A type is passed as a copy, because
  // GenerateCollectionInitializationData writes to this same field.
  if (collection.type.empty())
    Initialize(collection.profileId, data->DefaultCollectionModeIndex);
  else
    Initialize(collection.profileId, std::string(collection.type));

  if (selectionView) {
    using enum CollectiblesSelectionMode;
    selectionView->Show(data->PreviewModes.empty() ? NO_PREVIEW : EDITING, bool(data->OnAutoSelect),
                        data->ShowEditingSelectionCounter);
    // Show has just switched auto-select off, so it is switched on here.
    selectionView->SetAutoSelectEnabled(true);
  }
  // Has to follow the bar's Show, which puts the count at 0 and disables accepting. A run that
  // starts with 3 copies of at most 9 now reads 3/9.
  ShowSelection();
  // Comes last, since the caller's handler may end the run and empty data.
  TellSelection();
}

// Only completes the answer. The data, the listeners and the cards on show stay until the next
// Reset.
void CollectiblesSelectionController::AcceptSelection() {
  const CardCounts chosen = GetSelectedModels();
  answer.Complete(chosen.empty() ? CollectiblesSelection::Cancelled() : CollectiblesSelection{chosen});
}

// Does nothing while the question is already open, so a second cancel doesn't put another popup
// over the first.
void CollectiblesSelectionController::CancelSelection() {
  if (!IsSelecting() || question) return;
  // Where an unchanged choice could be accepted, leaving it counts as a loss too. With 3 copies
  // chosen at the start and none changed, the user is asked if AcceptOnAnyCollectible is set;
  // otherwise the picker closes at once.
  const bool hasChosen = data->AcceptOnAnyCollectible && GetSelectedCount() > 0;
  if (!hasChosen && !HasChanges()) return Close();
  question = PopupManager::Instance()->Instantiate(
      TermLookup::Get("Cards/MSG_SURE_TO_CANCEL_COLLECTIBLES_ADDING"), {}, TermLookup::Get("Common/Confirm"),
      TermLookup::Get("Common/Cancel"), Handler<void()>(this, &CollectiblesSelectionController::Close));
}

// Hides before Reset. Reset tells the waiting caller, who may show the picker again for a new run,
// and hiding after that would hide the new run.
void CollectiblesSelectionController::Close() {
  Show(false);
  Reset();
}

// Whoever waits for the run hears of its end last, since that may begin the next run.
void CollectiblesSelectionController::Reset() {
  // An AutoSelect that still waits for candidates then finds that its run isn't current, and
  // leaves the next selection alone.
  autoSelecting.Forget();
  // A selection that the caller keeps lives on after the run. Its later changes are no longer
  // passed on from here.
  selectionChanges.Clear();
  question.Try(&PopupPanel::Close);
  collectionController->Clear();
  collectionController->Reset();
  selectionView.Try(&CollectiblesSelectionView::Hide);
  previewController.Try(&CollectiblesSelectionPreviewController::Hide);
  data.reset();
  // Moved to a local first, because completing it may begin a run that puts its own completion
  // into answer.
  Completion<CollectiblesSelection> former = std::move(answer);
  former.Complete(CollectiblesSelection::Cancelled());
}

// ---- The collection

std::vector<CollectionMode> CollectiblesSelectionController::GenerateCollectionModes() {
  return data->CollectionModes;
}

// Writes the type into data as well as returning it, so a later call with an empty screenType
// stays with the last type. The result is a copy.
CollectionInitializationData CollectiblesSelectionController::GenerateCollectionInitializationData(
    const std::string& screenType) {
  CollectionInitializationData& collection = data->InitializationData;
  if (!screenType.empty()) collection.type = screenType;
  collection.collectibleDataController = collectibleDataController;
  return collection;
}

// Another mode begins without a search, so auto-select is possible again.
void CollectiblesSelectionController::OnCollectionModeChanged(int index) {
  UserCollectionControllerBase::OnCollectionModeChanged(index);
  selectionView.Try(&CollectiblesSelectionView::SetAutoSelectEnabled, true);
}

// Auto-select is off during a search: its candidates aren't the cards that were searched for.
void CollectiblesSelectionController::OnSearch(const std::string& text) {
  selectionView.Try(&CollectiblesSelectionView::SetAutoSelectEnabled, text.empty());
}

// Kept in the request, so the next collection that is generated from it starts with this category.
// A negative index leaves the former key.
void CollectiblesSelectionController::OnCategoryChanged(int index, const std::string& key) {
  if (data && index >= 0) data->InitializationData.defaultCategoryFilterKey = key;
}

void CollectiblesSelectionController::OnCardCreated(const Ref<CollectibleController>& card) {
  if (!data) return;
  // Blocking is decided when a card is made, so new blocks from SetBlockedItems count for cards
  // made after it. The largest int covers all copies, however many are owned.
  const bool isBlocked = IsBlocked(*card->GetModel());
  // A selection that the caller keeps may know the card as blocked from an earlier run.
  GetSelection()->SetBlockedCount(card->GetModel(), isBlocked ? std::numeric_limits<int>::max() : 0);
  if (isBlocked) card->GetLayerController()->SetEnabledLayers({CollectibleLayerType::Selection});
}

// The copies that could be chosen are those owned, capped by MaxInstanceCount. With 4 owned and a
// cap of 2, 2 blocked copies block the card and 1 doesn't; without a cap it takes 4. With 0 owned,
// an entry of 1 is enough, while an entry below 1 blocks nothing.
bool CollectiblesSelectionController::IsBlocked(const CollectibleModel& card) const {
  const auto blocked = data->BlockedCollectibles.find(card.GetId());
  if (blocked == data->BlockedCollectibles.end() || blocked->second < 1) return false;
  const int owned = card.GetOwnedCount();
  return blocked->second >= std::min(owned, data->MaxInstanceCount.value_or(owned));
}

// ---- The selection

CardCounts CollectiblesSelectionController::GetSelectedModels() const {
  return GetSelection() ? GetSelection()->GetSelectedModels() : CardCounts();
}

int CollectiblesSelectionController::GetSelectedCount() const {
  return GetSelection() ? GetSelection()->GetSelectedCount() : 0;
}

// Compares card by card, as the sum can hide a change: from A 2 and B 1 to A 1 and B 2 both size
// and sum stay the same, but A differs. Reads data unchecked, so call it only while data is set.
bool CollectiblesSelectionController::HasChanges() const {
  const CardCounts chosen = GetSelectedModels();
  const CardCounts& before = data->SelectedCollectibles;
  return chosen.size() != before.size() || std::ranges::any_of(chosen, [&](const CardCounts::Entry& entry) {
           return entry.Count != before.CountOf(entry.Card->GetId());
         });
}

// The minimum never exceeds what can be chosen. With a minimum of 5 and a SelectCount of 3, 3
// copies are enough; without a SelectCount it takes 5. Without a minimum any count will do.
bool CollectiblesSelectionController::IsEnough() const {
  const int minimum = data->MinimumSelectCount.value_or(0);
  return GetSelectedCount() >= std::min(minimum, data->SelectCount.value_or(minimum));
}

// Copies of cards that were merely seen are reported too, with a change of 0.
void CollectiblesSelectionController::OnCountChanged(const Card& card, int change) {
  if (!data || !card || change == 0) return;
  OnItemCountChanged.Raise(card, change);
  ShowSelection();
  TellSelection();
  // The handlers told above may have ended the run.
  if (!data) return;
  const auto tell = data->OnCollectibleSelectionChanged;  // a copy, since the callback may end the run
  // A card for which the selection has no count is told as 0.
  tell(card, GetSelection()->GetSelectedCount(card->GetId()).value_or(0), GetSelectedCount());
}

void CollectiblesSelectionController::ShowSelection() {
  if (!data || !selectionView) return;
  const int total = GetSelectedCount();
  selectionView->SetSelection(total, data->SelectCount);
  // With a minimum of 2 and a start of 2 copies, accepting is off until something changes, unless
  // AcceptOnAnyCollectible is set. Dropping to 1 copy is a change, but turns it off for being too
  // few.
  selectionView->SetAcceptEnabled(((total > 0 && data->AcceptOnAnyCollectible) || HasChanges()) &&
                                  IsEnough());
}

void CollectiblesSelectionController::TellSelection() {
  if (!data) return;
  const CardCounts chosen = GetSelectedModels();
  // A copy, since the handler may end the run and so destroy the one in data while it is running.
  const auto tell = data->OnSelectionChanged;
  tell(chosen);
  // Built from the local chosen, which is still there if the run has just ended.
  ItemCounts counts;
  for (const auto& [card, count] : chosen) counts[card] = count;
  OnSelectionChanged.Raise(counts);
}

void CollectiblesSelectionController::OnAutoSelect() {
  if (!IsSelecting() || !data->OnAutoSelect) return;
  // One button does both: it clears a choice if there is one and fills it otherwise, in step with
  // the label that SetSelection gives it.
  if (GetSelection()->HasSelection())
    GetSelection()->Reset();
  else
    Forget(AutoSelect());
}

Task<> CollectiblesSelectionController::AutoSelect() {
  const auto run = autoSelecting.Begin();
  LoadingLease loading;
  // Copied, so the handler outlasts data if the run ends during the wait.
  const auto askForCandidates = data->OnAutoSelect;
  CollectibleModels candidates = co_await askForCandidates(run.Token());
  loading.Release();
  // The run may have ended during the wait, or this object may be gone. The selection is touched
  // only after this check.
  if (!run.IsCurrent() || IsGone()) co_return;
  // The selection hears of blocked cards only as they are created, so candidates that haven't been
  // on show are filtered here.
  std::erase_if(candidates, [this](const Card& card) { return IsBlocked(*card); });
  GetSelection()->AutoSelect(candidates, data->SelectCount);
}

// ---- As one of several lists

bool CollectiblesSelectionController::IsInitialized() const {
  if (!data) AppLog::LogError("CollectiblesSelectionController in not initialized");
  return data.has_value();
}

// Replaces the whole choice. SelectedCollectibles stays as it was at the start, so HasChanges
// still compares with that.
void CollectiblesSelectionController::SetSelectedItems(const ItemCounts& items) {
  if (!IsInitialized()) return;
  CardCounts chosen;
  for (const auto& [card, count] : items) chosen.Set(card, count);
  GetSelection()->SetSelectionCounts(data->SelectCount, chosen);
}

void CollectiblesSelectionController::SetBlockedItems(const OrderedMap<std::string, int>& countsById) {
  if (IsInitialized()) data->BlockedCollectibles = countsById;
}

void CollectiblesSelectionController::RemoveItem(const std::string& id) {
  if (!id.empty() && GetSelection()) GetSelection()->ApplySelectionChange(id, -1);
}

void CollectiblesSelectionController::SetMaxCount(std::optional<int> count) {
  if (!data || count == data->SelectCount) return;
  // Stored first, because ShowSelection reads the limit from data, also when RefreshMaxCount leads
  // to count changes.
  data->SelectCount = count;
  GetSelection()->RefreshMaxCount(count);
  // Needed even if no count changes: with 5 chosen, a limit lowered from 9 to 7 turns 5/9 into
  // 5/7.
  ShowSelection();
}

// ---- The preview

void CollectiblesSelectionController::OnMode(CollectiblesSelectionMode mode) {
  using enum CollectiblesSelectionMode;
  if (!data) return;
  // Without a preview controller, a wish for the preview ends in NO_PREVIEW, where the bar itself
  // offers accepting and cancelling.
  if (mode != PREVIEW)
    previewController.Try(&CollectiblesSelectionPreviewController::Hide);
  else if (previewController)
    previewController->Show(GetSelectedModels().GetCards(), {}, data->PreviewModes);
  else
    mode = NO_PREVIEW;
  // Not checked for being unset, as OnMode is only listened to when there is a selectionView.
  selectionView->SwitchMode(mode);
}

void CollectiblesSelectionController::OnPreviewTapped(const Card&, int index) {
  CollectibleModels cards = GetSelectedModels().GetCards();
  if (!data || cards.empty()) return;
  // The tapped card comes first and the others follow in a circle: A B C D with index 2 becomes C
  // D A B. An index outside the list leaves the order alone.
  if (index > 0 && index < std::ssize(cards)) std::ranges::rotate(cards, cards.begin() + index);
  Navigator::Open(LayoutDefinitions::GetLocalUserCollectibleDetailScreen(
      CollectibleDetailInitializationData{.Mode = data->InitializationData.collectibleDetailMode,
                                          .CollectibleList = std::move(cards),
                                          .OwnerProfileId = ProfileManager::GetCurrentId()}));
}

// Takes out one copy. A card with 2 copies stays in the preview after the first removal, with 1
// left, and goes after the second.
void CollectiblesSelectionController::OnPreviewRemoved(const Card& card, int index) {
  if (!GetSelection() || !GetSelection()->ApplySelectionChange(card->GetId(), -1)) return;
  if (GetSelection()->GetSelectedCount(card->GetId()) == 0) previewController->RemoveCollectible(index, card);
}

void CollectiblesSelectionController::OnPreviewRefresh() {
  previewController->ReloadAndScrollToTop();
}
}  // namespace Corvid
