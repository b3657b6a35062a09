/*
 * Keeps the last fetched list of timed rewards and claims from it. FetchClaimables turns the
 * server's reply into that list, plans a new fetch for rewards that are still hidden, announces
 * the next one and raises ClaimablesFetched. The other fetching methods go through FetchAsync and
 * then read or filter the list. A successful claim or a change of user empties it, so the next
 * cached read asks the server again.
 */
#include "app/rewards/free/TimedClaimableManager.h"

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/services/AnalyticsManager.h"
#include "engine/base/Time.h"

namespace Corvid {
// A reward whose last claim has no readable date is left out: nobody can tell when it comes again.
static std::optional<TimedClaimable> MakeTimedClaimable(const TimedClaimableData& data,
                                                        const TimedClaimData* claim) {
  if (!claim) return TimedClaimable(data);
  if (claim->LastClaimedDate) return TimedClaimable(data, TimedClaim(*claim, *claim->LastClaimedDate));
  AppLog::LogError("Error getting claimables: no date for the last claim of " + data.Id);
  return std::nullopt;
}

static std::vector<TimedClaimable>::const_iterator FindSoonest(
    const std::vector<TimedClaimable>& claimables) {
  // Gives the end for an empty list, so callers must rule that out before they read the result.
  // Among equal times the first in the list wins.
  return std::ranges::min_element(claimables, {}, &TimedClaimable::GetTimeUntilNextClaim);
}

TimedClaimableManager::TimedClaimableManager() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &TimedClaimableManager::OnUserChanged);
}

// Both the list and the times at which hidden rewards return belong to the former user.
void TimedClaimableManager::OnUserChanged() {
  ForgetClaimables();
  hiddenOnes.After({}, {}, {});
}

// Start-up waits for no timed rewards: whoever shows them fetches them.
Task<bool> TimedClaimableManager::StartupAsync() {
  co_return true;
}

Task<std::vector<TimedClaimable>> TimedClaimableManager::FetchAsync(bool visibleOnly) {
  co_await claimables.Fetch([=, this] { return FetchClaimables(visibleOnly); });
  // The outcome of the fetch isn't looked at: after a failure this answers the former list, or an
  // empty one if there is none.
  co_return cachedTimedClaimables.value_or(Claimables());
}

Task<bool> TimedClaimableManager::FetchClaimables(bool visibleOnly) {
  const auto reply = co_await TimedClaimableService::Instance()->FetchTimedClaimablesAsync();
  // An old reply is better than nothing, but mustn't replace a list that is already here.
  // Returning false leaves that list as it was.
  if (!reply || (reply.IsOld && HasFetched())) co_return false;
  Claimables fetched;
  std::vector<DateTime> returns;  // of those that are hidden until then
  for (const TimedClaimableData& data : reply.Data->TimedClaimables) {
    // Claims are keyed by the id of their reward. No entry means that it was never claimed, which
    // MakeTimedClaimable gets as null.
    const auto claim = reply.Data->TimedClaims.find(data.Id);
    const auto claimable =
        MakeTimedClaimable(data, claim == reply.Data->TimedClaims.end() ? nullptr : &claim->second);
    if (!claimable) continue;
    // A hidden reward gets a return time just when some time is left. An unknown period gives
    // zero, and would otherwise ask for a new fetch at once.
    if (!visibleOnly || claimable->IsVisible())
      fetched.push_back(*claimable);
    else if (const TimeSpan left = claimable->GetTimeUntilNextClaim(); left > TimeSpan())
      returns.push_back(DateTimeUtility::UtcNow() + left);
  }
  hiddenOnes.After(returns, {}, [this] { return FetchClaimables(true); });
  // Copied, because the next line moves the list away. It is stored before the event is raised, so
  // that listeners find the new rewards.
  cachedTimedClaimables = fetched;
  AnnounceNext(std::move(fetched));
  ClaimablesFetched.Raise();
  co_return true;
}

