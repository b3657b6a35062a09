/*
 * Turns presses and popup switches into flag changes for the active card. Each goes through
 * Change, which notes the pending value in a map, redraws the buttons, awaits the answer and
 * redraws again. Global update events lead to the same UpdateView. The popup of lists has a longer
 * path: its switches are remembered when the user goes off to a curated collection, and
 * RestoreAddToListPopup rebuilds it from them, at once or when SetScreenShown next reports the
 * screen as shown. Init has to supply the model before a press or event arrives, since the
 * handlers read it unchecked.
 */
#include "app/collectibles/detail/CollectibleDetailFlags.h"

#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/collectibles/detail/CollectibleDetailModel.h"
#include "app/collectibles/detail/CollectibleDetailView.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/social/curated/CollectionNames.h"
#include "app/social/curated/CuratedCollectionsController.h"
#include "app/social/curated/CuratedCollectionsService.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/choosers/ToggleListPopup.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/draw/text/Markup.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(CollectibleDetailFlags, FIELD(view), FIELD(favoriteButtonLoadScreen), FIELD(lockButtonLoadScreen),
          FIELD(listsButtonLoadScreen))

namespace {
constexpr double CONFIRMATION_SECONDS = 2;

// What the popup and the tracking need for one list: the option's name, and the event sent when a
// card is put on the list. Taking a card off sends none.
struct ListOption {
  const char *Name, *AddedEvent;
};
// Each flag that AllowedLists can return needs an entry here, because the lookups use at(), which
// throws on a missing key. IsListChanging also walks this map, so a list left out would not block
// the list button.
const std::map<CollectibleFlag, ListOption> ALL_LIST_OPTIONS{
    {CollectibleFlag::WishList, {"Cards/Wish List", AnalyticsConstants::CARD_ADDED_TO_WISH_LIST}},
    {CollectibleFlag::TradeList, {"Cards/Trade List", AnalyticsConstants::CARD_ADDED_TO_TRADE_LIST}},
    {CollectibleFlag::Flagged, {"Cards/FLAGGED", AnalyticsConstants::CARD_ADDED_TO_BOOKMARKS}}};

// The order of the result matters: the popup's switches are matched to it by index. If the wish
// list is not allowed but the other two are, index 0 is the trade list and index 1 the flagged
// list.
std::vector<CollectibleFlag> AllowedLists(const CollectibleDetailModel& model) {
  const CollectibleDetailModeData& mode = model.modeData;
  std::vector<CollectibleFlag> lists;
  if (mode.CanAddToWishlist()) lists.push_back(CollectibleFlag::WishList);
  if (mode.CanAddToTradeList(model.ActiveCardModel)) lists.push_back(CollectibleFlag::TradeList);
  if (mode.CanAddToFlaggedList(model.ActiveCardModel)) lists.push_back(CollectibleFlag::Flagged);
  return lists;
}

// Runs for all three marks on every UpdateView, so the same mark may be shown or hidden several
// times in a row.
void ShowWaiting(const Ref<LoadingScreenController>& mark, bool isWaiting) {
  if (isWaiting) return mark->Show(LoadingScreenType::Dynamic, true);
  mark->Hide();
}

// The server-error popup tells of a failure whose reason lies outside the feature.
void TellOfFailure(CreateCollectionResultCode code, const std::string& title, const std::string& description,
                   const std::string& message, const PopupCallback& onClose) {
  using enum CreateCollectionResultCode;
  // Logged before the code is looked at, so that the description is kept even when the
  // server-error popup is shown in place of these texts.
  if (!description.empty()) AppLog::LogError(description);
  const Ref<PopupManager> popups = PopupManager::Instance();
  if (code == UNDER_MAINTENANCE || code == NO_INTERNET || code == CLOCK_ERROR)
    return popups->DisplayServerErrorPopup(onClose);
  popups->ShowError(title, description, message, onClose);
}

// The remaining count is put into the message and picks its noun: 1 takes the singular term, 0 or
// 5 the plural.
void ConfirmLock(bool isLocked, int remaining) {
  PopupManager::Instance()->ShowPassive(
      TermLookup::Get(isLocked ? "Cards/CARD_LOCKED_CONFIRMATION" : "Cards/CARD_UNLOCKED_CONFIRMATION",
                      remaining, TermLookup::Get(remaining == 1 ? "Cards/Card" : "Cards/Cards")),
      CONFIRMATION_SECONDS, TermLookup::Get(isLocked ? "Cards/Card Locked" : "Cards/Card Unlocked"));
}
}  // namespace

