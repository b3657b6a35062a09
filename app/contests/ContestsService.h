// ContestsService: the client of the contest servers.
#pragma once
#include <set>

#include "app/contests/IContestsService.h"
#include "app/net/Service.h"

namespace Corvid {
class ContestsService final : public Service<ContestsService>, public IContestsService {
 public:
  Task<JoinedResult> IsContestJoined(std::string contestId, std::stop_token token) override;

 private:
  void MarkContestAsJoined(const std::string& profileId, std::string contestId);

  // Nobody leaves a contest, so the server is asked about these no more.
  std::set<std::string> joinedContestsSet;
  std::string joinedContestsSetProfileId;
};
}  // namespace Corvid
