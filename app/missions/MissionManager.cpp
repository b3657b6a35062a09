/*
 * Keeps the user's missions in memory and decides when to fetch them anew. Startup has the server
 * generate missions and then fetches them; a fetch fills cachedMissions, updates the badge count
 * and starts a countdown to the nearest end of a period. When that ends, the missions are fetched
 * again or merely marked stale. Listeners get the list through MissionsUpdated, also after a
 * claim, which is marked in the held list at once. The coroutines compare userNumber before and
 * after waiting, so that an answer for a former user isn't stored.
 */
#include "app/missions/MissionManager.h"

#include <algorithm>
#include <boost/json.hpp>

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/home/ActivityManager.h"
#include "app/missions/MissionService.h"
#include "app/net/ErrorCodes.h"
#include "engine/base/Time.h"
#include "engine/base/text/Format.h"

namespace Corvid {
MissionManager::MissionManager() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &MissionManager::OnUserChanged);
  ActivityManager::RegisterCounter(ActivityType::Missions, {this, &MissionManager::CountForBadge});
}

// Generating comes before fetching, so that the list can hold the new missions. Its result is
// ignored, since missions from before can still be fetched. Startup succeeds when any missions are
// held at the end.
Task<bool> MissionManager::StartupAsync() {
  MakeDirty();
  ReadViewedMissions();
  co_await GenerateMissionsAsync();
  co_return (co_await GetMissionsAsync()).has_value();
}

void MissionManager::OnUserChanged() {
  // Raised first, so that fetches and counts still under way for the former user find another
  // number and drop their answers. Clearing the running fetch lets the startup below begin its own
  // instead of joining the old one.
  ++userNumber;
  cachedMissions.reset();
  missionCount.reset();
  newMissions.Forget();
  fetching = {};
  refreshRoutine.Forget();
  Forget(StartupAsync());
}

// ---- The missions

Task<std::optional<Missions>> MissionManager::GetMissionsAsync() {
  const bool isFetching = !fetching.IsDone();
  // The flag is cleared only when a fetch really starts. If the missions are marked stale during a
  // fetch, the mark stays, and the next call after it fetches again.
  if (!isFetching && std::exchange(isDirty, false))
    fetching = newMissions.Fetch([this] { return FetchMissions(); });
  // Uses the state from before this call: whoever started the fetch waits for it, while a later
  // caller waits only if there is nothing to hand out meanwhile.
  if (!isFetching || !cachedMissions) co_await Outcome{fetching};
  if (cachedMissions) MissionsUpdated.Raise(*cachedMissions);
  co_return cachedMissions;
}

Task<bool> MissionManager::FetchMissions() {
  const int asker = userNumber;
  Reply<QuestData> reply = co_await MissionService::Instance()->FetchMissionsAsync();
  // An old reply is better than nothing, but it must not replace missions that are already held.
  if (!reply || asker != userNumber || (reply.IsOld && cachedMissions)) co_return false;
  cachedMissions = Missions(std::move(*reply.Data));
  // Both this and the countdown read cachedMissions, so they have to come after it is set.
  CountClaimable();
  Forget(RefreshCountdown(refreshRoutine.Begin()));
  if (Owed::IsSilent()) MissionsUpdated.Raise(*cachedMissions);  // nobody waits for them any more
  co_return true;
}

// When no missions are shown, whoever shows them next asks for new ones.
Task<> MissionManager::RefreshCountdown(Latest::Run run) {
  using enum MissionPeriodicity;
  // The nearest end decides. With 3 hours left of the day and 2 days of the week, the wait is 3
  // hours. Periods without an entry give the greatest span and so never win; if none has an end,
  // there is no countdown.
  TimeSpan shortest = TimeSpan::Greatest();
  for (const MissionPeriodicity periodicity : {Daily, Weekly, Monthly, Yearly})
    shortest = std::min(shortest, cachedMissions->GetTimeRemaining(periodicity));
  if (shortest == TimeSpan::Greatest()) co_return;
  // The clock jumps when the device wakes up. A period that is over already is asked for again after a
  // second.
  const DateTime end = DateTimeUtility::UtcNow() + shortest;
  // Waits in steps of a second and compares with the wall clock, instead of sleeping for the whole
  // span. A wait that is cut short ends the countdown without a refresh.
  do {
    if (!co_await Delay(1, Clock::Real, run.Token())) co_return;
  } while (DateTimeUtility::UtcNow() < end);
  MissionsUpdated.HasListeners() ? Refresh() : MakeDirty();
}

// The mark is set before the event, so a listener that asks for missions right away already causes
// the fetch.
void MissionManager::Refresh() {
  MakeDirty();
  PreMissionsUpdate.Raise();
  Forget(GetMissionsAsync());
}

Task<bool> MissionManager::GenerateMissionsAsync() {
  return MissionService::Instance()->GenerateMissionsAsync();
}

