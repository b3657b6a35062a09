// CampaignManager: the campaigns, as the rest of the app asks for them. Whatever fails is answered as none.
// A claim and a purchase go to their end whatever becomes of the screen.
#pragma once
#include "app/campaigns/CampaignService.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/rewards/Claim.h"
#include "app/store/StoreManager.h"

namespace Corvid {
struct UserChanged;

class CampaignManager final : public StartupSingleton<CampaignManager>, public IStartupSystemAsync {
 public:
  using Journey = std::optional<JourneyModel>;

  Task<bool> StartupAsync() override;

  // Opens the campaign's journey if the user has joined it, and otherwise the way to join.
  static void Open(const CampaignModel& campaign);

  // The campaigns that the user has joined or may join.
  Task<std::optional<std::vector<CampaignModel>>> FindCampaignHubAsync();
  // The campaigns for the home screen.
  Task<std::optional<std::vector<CampaignModel>>> GetCampaignSpotlightsInfoAsync();
  Task<std::optional<CampaignJoinModel>> GetCampaignOverviewAsync(std::string campaignId);

  Task<CampaignService::JoinResult> JoinJourneyAsync(std::string journeyId, std::string campaignId);
  Task<> UnJoinCampaignAsync(std::string journeyId, std::string campaignId);
  // Takes the id of the user's own journey, or of the journey's definition.
  Task<Journey> GetJourneyInfoAsync(std::string journeyId);
  Task<Journey> RestartJourneyAsync(std::string journeyId, std::string campaignId);
  // Takes the id of the journey's definition.
  Task<JourneyModel::Tier> GetCurrentTierAsync(std::string journeyId);
  // Celebrates what the server grants, and answers the journey as it is then.
  Task<Journey> ClaimJourneyTierAsync(JourneyModel::Tier tier, std::string objectiveInstanceId);

  // How many campaigns have something to claim, as home was last told.
  std::optional<int> GetCampaignCount() const { return campaignCount; }
  Task<std::optional<int>> GetCampaignCount(bool forceRefresh);

  // Buys what counts towards an objective, if the user can pay for it.
  Task<> InitiatePurchaseSequence(JourneyModel::Tier tier, std::string objectiveId, StoreManager::Item item,
                                  bool isDynamicStore, PurchaseCallbacks callbacks);

 private:
  Task<std::optional<int>> CountForBadge(bool refresh, std::stop_token token);
  Task<std::optional<ClaimedReward>> AskForReward(JourneyModel::Tier tier, std::string objectiveInstanceId,
                                                  std::shared_ptr<Journey> claimed);
  Task<> AttemptPurchase(JourneyModel::Tier tier, std::string objectiveId, StoreManager::Item item,
                         PurchaseCallbacks callbacks);
  void ForgetUser(const UserChanged& event);

  std::optional<int> campaignCount;
};
}  // namespace Corvid
