// GiveawaysManager: gives the user the bonuses that wait. Each shows its popup, is claimed there and
// celebrated, one after the other. One whose claim failed comes again at the next visit.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/rewards/Claim.h"
#include "app/rewards/free/GiveawaysService.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class GiveawaysManager : public StartupSingleton<GiveawaysManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;

  // To be called each time the user comes home. While bonuses are still being given, this waits for that.
  Task<> FetchGiveawaysAsync();

 private:
  Task<> HandleBonusInstances();
  // False when the popup went unanswered, or nothing was granted.
  Task<bool> HandleSignupBonus(BonusInstanceData bonus);
  Task<std::optional<ClaimedReward>> ClaimBonus(std::string bonusId);

  Task<> handling;
};
}  // namespace Corvid
