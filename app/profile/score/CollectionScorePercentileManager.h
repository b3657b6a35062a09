// CollectionScorePercentileManager: keeps the table of percentiles for the rest of its day, across launches.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/profile/score/CollectionScorePercentile.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class CollectionScorePercentileManager : public StartupSingleton<CollectionScorePercentileManager>,
                                         public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;

  // None when the table had to be fetched, and the fetch failed.
  Task<std::optional<CollectionScorePercentile>> FetchCollectionScorePercentiles(bool force = false);

 private:
  bool IsUpToDate() const;
  void GetCachedCollectionScorePercentile();
  void SetCachedCollectionScorePercentile(const CollectionScorePercentile& table);

  std::optional<CollectionScorePercentile> cachedCollectionScorePercentile;
};
}  // namespace Corvid
