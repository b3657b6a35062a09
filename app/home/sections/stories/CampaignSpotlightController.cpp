/*
 * Fills the campaign section and ties it to the campaign count. After a refresh OnFilled asks
 * ActivityManager for the count, and news of a count arrives in OnCountOutdated. IsCovered keeps
 * the two apart: a covered section fetches again but asks for no count, while a visible one asks
 * for the count but doesn't fetch again. Without that split each could keep setting off the other.
 */
#include "app/home/sections/stories/CampaignSpotlightController.h"

#include "app/campaigns/CampaignManager.h"
#include "app/home/ActivityManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(CampaignSpotlightController, FIELD(heading), BASE(SpotlightSection))

void CampaignSpotlightController::OnCreated() {
  const FeatureState state =
      FeatureStateSettings::GetFeatureState(FeatureStateSettings::FEATURE_KEY_CAMPAIGNS, FeatureState::On);
  view->Init("Home/SPOTLIGHT_CAMPAIGNS", VisibleItemCount, {this, &CampaignSpotlightController::OnViewAll},
             state);
  heading.Show(state != FeatureState::On);
  // A feature that is off for now is passed on as Off, because Begin would call ShowClosed for
  // TempOff. Here heading is shown in both cases instead.
  Begin(state == FeatureState::On ? state : FeatureState::Off);
  // With the feature not on, Begin has fetched nothing, so a new count has nothing to refresh.
  if (state == FeatureState::On)
    Listen(ActivityManager::CountsUpdated(), &CampaignSpotlightController::OnCountOutdated);
}

// On another screen a tier may have been claimed, or a journey begun anew.
void CampaignSpotlightController::OnCountOutdated(ActivityType type) {
  if (type == ActivityType::Campaigns && IsCovered()) Refresh();
}

Task<std::optional<SpotlightRecords>> CampaignSpotlightController::Fetch() {
  const auto campaigns = co_await CampaignManager::Instance()->GetCampaignSpotlightsInfoAsync();
  // Tells a failed fetch from an empty list, which would clear the entries that the section still
  // shows.
  if (!campaigns) co_return std::nullopt;
  SpotlightRecords records;
  for (const CampaignModel& campaign : *campaigns) {
    // Keeps the first MaxItemCount campaigns in the order they came.
    if (int(records.size()) == MaxItemCount) break;
    records.push_back(std::make_shared<CampaignSpotlightData>(
        campaign,
        CampaignSpotlightData::CampaignHandler(this, &CampaignSpotlightController::OnViewCampaign)));
  }
  co_return records;
}

// While home is covered, nobody sees the badge: it asks for its count once it is seen again.
void CampaignSpotlightController::OnFilled() {
  if (!IsCovered()) ActivityManager::Instance()->RefreshActivity(ActivityType::Campaigns);
}

void CampaignSpotlightController::OnViewAll() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::HOME_SCREEN_CAMPAIGN_VIEW_ALL);
  Navigator::Open(LayoutDefinitions::GetCampaignHubScreen(), {.clearStack = true});
}

void CampaignSpotlightController::OnViewCampaign(const CampaignModel& campaign) {
  // The campaign is opened as the entry has it, with no fetch here beforehand.
  CampaignManager::Open(campaign);
}
}  // namespace Corvid
