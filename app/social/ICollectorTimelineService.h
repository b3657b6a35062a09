// ICollectorTimelineService: the road to the collectors' timeline: whose posts the signed-in user has muted.
#pragma once
#include "app/net/ServiceResult.h"

namespace Corvid {
RESULT_CODES(GetMutedUsersResultCode, NOT_EXISTS, UNREGISTERED, FORBIDDEN)
RESULT_CODES(MuteUsersResultCode, NOT_EXISTS, UNREGISTERED, ALREADY_MUTED, FORBIDDEN)

class ICollectorTimelineService {
 public:
  using MutedUsersResult = ServiceResult<std::vector<std::string>, GetMutedUsersResultCode>;
  using MuteResult = ServiceResult<bool, MuteUsersResultCode>;

  // Those of these profiles that are muted; without any, all that are.
  virtual Task<MutedUsersResult> GetMutedUsers(std::vector<std::string> userIdFilter,
                                               std::stop_token cancellationToken = {}) = 0;
  virtual Task<MuteResult> MuteUsers(std::vector<std::string> profileIdList, bool mute) = 0;

 protected:
  ~ICollectorTimelineService() = default;
};
}  // namespace Corvid
