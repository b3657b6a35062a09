/*
 * Stands between the screens and CampaignService: it checks ids, passes requests on and keeps the
 * number of claimable campaigns for the badge. That number is the only state; fetching the
 * spotlights sets it and a change of user clears it. A claim runs from ClaimJourneyTierAsync
 * through Claim to AskForReward, which hands the new journey back through a shared pointer. A
 * purchase runs from InitiatePurchaseSequence, which settles whether the user can and will pay, to
 * AttemptPurchase, which sends it.
 */
#include "app/campaigns/CampaignManager.h"

#include "app/account/UserChanged.h"
#include "app/core/config/URLs.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/home/ActivityManager.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/celebration/RedemptionThemeModel.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/Navigator.h"

namespace Corvid {
// A request without one of its ids could only be refused, so it isn't sent.
static bool HaveIds(std::initializer_list<std::string> ids, const char* complaint) {
  // Stops at the first empty id, so a request with two empty ones is logged once.
  for (const std::string& id : ids)
    if (id.empty()) {
      AppLog::LogError(complaint);
      return false;
    }
  return true;
}

Task<bool> CampaignManager::StartupAsync() {
  ActivityManager::RegisterCounter(ActivityType::Campaigns, {this, &CampaignManager::CountForBadge});
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &CampaignManager::ForgetUser);
  co_return true;
}

// Cleared to none and not to 0: none makes the next CountForBadge fetch the number for the new
// user, while 0 would pass for a known count.
void CampaignManager::ForgetUser(const UserChanged&) {
  campaignCount.reset();
}

// ---- Campaigns

void CampaignManager::Open(const CampaignModel& campaign) {
  using Screens = LayoutDefinitions;
  Navigator::Open(campaign.HasActiveJourney()
                      ? Screens::GetCampaignJourneyScreen(campaign.GetJoinedJourneyId(), campaign.HasFeed())
                      : Screens::GetCampaignJoinScreen(campaign.GetCampaignId()));
}

Task<std::optional<std::vector<CampaignModel>>> CampaignManager::FindCampaignHubAsync() {
  return CampaignService::Instance()->FindCampaignHubAsync();
}

Task<std::optional<std::vector<CampaignModel>>> CampaignManager::GetCampaignSpotlightsInfoAsync() {
  const auto spotlights = co_await CampaignService::Instance()->GetCampaignSpotlightsInfoAsync();
  // A failed fetch returns before the count is touched, so the last known number stays.
  if (!spotlights) co_return std::nullopt;
  campaignCount = spotlights->ClaimableCount;
  co_return spotlights->Campaigns;
}

Task<std::optional<CampaignJoinModel>> CampaignManager::GetCampaignOverviewAsync(std::string campaignId) {
  if (!HaveIds({campaignId}, "Empty campaign id")) co_return std::nullopt;
  co_return co_await CampaignService::Instance()->GetCampaignOverviewAsync(campaignId);
}

Task<std::optional<int>> CampaignManager::GetCampaignCount(bool forceRefresh) {
  // The count has no call of its own and comes with the spotlights. When a forced refresh fails,
  // the answer is none, although the old number is still kept for the other overload.
  if (forceRefresh && !co_await GetCampaignSpotlightsInfoAsync()) co_return std::nullopt;
  co_return campaignCount;
}

Task<std::optional<int>> CampaignManager::CountForBadge(bool refresh, std::stop_token /*token*/) {
  // Fetches also when no refresh was asked for but no count is known yet, as after the start or a
  // change of user.
  return GetCampaignCount(refresh || !campaignCount);
}

// ---- Journeys

Task<CampaignService::JoinResult> CampaignManager::JoinJourneyAsync(std::string journeyId,
                                                                    std::string campaignId) {
  // Missing ids give a default JoinResult, since this answer isn't an optional.
  if (!HaveIds({journeyId, campaignId}, "Empty campaign/journey id")) co_return CampaignService::JoinResult();
  co_return co_await CampaignService::Instance()->JoinJourneyAsync(journeyId, campaignId);
}

Task<> CampaignManager::UnJoinCampaignAsync(std::string journeyId, std::string campaignId) {
  return CampaignService::Instance()->UnJoinJourneyAsync(std::move(journeyId), std::move(campaignId));
}

Task<CampaignManager::Journey> CampaignManager::GetJourneyInfoAsync(std::string journeyId) {
  if (!HaveIds({journeyId}, "Empty journey id")) co_return std::nullopt;
  co_return co_await CampaignService::Instance()->GetJourneyInfoAsync(journeyId);
}

Task<CampaignManager::Journey> CampaignManager::RestartJourneyAsync(std::string journeyId,
                                                                    std::string campaignId) {
  if (!HaveIds({journeyId, campaignId}, "Empty campaign/journey id")) co_return std::nullopt;
  co_return co_await CampaignService::Instance()->RestartJourneyAsync(journeyId, campaignId);
}

// ---- Tiers

Task<JourneyModel::Tier> CampaignManager::GetCurrentTierAsync(std::string journeyId) {
  if (!HaveIds({journeyId}, "Empty journey id")) co_return nullptr;
  co_return co_await CampaignService::Instance()->GetCurrentTierAsync(journeyId);
}

