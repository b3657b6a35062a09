/*
 * Shows one list of cards and, for the user's own, turns taps into changes that go to the server.
 * While the list is edited, changes gather in the UnsavedChanges singleton until OnSave; otherwise
 * SaveAtOnce sends the one card that was tapped. Both go through SaveData, which marks the list as
 * saving, applies a successful answer to the card models and raises Saved. On that event a
 * controller still editing this list ends the editing, or stays in it if changes are left. Closing
 * and a new editing wait for a running save.
 */
#include "app/trade/wishlists/ModeCollectionController.h"

#include "app/account/UserChanged.h"
#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/collection/CollectibleDataController.h"
#include "app/collectibles/collection/CollectionController.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/slots/CollectibleSelectionController.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/social/timeline/CollectorTimelinePostEditorData.h"
#include "app/social/timeline/CollectorTimelineService.h"
#include "app/social/timeline/TimelinePostReport.h"
#include "app/ui/enhanceables/EnhanceablePanel.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ModeCollectionView, FIELD(title), FIELD(editButton), FIELD(shareButton), FIELD(saveButton),
          FIELD(cancelButton))
COMPONENT(ModeCollectionController, FIELD(modeType), FIELD(view), FIELD(enhanceablePanel),
          FIELD(collectionController), FIELD(loadingScreen), FIELD(expandButton))

static const char* TitleOf(ListSectionType list, bool isLocalUser) {
  if (list == ListSectionType::Wishlist)
    return isLocalUser ? "Cards/Wish List" : "ProfileMenu/THEIR_WISH_LIST";
  return isLocalUser ? "Cards/Trade List" : "ProfileMenu/THEIR_TRADE_LIST";
}

// ---- The view

void ModeCollectionView::OnCreated() {
  editButton->Clicked.Add(this, [this] { OnEdit.Raise(); });
  saveButton->Clicked.Add(this, [this] { OnSave.Raise(); });
  cancelButton->Clicked.Add(this, [this] { OnCancel.Raise(); });
  shareButton->Clicked.Add(this, [this] { OnShare.Raise(); });
}

void ModeCollectionView::Init(ListSectionType list, bool isLocalUser) {
  EnsureCreated();
  title->SetTerm(TitleOf(list, isLocalUser));
  isEditable = isLocalUser;
  isShareable = isLocalUser && CollectorTimelineService::IsOffered();
}

// Edit and share give way to save and cancel while editing. Init has to come first: until then
// both flags are false and neither edit nor share appears.
void ModeCollectionView::SetEditMode(bool isEditing) {
  editButton.Show(isEditable && !isEditing);
  shareButton.Show(isShareable && !isEditing);
  saveButton.Show(isEditing);
  cancelButton.Show(isEditing);
}

void ModeCollectionView::SetCanSave(bool canSave) {
  saveButton->SetInteractable(canSave);
}

void ModeCollectionView::SetCanCancel(bool canCancel) {
  cancelButton->SetInteractable(canCancel);
}

// ---- What isn't saved yet

// Of the user's own lists. It outlives their screen.
struct ModeCollectionController::UnsavedChanges : Singleton<UnsavedChanges> {
  // The changes belong to one user, so a change of user drops them. Clearing Saving as well
  // releases whoever waits for a save to end.
  UnsavedChanges() { Listen(GlobalEventDispatcher::Of<UserChanged>(), &UnsavedChanges::Forget); }
  void Forget() {
    Lists.clear();
    Saving.clear();
  }

  std::map<ListSectionType, Changes> Lists;
  std::set<ListSectionType> Saving;  // these are on their way to the server
  // Raised when a save has ended, also when it failed.
  Engine::Event<ListSectionType> Saved;
};

ModeCollectionController::Changes& ModeCollectionController::GetChanges() const {
  // Asking for a list without changes creates an empty entry, so callers can test and fill the
  // result directly. The store goes by the kind of list and not by the controller, so two screens
  // with the same list share it.
  return UnsavedChanges::Instance()->Lists[modeType];
}

