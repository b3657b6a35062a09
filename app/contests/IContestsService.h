// IContestsService: the one road to contests. ServiceLocator hands it out.
#pragma once
#include "app/net/ServiceResult.h"

namespace Corvid {
RESULT_CODES(IsContestJoinedResultCode, NOT_EXISTS, FORBIDDEN, COMING_SOON)

class IContestsService {
 public:
  using JoinedResult = ServiceResult<bool, IsContestJoinedResultCode>;

  // Whether the signed-in user has entered the contest of this definition.
  virtual Task<JoinedResult> IsContestJoined(std::string contestId, std::stop_token token = {}) = 0;

 protected:
  ~IContestsService() = default;
};
}  // namespace Corvid
