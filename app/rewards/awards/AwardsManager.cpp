/*
 * Claims awards and keeps what is known of those still to be claimed: the ids for marks on sets,
 * waves and variants, and a number for the activity counter. Both are filled by a fetch of the
 * granted awards, while the number can also be fetched alone. They belong to one user and are
 * dropped when the user changes. A claim updates the shared model first, then has counter and
 * marks catch up.
 */
#include "app/rewards/awards/AwardsManager.h"

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/home/ActivityManager.h"
#include "app/net/Call.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/errors/ReportFailure.h"

namespace Corvid {
// The sets drop duplicates, so three awards in two variants give a claimable count of 2.
GrantedAwardsModel::GrantedAwardsModel(const std::vector<GrantedAwardData>& awards) {
  for (const GrantedAwardData& award : awards) {
    SetIds.insert(award.SetId);
    WaveIds.insert(award.WaveId);
    VariantIds.insert(award.VariantId);
  }
}

AwardsManager::AwardsManager() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &AwardsManager::ForgetUser);
  ActivityManager::RegisterCounter(ActivityType::Awards, {this, [this](bool refresh, std::stop_token) {
                                                            return FetchNumClaimableCountOnly(refresh);
                                                          }});
}

void AwardsManager::ForgetUser() {
  currentGrantedAwards.reset();
  numClaimableAwards.reset();
  // An empty task counts as done, so the next question starts a fetch of its own rather than join
  // one begun for the former user.
  fetching = {};
}

// Static, so that views can ask without holding the manager; no manager and no fetched awards both
// answer false.
bool AwardsManager::Has(std::set<std::string> GrantedAwardsModel::* ids, const std::string& id) {
  const auto self = Instance();
  return self && self->currentGrantedAwards && ((*self->currentGrantedAwards).*ids).contains(id);
}

// Nobody waits for the result here. Screens learn of it through AwardsFetched.
void AwardsManager::FetchMarks() {
  if (!currentGrantedAwards) Forget(GetGrantedAwards());
}

Task<std::optional<ClaimedReward>> AwardsManager::ClaimAward(std::shared_ptr<AwardModel> award) {
  auto reply = co_await AwardsService::Instance()->ClaimAward(award->GetInstanceId());
  // A failed reply doesn't settle whether the award was claimed. With an error in the reply the
  // award is looked up directly; otherwise WasDone is handed the lookup. If it proves claimed, the
  // call counts as a success and WasClaimed has already updated the model.
  if (!reply) {
    // The server also refuses what has been claimed before.
    const bool isClaimed = reply.GetError()
                               ? co_await WasClaimed(award)
                               : co_await WasDone(reply, [award] { return Instance()->WasClaimed(award); });
    if (!isClaimed) {
      ReportFailure(reply);
      co_return std::nullopt;
    }
    ActivityManager::Instance()->RefreshActivity(ActivityType::Awards, -1);
    co_return GivenUnseen(reply);
  }
  // Both parts are needed, the instance for the model and the redemption for the reward. If either
  // is absent the model is left as it was.
  if (!reply.Data->AwardData || !reply.Data->RedemptionResponseData) {
    PopupManager::Instance()->DisplayServerErrorPopup();
    co_return std::nullopt;
  }
  award->SetAwardInstance(std::move(*reply.Data->AwardData));
  ActivityManager::Instance()->RefreshActivity(ActivityType::Awards, -1);
  // Not awaited, so the reward doesn't have to wait until the marks are fetched.
  Forget(Owed::Silently([this] { return GetGrantedAwards(); }));
  co_return ClaimedReward{std::move(*reply.Data->RedemptionResponseData)};
}

// When the lookup brings nothing the model keeps its old status, so an award that was claimable
// answers false.
Task<bool> AwardsManager::WasClaimed(std::shared_ptr<AwardModel> award) {
  auto now = co_await AwardsService::Instance()->FindAward(award->GetInstanceId());
  if (now) award->SetAwardInstance(std::move(*now));
  co_return award->GetStatus() == AwardStatus::Claimed;
}

// A fetch that is on its way serves all who ask.
Task<bool> AwardsManager::GetGrantedAwards() {
  // Fetch is given the function and not a running task, so that it can call it again after a
  // failure.
  if (fetching.IsDone()) fetching = grantedAwards.Fetch([this] { return FetchGrantedAwards(); });
  return fetching;
}

Task<bool> AwardsManager::FetchGrantedAwards() {
  const auto awards = co_await AwardsService::Instance()->GetGrantedAwards();
  if (!awards) co_return false;
  // Ids and number are both replaced before the event, so listeners read the new state. A failed
  // call leaves the old ones in place.
  currentGrantedAwards = GrantedAwardsModel(*awards);
  numClaimableAwards = currentGrantedAwards->GetNumVariantsWithClaimableAwards();
  AwardsFetched.Raise();
  co_return true;
}

Task<std::optional<int>> AwardsManager::RefreshVariantsAndGetNumClaimableAwards(bool forceRefresh) {
  // The result is passed over on purpose: after a failure the number known before is still the
  // answer.
  if (forceRefresh) co_await GetGrantedAwards();
  co_return numClaimableAwards;
}

Task<std::optional<int>> AwardsManager::FetchNumClaimableCountOnly(bool forceRefresh) {
  if (!forceRefresh) co_return numClaimableAwards;
  const auto count = co_await AwardsService::Instance()->GetNumClaimableAwardsCountOnly();
  // A failure keeps the stored number for later unforced questions, though this caller gets none.
  if (count) numClaimableAwards = count;
  co_return count;
}

Task<std::optional<AwardModels>> AwardsManager::GetClaimableAwards(int maxCount) {
  ClaimableAwardRequest request(ProfileManager::GetCurrentId());
  if (maxCount > 0) request.PageCount = maxCount;
  auto earned = co_await AwardsService::Instance()->GetClaimableAwards(request);
  // None stands for a failed call, and an empty list for a user with nothing to claim.
  if (!earned) co_return std::nullopt;
  AwardModels awards;
  for (SetAwardInstance& instance : *earned)
    awards.push_back(std::make_shared<AwardModel>(std::move(instance)));
  co_return awards;
}

Task<std::optional<CountedPage<AwardProgressModel>>> AwardsManager::GetAwardProgressAsync(
    AwardProgressRequest request) {
  const auto page = co_await AwardsService::Instance()->GetAwardsProgress(std::move(request));
  if (!page) co_return std::nullopt;
  co_return CountedPage<AwardProgressModel>{{page->Items.begin(), page->Items.end()}, page->Total};
}
}  // namespace Corvid