bool ModeCollectionController::IsSaving() const {
  return UnsavedChanges::Instance()->Saving.contains(modeType);
}

// ---- The list

void ModeCollectionController::OnCreated() {
  using Self = ModeCollectionController;
  Listen(view->OnEdit, &Self::OnEdit);
  Listen(view->OnSave, &Self::OnSave);
  Listen(view->OnCancel, &Self::OnCancel);
  Listen(view->OnShare, &Self::OnShare);
  Listen(expandButton->Clicked, &Self::OnExpand);
  Listen(collectionController->OnCollectibleCreated, &Self::OnCardCreated);
  // The event comes from the singleton, so a controller created while a save is running still
  // hears of its end.
  Listen(UnsavedChanges::Instance()->Saved, &Self::OnSaved);
}

void ModeCollectionController::Init(std::string ofProfile, bool isAlone) {
  EnsureCreated();
  profileId = std::move(ofProfile);
  isLocalUser = profileId == ProfileManager::GetCurrentId();
  expandButton.Show(!isAlone);
  view->Init(modeType, isLocalUser);
  // Changes left from an earlier visit bring the editing back. The store doesn't know whose list
  // it is, so without the test for the local user another collector's list would open for editing
  // with the user's own changes.
  inEditMode = isLocalUser && HasChanges();
  RefreshCollection(false);
}

void ModeCollectionController::SetMaximized(bool isMaximized) {
  // The two flags are opposites, so they differ when the panel is already as wanted: to maximize
  // one that isn't minimized compares true with false and returns.
  if (isMaximized != enhanceablePanel->IsMinimized()) return;
  isMaximized ? enhanceablePanel->Maximize() : enhanceablePanel->Minimize();
}

void ModeCollectionController::OnExpand() {
  // Opening is left to the listener of Wanted, which has to close the other lists first. Closing
  // concerns this list alone.
  enhanceablePanel->IsMinimized() ? Wanted.Raise(this, false) : Forget(TryCloseAsync());
}

Task<bool> ModeCollectionController::TryCloseAsync() {
  // The wait comes before the question, because a save that succeeds clears the changes and ends
  // the editing, and then there is nothing to ask.
  co_await Until([this] { return !IsSaving(); });
  // Only unsaved changes are worth a question. Any answer but a confirmation leaves the changes,
  // the editing and the panel as they are.
  if (inEditMode && HasChanges() &&
      co_await Ask(PopupData{.message = TermLookup::Get("Cards/MSG_SURE_TO_CANCEL_COLLECTIBLES_ADDING"),
                             .confirmText = TermLookup::Get("Common/Yes"),
                             .cancelText = TermLookup::Get("Common/No")}) != PopupAnswer::Confirmed)
    co_return false;
  if (inEditMode) SetInEditMode(false);
  SetMaximized(false);
  co_return true;
}

// The end of a save also ends the editing, so the next editing begins after it.
Task<> ModeCollectionController::OnEdit() {
  co_await Until([this] { return !IsSaving(); });
  Wanted.Raise(this, true);
}

void ModeCollectionController::SetInEditMode(bool isEditing) {
  // Entering and leaving both begin with no changes, so whoever wants to keep them must not call
  // this. They are cleared before the refresh, since the cards created by it take their state from
  // them.
  GetChanges().clear();
  inEditMode = isEditing;
  RefreshCollection(false);
}

void ModeCollectionController::RefreshView() {
  view->SetEditMode(inEditMode);
  // Cancelling is blocked during a save, as it would clear changes that are already on their way.
  view->SetCanSave(HasChanges() && !IsSaving());
  view->SetCanCancel(!IsSaving());
}