void CollectibleDetailFlags::OnCreated() {
  using Self = CollectibleDetailFlags;
  Listen(view->ToggleFavoriteEvent, &Self::OnToggleFavorite);
  Listen(view->ToggleLockEvent, &Self::OnToggleLock);
  Listen(view->ListEvent, &Self::OnList);
  // These events can come from changes begun outside this component. UpdateView reads everything
  // anew from the model, so it does not matter which card or flag an event is about.
  Listen(GlobalEventDispatcher::Of<CollectiblePropertyFavoriteUpdatedEvent>(), &Self::UpdateView);
  Listen(GlobalEventDispatcher::Of<CollectiblePropertyLockedUpdatedEvent>(), &Self::UpdateView);
  Listen(GlobalEventDispatcher::Of<CollectiblePropertyWishlistUpdatedEvent>(), &Self::UpdateView);
  Listen(GlobalEventDispatcher::Of<CollectiblePropertyTradelistUpdatedEvent>(), &Self::UpdateView);
  Listen(GlobalEventDispatcher::Of<CollectiblePropertyFlaggedUpdatedEvent>(), &Self::UpdateView);
}

void CollectibleDetailFlags::OnDestroyed() {
  addToListPopup.Try(&ToggleListPopup::Close);
}

// The list button shows at once what was chosen in the popup, and takes it back if the server refuses.
void CollectibleDetailFlags::UpdateView() {
  const Card& card = model->ActiveCardModel;
  const CollectibleDetailModeData& mode = model->modeData;
  // A pending value wins over the card's own flag, also when it is false: a card on the wish list
  // that is being taken off counts as not on it. HasFlag is evaluated in either case, so this may
  // run only when there is a card.
  const auto isOn = [&](CollectibleFlag list) { return FindChange(list).value_or(HasFlag(*card, list)); };
  // With no active card, the checks on card cut each expression short and all three buttons get
  // false twice. Favourite and lock show the card's own flag while a call is under way; only the
  // list button looks ahead.
  view->SetFavorited(card && mode.CanFavorite(card), card && card->IsFavorited());
  view->SetLocked(card && mode.CanLock(card), card && card->IsLocked());
  view->SetInList(card && mode.CanAddToList(card), card && std::ranges::any_of(AllowedLists(*model), isOn));

  // Asks whether a change is pending, not which value it has, since switching a flag off has to
  // show the waiting mark as well.
  ShowWaiting(favoriteButtonLoadScreen, FindChange(CollectibleFlag::Favorite).has_value());
  ShowWaiting(lockButtonLoadScreen, FindChange(CollectibleFlag::Lock).has_value());
  ShowWaiting(listsButtonLoadScreen, IsListChanging());
}

// ---- Changing. A button whose call is under way takes no press.

void CollectibleDetailFlags::OnToggleFavorite() {
  const Card card = model->ActiveCardModel;
  // FindChange looks at the active card only, so a call still running for a card the user has
  // swiped away from does not block the button here.
  if (FindChange(CollectibleFlag::Favorite)) return;
  Forget(Change(card, CollectibleFlag::Favorite, !card->IsFavorited()));
  AnalyticsManager::TrackEvent(AnalyticsConstants::CARD_ADDED_TO_FAVORITES,
                               {AnalyticsConstants::CARD_ID, card->GetId()});
}

Task<> CollectibleDetailFlags::OnToggleLock() {
  const Card card = model->ActiveCardModel;
  if (FindChange(CollectibleFlag::Lock)) co_return;
  // Fixed before the wait, because the tracking and the confirmation below must tell what was
  // asked for, whatever the card's state is by then.
  const bool locks = !card->IsLocked();
  const std::optional<int> remaining = co_await Change(card, CollectibleFlag::Lock, locks);
  // Only an empty result ends here, without message or tracking. A remaining count of 0 is still a
  // result and gets confirmed.
  if (!remaining) co_return;

  AnalyticsManager::TrackEvent(
      locks ? AnalyticsConstants::CARD_LOCKED_FROM_TRADE : AnalyticsConstants::CARD_UNLOCKED_FROM_TRADE,
      {AnalyticsConstants::CARD_ID, card->GetId()});
  ConfirmLock(locks, *remaining);
}

