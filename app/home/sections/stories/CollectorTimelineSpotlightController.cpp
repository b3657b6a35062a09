/*
 * Fills a home section with the newest posts of the collectors' timeline and handles its two
 * buttons. OnCreated sets up the frame and starts the section with the same feature state. Fetch
 * turns each post into a record whose handler leads to OnViewAll, as the frame's own button does.
 * Both click handlers stop at the guest popup before they navigate.
 */
#include "app/home/sections/stories/CollectorTimelineSpotlightController.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/net/Request.h"
#include "app/profile/ProfileFollowInitializationData.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/social/timeline/CollectorTimelineService.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(CollectorTimelineSpotlightController, BASE(SpotlightSection))

void CollectorTimelineSpotlightController::OnCreated() {
  const FeatureState state = CollectorTimelineService::IsOffered() ? FeatureState::On : FeatureState::Off;
  view->Init("CollectorTimeline/TIMELINE", VisibleItemCount,
             {this, &CollectorTimelineSpotlightController::OnViewAll}, state,
             {this, &CollectorTimelineSpotlightController::HandleFollowUsersClicked});
  Begin(state);
}

Task<std::optional<SpotlightRecords>> CollectorTimelineSpotlightController::Fetch() {
  Request newestFirst;
  // false asks for descending order; ascending order would bring the oldest posts instead.
  newestFirst.AddSort("created_at", false);
  const auto posts = co_await CollectorTimelineService::Instance()->GetPostsInfo(1, MaxItemCount, "", "",
                                                                                 newestFirst.Sorts, {});
  // No list at all means that the request failed; an empty timeline comes back as an empty list.
  if (posts.Code != GetPostsInfoResultCode::SUCCESS) co_return std::nullopt;
  SpotlightRecords records;
  for (const auto& post : posts.Value.Items) {
    const auto record = std::make_shared<CollectorTimelineSpotlightData>();
    record->PostInfo = post;
    record->OnView = {this, &CollectorTimelineSpotlightController::OnViewAll};
    records.push_back(record);
  }
  co_return records;
}

void CollectorTimelineSpotlightController::OnViewAll() {
  // The feature is asked about again at the click, not remembered from OnCreated. This comes
  // first, so that a guest doesn't get the popup for a feature that is off.
  if (!CollectorTimelineService::IsOffered() ||
      LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::HOME_SCREEN_COLLECTOR_TIMELINE_VIEW_ALL))
    return;
  Navigator::Open(LayoutDefinitions::GetCollectorTimelinePostsScreen());
  AnalyticsManager::TrackEvent(AnalyticsConstants::HOME_SCREEN_COLLECTOR_TIMELINE_VIEW_ALL);
}

void CollectorTimelineSpotlightController::HandleFollowUsersClicked() {
  // Clicks that end at the popup aren't tracked as follow clicks.
  if (LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::ADD_FOLLOWING_BUTTON_CLICKED)) return;
  AnalyticsManager::TrackEvent(AnalyticsConstants::COLLECTOR_TIMELINE_TIMELINE_FEED_FOLLOW_USERS_CLICKED);
  ProfileFollowInitializationData people;
  people.DisplayListType = ListType::FindNewUsers;
  Navigator::Open(LayoutDefinitions::GetFollowUsersScreen(people, DisplayMode::Full));
}
}  // namespace Corvid