CollectionInitializationData ModeCollectionController::GetContext() const {
  using enum CollectibleLayerType;
  const bool isTradeList = modeType == ListSectionType::Tradelist;
  CollectionInitializationData context{
      .profileId = profileId,
      .retainCategoryFilterKey = true,
      .collectibleDataController = std::make_shared<CollectibleDataController>(
          CollectibleDataController{.selectionController = selection})};
  if (!isLocalUser) {
    context.type = isTradeList ? ScreenTypes::OTHER_TRADELIST : ScreenTypes::OTHER_WISHLIST;
    if (!isTradeList) context.collectibleDetailMode = CollectibleDetailModeData::OtherWishList;
  } else {
    // The cards to choose for the trade list are those for crafting: locked ones aren't given away.
    context.type = isTradeList ? (inEditMode ? ScreenTypes::FUSION : ScreenTypes::MY_TRADELIST)
                               : (inEditMode ? ScreenTypes::ALL_COLLECTION : ScreenTypes::MY_WISHLIST);
    if (isTradeList) context.collectibleDetailMode = CollectibleDetailModeData::CantLock;
  }
  CollectibleCreationData& cards = context.collectibleCreationData;
  // The user's own list can be tapped and so gets the selection layer; counts are added only while
  // editing. An own list being edited has all four layers, another collector's just the first two.
  cards.LayerTypes = {Type, Need};
  if (isLocalUser) cards.LayerTypes.push_back(Selection);
  if (inEditMode) cards.LayerTypes.push_back(Count);
  cards.SelectionMode = CollectibleSelectionMode::Single;
  // A card is either on the list or not, however many copies there are, so one is the most that
  // can be selected.
  cards.SelectionOverrideLimit = 1;
  return context;
}

void ModeCollectionController::RefreshCollection(bool retainPosition) {
  RefreshView();
  // A new selection drops the counts of the previous mode. It must exist before GetContext, which
  // passes it to the collection. Null marks a list that is only read.
  selection = isLocalUser ? std::make_shared<CollectibleSelectionController>() : nullptr;
  collectionController->Initialize(GetContext(), false, retainPosition);
}

// ---- Cards

bool ModeCollectionController::IsListed(const CollectibleModel& card) const {
  return modeType == ListSectionType::Tradelist ? card.IsTradeListed() : card.IsWishListed();
}

int ModeCollectionController::GetSelectedCount(const CollectibleModel& card) const {
  const auto change = GetChanges().find(card.GetId());
  // An unsaved change wins over what is stored: a listed card that was switched off counts as 0
  // until the save, and is still shown so when its page is built again.
  return change == GetChanges().end() ? IsListed(card) : change->second.IsOn;
}

void ModeCollectionController::OnCardCreated(const Ref<CollectibleController>& card) {
  if (!selection) return;
  // The count is set before the handler is added, so this first setting doesn't reach it as a tap.
  selection->SetCount(card->GetModel()->GetId(), GetSelectedCount(*card->GetModel()));
  card->OnSelectionChanged.Add(this, &ModeCollectionController::OnCardSelected);
}

// A card that is put back to what is stored is no change any more, unless that may be something else by now.
void ModeCollectionController::OnCardSelected(const Ref<CollectibleController>& card, int change, int) {
  const std::shared_ptr<CollectibleModel> model = card->GetModel();
  const bool isOn = change > 0;
  if (!inEditMode) return Forget(SaveAtOnce({model, isOn}));
  // An entry that exists is reused and only its card and state are overwritten, so WasSent
  // survives further taps.
  Change& latest = GetChanges()[model->GetId()];
  latest.Card = model;
  latest.IsOn = isOn;
  // For an unlisted card, a tap on makes an entry and a tap off removes it again. If the first was
  // sent and the save failed, the entry stays as off, because the server may have the card as on.
  if (isOn == IsListed(*model) && !latest.WasSent) GetChanges().erase(model->GetId());
  RefreshView();
}

// ---- Saving

