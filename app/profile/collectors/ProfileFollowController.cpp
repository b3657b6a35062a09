/*
 * Runs a screen that lists collectors and lets the user search, filter, follow, open or choose
 * them. Show takes over the data and opens the list, which then calls FetchPage for its pages and
 * Fill for its rows. Two texts drive the search: currentSearch is what stands in the search bar,
 * and lastSearch is what the list was last loaded with. InitializePagedScroll brings them together
 * and reloads. A tap on a row ends in the caller's OnSelected if there is one, or else in the
 * profile's screen.
 */
#include "app/profile/collectors/ProfileFollowController.h"

#include <fmt/ranges.h>

#include "app/account/LoginNavigationHandler.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/settings/AppSettings.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/collectors/FriendBlockItem.h"
#include "app/profile/collectors/ListTraits.h"
#include "app/profile/collectors/ProfileFollowView.h"
#include "app/profile/relations/SocialActions.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/widgets/CanvasSpamBlocker.h"
#include "engine/base/OnExit.h"
#include "engine/base/text/Text.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ProfileFollowController, FIELD(list), FIELD(profileFollowView), FIELD(spamBlocker))

void ProfileFollowController::OnCreated() {
  // Typing waits a moment before it searches, while SendSearch does so at once.
  Listen(profileFollowView->OnSearchBarValueChanged, &ProfileFollowController::SearchValueChanged);
  Listen(profileFollowView->SendSearch, &ProfileFollowController::SendSearch);
  Listen(profileFollowView->OnOnlineToggle, &ProfileFollowController::HandleOnlineOnlyToggle);
  Listen(profileFollowView->SortFilterEvent, &ProfileFollowController::OnSortFilterEvent);
  Listen(list->Sorted, &ProfileFollowController::OnSortFilterChangeSelected);
  Listen(list->CountChanged, &ProfileFollowController::OnCountChanged);
}

void ProfileFollowController::Show(std::optional<ProfileFollowInitializationData> data) {
  // While isOpen is false, OnEnabled returns early. Otherwise activating the object below would
  // refresh the list with the data of the last showing.
  isOpen = selected = false;
  // A profile that is still being fetched for an earlier tap must not open over the new list.
  opening.Forget();
  GetObject()->SetActive(true);
  // Without new data the last type, owner and callbacks are kept, but not the ids or the card.
  shown.ProfilesToShow.reset();
  shown.TradeCollectibleId.clear();
  if (data) shown = std::move(*data);
  // The present value is also the fallback, so a missing setting changes nothing.
  inputWaitTime = ConfigManager::Get(ConfigSection::UI, "SocialSearchInputDelay", inputWaitTime);
  minCharacters = ConfigManager::Get(ConfigSection::UI, "SocialSearchMinChars", minCharacters);

  StopWaiting();
  // Both are emptied before the bar is cleared. If clearing it reports a change, the text equals
  // lastSearch and nothing is loaded twice.
  currentSearch = lastSearch = "";
  profileFollowView->ClearSearchBar();
  SetSearchText();
  profileFollowView->SetFollowText(shown.DisplayListType);
  profileFollowView->SetOnlineOnlyToggleActive(
      GetTraits().HasOnlineOnly &&
      FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_ONLINE_STATUS_INDICATIOR));
  // Comes before UpdateFilterView, which reads the list's filter choices.
  Open(shown.DisplayListType);
  UpdateFilterView();
  isOpen = true;
}

// Relations may have changed on another screen, so the list is refreshed. Its rows keep their place.
void ProfileFollowController::OnEnabled() {
  if (!isOpen) return;
  // They differ if the screen was left while a typed text was still waiting. That text is searched
  // now.
  if (currentSearch == lastSearch)
    Forget(list->Refresh());
  else
    InitializePagedScroll(currentSearch);
}

void ProfileFollowController::Hide() {
  CancelSelection();
  GetObject()->SetActive(false);
}

void ProfileFollowController::OnDestroyed() {
  // After a choice the caller has its answer, so it isn't told of a cancellation as well.
  if (!selected) CancelSelection();
}

void ProfileFollowController::CancelSelection() {
  selected = false;
  opening.Forget();
  shown.OnSelected = {};
  // The callback is taken out before it runs, so it can't run twice, even if it hides this list
  // again.
  if (const auto cancel = std::exchange(shown.OnCancel, {})) cancel();
}

const ListTraits& ProfileFollowController::GetTraits() const {
  return ListTraits::Of(shown.DisplayListType);
}

// ---- Loading

