// HeatIndexManager: the heat index, which tells how well real players are doing just now, in tiers that raise
// what they score. The tiers are loaded at the start, so that cards can ask while they are built.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/net/Owed.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Singleton.h"
#include "engine/base/math/Color.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
struct IHeatIndexTierInfo {
  std::string Id, App, DisplayName, Icon;
  float LowerBounds = 0, UpperBounds = 0;
  float HeatMultiplier = 1;
  int ColorNumber = 0;  // 0xRRGGBB
  int SortOrder = 0;
  bool IsActive = false;

  std::string GetColorHex() const;
  // Transparent when the number is no colour.
  Color GetColor() const;
  // Writes the bonus as "+25%".
  std::string GetBonusPercentage() const;
};
using HeatTier = std::shared_ptr<const IHeatIndexTierInfo>;
using HeatTiers = OrderedMap<std::string, HeatTier>;

// A real player's place in the heat index.
struct IContestHeatIndexLeaderboardEntryInfo {
  std::string Id, App, ProfileId, Type, SubType, Source;
  float Score = 0;
  int Rank = 0, RankOrder = 0;
  DateTime ModifiedAt, CreatedAt;
  std::string ContestPlayerDataId, ContestPlayerDataFullName, ContestPlayerPosition,
      ContestPlayerPrimaryPosition;
  std::string ContestPlayerTeamId;  // the team's external key
  std::string HeatTierIndex;        // the tier's id
};

class HeatIndexManager : public StartupSingleton<HeatIndexManager>, public IStartupSystemAsync {
 public:
  struct CachedTier {
    HeatTier Tier;
    std::string Error;  // why there is no tier
  };
  // Without a value and without an error, the call was cancelled, or the feature is off.
  template <class T>
  struct Fetched {
    std::optional<T> Value;
    std::string Error;
  };
  struct LeaderboardPage {
    std::vector<IContestHeatIndexLeaderboardEntryInfo> Entries;
    int TotalCount = 0;
  };

  static inline Engine::Event<> TiersCame;

  std::optional<bool> IsEnabled() const override;
  Task<bool> StartupAsync() override;

  // These two only look at what has been loaded.
  static CachedTier GetCachedHeatTier(const std::string& id);
  static bool ContainsHeatTier(const std::string& id) { return GetCachedHeatTier(id).Tier != nullptr; }
  // Empty until the tiers are loaded.
  std::vector<HeatTier> GetAllHeatTier() const;

  // Fetches the tiers that are active now. Cards still find the others.
  Task<Fetched<HeatTiers>> GetHeatIndexTiersAsync(std::stop_token token = {});
  // Answers the tiers that are known. They are fetched only if that has failed at the start.
  Task<Fetched<HeatTiers>> GetKnownTiersAsync(std::stop_token token = {});
  // Pages count from 1. With the ids of tiers, only their players are listed.
  Task<Fetched<LeaderboardPage>> GetLeaderboardEntriesAsync(int page, int pageCount,
                                                            std::vector<std::string> tierIds = {},
                                                            std::stop_token token = {});

 private:
  Task<bool> FetchTiers();

  HeatTiers tierLookup;
  Owed tiers = Owed::ToEverybody();
};
}  // namespace Corvid
