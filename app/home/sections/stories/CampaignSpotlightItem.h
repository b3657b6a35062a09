// CampaignSpotlightItem: one campaign, large, with how far the user has come in it.
#pragma once
#include "app/home/sections/spotlight/FeatureSpotlightItem.h"
#include "app/home/sections/stories/CampaignSpotlightController.h"

namespace Corvid {
class TextureFetchAsync;

class CampaignSpotlightItem final : public SpotlightItemOf<CampaignSpotlightData> {
  void OnCreated() override;
  void Fill() override;
  void OnClicked();

  Ref<TextureFetchAsync> textureFetchAsync;
  Ref<Button> viewButton;
  Ref<Text> campaignTitle, tierStatusText;
  Ref<SceneObject> tierStatusTextObject;
};
}  // namespace Corvid