ProfileFollowController::PageTask ProfileFollowController::FetchPage(PagedRequest page) {
  // A search that is too short gives an empty page without asking the server.
  if (CountMissingCharacters(lastSearch) > 0) {
    co_await NextFrame();  // the view is still laying its cells out
    co_return CountedPage<ListedCollector>{};
  }
  // Uses lastSearch, so that further pages belong to the same search as the first, whatever has
  // been typed since. The online switch keeps its state between lists, hence the check of the
  // trait. Missing ids become an empty list, which for likers means nobody.
  co_return co_await FetchCollectors(
      {.Type = shown.DisplayListType,
       .OwnerId = shown.Profile.Id,
       .ProfilesToShow = shown.ProfilesToShow.value_or(std::vector<std::string>()),
       .TradeCollectibleId = shown.TradeCollectibleId,
       .Search = lastSearch,
       .OnlineOnly = onlineOnly && GetTraits().HasOnlineOnly,
       .FollowingOnly = IsFollowingOnly()},
      page);
}

void ProfileFollowController::InitializePagedScroll(std::string search) {
  // Ends a pending wait, which would search once more. lastSearch must be set before the reload,
  // because FetchPage reads it.
  StopWaiting();
  lastSearch = std::move(search);
  RefreshScrollViewText();
  list->Reload();
}

void ProfileFollowController::RefreshScrollViewText() {
  // One of the three texts applies: characters are missing, a narrowed list found nobody, or the
  // list itself is empty. The trading lists don't count their filter as narrowing, so they keep
  // their own text.
  const int missing = CountMissingCharacters(lastSearch);
  const bool isNarrowed = !lastSearch.empty() || (onlineOnly && GetTraits().HasOnlineOnly) ||
                          (IsFollowingOnly() && !GetTraits().IsForTrading);
  profileFollowView->SetMoreCharactersNeededText(missing > 0, missing);
  profileFollowView->SetNoUsersFoundText(missing == 0 && isNarrowed);
  profileFollowView->SetNotFollowingText(missing == 0 && !isNarrowed, shown.DisplayListType);
}

// The user is told once, for each time that the filter is switched on, that nobody they follow has the card.
void ProfileFollowController::OnCountChanged(int count) {
  if (count > 0 || shown.DisplayListType != ListType::TradePartners || !IsFollowingOnly() ||
      !lastSearch.empty())
    return;
  // Sets the flag and reads its old value in one step. Changing the filter clears it again.
  if (!std::exchange(noFollowingTradersShown, true))
    PopupManager::Instance()->Instantiate(TermLookup::Get("Trades/NO_COLLECTORS_OWN_THIS"));
}

void ProfileFollowController::HandleOnlineOnlyToggle(bool isOn) {
  onlineOnly = isOn;
  // Takes the typed text, so a search that was still waiting goes along with the switch.
  InitializePagedScroll(currentSearch);
}

// ---- Searching

void ProfileFollowController::SetSearchText() {
  if (!GetTraits().SearchHint) return profileFollowView->HideSearchBar();
  // When the guest popup is shown, the search bar isn't brought up.
  if (LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::FOLLOWING_SEARCH_IN_PROFILE)) return;
  profileFollowView->ShowSearchBar(GetTraits().SearchHint);
}

int ProfileFollowController::CountMissingCharacters(const std::string& search) const {
  // An empty text asks for the whole list, except where nobody is shown before a search.
  if (search.empty() && !GetTraits().NeedsSearch) return 0;
  // With a minimum of 3, "ab" lacks 1 and "abcd" gives max(-1, 0) = 0. The length is in UTF-16
  // units, so an emoji outside the basic plane counts as 2. It is made an int first, as an
  // unsigned difference would wrap around.
  return std::max(minCharacters - int(Utf16Length(search)), 0);
}

void ProfileFollowController::SearchValueChanged(const std::string& text) {
  currentSearch = text;
  // The user has gone back to the text that is already loaded, so the wait is dropped.
  if (text == lastSearch) return StopWaiting();
  // These needn't wait for more typing: the list goes back to its unsearched state or asks for
  // more characters at once.
  if (text.empty() || CountMissingCharacters(text) > 0) return InitializePagedScroll(text);
  profileFollowView->SetLoadingScreen(true);
  inputWaitRoutine.Start(&ProfileFollowController::InputWaitRoutine, inputWaitTime);
}

Task<> ProfileFollowController::InputWaitRoutine(double seconds) {
  co_await Delay(seconds);
  SendSearch(currentSearch);
}

void ProfileFollowController::SendSearch(const std::string& search) {
  // Keeps a text from being loaded and tracked twice, as when it is sent by hand and had been
  // loaded before.
  if (search == lastSearch) return;
  AnalyticsManager::TrackEvent(AnalyticsConstants::PROFILE_FOLLOWING_SEARCH);
  InitializePagedScroll(search);
}

