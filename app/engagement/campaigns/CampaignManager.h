// CampaignManager: the campaigns, as the rest of the app asks for them.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/engagement/campaigns/CampaignService.h"

namespace Corvid {
class CampaignManager final : public StartupSingleton<CampaignManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override { co_return true; }

  // Those that the user has joined or may join. None when that failed.
  Task<std::optional<std::vector<CampaignModel>>> FindCampaignHubAsync() {
    return CampaignService::Instance()->FindCampaignHubAsync();
  }
};
}  // namespace Corvid
