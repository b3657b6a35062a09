/*
 * Hands a list of awards to the controller that shows them, either one that the caller passes to
 * Init or one fetched through AwardsManager. After FollowServer, each AwardsFetched event starts a
 * fetch that ends in Init.
 */
#include "app/rewards/awards/ClaimableAwardsPanel.h"

#include "app/rewards/awards/AwardsController.h"
#include "app/rewards/awards/AwardsManager.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ClaimableAwardsPanel, FIELD(awardsController), FIELD(maxAwardCount))

void ClaimableAwardsPanel::Init(AwardModels awards, Handler<void()> onClaimedCb, bool trackClaimOrigin) {
  if (!onClaimedCb) onClaimedCb = {this, &ClaimableAwardsPanel::OnClaimed};
  awardsController->Initialize(awards, std::move(onClaimedCb), true, trackClaimOrigin);
  OnRefresh.Raise(awards);
}

void ClaimableAwardsPanel::FollowServer() {
  Listen(AwardsManager::AwardsFetched, &ClaimableAwardsPanel::Refresh);
}

void ClaimableAwardsPanel::Refresh() {
  Forget(awards.Fetch([this](Latest::Run run) { return FetchAwards(run); }));
}

Task<bool> ClaimableAwardsPanel::FetchAwards(Latest::Run run) {
  const auto claimable = co_await AwardsManager::Instance()->GetClaimableAwards(maxAwardCount);
  // A failed fetch, or a run that is no longer current, returns before Init and so leaves the
  // shown awards as they are.
  if (!claimable || !run.IsCurrent()) co_return false;
  Init(*claimable);
  co_return true;
}
}  // namespace Corvid
