// What the buttons of a profile page do.
#include <fmt/format.h>

#include "app/account/LoginNavigationHandler.h"
#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/collection/UserCollectionInitializationData.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/page/ProfileDetailController.h"
#include "app/profile/relations/SocialActions.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/social/timeline/CollectorTimelineService.h"
#include "app/store/CurrencyStoreHelper.h"
#include "app/store/StoreController.h"
#include "app/trade/TradeInitializationData.h"
#include "app/trade/TradeModel.h"
#include "app/trade/TradeWishListInitializerData.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/navigation/OpenFeature.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"

namespace Corvid {
// A handler is added once, however often a panel is shown.
void ProfileDetailController::AssignProfilePanelEventListeners(const Ref<ProfileDetailPanel>& panel) {
  using Self = ProfileDetailController;
  // The user's own panels and those for other collectors go through this same list, so a handler
  // that serves both has to ask profileViewModel.IsLocalUser() itself. The handlers read
  // profileViewModel at the time of the click, which is why nothing has to be wired again when the
  // page moves on to another collector.
  panel->OnDiamondButtonClicked.Add(this, &Self::HandleCurrencyButtonClicked);
  panel->OnCoinButtonClicked.Add(this, &Self::HandleCoinsButtonClicked);
  panel->OnCollectionScoreButtonClicked.Add(this, &Self::HandleCollectionScoreButtonClicked);
  panel->OnTrophyButtonClicked.Add(this, &Self::HandleTrophyButtonClicked);
  panel->OnOppTrophyButtonClicked.Add(this, &Self::HandleOPPTrophyButtonClicked);
  panel->OnCardsOwnedButtonClicked.Add(this, &Self::HandleCardsOwnedButtonClicked);
  panel->OnTimelineButtonClicked.Add(this, &Self::HandleOnTimelineButtonClicked);
  panel->OnCollectionButttonClicked.Add(this, &Self::HandleCollectionButtonClicked);
  panel->OnOppCuratedCollectionsClicked.Add(this, &Self::HandleOppCuratedCollectionsClicked);
  panel->OnOppTradeButtonClicked.Add(this, &Self::HandleTradeButtonClicked);
  panel->OnOppListButtonClicked.Add(this, &Self::HandleCardListClicked);
  panel->CollectibleClicked.Add(this, &Self::HandleCardClicked);
  panel->OnOppReportButtonClicked.Add(this, &Self::HandleReportUserButton);
  panel->OnOppBlockButtonClicked.Add(this, &Self::OnIgnoreToggle);
  panel->OnOppMuteButtonClicked.Add(this, &Self::OnOppMuteToggle);
  panel->OnFollowersButtonClicked.Add(this, &Self::HandleFollowersButtonClicked);
  panel->OnFollowingButtonClicked.Add(this, &Self::HandleFollowingButtonClicked);
  panel->OnAddFollowingButtonClicked.Add(this, &Self::HandleAddFollowingButtonClicked);
  panel->OnOnlineStatusButtonClicked.Add(this, &Self::HandleOnlineStatusButtonClicked);
}

// ---- One's own

void ProfileDetailController::HandleSettingsButtonClicked() {
  OpenFeature({}, AnalyticsConstants::PROFILE_SETTINGS, {}, LayoutDefinitions::GetSettingsScreen());
}

void ProfileDetailController::HandleCustomizeButtonClicked() {
  // The last argument is the default: where the configuration has no such setting the screen
  // opens, and only a value of false leads to the popup.
  if (ConfigManager::Get(ConfigSection::UI, "AvatarCustomization", true))
    OpenFeature({}, AnalyticsConstants::PROFILE_CUSTOMIZE, {},
                LayoutDefinitions::GetProfileCustomizationScreen());
  else
    PopupManager::Instance()->Instantiate(TermLookup::Get("Common/Coming Soon"));
}

void ProfileDetailController::HandleCurrencyButtonClicked() {
  Forget(CurrencyStoreHelper::Navigate({}, false));
}

void ProfileDetailController::HandleCoinsButtonClicked() {
  StoreController::ShowFreeCoinsMenu();
  AnalyticsManager::TrackEvent(AnalyticsConstants::COIN_WALLET_ADD_CURRENCY_CLICKED);
}

void ProfileDetailController::HandleOnlineStatusButtonClicked() {
  SocialActions::ChooseOnlineStatus(statusPopupSprites);
}

void ProfileDetailController::HandleOnTimelineButtonClicked() {
  OpenFeature({}, AnalyticsConstants::PROFILE_COLLECTOR_TIMELINE, {},
              LayoutDefinitions::GetCollectorTimelinePostsScreen());
}

// ---- What a collector has

void ProfileDetailController::HandleCollectionScoreButtonClicked() {
  // Both numbers are what profileViewModel holds at the click. On the user's own page that may
  // still be the data given to Initialize, if the refresh hasn't answered yet.
  PopupManager::Instance()->InstantiateCollectionScorePopup(profileViewModel.CollectionScore,
                                                            profileViewModel.TotalCollectibleCount);
  AnalyticsManager::TrackEvent(AnalyticsConstants::PROFILE_COLLECTION_SCORE);
}

// Where curated collections have taken the trophies' tab, the trophies have a screen of their own.
void ProfileDetailController::HandleTrophyButtonClicked() {
  // The sets screen below is given no profile, so it can't be told whose trophies to show. Another
  // collector's click is therefore passed to the handler whose screen takes the view model, and it
  // is reported under that handler's event.
  if (!profileViewModel.IsLocalUser()) return HandleOPPTrophyButtonClicked();
  OpenFeature({}, AnalyticsConstants::PROFILE_TROPHY, {},
              LayoutDefinitions::GetSetsScreen(LayoutDefinitions::SetsScreenType::TROPHIES));
}

void ProfileDetailController::HandleOPPTrophyButtonClicked() {
  OpenFeature({}, AnalyticsConstants::OPP_TROPHY, {"other_user_profile_id", GetProfileId()},
              LayoutDefinitions::GetUserTrophyScreen(profileViewModel));
}

void ProfileDetailController::HandleCardsOwnedButtonClicked() {
  OpenCollection(profileViewModel.IsLocalUser() ? AnalyticsConstants::CARDS_OWNED
                                                : AnalyticsConstants::OPP_CARDS_OWNED);
}

void ProfileDetailController::HandleCollectionButtonClicked() {
  OpenCollection(AnalyticsConstants::OPP_COLLECTION);
}

// The ways into a collection meet here and differ only in the event they report. The screen gets
// the owner twice, as an id in the initialization data and as the whole view model, and both must
// name the same collector.
void ProfileDetailController::OpenCollection(const char* analyticsEvent) {
  OpenFeature({}, analyticsEvent, {},
              LayoutDefinitions::GetUserCollectionScreen(UserCollectionInitializationData{GetProfileId()}, 0,
                                                         profileViewModel));
}

// Opens the detail screen on the clicked card, with the others of the panel around it. The models
// are collected in the order of the cards, so index fits both lists: with three cards and index 1,
// three models are passed on and the screen starts at the second. The index must lie within cards,
// and the clicked card must have a model, since its id goes into the event.
void ProfileDetailController::HandleCardClicked(const ProfileDetailPanel::Cards& cards, int index) {
  CollectibleDetailInitializationData data{
      .Mode = CollectibleDetailModeData::Default, .startIndex = index, .OwnerProfileId = GetProfileId()};
  for (const Ref<CollectibleController>& card : cards) data.CollectibleList.push_back(card->GetModel());
  OpenFeature({}, AnalyticsConstants::PROFILE_FAVORITES,
              {"favorited_viewed_card_id", data.CollectibleList.at(index)->GetId()},
              LayoutDefinitions::GetUserCollectibleDetailScreen(data, profileViewModel));
}

void ProfileDetailController::HandleCardListClicked() {
  Navigator::Open(LayoutDefinitions::GetOtherUserCardListScreen(profileViewModel, ListSectionType::Tradelist,
                                                                DisplayMode::Full));
}

void ProfileDetailController::HandleOppCuratedCollectionsClicked() {
  OpenFeature({}, AnalyticsConstants::OPP_CURATED_COLLECTIONS, {"profile_id", GetProfileId()},
              LayoutDefinitions::GetUserCuratedCollectionsScreen(profileViewModel));
}

Task<> ProfileDetailController::HandleTradeButtonClicked() {
  if (PopupManager::TradesLockedPopup()) co_return;
  // The page may be given another profile while the fetch below is waiting. The copy keeps the
  // trade's partner and the profile passed to the screen the same collector.
  const ProfileViewModel collector = profileViewModel;
  const std::shared_ptr<ProfileModel> partner = co_await SocialActions::FetchProfile(collector.Id);
  // Without a partner there is nothing to draft a trade for. IsGone has to be asked after the
  // wait, because the controller may have been removed meanwhile and a late answer must not open a
  // screen.
  if (!partner || IsGone()) co_return;
  OpenFeature(
      {}, AnalyticsConstants::OPP_TRADE, {},
      LayoutDefinitions::GetUserTradeDetailScreen(
          TradeDetailInitializationData{.TradeModel = TradeModel::DraftFor(partner), .ShowTradingMenu = true},
          collector));
}

// ---- Following

void ProfileDetailController::HandleFollowersButtonClicked() {
  OpenFollowList(ListType::Followers, "followers_button_clicked_profile",
                 AnalyticsConstants::PROFILE_FOLLOWERS_CLICKED);
}

void ProfileDetailController::HandleFollowingButtonClicked() {
  OpenFollowList(ListType::Following, "following_button_clicked_profile",
                 AnalyticsConstants::PROFILE_FOLLOWING_CLICKED);
}

void ProfileDetailController::HandleAddFollowingButtonClicked() {
  // One button has two meanings: on another collector's page it follows or unfollows, on one's own
  // it opens the search for new people to follow.
  if (!profileViewModel.IsLocalUser()) return OnFollowToggle();
  OpenFollowList(ListType::FindNewUsers, "add_following_button_clicked",
                 AnalyticsConstants::PROFILE_SEARCH_CLICKED);
}

// Opens the follow screen on the list asked for, with the shown collector as its subject. The two
// names serve different ends: guestFeature goes to the guest popup, analyticsEvent is reported
// when the screen opens.
void ProfileDetailController::OpenFollowList(ListType type, const char* guestFeature,
                                             const char* analyticsEvent) {
  // A guest gets the popup and the method ends, so neither the screen nor the event follows.
  if (LoginNavigationHandler::ShowGuestPopup(guestFeature)) return;
  OpenFeature({}, analyticsEvent, {},
              LayoutDefinitions::GetFollowUsersScreen({.DisplayListType = type, .Profile = profileViewModel},
                                                      DisplayMode::Full));
}

void ProfileDetailController::OnFollowToggle() {
  if (LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::PROFILE_FOLLOWING_TOGGLE_CLICKED)) return;
  // The event is chosen before the toggle, while Following still tells the old state: true means
  // that this click is an unfollow. After the toggle the choice could come out the wrong way
  // round.
  AnalyticsManager::TrackEvent(profileViewModel.Following
                                   ? AnalyticsConstants::OTHER_PROFILE_UNFOLLOW
                                   : AnalyticsConstants::OTHER_PROFILE_FOLLOW_NEW_PERSON,
                               {AnalyticsConstants::PROFILE_ID_EVENT, GetProfileId()});
  Forget(SocialActions::ToggleFollowing(profileViewModel));
}

