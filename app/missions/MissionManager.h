// MissionManager: holds the signed-in user's missions, fetches them again when a period has run out, and
// claims them.
//
//   Listen(missions->MissionsUpdated, &Self::Show);
//   missions->MakeDirty();
//   if (!co_await missions->GetMissionsAsync()) …     // else they came through the event
#pragma once
#include <set>

#include "app/core/startup/IStartupSystemAsync.h"
#include "app/missions/Mission.h"
#include "app/net/Owed.h"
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
  // A mission isn't found when it was claimed before, or its time is over.
  enum class ClaimMissionResult { SUCCESS, NOT_FOUND_IN_DATABASE, UNKNOWN_ERROR, CANCELLED };
  struct MissionClaim {
    ClaimMissionResult Result = ClaimMissionResult::SUCCESS;
    ResponseInfo Reply = {};  // of a failure
  };

  MissionManager();
  Task<bool> StartupAsync() override;

  // Raised when the missions are about to be fetched without anybody having asked.
  Engine::Event<> PreMissionsUpdate;
  // Raised each time missions are handed out, also when they are the same ones.
  Engine::Event<Missions> MissionsUpdated;

  // The missions that are held are stale: the next call fetches.
  void MakeDirty() { isDirty = true; }
  // Whoever asks while missions are being fetched gets the former ones, and so does everybody when the fetch
  // fails. None when there are no former ones. Either way the new ones follow as soon as they come.
  Task<std::optional<Missions>> GetMissionsAsync();
  Task<std::vector<Mission>> GetFilteredMissions(std::optional<TabMissionFilter> filter);
  Task<bool> GenerateMissionsAsync();
  void Refresh();

  // How many missions can be claimed. None when that isn't known.
  Task<std::optional<int>> GetNotificationCountAsync(bool forceRefresh);
  void MarkMissionsViewed(const Missions& missions);  // stored, and read by nothing yet

  // Claims under the loading overlay, and ends with the celebration. The caller tells the user of a failure.
  Task<MissionClaim> ClaimMissionAsync(Mission mission);

  // These are samples, as no server knows any achievements yet. They are handed out as missions are.
  Missions GetAchievements();

 private:
  Task<bool> FetchMissions();
  Task<> RefreshCountdown(Latest::Run run);
  void MarkClaimed(const Mission& mission);
  void CountClaimable();
  Task<std::optional<ClaimedReward>> TakeReward(Mission mission, Task<Reply<ClaimMissionData>> claim);
  Task<std::optional<int>> CountForBadge(bool refresh, std::stop_token token);
  void ReadViewedMissions();
  void OnUserChanged();

  std::optional<Missions> cachedMissions;
  std::optional<int> missionCount;  // how many missions can be claimed
  std::set<std::string> viewedMissionKeys;
  bool isDirty = true;
  Owed newMissions;
  Task<bool> fetching;
  int userNumber = 0;  // another one for each who signs in
  Latest refreshRoutine;
};
}  // namespace Corvid
