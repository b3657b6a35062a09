// TrophyManager: lists and counts what a profile has earned, and looks trophies up by id, through a cache.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/core/storage/Cache.h"
#include "app/net/NetworkUtility.h"
#include "app/rewards/trophies/TrophyModel.h"
#include "app/rewards/trophies/TrophyService.h"

namespace Corvid {
using TrophiesById = OrderedMap<std::string, std::shared_ptr<TrophyModel>>;

class TrophyManager : public StartupSingleton<TrophyManager>, public IStartupSystemAsync {
 public:
  using Ids = std::vector<std::string>;
  using Lookup = TrophyResult<TrophiesById>;

  TrophyManager();
  Task<bool> StartupAsync() override { co_return true; }

  Task<std::optional<TrophyModels>> GetEarnedTrophyInstancesAsync(TrophyInstanceRequest request);
  Task<std::optional<int>> GetTrophyCountAsync(std::string profileId);

  // Ids that the server doesn't know are left out.
  Task<Lookup> GetTrophyDefinitionsAsync(Ids ids, std::stop_token token = {});
  // All that is asked for in one frame costs one request.
  Task<Lookup> GetGroupedTrophyDefinitionsAsync(Ids ids, std::stop_token token = {});
  void ClearCache() { trophyCache.Clear(); }

 private:
  static constexpr unsigned CACHE_SECONDS = 600, LEAST_SECONDS_LEFT = 60, CACHE_COUNT = 200,
                            CACHE_COUNT_DELTA = 10;

  struct GroupAnswer {
    Lookup All;
    bool WasShared = false;
  };

  // Answers the ids that the cache lacks. The trophies of all others go to `found`.
  Ids TakeFromCache(const Ids& ids, TrophiesById& found);
  Task<> ExecuteGroupedGetTrophyDefinitionsRequestsAsync(NetworkUtility::Group<Ids, GroupAnswer> lookups);

  Cache<std::string, std::shared_ptr<TrophyModel>> trophyCache{CACHE_SECONDS, CACHE_COUNT, CACHE_COUNT_DELTA};
  NetworkUtility::RequestStack<Ids, GroupAnswer> getTrophyDefinitionsRequestStack;
};
}  // namespace Corvid
