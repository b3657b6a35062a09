// TimedClaimableManager: the timed claimables as the user may have them now.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/net/Owed.h"
#include "app/rewards/Claim.h"
#include "app/rewards/free/TimedClaimableService.h"
#include "app/ui/utilities/Renewal.h"
#include "engine/base/Singleton.h"

namespace Corvid {
// The first asks for a reminder of the next reward, and the second ends that for a claimed one.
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

  // The claimables in the server's order. When the call fails, those that were known stay, and the new ones
  // follow as soon as they can.
  Task<std::vector<TimedClaimable>> FetchAsync(bool visibleOnly);
  Engine::Event<> ClaimablesFetched;
  // Answers the claimables that came last, and fetches them when none have come yet.
  Task<std::vector<TimedClaimable>> FetchCachedAsync();
  Task<std::vector<TimedClaimable>> FetchClaimableOnly(bool forceRefresh);
  // Answers the first reward that can be claimed, or else the one that can be soonest.
  Task<std::optional<TimedClaimable>> FetchCurrentTimedClaimableAsync();
  // The same among those that came last.
  std::optional<TimedClaimable> GetCurrentTimedClaimable() const;
  bool HasFetched() const { return cachedTimedClaimables.has_value(); }

  // Claims under the loading overlay, and ends with the celebration. The caller tells the user of a failure.
  // The result holds the claimable as it is afterwards.
  Task<ClaimResult> ClaimAsync(std::string timedClaimableId);

 private:
  using Claimables = std::vector<TimedClaimable>;
  void OnUserChanged();
  Task<bool> FetchClaimables(bool visibleOnly);
  static void AnnounceNext(Claimables waiting);
  Task<std::optional<ClaimedReward>> TakeReward(Task<TimedClaimableService::ClaimResult> claim);
  void ForgetClaimables() { cachedTimedClaimables.reset(); }

  std::optional<Claimables> cachedTimedClaimables;
  Owed claimables;
  Renewal hiddenOnes{this};
};
}  // namespace Corvid
