// HeatIndexManager: the tiers of the heat index, which tell how well a player is doing just now. They are
// loaded at the start, so that cards can ask while they are built.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Singleton.h"
#include "engine/base/math/Color.h"

namespace Corvid {
struct IHeatIndexTierInfo {
  std::string Id, DisplayName;
  int ColorNumber = 0;  // 0xRRGGBB

  // Clear for a number that is no colour.
  Color GetColor() const;
};
using HeatTier = std::shared_ptr<const IHeatIndexTierInfo>;

class HeatIndexManager : public StartupSingleton<HeatIndexManager>, public IStartupSystemAsync {
 public:
  struct CachedTier {
    HeatTier Tier;
    std::string Error;  // when there is none
  };
  // Never fetches.
  static CachedTier GetCachedHeatTier(const std::string& id);

  std::optional<bool> IsEnabled() const override;
  Task<bool> StartupAsync() override;

 private:
  OrderedMap<std::string, HeatTier> tierLookup;
};
}  // namespace Corvid
