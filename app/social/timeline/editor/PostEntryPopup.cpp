/*
 * Gathers what a new post consists of and raises OnSubmit once it is complete. A regular post
 * holds items that the user picks: they come in through SetItems, leave through the panel's remove
 * buttons or the clear button, and ShowData redraws the controls after each change. A wish list,
 * trade list or curated post holds none while it is written; Submit fetches the cards first and
 * stops without an event when that fails or finds nothing. Init has to come before the other
 * calls, as it sets the kind and the limit that they go by.
 */
#include "app/social/timeline/editor/PostEntryPopup.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/panel/RedeemableItemPanel.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/social/curated/CuratedCollectionsService.h"
#include "app/trade/TradeWishListInitializerData.h"
#include "app/ui/input/BackButtonTrigger.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/text/Text.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {
COMPONENT(PostEntryPopup, BASE(CommentEntryPopup), FIELD(addItemsButton), FIELD(clearListButton),
          FIELD(showListButton), FIELD(showListButtonText), FIELD(showCuratedCollectionButton),
          FIELD(showCuratedCollectionButtonText), FIELD(postTypeText), FIELD(selectionText),
          FIELD(redeemableItemPanel), FIELD(scrollView), FIELD(backKey), FIELD(listTypeInfoList))

void PostEntryPopup::OnCreated() {
  CommentEntryPopup::OnCreated();
  Listen(addItemsButton->Clicked, &PostEntryPopup::OnAddCollectibles);
  Listen(clearListButton->Clicked, &PostEntryPopup::ClearList);
  Listen(showListButton->Clicked, &PostEntryPopup::OnShowList);
  Listen(showCuratedCollectionButton->Clicked, &PostEntryPopup::ShowCuratedCollection);
  Listen(redeemableItemPanel->RemoveItemSelected, &PostEntryPopup::OnRemoveItemSelected);
}

void PostEntryPopup::Init(TimelinePostInfoType type, int charLimit, std::string imageCacheTag,
                          int mostItems) {
  // The lines below use the controls and the base class, so the component has to be created before
  // any of them.
  EnsureCreated();
  postType = type;
  cacheTag = std::move(imageCacheTag);
  maxCollectibleCount = mostItems;
  // A collection left from an earlier use would keep ShowData from touching the scroll area, so it
  // is dropped before SetItems runs.
  collection = nullptr;
  SetCharacterLimit(charLimit);
  SetAddItemsButtonEnabled(true);
  showListButton.Show(type == TimelinePostInfoType::WishList || type == TimelinePostInfoType::TradeList);
  showListButtonText->SetTerm(type == TimelinePostInfoType::WishList ? "Common/MY_WISH_LIST"
                                                                     : "Common/MY_TRADE_LIST");
  showCuratedCollectionButton.Show(false);
  selectionText.Show(IsRegular());
  postTypeText->SetTerm(FindListType(listTypeInfoList, type).nameTerm);
  redeemableItemPanel->SetRemoveButtonVisible(IsRegular());
  // Comes after the kind, the limit and the collection are set, since ShowData reads all three. It
  // also drops the items and the total of an earlier post.
  SetItems({});
  CommentEntryPopup::Init(
      TermLookup::Get("Common/NEW_POST"), {}, [this] { OnCancel.Raise(); }, {}, {}, false);
}

bool PostEntryPopup::IsInputValid() const {
  // A list or a collection can be sent without text or items, because its cards are fetched only
  // on sending. A regular post needs at least one item, or a text that the base class accepts.
  return !IsRegular() || !data.empty() || CommentEntryPopup::IsInputValid();
}

// ---- Items

void PostEntryPopup::SetItems(RedeemableItems items, std::optional<int> total, bool scrollToEnd) {
  // A call that gives no total clears the earlier one, so a total can't outlive the items it was
  // given with.
  data = std::move(items);
  totalCount = total;
  ShowData(scrollToEnd);
}

