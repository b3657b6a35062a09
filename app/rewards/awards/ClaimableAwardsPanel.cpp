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

Task<> ClaimableAwardsPanel::Refresh() {
  const Latest::Run run = refreshing.Begin();
  const auto awards = co_await AwardsManager::Instance()->GetClaimableAwards(maxAwardCount);
  if (awards && run.IsCurrent()) Init(*awards);
}
}  // namespace Corvid
