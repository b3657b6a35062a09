/*
 * Connects the header view to the rest of the app. Events about the profile, the signed-in user,
 * the open tab and unread counts come in here and become calls on the view; taps on avatar and
 * mail come back from the view and open a popup or a screen. Mail and thread counts are kept apart
 * and shown as one sum. They can arrive as answers to requests or as events, and unreadRequests
 * decides which of them is the newer.
 */
#include "app/profile/header/ProfileHeaderController.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/home/ActivityManager.h"
#include "app/profile/ProfileEvents.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/customization/AvatarDetailPopup.h"
#include "app/profile/customization/CustomizationDefinition.h"
#include "app/profile/header/ProfileHeaderView.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/LayoutContainer.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(ProfileHeaderController)

void ProfileHeaderController::OnCreated() {
  // Must come first, as the listeners below are attached to this view or call it.
  headerView = GetObject()->Get<ProfileHeaderView>();
  NavigationManager::DisplayModeChanged.Add(headerView, &ProfileHeaderView::SetDisplayMode);
  Listen(headerView->OnAvatarClicked, &ProfileHeaderController::HandleAvatarClicked);
  Listen(headerView->OnMailButtonClicked, &ProfileHeaderController::HandleMailButtonClicked);
  Listen(LayoutContainer::TabSelectedEvent, &ProfileHeaderController::HandleTabSelected);
  Listen(GlobalEventDispatcher::Of<ProfileHeaderUpdatedEvent>(), &ProfileHeaderController::OnProfileUpdated);
  Listen(GlobalEventDispatcher::Of<ProfileDataUpdatedEvent>(),
         &ProfileHeaderController::HandleProfileUpdatedEvent);
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &ProfileHeaderController::ShowSignedInUser);
  Listen(ActivityManager::ActivityCountChanged(), &ProfileHeaderController::OnActivityCountChanged);
  Listen(ActivityManager::CountsUpdated(), &ProfileHeaderController::OnCountOutdated);
}

void ProfileHeaderController::RefreshProfile(bool animate) {
  headerView->SetProfile({}, animate);
}

void ProfileHeaderController::ShowSignedInUser() {
  RefreshProfile(false);
  // Cleared before the requests go out, so that the counts of the former user aren't shown while
  // the answers are awaited.
  lastUnreadMailCount = lastUnreadThreadCount = 0;
  headerView->SetRooster(0);
  for (const ActivityType type : {ActivityType::Mail, ActivityType::Threads}) Forget(FetchUnreadCount(type));
}

// A count that was told during the request is newer than the answer.
Task<> ProfileHeaderController::FetchUnreadCount(ActivityType type) {
  const Ref<ActivityManager> activities = ActivityManager::Instance();
  if (!activities) co_return;
  const Latest::Run run = unreadRequests.Begin(type);
  const std::optional<int> count = co_await activities->GetRoosterCount(type, true);
  // An answer without a count is passed on as well; OnActivityCountChanged ignores it and the last
  // count stays.
  if (run.IsCurrent()) OnActivityCountChanged(type, count);
}

void ProfileHeaderController::OnProfileUpdated(const ProfileHeaderUpdatedEvent& event) {
  const std::optional<ProfileViewModel>& shown = headerView->GetProfileData();
  // With nobody shown the event is asked about an empty id.
  if (event.Concerns(shown ? shown->Id : ""))
    headerView->SetProfile(event.profileViewModel, event.shouldAnimate);
}

void ProfileHeaderController::OnCountOutdated(ActivityType type) {
  // The returned count isn't used here. The sum changes only through OnActivityCountChanged.
  if (type == ActivityType::Mail || type == ActivityType::Threads)
    Forget(ActivityManager::Instance()->GetRoosterCount(type));
}

void ProfileHeaderController::OnActivityCountChanged(ActivityType type, std::optional<int> count) {
  if (!count) return;
  // Makes a request for this type that is still running stale, so its older answer can't overwrite
  // this count.
  unreadRequests.Forget(type);
  if (type == ActivityType::Mail) lastUnreadMailCount = *count;
  if (type == ActivityType::Threads) lastUnreadThreadCount = *count;
  // With 3 mails and 2 threads this shows 5; a new mail count of 1 makes it 3, as the threads keep
  // their share. Another type of activity leaves the sum as it was.
  headerView->SetRooster(lastUnreadMailCount + lastUnreadThreadCount);
}

// No button leads to where the user is.
void ProfileHeaderController::HandleTabSelected(const UrlBuilder& url) {
  headerView->SetHeaderInteractibility(!url.GetUrl().ends_with(Navigator::ProfileDetail));
  headerView->SetMailInteractibility(!url.GetUrl().ends_with(Navigator::NotificationsMain));
  // This goes through ProfileManager, to which the view hands its currency button in
  // WireCurrencyButtons.
  ProfileManager::Instance()->ToggleProfileHeaderCurrencyButton(
      !url.GetUrl().ends_with(Navigator::CurrencyStoreMain));
}

void ProfileHeaderController::HandleAvatarClicked(
    const std::string& profileId, const std::shared_ptr<AvatarCustomizationDefinition>& definition) {
  // Tracked ahead of the guest check, so the taps of guests are counted too. A missing definition
  // is reported with an empty avatar id.
  if (profileId == ProfileManager::GetCurrentId())
    AnalyticsManager::TrackEvent(AnalyticsConstants::PROFILE_AVATAR_CLICKED);
  else
    AnalyticsManager::TrackEvent(AnalyticsConstants::OPP_AVATAR_CLICKED,
                                 {AnalyticsConstants::OTHER_USER_PROFILE_ID, profileId,
                                  AnalyticsConstants::AVATAR_ID, definition ? definition->GetId() : ""});
  if (LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::PROFILE_REGISTRATION_BUTTON_CLICKED)) return;
  PopupManager::Instance()->InstantiateAvatarDetailPopup(
      {.ViewedDefinition = definition, .OwnerID = profileId});
}

void ProfileHeaderController::HandleMailButtonClicked() {
  Navigator::Open(LayoutDefinitions::GetMailScreen(), {.clearStack = true});
}
}  // namespace Corvid
