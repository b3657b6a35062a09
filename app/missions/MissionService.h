// MissionService: the client of the quests service. MissionManager is its one caller. All of it is about the
// signed-in profile.
#pragma once
#include "app/missions/MissionData.h"
#include "app/net/ResponseInfo.h"
#include "app/net/Service.h"
#include "app/rewards/RedemptionResponse.h"

namespace Corvid {
struct ClaimMissionData {
  std::optional<RedemptionResponseData> redemptionData;
};

class MissionService final : public Service<MissionService> {
 public:
  Task<Reply<QuestData>> FetchMissionsAsync();
  // Has the server hand out the missions that the profile doesn't have yet.
  Task<bool> GenerateMissionsAsync();
  Task<Reply<ClaimMissionData>> ClaimMissionAsync(std::string missionId);
  // How many missions can be claimed. None when the call failed, of which the user was told.
  Task<std::optional<int>> GetMissionCountOnly();
};
}  // namespace Corvid
