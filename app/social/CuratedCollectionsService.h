// CuratedCollectionsService: the client of the curated collections. It keeps nothing: each call asks anew.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/social/ICuratedCollectionsService.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class CuratedCollectionsService final : public StartupSingleton<CuratedCollectionsService>,
                                        public ICuratedCollectionsService,
                                        public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override { co_return true; }
  Task<DetailedInfoResult> GetCollectionsDetailedInfo(std::vector<std::string> collectionIdList,
                                                      std::stop_token cancellationToken = {}) override;
};
}  // namespace Corvid