// Takes the card by value, so that the coroutine keeps it alive across the wait and erases the
// same key it wrote, even if another card has become active. Only the redraws depend on IsGone;
// the call itself goes out regardless.
Task<std::optional<int>> CollectibleDetailFlags::Change(Card card, CollectibleFlag flag, bool on) {
  changes[{card->GetId(), flag}] = on;
  if (!IsGone()) UpdateView();
  const std::optional<int> remaining = co_await ChangeFlag(card, flag, on);
  // Has to come before the redraw, or UpdateView would still find the change and leave the button
  // waiting. Once it is gone, the card's own flag counts again.
  changes.erase({card->GetId(), flag});
  if (!IsGone()) UpdateView();
  co_return remaining;
}

// Three outcomes: none when nothing is pending or no card is active, otherwise true or false for
// the value asked for. Test has_value before reading a false as "no change".
std::optional<bool> CollectibleDetailFlags::FindChange(CollectibleFlag flag) const {
  if (!model->ActiveCardModel) return std::nullopt;
  const auto found = changes.find({model->ActiveCardModel->GetId(), flag});
  return found == changes.end() ? std::nullopt : std::optional(found->second);
}

// The lists share one button, so a pending change to one of them holds up the whole popup.
bool CollectibleDetailFlags::IsListChanging() const {
  return std::ranges::any_of(ALL_LIST_OPTIONS,
                             [this](const auto& list) { return FindChange(list.first).has_value(); });
}

// ---- The popup of lists

void CollectibleDetailFlags::OnList() {
  // A press on the button starts afresh from the card's flags; switches remembered from an earlier
  // trip to a curated collection must not leak into it.
  displayingOptionsActives.clear();
  if (!IsListChanging()) ShowAddToListPopup();
}

void CollectibleDetailFlags::ShowAddToListPopup() {
  const Card card = model->ActiveCardModel;
  if (!card || addToListPopup) return;

  const std::vector<CollectibleFlag> lists = AllowedLists(*model);
  // Takes the remembered switches and empties the member, so they serve for one opening only. An
  // index beyond them falls back on the card's flag: with two remembered values and three lists,
  // the third switch comes from HasFlag.
  const std::vector<bool> left = std::exchange(displayingOptionsActives, {});
  std::vector<ToggleListOption> options;
  for (size_t i = 0; i < lists.size(); ++i)
    options.push_back(
        {ALL_LIST_OPTIONS.at(lists[i]).Name, i < left.size() ? left[i] : HasFlag(*card, lists[i])});
  std::vector<std::string> buttons;
  // The order is fixed by the click handler, which takes button 0 for an existing collection and
  // the other for a new one.
  if (model->modeData.CanAddToCuratedCollection())
    buttons = {TermLookup::Get("CuratedCollections/EXISTING_COLLECTION"),
               TermLookup::Get("CuratedCollections/CREATE_NEW_COLLECTION")};

  const Ref<CollectibleDetailFlags> self = this;
  // The callbacks hold the card and lists of this moment, so an answer applies to the card the
  // popup was opened for, and each state meets the list it was shown for.
  addToListPopup = PopupManager::Instance()->InstantiateToggleListPopup(
      TermLookup::Get("Common/ADD_TO"), options, buttons,
      [self, card, lists](const std::vector<bool>& states) { self->OnListChanged(card, lists, states); },
      [self, card](int button) { self->OnAddToCuratedCollectionButtonClicked(card, button); }, {});
}

void CollectibleDetailFlags::OnListChanged(const Card& card, const std::vector<CollectibleFlag>& lists,
                                           const std::vector<bool>& states) {
  for (size_t i = 0; i < states.size(); ++i) {
    // The card may have been locked while the popup was open.
    const bool isBarred = lists[i] == CollectibleFlag::TradeList && card->IsLocked();
    // Sends only what differs. With the wish list on and the trade list off, states of true and
    // true start one call, for the trade list.
    if (isBarred || states[i] == HasFlag(*card, lists[i])) continue;
    Forget(Change(card, lists[i], states[i]));
    if (states[i])
      AnalyticsManager::TrackEvent(ALL_LIST_OPTIONS.at(lists[i]).AddedEvent,
                                   {AnalyticsConstants::CARD_ID, card->GetId()});
  }
}

// ---- Curated collections

