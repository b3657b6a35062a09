// CollectorTimelineSpotlightItem: the author of a post on the timeline.
#pragma once
#include "app/home/sections/spotlight/FeatureSpotlightItem.h"
#include "app/home/sections/stories/CollectorTimelineSpotlightController.h"

namespace Corvid {
class ProfileHeaderView;

class CollectorTimelineSpotlightItem final : public SpotlightItemOf<CollectorTimelineSpotlightData> {
  void OnCreated() override;
  void Fill() override;
  void OnClicked() { GetData()->OnView(); }

  Ref<ProfileHeaderView> profileHeaderView;
  Ref<Button> viewDetailsButton;
};
}  // namespace Corvid