Task<std::vector<Mission>> MissionManager::GetFilteredMissions(std::optional<TabMissionFilter> filter) {
  // Fetches only when nothing is held; stale missions are filtered as they are. The filter then
  // works on a copy, so the held list stays complete.
  if (!cachedMissions) co_await GetMissionsAsync();
  if (!cachedMissions) co_return std::vector<Mission>();
  std::vector<Mission> found = cachedMissions->GetMissions();
  if (filter) std::erase_if(found, [&](const Mission& mission) { return !mission.Passes(*filter); });
  co_return found;
}

void MissionManager::ReadViewedMissions() {
  boost::system::error_code error;
  // With an error code given, malformed text doesn't throw but yields a null value, which the next
  // line turns away.
  const Json viewed = boost::json::parse(VenzoPlayerPrefs::missionNotificationsViewed.GetValue(), error);
  if (!viewed.is_array()) return;
  for (const Json& id : viewed.get_array())
    if (id.is_string()) viewedMissionKeys.insert(std::string(id.get_string()));
}

void MissionManager::MarkMissionsViewed(const Missions& missions) {
  // Starting from an empty set keeps the stored ids to those of the given list, so they don't pile
  // up over time.
  viewedMissionKeys.clear();
  for (const Mission& mission : missions.GetMissions()) viewedMissionKeys.insert(mission.GetInstanceId());
  VenzoPlayerPrefs::missionNotificationsViewed.SetValue(
      boost::json::serialize(boost::json::value_from(viewedMissionKeys)));
}

// ---- The badge

Task<std::optional<int>> MissionManager::GetNotificationCountAsync(bool forceRefresh) {
  if (missionCount && !forceRefresh) co_return missionCount;
  const int asker = userNumber;
  const std::optional<int> count = co_await MissionService::Instance()->GetMissionCountOnly();
  // A failed count leaves the known one in place, though the caller is told that there is none.
  if (count && asker == userNumber) missionCount = count;
  co_return count;
}

Task<std::optional<int>> MissionManager::CountForBadge(bool refresh, std::stop_token) {
  return GetNotificationCountAsync(refresh);
}

// Needs cachedMissions to be set. The count comes from the held list, so the badge follows a claim
// without another call to the server.
void MissionManager::CountClaimable() {
  missionCount = int(cachedMissions->FilterByMissionStatus(MissionStatus::Claimable).size());
  ActivityManager::Instance().Try(&ActivityManager::SetActivity, ActivityType::Missions, *missionCount,
                                  false);
}

// ---- Claiming

Task<MissionManager::MissionClaim> MissionManager::ClaimMissionAsync(Mission mission) {
  MakeDirty();
  // The claim is sent once. TakeReward and the code below both await this same task, the second
  // time only to learn why it failed.
  const auto claim = MissionService::Instance()->ClaimMissionAsync(mission.GetInstanceId());
  if (co_await Claim(TakeReward(mission, claim))) co_return MissionClaim();

  const Reply<ClaimMissionData> reply = co_await claim;
  // Cancelling is no error, so it leaves before anything is logged.
  if (reply.IsCancelled()) co_return MissionClaim{ClaimMissionResult::CANCELLED};
  const std::optional<Error> refusal = reply.GetError();
  AppLog::LogError(Format("{0} failed to claim: {1}", "MissionManager",
                          refusal && !refusal->Reason.empty() ? refusal->Reason : "Unknown error"));
  const bool isUnknown = reply.ErrorCode == ErrorCodes::MISSIONS_CLAIM_NO_OBJECTS_FOUND;
  // The server has nothing left to claim here, so the mission is marked as claimed and no longer
  // offered or counted.
  if (isUnknown) MarkClaimed(mission);
  co_return MissionClaim{
      isUnknown ? ClaimMissionResult::NOT_FOUND_IN_DATABASE : ClaimMissionResult::UNKNOWN_ERROR, reply};
}

// The mission is taken by value, because it is needed after the wait. Without redemption data
// there is no reward, and the mission isn't marked.
Task<std::optional<ClaimedReward>> MissionManager::TakeReward(Mission mission,
                                                              Task<Reply<ClaimMissionData>> claim) {
  const Reply<ClaimMissionData> reply = co_await claim;
  if (!reply || !reply.Data->redemptionData) co_return std::nullopt;
  MarkClaimed(mission);
  co_return ClaimedReward{*reply.Data->redemptionData};
}

// New missions may be long in coming.
void MissionManager::MarkClaimed(const Mission& mission) {
  // The missions may have been dropped while the claim was under way, for instance by a change of
  // user.
  if (!cachedMissions) return;
  cachedMissions->MarkClaimed(mission.GetInstanceId());
  CountClaimable();
  MissionsUpdated.Raise(*cachedMissions);
}
}  // namespace Corvid