void CollectibleDetailFlags::OnAddToCuratedCollectionButtonClicked(const Card& card, int buttonIndex) {
  if (!addToListPopup) return;
  // Read before Close, while the popup is still there to be asked.
  displayingOptionsActives = addToListPopup->GetOptionsActives();
  addToListPopup->Close();
  buttonIndex == 0 ? AddToExistingCollection(card) : AddToNewCollection(card);
}

void CollectibleDetailFlags::AddToExistingCollection(const Card& card) {
  const auto onAdded = [self = Ref(this), card](const std::shared_ptr<ICollectionDetailedInfo>& collection) {
    if (self)
      self->OnAddedToCuratedCollection(
          card, *collection,
          AnalyticsConstants::CURATED_COLLECTIONS_COLLECTIBLE_ADDED_TO_EXISTING_COLLECTION);
  };
  // Set before navigating, so that SetScreenShown brings the popup back on return even if no
  // collection was chosen.
  displayingAddToListPopup = true;
  Navigator::Open(LayoutDefinitions::AddCollectibleToExistingCuratedCollectionScreen(card, onAdded, {}));
  AnalyticsManager::TrackEvent(AnalyticsConstants::CARD_ADD_TO_EXISTING_CURATED_COLLECTION,
                               {AnalyticsConstants::COLLECTIBLE_ID, card->GetId()});
}

// The popup of lists comes back when the new collection is made, or given up.
void CollectibleDetailFlags::AddToNewCollection(const Card& card) {
  const Ref<CollectibleDetailFlags> self = this;
  const auto restore = [self] { self.Try(&CollectibleDetailFlags::RestoreAddToListPopup); };
  CuratedCollectionsController::CreateCollection(
      {.FeaturedCollectibleId = card->GetId(),
       .CollectibleDefinitionIdList = {card->GetId()},
       .Service = CuratedCollectionsService::Instance(),
       .OnError =
           [restore](CreateCollectionResultCode code, const std::string& title,
                     const std::string& description, const std::string& message) {
             // Passes restore as the close callback, so the popup of lists returns only after the
             // error has been dismissed.
             TellOfFailure(code, title, description, message, restore);
           },
       .OnCancel = restore,
       .OnCreated =
           [self, card](const std::shared_ptr<ICollectionInfo>& collection) {
             if (self && collection)
               self->OnAddedToCuratedCollection(
                   card, *collection,
                   AnalyticsConstants::CURATED_COLLECTIONS_COLLECTIBLE_ADDED_TO_NEW_COLLECTION);
           }});
  AnalyticsManager::TrackEvent(AnalyticsConstants::CARD_ADD_TO_NEW_CURATED_COLLECTION_CLICKED,
                               {AnalyticsConstants::COLLECTION_ID, card->GetId()});
}

void CollectibleDetailFlags::OnAddedToCuratedCollection(const Card& card, const ICollectionInfo& collection,
                                                        const char* event) {
  // Cleared so that the returning screen does not bring the popup up by itself; the message's
  // callbacks do that. Should both run while the popup is open, the second changes nothing, as
  // ShowAddToListPopup returns early.
  displayingAddToListPopup = false;
  const auto restore = [self = Ref(this)] { self.Try(&CollectibleDetailFlags::RestoreAddToListPopup); };
  PopupManager::Instance()->ShowPassive(
      TermLookup::Get("CuratedCollections/MSG_COLLECTIBLE_ADDED_TO_EXISTING_COLLECTION_TEMPLATE",
                      EscapeMarkup(card->GetFullName()), TrimCollectionName(collection.GetName())),
      CONFIRMATION_SECONDS, {}, restore, restore);
  AnalyticsManager::TrackEvent(event, {AnalyticsConstants::COLLECTIBLE_ID, card->GetId(),
                                       AnalyticsConstants::COLLECTION_ID, collection.GetId()});
}

void CollectibleDetailFlags::RestoreAddToListPopup() {
  // While the screen is hidden this only notes that the popup is due, and SetScreenShown(true)
  // calls here again. With the screen shown, the note is cleared and the popup opens.
  displayingAddToListPopup = !isScreenShown;
  if (isScreenShown) ShowAddToListPopup();
}

void CollectibleDetailFlags::SetScreenShown(bool shown) {
  // Stored first, because RestoreAddToListPopup reads it. Hiding closes the popup without marking
  // it as due, so one that was merely open does not return with the screen.
  isScreenShown = shown;
  if (!shown) return addToListPopup.Try(&ToggleListPopup::Close);
  if (displayingAddToListPopup) RestoreAddToListPopup();
}
}  // namespace Corvid
