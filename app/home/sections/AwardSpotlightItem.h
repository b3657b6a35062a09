// AwardSpotlightItem: the award to claim next, or one that the user is collecting for.
#pragma once
#include "app/home/sections/AwardSpotlightController.h"
#include "app/home/sections/spotlight/FeatureSpotlightItem.h"

namespace Corvid {
class ClaimableAwardsPanel;
class SetAwardProgressItem;

class AwardSpotlightItem final : public SpotlightItemOf<AwardSpotlightData> {
  void Fill() override;
  void OnClicked();

  Ref<ClaimableAwardsPanel> claimableRoot;
  Ref<SetAwardProgressItem> progressTemplate;
};
}  // namespace Corvid
