/*
 * Sends the mission calls to the quests service and hands back what came. Fetching and claiming
 * return the whole reply, because MissionManager needs more than the data: whether it is old, was
 * cancelled, or which error it bears. Generating and counting are cut down to a plain result.
 * Nothing is cached or retried in this code.
 */
#include "app/missions/MissionService.h"

#include "app/net/Call.h"
#include "app/net/Request.h"
#include "app/profile/ProfileManager.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
constexpr char FETCH_MISSIONS_ENDPOINT[] = "quests://quest_instances/quests_for_profile";
constexpr char GENERATE_MISSIONS_ENDPOINT[] = "quests://quest_instances/generate";
constexpr char CLAIM_MISSION_ENDPOINT[] = "quests://quest_instances/claim";
constexpr char MISSION_COUNT_ENDPOINT[] = "quests://quest_instances/claimable_count";

// The profile id is filled in when the request is made; the mission id has to be set by hand
// before sending.
struct ClaimMissionRequest : Request {
  std::string profileId = ProfileManager::GetCurrentId();
  std::string missionId;
};
struct MissionCount {
  int Count = 0;
};
RECORD(ClaimMissionRequest, BASE(Request), FIELD(profileId, "profile_id"),
       FIELD(missionId, "quest_instance_id"))
RECORD(ClaimMissionData, FIELD(redemptionData, "redemption_response"))
RECORD(MissionCount, FIELD(Count, "count"))

Task<Reply<QuestData>> MissionService::FetchMissionsAsync() {
  return Call<QuestData>(Asks(FETCH_MISSIONS_ENDPOINT), {}, {}, "Fetching the missions");
}

Task<bool> MissionService::GenerateMissionsAsync() {
  const auto reply = co_await Call<>(Keeps(GENERATE_MISSIONS_ENDPOINT), Request(), {}, "Generating missions");
  // Only success matters here, as the generated missions come with the next fetch.
  co_return bool(reply);
}

Task<Reply<ClaimMissionData>> MissionService::ClaimMissionAsync(std::string missionId) {
  ClaimMissionRequest request;
  request.missionId = std::move(missionId);
  // Awaited here rather than returned as a task, so the local request lives until the call has
  // ended.
  co_return co_await Call<ClaimMissionData>(Adds(CLAIM_MISSION_ENDPOINT), request);
}

Task<std::optional<int>> MissionService::GetMissionCountOnly() {
  const auto reply = co_await Call<MissionCount>(
      Asks(MISSION_COUNT_ENDPOINT), {}, {}, "Something went wrong when trying to fetch the mission count");
  // Unset after a failure, so that it can't be mistaken for a count of zero.
  co_return reply ? std::optional(reply.Data->Count) : std::nullopt;
}
}  // namespace Corvid