// ---- Blocking, reporting and muting

void ProfileDetailController::OnIgnoreToggle() {
  // Nothing is redrawn here. The panels follow when a RelationChangedEvent for this collector
  // reaches OnRelationChanged, which reads the relation anew.
  Forget(SocialActions::ToggleIgnored(profileViewModel));
}

void ProfileDetailController::HandleReportUserButton() {
  PopupManager::Instance()->ReportPopup(GetProfileId());
}

Task<> ProfileDetailController::OnOppMuteToggle() {
  // The id is kept from before the question, so that the answer applies to the collector it was
  // asked about, even if the page shows another by then.
  const std::string profileId = GetProfileId();
  // The aim is the opposite of the known state, and an unknown state counts as not muted. With
  // muted empty or false, mute is true and the user is asked about muting; with muted true, mute
  // is false and the question is about unmuting.
  const bool mute = !muted.value_or(false);
  const PopupAnswer answer =
      co_await Ask(PopupData{.message = TermLookup::Get(mute ? "CollectorTimeline/MSG_SURE_TO_MUTE_USER"
                                                             : "CollectorTimeline/MSG_SURE_TO_UNMUTE_USER"),
                             .confirmText = TermLookup::Get("Common/Yes"),
                             .cancelText = TermLookup::Get("Common/Cancel")});
  if (answer == PopupAnswer::Confirmed) co_await ToggleMuteUserAsync(profileId, mute);
}

