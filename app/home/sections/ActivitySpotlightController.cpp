/*
 * Offers a tile for each listed activity whose feature is not Off, and opens the activity's screen
 * on a tap. OnCreated sets up the view, and FetchActivities builds the records in `data` and hands
 * them over. Later count events and a return of focus send existing records to the view again,
 * without adding or removing tiles. A tap comes back through the record's OnActivity to
 * OnViewActivity, which picks the analytics event and the screen.
 */
#include "app/home/sections/ActivitySpotlightController.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/core/tasks/FrameEventSender.h"
#include "app/home/ActivityManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/OpenFeature.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ActivitySpotlightController, FIELD(view))

using Features = FeatureStateSettings;

// The tiles follow this order, whatever the numbers of the enum. An activity that is missing here
// gets no tile, even if GetActivityFeature knows its switch.
static constexpr ActivityType activityTypeOrder[] = {ActivityType::Missions, ActivityType::Trade,
                                                     ActivityType::Crafting, ActivityType::Spin};

const char* GetActivityFeature(ActivityType type) {
  switch (type) {
    case ActivityType::Spin:
      return Features::FEATURE_KEY_SPIN;
    case ActivityType::Missions:
      return Features::FEATURE_KEY_MISSIONS;
    case ActivityType::Trade:
      return Features::FEATURE_KEY_TRADE;
    case ActivityType::Crafting:
      return Features::FEATURE_KEY_FUSION;
    default:
      return nullptr;
  }
}

void ActivitySpotlightController::OnCreated() {
  const FeatureState state = Features::GetFeatureState(Features::FEATURE_KEY_ACTIVITY, FeatureState::On);
  view->Init("Home/SPOTLIGHT_ACTIVITY", VisibleItemCount, {}, state);
  FetchActivities();
  Listen(ActivityManager::CountsUpdated(), &ActivitySpotlightController::UpdateSection);
  Listen(FrameEventSender::ApplicationFocus(), &ActivitySpotlightController::OnApplicationFocus);
  Features::SetStateForSection(view, state);
}

void ActivitySpotlightController::FetchActivities() {
  data.clear();
  for (const ActivityType type : activityTypeOrder) {
    if (!IsFeatureOn(type)) continue;
    data.push_back(std::make_shared<ActivitySpotlightData>());
    data.back()->ActivityType = type;
    data.back()->OnActivity = {this, &ActivitySpotlightController::OnViewActivity};
  }
  // The view's list has the same order as `data`, which is why UpdateSection can use a position in
  // one as a position in the other.
  view->SetData({data.begin(), data.end()});
}

// A feature that is off only for now keeps its tile.
bool ActivitySpotlightController::IsFeatureOn(ActivityType type) {
  const char* const feature = GetActivityFeature(type);
  return feature && Features::GetFeatureState(feature, FeatureState::On) != FeatureState::Off;
}

void ActivitySpotlightController::OnApplicationFocus(bool hasFocus) {
  if (hasFocus) UpdateAllSections();
}

void ActivitySpotlightController::UpdateAllSections() {
  for (const ActivityType type : activityTypeOrder) UpdateSection(type);
}

void ActivitySpotlightController::UpdateSection(ActivityType activityType) {
  // The position depends on which features were on when the list was built. With Trade off, `data`
  // holds Missions, Crafting, Spin, so Crafting is at 1 and not at 2. An activity without a tile
  // isn't found, and its event is ignored.
  const auto found = std::ranges::find(data, activityType, &ActivitySpotlightData::ActivityType);
  if (found != data.end()) view->SetData(*found, int(found - data.begin()));
}

void ActivitySpotlightController::OnViewActivity(ActivityType activityType) {
  const char* const feature = GetActivityFeature(activityType);
  // While the whole section is off for now, a tap does nothing. The activity's own state isn't
  // asked here; the tile makes its button inactive for that.
  if (!feature ||
      Features::GetFeatureState(Features::FEATURE_KEY_ACTIVITY, FeatureState::On) == FeatureState::TempOff)
    return;
  const auto open = [feature](const char* event, LayoutTemplateData screen) {
    OpenFeature(feature, event, {}, std::move(screen), {.clearStack = true});
  };
  using Screens = LayoutDefinitions;
  switch (activityType) {
    case ActivityType::Spin:
      return open(AnalyticsConstants::HOME_SCREEN_PRIZE_WHEEL_VIEW, Screens::GetArcadeScreen());
    case ActivityType::Missions:
      return open(AnalyticsConstants::HOME_SCREEN_MISSIONS_VIEW, Screens::GetMissionsScreen());
    case ActivityType::Trade:
      // When this returns true the tap ends here: the trade screen stays closed and the view event
      // isn't passed on.
      if (LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::HOME_SCREEN_TRADE_SECTION_CLICKED))
        return;
      return open(AnalyticsConstants::HOME_SCREEN_TRADES_VIEW, Screens::GetTradeScreen());
    case ActivityType::Crafting:
      return open(AnalyticsConstants::HOME_SCREEN_FUSION_VIEW, Screens::GetCraftingScreen());
    default:
      return;
  }
}
}  // namespace Corvid
