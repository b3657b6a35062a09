#include "app/contests/ContestsService.h"

#include "app/net/Call.h"
#include "app/net/Request.h"
#include "app/profile/ProfileManager.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
constexpr char FIND_CONTEST_INSTANCES_ENDPOINT[] = "contests://contest_instances/find";

struct IsContestJoinedResponseDTO {
  std::vector<Json> ContestInstances;
};

RECORD(IsContestJoinedResponseDTO, FIELD(ContestInstances, "contest_instances"))

Task<IContestsService::JoinedResult> ContestsService::IsContestJoined(std::string contestId,
                                                                      std::stop_token token) {
  using enum IsContestJoinedResultCode;
  const std::string profileId = ProfileManager::GetCurrentId();
  if (profileId == joinedContestsSetProfileId && joinedContestsSet.contains(contestId))
    co_return JoinedResult{true, SUCCESS};

  SimpleRequest request;
  request.SelectFields = {"id", "contest_definition_id"};
  request.FilterFields["profile_id"] = profileId;
  request.FilterFields["contest_definition_id"] = contestId;
  const auto reply =
      co_await Call<IsContestJoinedResponseDTO>(FIND_CONTEST_INSTANCES_ENDPOINT, request, token);
  if (reply.IsCancelled()) co_return JoinedResult{false, CANCELLED};
  if (!reply)
    co_return JoinedResult{false, reply.CodeAs<IsContestJoinedResultCode>(),
                           "Failed to check if contest joined: " + reply.Message};

  const bool isJoined = !reply.Data->ContestInstances.empty();
  if (isJoined) MarkContestAsJoined(profileId, contestId);
  co_return JoinedResult{isJoined, SUCCESS};
}

void ContestsService::MarkContestAsJoined(const std::string& profileId, std::string contestId) {
  if (std::exchange(joinedContestsSetProfileId, profileId) != profileId) joinedContestsSet.clear();
  joinedContestsSet.insert(std::move(contestId));
}
}  // namespace Corvid
