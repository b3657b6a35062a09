// TimedClaimableManager: the timed claimables as the user may have them now.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/rewards/Claim.h"
#include "app/rewards/free/TimedClaimableService.h"
#include "engine/base/Singleton.h"

namespace Corvid {
// For the reminder: the next one comes, this one was had.
struct CoinRewardReadyEvent {
  DateTime timeData;  // in UTC
  std::string claimableId;
};
struct CoinRewardClaimedEvent {
  std::string claimableId;
};

class TimedClaimableManager : public StartupSingleton<TimedClaimableManager>, public IStartupSystemAsync {
 public:
  using ClaimResultCode = TimedClaimableService::ClaimResultCode;
  using ClaimResult = ServiceResult<std::optional<TimedClaimable>, ClaimResultCode>;

  TimedClaimableManager();
  Task<bool> StartupAsync() override;

  // In the server's order. None when it failed.
  Task<std::vector<TimedClaimable>> FetchAsync(bool visibleOnly);
  // The last ones that came, if any have.
  Task<std::vector<TimedClaimable>> FetchCachedAsync();
  Task<std::vector<TimedClaimable>> FetchClaimableOnly(bool forceRefresh);
  // The first that can be claimed, else the one that can be soonest.
  Task<std::optional<TimedClaimable>> FetchCurrentTimedClaimableAsync();

  // To the end of the celebration, under the loading overlay. Telling of a failure is the caller's. The
  // result is the same one as it is then.
  Task<ClaimResult> ClaimAsync(std::string timedClaimableId);

 private:
  using Claimables = std::vector<TimedClaimable>;
  void AnnounceNext(const Claimables& claimables) const;
  Task<std::optional<ClaimedReward>> TakeReward(Task<TimedClaimableService::ClaimResult> claim);
  void ForgetClaimables() { cachedTimedClaimables.reset(); }

  std::optional<Claimables> cachedTimedClaimables;
};
}  // namespace Corvid
