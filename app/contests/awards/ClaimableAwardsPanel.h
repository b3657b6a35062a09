// ClaimableAwardsPanel: the awards that the user can claim now, fetched by itself and again after each claim.
#pragma once
#include "app/Corvid.h"
#include "app/contests/awards/AwardModel.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AwardsController;

class ClaimableAwardsPanel final : public Component {
 public:
  Engine::Event<const AwardModels&> OnRefresh;  // what it shows now
  Engine::Event<> OnClaim;

  // These, without fetching any.
  void Init(AwardModels awards, Handler<void()> onClaimedCb = {}, bool trackClaimOrigin = false);
  Task<> Refresh();

 private:
  void OnClaimed();

  Ref<AwardsController> awardsController;
  int maxAwardCount = 10;
  Latest refreshing;
};
}  // namespace Corvid
