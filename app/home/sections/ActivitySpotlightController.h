// ActivitySpotlightController: the ways to the features that have something for the user to do each day.
#pragma once
#include "app/core/settings/ActivityType.h"
#include "app/home/sections/spotlight/FeatureSpotlightView.h"

namespace Corvid {
struct ActivitySpotlightData : FeatureSpotlightData {
  Corvid::ActivityType ActivityType = {};
  Handler<void(Corvid::ActivityType)> OnActivity;
};

// The switch of the feature behind an activity. Null for an activity that has no tile.
const char* GetActivityFeature(ActivityType type);

class ActivitySpotlightController final : public Component {
 public:
  static constexpr int VisibleItemCount = 4;

 private:
  void OnCreated() override;
  void FetchActivities();
  static bool IsFeatureOn(ActivityType type);
  void OnApplicationFocus(bool hasFocus);
  void UpdateAllSections();
  void UpdateSection(ActivityType activityType);
  void OnViewActivity(ActivityType activityType);

  Ref<FeatureSpotlightView> view;
  std::vector<std::shared_ptr<ActivitySpotlightData>> data;  // of the tiles, in their order
};
}  // namespace Corvid