// True when the collector is now muted, or not, as was asked. Of a failure the user is told.
static bool CheckMuteError(const ICollectorTimelineService::MuteResult& result) {
  using enum MuteUsersResultCode;
  // A collector who was muted already is in the state that was wanted, so this counts as success
  // and no error is shown.
  if (result.Code == SUCCESS || result.Code == ALREADY_MUTED) return true;
  // A cancelled request isn't reported to the user, but the caller still learns that nothing was
  // confirmed.
  if (result.Code == CANCELLED) return false;
  // The name of the code is put before the message as "[NAME] - ". For UNKNOWN_ERROR it would add
  // nothing, so the message stands alone.
  const std::string code = result.Code == UNKNOWN_ERROR ? "" : fmt::format("[{}] - ", EnumName(result.Code));
  PopupManager::Instance()->ShowError(
      {},
      "ProfileDetailController failed to mute user's timeline because of an error: " + code + result.Message,
      {});
  return false;
}

// Sends the change and keeps the button in step with it: unknown while the request runs, then the
// new state or the former one. The id is taken by value because the coroutine needs it after the
// wait, when the caller's string might be gone.
Task<> ProfileDetailController::ToggleMuteUserAsync(std::string profileId, bool mute) {
  const LoadingLease loading;
  if (profileId == GetProfileId()) {
    // A query for the mute state may still be under way and could bring the state from before this
    // change. Forgetting it makes FetchMuteState drop that answer.
    muteState.Forget();
    // Empty means unknown, and the panels are told so until the server has answered.
    SetMuted({});
  }
  const bool isDone =
      CheckMuteError(co_await CollectorTimelineService::Instance()->MuteUsers({profileId}, mute));
  // Only a confirmed change is reported, and for the collector it was sent for, whether or not the
  // page still shows them.
  if (isDone)
    AnalyticsManager::TrackEvent(
        mute ? AnalyticsConstants::OPP_USER_MUTED : AnalyticsConstants::OPP_USER_UNMUTED,
        {AnalyticsConstants::PROFILE_ID_EVENT, profileId});
  // Asked again after the wait, since the page may now show another collector, whose state this
  // result says nothing about. After a failure the opposite of the request is shown: if an unmute
  // fails, mute is false and the button goes back to muted.
  if (profileId == GetProfileId()) SetMuted(isDone ? mute : !mute);
}
}  // namespace Corvid