// The user has been told of a failure. The screen may be another one when the answer comes.
Task<> ModeCollectionController::SaveData(Changes saved) {
  // The changes come by value, so the copy stays whole across the wait even if the store is
  // cleared meanwhile.
  const bool isTradeList = modeType == ListSectionType::Tradelist;
  CollectiblePreferenceRequestData request;
  for (const auto& [id, change] : saved) request.CollectibleIdsAndStatus[id] = change.IsOn;
  loadingScreen->ShowLoading();
  // Marked before the refresh, so that the save and cancel buttons are disabled by it.
  UnsavedChanges::Instance()->Saving.insert(modeType);
  RefreshView();
  const auto manager = CollectibleManager::Instance();
  const auto answer = co_await (isTradeList ? manager->SetTradeListPreferences(request)
                                            : manager->SetWishListPreferences(request));
  // The mark goes whether or not the save succeeded, and before Saved is raised, so listeners find
  // the list free again.
  UnsavedChanges::Instance()->Saving.erase(modeType);
  // After a failure neither the models nor the store are touched, and the changes can be sent
  // again.
  if (answer)
    for (const auto& [id, change] : saved) {
      GetChanges().erase(id);
      // The model is updated before the event goes out, so a listener that reads the card finds
      // its new state.
      isTradeList ? change.Card->SetTradeListed(change.IsOn) : change.Card->SetWishListed(change.IsOn);
      if (isTradeList)
        GlobalEventDispatcher::Dispatch(
            CollectiblePropertyTradelistUpdatedEvent{{{change.Card, change.IsOn}}});
      else
        GlobalEventDispatcher::Dispatch(
            CollectiblePropertyWishlistUpdatedEvent{{{change.Card, change.IsOn}}});
    }
  UnsavedChanges::Instance()->Saved.Raise(modeType);
  loadingScreen->Hide();
}

void ModeCollectionController::OnSave() {
  if (!HasChanges()) return SetInEditMode(false);
  // Marked before the answer is known: if none is heard, the entries left in the store still tell
  // that the server may have them.
  for (auto each = GetChanges().begin(); each != GetChanges().end(); ++each) each.value().WasSent = true;
  Forget(SaveData(GetChanges()));
}

// Changes that didn't get through stay to be saved again.
void ModeCollectionController::OnSaved(ListSectionType list) {
  if (list != modeType || !inEditMode) return;
  // Leaving the editing would clear the store, so after a failure only the buttons are refreshed
  // and saving is possible again.
  HasChanges() ? RefreshView() : SetInEditMode(false);
}

Task<> ModeCollectionController::SaveAtOnce(Change change) {
  // This change never enters the store. The refresh follows a failure too and then shows the card
  // as it is stored, with the user's position in the list kept.
  co_await SaveData({{change.Card->GetId(), change}});
  RefreshCollection(true);
}

// ---- Sharing

static void TellOfListPost(const ITimelinePostInfo& post, ListSectionType list) {
  static constexpr double SECONDS = 2;
  AnalyticsManager::TrackEvent(list == ListSectionType::Wishlist
                                   ? AnalyticsConstants::COLLECTOR_TIMELINE_WISHLIST_POST_ADDED
                                   : AnalyticsConstants::COLLECTOR_TIMELINE_TRADELIST_POST_ADDED,
                               DescribeAddedPost(post));
  PopupManager::Instance()->ShowPassive(
      TermLookup::Get("CollectorTimeline/MSG_COLLECTIBLE_ADDED_TO_TIMELINE_TEMPLATE",
                      TermLookup::Get(TitleOf(list, true))),
      SECONDS);
}

void ModeCollectionController::OnShare() {
  const bool isWishList = modeType == ListSectionType::Wishlist;
  // The callback takes the kind of list by value and calls a free function, so it doesn't depend
  // on this controller when the post is made.
  Navigator::Open(LayoutDefinitions::GetCollectorTimelinePostCreationScreen(
      {.PostType = isWishList ? TimelinePostInfoType::WishList : TimelinePostInfoType::TradeList,
       .OnCreated = [list = modeType](const ITimelinePostInfo& post) { TellOfListPost(post, list); }}));
  AnalyticsManager::TrackEvent(isWishList
                                   ? AnalyticsConstants::OPP_WISHLIST_ADD_TO_NEW_TIMELINE_POST_CLICKED
                                   : AnalyticsConstants::OPP_TRADELIST_ADD_TO_NEW_TIMELINE_POST_CLICKED);
}
}  // namespace Corvid
