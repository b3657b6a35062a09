#include "app/profile/ProfileHeaderController.h"

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/home/ActivityManager.h"
#include "app/profile/ProfileHeaderUpdatedEvent.h"
#include "app/profile/ProfileHeaderView.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/navigation/LayoutContainer.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(ProfileHeaderController)

void ProfileHeaderController::OnCreated() {
  headerView = GetObject()->Get<ProfileHeaderView>();
  NavigationManager::DisplayModeChanged.Add(headerView, &ProfileHeaderView::SetDisplayMode);
  Listen(headerView->OnMailButtonClicked, &ProfileHeaderController::HandleMailButtonClicked);
  Listen(LayoutContainer::TabSelectedEvent, &ProfileHeaderController::HandleTabSelected);
  Listen(GlobalEventDispatcher::Of<ProfileHeaderUpdatedEvent>(), &ProfileHeaderController::OnProfileUpdated);
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &ProfileHeaderController::RefreshProfile);
  Listen(ActivityManager::ActivityCountChanged(), &ProfileHeaderController::OnActivityCountChanged);
}

void ProfileHeaderController::RefreshProfile() {
  headerView->SetProfile({}, false);
  lastUnreadMailCount = lastUnreadThreadCount = 0;
  headerView->SetRooster(0);
  for (const ActivityType type : {ActivityType::Mail, ActivityType::Threads}) Forget(FetchUnreadCount(type));
}

Task<> ProfileHeaderController::FetchUnreadCount(ActivityType type) {
  if (const Ref<ActivityManager> activities = ActivityManager::Instance())
    OnActivityCountChanged(type, co_await activities->GetRoosterCount(type, true));
}

void ProfileHeaderController::OnProfileUpdated(const ProfileHeaderUpdatedEvent& event) {
  headerView->SetProfile(event.profileViewModel, event.shouldAnimate);
}

void ProfileHeaderController::OnActivityCountChanged(ActivityType type, std::optional<int> count) {
  if (!count) return;
  if (type == ActivityType::Mail) lastUnreadMailCount = *count;
  if (type == ActivityType::Threads) lastUnreadThreadCount = *count;
  headerView->SetRooster(lastUnreadMailCount + lastUnreadThreadCount);
}

// No button leads to where the user is.
void ProfileHeaderController::HandleTabSelected(const UrlBuilder& url) {
  headerView->SetHeaderInteractibility(!url.GetUrl().ends_with(Navigator::ProfileDetail));
  headerView->SetMailInteractibility(!url.GetUrl().ends_with(Navigator::NotificationsMain));
  headerView->SetCurrencyInteractibility(!url.GetUrl().ends_with(Navigator::CurrencyStoreMain));
}

void ProfileHeaderController::HandleMailButtonClicked() {
  Navigator::Open(LayoutDefinitions::GetMailScreen(), {.clearStack = true});
}
}  // namespace Corvid
