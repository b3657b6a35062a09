// ClaimableAwardsPanel: the awards that the user can claim now: those that it is given, or those that the
// server has, wherever some are claimed.
#pragma once
#include "app/Corvid.h"
#include "app/net/Owed.h"
#include "app/rewards/awards/AwardModel.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AwardsController;

class ClaimableAwardsPanel final : public Component {
 public:
  Engine::Event<const AwardModels&> OnRefresh;  // carries the awards that are shown now
  Engine::Event<> OnClaim;

  void Init(AwardModels awards, Handler<void()> onClaimedCb = {}, bool trackClaimOrigin = false);
  // From now on the panel refreshes each time that AwardsManager has fetched the awards.
  void FollowServer();

 private:
  void Refresh();
  Task<bool> FetchAwards(Latest::Run run);
  void OnClaimed() { OnClaim.Raise(); }

  Ref<AwardsController> awardsController;
  int maxAwardCount = 10;
  Owed awards;
};
}  // namespace Corvid
