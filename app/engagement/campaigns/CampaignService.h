// CampaignService: the client of the campaigns. Failures are logged, and answer none.
#pragma once
#include "app/engagement/campaigns/CampaignModel.h"
#include "app/net/Service.h"

namespace Corvid {
class CampaignService final : public Service<CampaignService> {
 public:
  Task<std::optional<std::vector<CampaignModel>>> FindCampaignHubAsync();
};
}  // namespace Corvid