void PostEntryPopup::ShowData(bool scrollToEnd) {
  // With a limit of 3, the third item makes the add button vanish and a removal brings it back. A
  // limit below 1 leaves room for any number.
  const bool hasRoom = maxCollectibleCount < 1 || std::ssize(data) < maxCollectibleCount;
  addItemsButton.Show(IsRegular() && hasRoom);
  clearListButton.Show(IsRegular() && !data.empty());
  selectionText->SetText(
      Format("{0}: {1}/{2}", TermLookup::Get("Common/SELECTED_U"), data.size(), maxCollectibleCount));
  // IsInputValid depends on whether there are items, so a change to them can allow or forbid
  // sending even when the text stays the same.
  RefreshSubmitAvailability();
  // In its place a collection shows the featured card.
  if (!collection) scrollView.Show(IsRegular() && !data.empty());
  // The panel is left alone for the other kinds. For a collection it may hold the featured card,
  // which an empty list of entries would wipe out.
  if (!IsRegular()) return;

  RedeemableItemPanel::Entries entries;
  for (const RedeemableItemData& item : data) entries.push_back({item});
  redeemableItemPanel->Init(entries, true, cacheTag);
  if (scrollToEnd) Forget(ScrollToEnd());
}

Task<> PostEntryPopup::ScrollToEnd() {
  // The panel has been refilled in this very frame, so the scrolling waits for the frame's end
  // instead of going by the old extent.
  co_await FrameEnd();
  scrollView->SetAt({1, 1});
}

void PostEntryPopup::SetAddItemsButtonEnabled(bool enabled) {
  addItemsButton->SetInteractable(enabled);
  // An open picker has a list of its own, and is left before the post.
  clearListButton->SetInteractable(enabled);
  backKey->Active = enabled;
}

void PostEntryPopup::ClearList() {
  SetItems({});
}

// The panel counts each kind of item for itself.
void PostEntryPopup::OnRemoveItemSelected(RedeemableItemType type, int index) {
  // The index is counted down on items of the wanted kind alone, as the type is tested first. With
  // a collectible, an item of another kind and a collectible, index 1 passes the first, skips the
  // second and finds the third, so the place raised below is 2.
  const auto found = std::ranges::find_if(
      data, [&](const RedeemableItemData& item) { return item.ItemType == type && index-- == 0; });
  if (found == data.end()) return;
  // Copied before the erasure, which would leave a reference pointing at another item or past the
  // end. Listeners get the copy together with the place in the whole list.
  const RedeemableItemData removed = *found;
  const int place = int(found - data.begin());
  data.erase(found);
  ShowData();
  ItemRemoved.Raise(place, removed);
}

// ---- Lists and collections

void PostEntryPopup::SetCuratedCollection(std::shared_ptr<ICollectionInfo> value) {
  // Null leaves the popup as it was, so a post of another kind can pass its missing collection
  // here without harm to what is shown.
  if (!value) return;
  collection = std::move(value);
  showCuratedCollectionButtonText->SetText(collection->GetName().empty() ? "---" : collection->GetName());
  showCuratedCollectionButton.Show();
  const std::string& featured = collection->GetFeaturedCollectibleId();
  // Without a featured card there is nothing to show, so the area is hidden. ShowData keeps its
  // hands off it from now on, because the collection is set.
  scrollView.Show(!featured.empty());
  if (!featured.empty())
    redeemableItemPanel->Init({{RedeemableItemData(RedeemableItemType::Collectible, featured)}}, true,
                              cacheTag);
}

void PostEntryPopup::ShowCuratedCollection() {
  if (!collection) return;
  Navigator::Open(LayoutDefinitions::GetUserCuratedCollectionScreen(
      ProfileManager::GetCurrentId(), collection->GetId(),
      LayoutDefinitions::CuratedCollectionScreenInitMode::VIEW));
}

void PostEntryPopup::OnShowList() {
  const bool isWishList = postType == TimelinePostInfoType::WishList;
  Navigator::Open(LayoutDefinitions::GetOtherUserCardListScreen(
      ProfileViewModel(), isWishList ? ListSectionType::Wishlist : ListSectionType::Tradelist,
      DisplayMode::Small));
  AnalyticsManager::TrackEvent(isWishList ? AnalyticsConstants::COLLECTOR_TIMELINE_POST_WISHLIST_OPEN
                                          : AnalyticsConstants::COLLECTOR_TIMELINE_POST_TRADELIST_OPEN,
                               {AnalyticsConstants::POSTS_MODE, "", AnalyticsConstants::PROFILE_ID_EVENT, "",
                                AnalyticsConstants::FEED_POST_ID_META, ""});
}

// ---- Sending