Task<CampaignManager::Journey> CampaignManager::ClaimJourneyTierAsync(JourneyModel::Tier tier,
                                                                      std::string objectiveInstanceId) {
  // Another user may have come in by the time the claim is answered. The id is taken before the
  // wait, so that the check after it keeps this journey and the change of the badge from the wrong
  // user.
  const std::string claimant = ProfileManager::GetCurrentId();
  // Claim answers only yes or no, so the journey travels through this shared optional.
  // AskForReward fills it before it returns a reward, which is why it can be read below once the
  // claim has succeeded.
  const auto claimed = std::make_shared<Journey>();
  const bool isClaimed = co_await Claim(AskForReward(tier, objectiveInstanceId, claimed));
  if (claimant != ProfileManager::GetCurrentId()) co_return std::nullopt;
  if (!isClaimed) {  // or its answer was lost
    // The server may have granted the reward even so. The count is therefore marked as changed
    // instead of being lowered by a guess.
    ActivityManager::Instance()->SetActivityChanged(ActivityType::Campaigns);
    co_return std::nullopt;
  }
  // One campaign reward fewer is waiting, hence -1.
  ActivityManager::Instance()->RefreshActivity(ActivityType::Campaigns, -1);
  AnalyticsManager::TrackEvent(AnalyticsConstants::CAMPAIGNS_CAMPAIGN_JOINED_OBJECTIVE_REWARD_CLAIM_CLICKED,
                               {AnalyticsConstants::CAMPAIGN_ID_META, (*claimed)->GetCampaignId()});
  co_return *claimed;
}

Task<std::optional<ClaimedReward>> CampaignManager::AskForReward(JourneyModel::Tier tier,
                                                                 std::string objectiveInstanceId,
                                                                 std::shared_ptr<Journey> claimed) {
  const CampaignService::JourneyClaimTierRequest request{tier->GetJourneyInstanceId(), tier->GetInstanceId(),
                                                         objectiveInstanceId};
  // Checked after the request is built, because two of the three ids come from the tier. An empty
  // one ends the claim before anything is sent.
  if (!HaveIds({request.JourneyId, request.TierInstanceId, request.ObjectiveInstanceId},
               "Empty campaign/tier instance/objective id"))
    co_return std::nullopt;
  const auto answer = co_await CampaignService::Instance()->ClaimJourneyTierAsync(request);
  if (!answer) co_return std::nullopt;

  // The reference points into the shared optional, which `claimed` keeps alive to the end of this
  // coroutine.
  const JourneyModel& journey = claimed->emplace(answer->Journey);
  std::string picture = tier->GetImageURL();
  // The tier's own picture goes first and the campaign's fills in for it. If the journey has no
  // campaign either, the name stays empty.
  if (picture.empty() && journey.CampaignModel) picture = journey.CampaignModel->GetImageURL();
  constexpr int FIRST_TIER = 1;
  co_return ClaimedReward{.Grant = answer->Grant,
                          .Theme = std::make_shared<CampaignThemeModel>(URLs::GetCampaignsImage(picture),
                                                                        journey.GetCompletedTierCount(),
                                                                        journey.GetTierCount(), FIRST_TIER)};
}

// Returns coins and gems by value, so a pair taken before a wait can be compared with one taken
// after it.
static std::pair<int, int> ShownPurse() {
  const std::shared_ptr<ProfileModel> user = ProfileManager::GetCurrent();
  return {user->GetCoins(), user->GetGems()};
}

Task<> CampaignManager::InitiatePurchaseSequence(JourneyModel::Tier tier, std::string objectiveId,
                                                 StoreManager::Item item, bool isDynamicStore,
                                                 PurchaseCallbacks callbacks) {
  // An item that needs no confirmation skips the checks, the second question and the analytics
  // event, and is bought at once.
  if (item->RequiresPurchaseConfirmation()) {
    // Taken before EnsurePurse, to hold the balances that the user saw. If it was 500 coins then
    // and is 300 afterwards, AskToBuy asks again; if nothing has changed, the first yes counts.
    const auto purse = ShownPurse();
    // The order matters: PreverifyPurchase runs only once EnsurePurse has succeeded. Each way out
    // before the purchase goes through purchaseCancelledCb, so the caller always learns that
    // nothing was bought.
    if (!co_await StoreManager::EnsurePurse() || !StoreManager::PreverifyPurchase(item))
      co_return callbacks.purchaseCancelledCb();
    // The user has agreed in the product's popup, which showed the balances of then. Others need another yes.
    if (ShownPurse() != purse && !co_await StoreManager::AskToBuy(item))
      co_return callbacks.purchaseCancelledCb();
    // Tracked after the last question, so a cancelled purchase never counts as confirmed.
    AnalyticsManager::TrackStoreEvent(AnalyticsConstants::STORE_PURCHASE_CONFIRMED, item->CategoryId,
                                      item->ProductId, isDynamicStore, item->GetId());
  }
  co_await AttemptPurchase(std::move(tier), std::move(objectiveId), std::move(item), std::move(callbacks));
}

Task<> CampaignManager::AttemptPurchase(JourneyModel::Tier tier, std::string objectiveId,
                                        StoreManager::Item item, PurchaseCallbacks callbacks) {
  // Made before the wait, so it holds the id of the user who is buying and not of one who comes in
  // later. The callbacks are moved into it, but the item is copied, as the request below still
  // reads it.
  const StoreManager::PurchaseContext context{item, std::move(callbacks), ProfileManager::GetCurrentId()};
  LoadingLease loading;
  const PurchaseResult result = co_await CampaignService::Instance()->PurchaseTierItem(
      {tier->GetJourneyId(), tier->GetInstanceId(), objectiveId, item->ProductId, item->GetId()});
  // Given back before the result is handled, and not at the end of the scope, so that the lease
  // covers the wait for the server alone.
  loading.Release();
  StoreManager::Instance()->OnPurchaseComplete(result, context);
}
}  // namespace Corvid
