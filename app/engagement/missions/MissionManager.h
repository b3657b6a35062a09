// MissionManager: holds the signed-in user's missions, fetches them again when a period has run out, and
// claims them.
//
//   Listen(missions->MissionsUpdated, &Self::Show);
//   missions->MakeDirty();
//   if (!co_await missions->GetMissionsAsync()) …     // else they came through the event
#pragma once
#include <set>

#include "app/core/startup/IStartupSystemAsync.h"
#include "app/engagement/missions/Mission.h"
#include "app/net/ResponseInfo.h"
#include "app/rewards/Claim.h"
#include "engine/base/Latest.h"
#include "engine/base/Singleton.h"

namespace Corvid {
struct ClaimMissionData;
template <class T>
struct Reply;

class MissionManager final : public StartupSingleton<MissionManager>, public IStartupSystemAsync {
 public:
  // Not found: it was claimed before, or its time is over.
  enum class ClaimMissionResult { SUCCESS, NOT_FOUND_IN_DATABASE, UNKNOWN_ERROR, CANCELLED };
  struct MissionClaim {
    ClaimMissionResult Result = ClaimMissionResult::SUCCESS;
    ResponseInfo Reply = {};  // of a failure
  };

  MissionManager();
  Task<bool> StartupAsync() override;

  // The missions are about to be fetched without anybody having asked.
  Engine::Event<> PreMissionsUpdate;
  // Each time they are handed out, also when they are the same ones.
  Engine::Event<Missions> MissionsUpdated;

  // What it holds is stale: the next call fetches.
  void MakeDirty() { isDirty = true; }
  // Who comes while they are being fetched gets the former ones, if there are any. None when that failed.
  Task<std::optional<Missions>> GetMissionsAsync();
  Task<std::vector<Mission>> GetFilteredMissions(std::optional<TabMissionFilter> filter);
  Task<bool> GenerateMissionsAsync();
  void Refresh();

  // Of those that can be claimed. None when that isn't known.
  Task<std::optional<int>> GetNotificationCountAsync(bool forceRefresh);
  void MarkMissionsViewed(const Missions& missions);

  // To the end of the celebration, under the loading overlay. Telling the user of a failure is the caller's.
  Task<MissionClaim> ClaimMissionAsync(Mission mission);

  // No server knows any yet: these are samples. They are handed out as missions are.
  Missions GetAchievements();

 private:
  Task<> FetchMissions();
  void HandOut();
  Task<> RefreshCountdown(Missions missions, Latest::Run run);
  Task<std::optional<ClaimedReward>> TakeReward(Task<Reply<ClaimMissionData>> claim);
  Task<std::optional<int>> CountForBadge(bool refresh, std::stop_token token);
  void SetMissionCount(int count);
  void ReadViewedMissions();
  void OnUserChanged();

  std::optional<Missions> cachedMissions;
  std::optional<int> missionCount;  // of the claimable ones
  std::set<std::string> viewedMissionKeys;
  bool isDirty = true;
  Task<> fetching;
  int userNumber = 0;  // another one for each who signs in
  Latest refreshRoutine;
};
}  // namespace Corvid