void ProfileFollowController::StopWaiting() {
  inputWaitRoutine.Stop();
  profileFollowView->SetLoadingScreen(false);
}

// ---- The filter

ListChoices ProfileFollowController::GetChoices(const ListType& of) const {
  // Offers a single filter and no sorting. The key makes the list remember the choice for its
  // type.
  return {{},
          {{0, "Common/FOLLOWING_ONLY", FollowingFilterKey, true}},
          AppSettings::ProfileFollowSettingsDictionary.at(of).GetKey()};
}

bool ProfileFollowController::IsFollowingOnly() const {
  // There is just one filter, so a key that is set must be this one.
  return GetTraits().HasFollowingOnly && !list->GetChoices().GetFilterKeys().empty();
}

void ProfileFollowController::UpdateFilterView() {
  profileFollowView->SetFilterHighlightState(GetTraits().HasFollowingOnly, IsFollowingOnly());
  RefreshScrollViewText();
}

void ProfileFollowController::OnSortFilterEvent() {
  list->OpenSortFilter();
}

void ProfileFollowController::OnSortFilterChangeSelected() {
  // The user may be told again after a change of the filter.
  noFollowingTradersShown = false;
  UpdateFilterView();
  const std::string keys = fmt::to_string(fmt::join(list->GetChoices().GetFilterKeys(), ";"));
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::PROFILE_SORT_FILTER,
      {AnalyticsConstants::PROFILE_LIST_TYPE, std::string(EnumName(GetMode())),
       AnalyticsConstants::FILTER_KEYS, keys, AnalyticsConstants::SORTED_BY, "-1",
       AnalyticsConstants::SORT_FILTER_VERSION, std::to_string(SortFilterDataVersion)});
}

// ---- Rows

void ProfileFollowController::Fill(const Ref<ScrollCell>& cell, const ListedCollector& collector, int) {
  const Ref<FriendBlockItem> row = cell->Find<FriendBlockItem>();
  // The variant's type picks the overload of Initialize: a profile, or a trade partner with a
  // count.
  std::visit([&row](const auto& record) { row->Initialize(record); }, collector);
  Listen(row->FollowClicked, &ProfileFollowController::OnFollowToggle);
  Listen(row->FriendClicked, &ProfileFollowController::HandleFriendButtonClicked);
}

void ProfileFollowController::EmptyCell(const Ref<ScrollCell>& cell, int) {
  cell->Find<FriendBlockItem>().Try(&FriendBlockItem::Cleanup);
}

void ProfileFollowController::OnFollowToggle(const ProfileViewModel& profile) {
  // Following is still the state before the tap, so true means that the user is unfollowing. The
  // event may be null, as for unfollowing in the trading lists, and isn't tracked then.
  if (const char* event = profile.Following ? GetTraits().Unfollowed : GetTraits().Followed)
    AnalyticsManager::TrackEvent(event, {AnalyticsConstants::PROFILE_ID_EVENT, profile.Id});
  // The row isn't changed here. It redraws itself on a RelationChangedEvent.
  Forget(SocialActions::ToggleFollowing(profile));
}

// Takes the profile by value, because the row may be filled for somebody else during the await.
Task<> ProfileFollowController::HandleFriendButtonClicked(ProfileViewModel fanInfo) {
  if (fanInfo.Id.empty() || fanInfo.IsLocalUser() || selected) co_return;
  // A later tap, Hide or Show makes this run outdated, and its result is then dropped below.
  const Latest::Run run = opening.Begin();
  spamBlocker.Try(&CanvasSpamBlocker::PreventSpam, true);
  // Lifts the block on every way out, also when the fetch fails or the run is outdated.
  const OnExit unblock([this] { spamBlocker.Try(&CanvasSpamBlocker::PreventSpam, false); });
  if (GetTraits().IsForTrading)
    AnalyticsManager::TrackSetEventValue(GetTraits().Tapped, AnalyticsConstants::ONLINE_STATUS,
                                         fanInfo.Status);
  AnalyticsManager::TrackEvent(GetTraits().Tapped, {AnalyticsConstants::PROFILE_ID_EVENT, fanInfo.Id});

  const std::shared_ptr<ProfileModel> profile = co_await SocialActions::FetchProfile(fanInfo.Id);
  if (!profile || !run.IsCurrent()) co_return;
  const auto choose = shown.OnSelected;  // a copy: it may hide the list
  if (!choose)
    co_return Navigator::Open(LayoutDefinitions::GetOtherUserProfileScreen(ProfileViewModel(profile)));
  // Set before the callback, which may destroy this screen: OnDestroyed would otherwise report a
  // cancellation.
  selected = true;
  choose(profile);
}
}  // namespace Corvid