Task<> PostEntryPopup::Submit() {
  // A regular post already has its items. For the other kinds the fetching method fills `data` and
  // the total, or tells the user why it couldn't and returns false.
  const bool isReady = IsRegular() ? true
                       : postType == TimelinePostInfoType::Curated
                           ? co_await AddCuratedCollectionCollectiblesAsync()
                           : co_await AddCollectiblesListAsync();
  // Raised after the fetch, so that a listener which asks GetData and GetTotalNumber gets the
  // cards that belong to the post.
  if (isReady) OnSubmit.Raise();
}

// Takes the cards without showing them, since the post is on its way.
bool PostEntryPopup::Take(const std::vector<std::string>& cardIds, int total) {
  // An empty list can't be posted. The warning is the one set for this kind of post, or the
  // general error where the kind has none.
  if (cardIds.empty()) {
    const std::string term = FindListType(listTypeInfoList, postType).noCollectiblesWarningTerm;
    PopupManager::Instance()->Instantiate(TermLookup::Get(term.empty() ? "Common/Error" : term), {},
                                          TermLookup::Get("Common/Ok"));
    return false;
  }
  data.clear();
  // Keeps the first cards up to the limit, while the total still counts the whole list. With a
  // limit of 20 and a list of 300, the post carries 20 cards and a total of 300.
  for (const std::string& id : cardIds)
    if (maxCollectibleCount < 1 || std::ssize(data) < maxCollectibleCount)
      data.emplace_back(RedeemableItemType::Collectible, id);
  totalCount = total;
  return true;
}

Task<bool> PostEntryPopup::AddCollectiblesListAsync() {
  CollectibleFindRequest request;
  // A limit below 1 stands for no limit in this class, and a negative one is sent as 0.
  request.PageCount = std::max(0, maxCollectibleCount);
  request.ProfileId = ProfileManager::GetCurrentId();
  request.Mode =
      postType == TimelinePostInfoType::WishList ? CollectionMode::WISHLIST : CollectionMode::TRADELIST;
  LoadingLease loading;
  const auto found = co_await CollectibleManager::Instance()->GetCollectiblesWithCount(request);
  // Released by hand, so that the loading state has ended before a popup appears.
  loading.Release();
  if (!found) {
    PopupManager::Instance()->DisplayServerErrorPopup();
    co_return false;
  }
  std::vector<std::string> ids;
  for (const std::shared_ptr<CollectibleModel>& card : found->Collectibles) ids.push_back(card->GetId());
  co_return Take(ids, found->TotalCount);
}

Task<bool> PostEntryPopup::AddCuratedCollectionCollectiblesAsync() {
  const auto details = co_await GetCollectionInfo(collection ? collection->GetId() : "");
  // The full number of ids is handed over as the total, since Take may keep fewer of them.
  co_return bool(details) &&
      Take(details->GetCollectibleIdList(), int(details->GetCollectibleIdList().size()));
}

Task<std::shared_ptr<ICollectionDetailedInfo>> PostEntryPopup::GetCollectionInfo(std::string id) {
  using enum GetCollectionsResultCode;
  LoadingLease loading;
  const auto result = co_await CuratedCollectionsService::Instance()->GetCollectionsDetailedInfo({id});
  loading.Release();
  // A success with an empty list gets past this line and is treated below like a collection that
  // doesn't exist. Thus the front is read only when there is one.
  if (result.Code == SUCCESS && !result.Value.empty()) co_return result.Value.front();
  const auto show = [](const char* message, const char* title = nullptr) {
    PopupManager::Instance()->Instantiate(TermLookup::Get(message), title ? TermLookup::Get(title) : "");
  };
  // Each failure gets its own message, except a cancelled request, which ends silently. The caller
  // sees null in all of these cases and stops the sending.
  if (result.Code == UNDER_MAINTENANCE)
    show("Common/MAINTENANCE_BODY", "Common/MAINTENANCE_TITLE");
  else if (result.Code == NO_INTERNET)
    show("Common/Cannot Connect", "Common/No Connection");
  else if (result.Code == UNREGISTERED)
    LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::ATTEMPT_TO_GO_TO_CURATED_COLLECTION_DETAILS);
  else if (result.Code == SUCCESS || result.Code == NOT_EXISTS)
    show("CuratedCollections/MSG_UNKNOWN_COLLECTION");
  else if (result.Code != CANCELLED)
    PopupManager::Instance()->DisplayServerErrorPopup();
  co_return nullptr;
}
}  // namespace Corvid
