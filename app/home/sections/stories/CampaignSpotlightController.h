// CampaignSpotlightController: the campaigns that the server picks for the home page.
#pragma once
#include "app/campaigns/CampaignModel.h"
#include "app/core/settings/ActivityType.h"
#include "app/home/sections/spotlight/SpotlightSection.h"

namespace Corvid {
struct CampaignSpotlightData : FeatureSpotlightData {
  using CampaignHandler = Handler<void(const CampaignModel&)>;

  CampaignSpotlightData(CampaignModel campaign, CampaignHandler onCampaign)
      : Campaign(std::move(campaign)), OnCampaign(std::move(onCampaign)) {}

  CampaignModel Campaign;
  CampaignHandler OnCampaign;
};

class CampaignSpotlightController final : public SpotlightSection {
 public:
  static constexpr int VisibleItemCount = 1, MaxItemCount = 3;

 private:
  void OnCreated() override;
  Task<std::optional<SpotlightRecords>> Fetch() override;
  void OnFilled() override;
  void OnCountOutdated(ActivityType type);
  void OnViewAll();
  void OnViewCampaign(const CampaignModel& campaign);

  Ref<SceneObject> heading;  // the page's own heading, shown while the feature isn't on
};
}  // namespace Corvid