void TimedClaimableManager::AnnounceNext(Claimables waiting) {
  // What can be claimed now needs no reminder. The list came by value, so the stored one keeps
  // these rewards.
  std::erase_if(waiting, &TimedClaimable::IsClaimable);
  const auto next = FindSoonest(waiting);
  if (next != waiting.end() && next->GetTimeUntilNextClaim() > TimeSpan())
    GlobalEventDispatcher::Dispatch(CoinRewardReadyEvent{next->GetSpotlightClaimableTime(), next->Data.Id});
}

Task<std::vector<TimedClaimable>> TimedClaimableManager::FetchCachedAsync() {
  if (cachedTimedClaimables) co_return *cachedTimedClaimables;
  co_return co_await FetchAsync(true);
}

Task<std::vector<TimedClaimable>> TimedClaimableManager::FetchClaimableOnly(bool forceRefresh) {
  Claimables claimables = co_await (forceRefresh ? FetchAsync(true) : FetchCachedAsync());
  // Asked anew even for the stored list: a reward that had to wait when it was fetched may be
  // claimable by now.
  std::erase_if(claimables, [](const TimedClaimable& claimable) { return !claimable.IsClaimable(); });
  co_return claimables;
}

Task<std::optional<TimedClaimable>> TimedClaimableManager::FetchCurrentTimedClaimableAsync() {
  co_await FetchAsync(true);
  co_return GetCurrentTimedClaimable();
}

std::optional<TimedClaimable> TimedClaimableManager::GetCurrentTimedClaimable() const {
  if (!HasFetched() || cachedTimedClaimables->empty()) return std::nullopt;
  const auto ready = std::ranges::find_if(*cachedTimedClaimables, &TimedClaimable::IsClaimable);
  // The first claimable one in the list's order wins, and FindSoonest decides when there is none.
  // Its result can be read because the empty list was ruled out above.
  return ready == cachedTimedClaimables->end() ? *FindSoonest(*cachedTimedClaimables) : *ready;
}

// One service call feeds two readers. TakeReward turns its result into the reward that Claim
// celebrates, and this method awaits the same task again for the code and message, without a
// second request.
Task<TimedClaimableManager::ClaimResult> TimedClaimableManager::ClaimAsync(std::string timedClaimableId) {
  const auto claim = TimedClaimableService::Instance()->ClaimAsync(std::move(timedClaimableId));
  co_await Claim(TakeReward(claim));
  const TimedClaimableService::ClaimResult result = co_await claim;
  if (!result.Value) co_return ClaimResult{.Code = result.Code, .Message = result.Message};

  const TimedClaimData& data = result.Value->TimedClaimData;
  AnalyticsManager::TrackTimedClaimable_Claim(data.TimedClaimableData.Id);
  GlobalEventDispatcher::Dispatch(CoinRewardClaimedEvent{data.TimedClaimableData.Id});
  // Built from the data in the answer, as the stored list is gone by now. If the claim has no date
  // the claimable is missing, though the code is still SUCCESS.
  co_return ClaimResult{MakeTimedClaimable(data.TimedClaimableData, &data), ClaimResultCode::SUCCESS};
}

Task<std::optional<ClaimedReward>> TimedClaimableManager::TakeReward(
    Task<TimedClaimableService::ClaimResult> claim) {
  const TimedClaimableService::ClaimResult result = co_await claim;
  if (result.Value) {
    // Emptied before the celebration starts, so that nobody who reads the rewards meanwhile gets
    // the claimed one as it was before.
    ForgetClaimables();
    // Read without a check: the service answers a value just when the redemption data is there.
    ClaimedReward reward{*result.Value->RedemptionData};
    // The profile comes beside the redemption in the answer. It goes into the grant when there is
    // one, and otherwise the grant stays as it is.
    if (result.Value->UserProfile) reward.Grant.UserProfile = result.Value->UserProfile;
    co_return reward;
  }
  co_return std::nullopt;
}
}  // namespace Corvid
