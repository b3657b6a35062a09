/*
 * Keeps one table of percentiles in memory and in the player preferences. Startup loads the stored
 * table, and a fetch answers from memory while that table is current, or else asks the service and
 * saves what came.
 */
#include "app/profile/score/CollectionScorePercentileManager.h"

#include "app/core/config/GameConfig.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/profile/score/CollectionScorePercentileService.h"
#include "engine/base/records/Enum.h"
#include "engine/base/records/Record.h"
#include "engine/base/text/Text.h"

namespace Corvid {
Task<bool> CollectionScorePercentileManager::StartupAsync() {
  GetCachedCollectionScorePercentile();
  // Having no stored table is no failure of startup; the first fetch will get one.
  co_return true;
}

Task<std::optional<CollectionScorePercentile>>
CollectionScorePercentileManager::FetchCollectionScorePercentiles(bool force) {
  if (!force && IsUpToDate()) co_return cachedCollectionScorePercentile;
  const auto table = co_await CollectionScorePercentileService::Instance()->FetchCollectionScorePercentile();
  // A failed fetch leaves the old table in place, but the caller gets none instead of the outdated
  // one.
  if (table) SetCachedCollectionScorePercentile(*table);
  co_return table;
}

// The table is good for one edition and one day.
bool CollectionScorePercentileManager::IsUpToDate() const {
  // The day is the UTC calendar date, not 24 hours: a table saved at 23:50 is out of date ten
  // minutes later.
  return cachedCollectionScorePercentile &&
         SameText(cachedCollectionScorePercentile->Data.App, EnumName(GameConfig::GetApp())) &&
         VenzoPlayerPrefs::LastPercentileRefresh.GetValue().Date() == UtcNow().Date();
}

void CollectionScorePercentileManager::GetCachedCollectionScorePercentile() {
  const std::string text = VenzoPlayerPrefs::CollectionScorePercentile.GetValue();
  if (text.empty() || text == "{}") return;
  if (auto stored = ReadJson<CollectionScorePercentileData>(text))
    cachedCollectionScorePercentile.emplace(std::move(*stored));
}

void CollectionScorePercentileManager::SetCachedCollectionScorePercentile(
    const CollectionScorePercentile& table) {
  cachedCollectionScorePercentile = table;
  VenzoPlayerPrefs::CollectionScorePercentile.SetValue(WriteJson(table.Data));
  // Written along with the table, as IsUpToDate judges the stored copy by this date after a
  // restart.
  VenzoPlayerPrefs::LastPercentileRefresh.SetValue(UtcNow());
}
}  // namespace Corvid
