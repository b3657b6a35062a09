// ContestGames: the games of real teams that contests go by, with their scores. It remembers which games a
// contest has, and by which keys their scores go, so that all three can be asked for at once.
#pragma once
#include "app/contests/ContestInfo.h"
#include "app/contests/ContestResultCodes.h"
#include "app/core/storage/Cache.h"
#include "app/net/Service.h"

namespace Corvid {
class ContestGames final : public Service<ContestGames> {
 public:
  using Ids = std::vector<std::string>;
  using Found = ServiceResult<std::vector<IContestGameInfo>, ContestGamesResultCode>;

  // The games come in the order of their start. Unknown ids are left out. Without ids the answer is empty.
  Task<Found> Fetch(Ids gameIds, std::stop_token token);

  // What a contest's games are, when it has been seen before.
  // They are asked for beside the contest itself, and serve if it still has no others.
  struct Early {
    Ids GameIds;
    std::optional<Task<Found>> Games;
  };
  Early FetchEarly(const Ids& contestIds, std::stop_token token);
  // Answers the early games if they include all that the contest has, and otherwise fetches those.
  Task<Found> FetchRest(Early early, Ids gameIds, std::stop_token token);
  void Remember(const std::string& contestId, const Ids& gameIds);

 private:
  // The keys of the games' scores, unless one of them isn't known.
  std::optional<Ids> FindExternalKeys(const Ids& gameIds);

  Cache<std::string, Ids> contestGameIdCache{{}, 100, 10};
  Cache<std::string, std::string> externalGameKeyCache{{}, 1000, 50};
};
}  // namespace Corvid
