// CampaignService: the client of the campaigns. What fails is logged, and answered as none. CampaignManager
// is the one to ask.
#pragma once
#include "app/campaigns/JourneyModel.h"
#include "app/net/ResponseInfo.h"
#include "app/net/Service.h"
#include "app/store/Purchase.h"

namespace Corvid {
struct StoreItem;

class CampaignService final : public Service<CampaignService> {
 public:
  // The server's code for a campaign that a guest may not join.
  static constexpr int GUEST_GATED_CAMPAIGN_VENZO_ERROR_CODE = 10018;

  struct JourneyClaimTierRequest {
    std::string JourneyId, TierInstanceId, ObjectiveInstanceId;
  };
  struct TierPurchaseRequest {
    std::string JourneyId, TierInstanceId, ObjectiveId, ProductId, StoreItemId;
  };
  struct JoinResult {
    bool IsGuestGated = false;
    std::optional<JourneyModel> Journey;
    ResponseInfo Reply = {};  // of a failure
  };
  struct TierClaim {
    JourneyModel Journey;
    RedemptionResponseData Grant;
  };
  struct Spotlights {
    std::vector<CampaignModel> Campaigns;
    int ClaimableCount = 0;
  };

  Task<std::optional<std::vector<CampaignModel>>> FindCampaignHubAsync();
  Task<std::optional<CampaignJoinModel>> GetCampaignOverviewAsync(std::string campaignId);
  Task<std::optional<Spotlights>> GetCampaignSpotlightsInfoAsync();

  Task<JoinResult> JoinJourneyAsync(std::string journeyId, std::string campaignId);
  Task<> UnJoinJourneyAsync(std::string journeyId, std::string campaignId);
  // This and ClaimJourneyTierAsync tell the user of a failure.
  Task<std::optional<JourneyModel>> RestartJourneyAsync(std::string journeyId, std::string campaignId);
  Task<std::optional<JourneyModel>> GetJourneyInfoAsync(std::string journeyId);

  Task<JourneyModel::Tier> GetCurrentTierAsync(std::string journeyId);
  Task<std::optional<TierClaim>> ClaimJourneyTierAsync(JourneyClaimTierRequest request);
  Task<PurchaseResult> PurchaseTierItem(TierPurchaseRequest request);
};
}  // namespace Corvid
