/*
 * Lists the players of the heat index page by page, with a header where a tier begins. The first
 * update opens the list and later ones refresh it, while a change of the filter opens it anew with
 * the chosen tiers. FetchPage awaits the tiers along with each page, because Fill and
 * GetTierBegunAt read them from the manager's cache.
 */
#include "app/contests/heat/HeatIndexLeaderboardController.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/contests/heat/HeatIndexLeaderboardFilterView.h"
#include "app/contests/heat/HeatIndexLeaderboardPlayerView.h"
#include "app/core/text/StringRemapping.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(HeatIndexLeaderboardController, BASE(UpdateableScreenControllerBase), FIELD(list), FIELD(filter),
          FIELD(positionRemapping))

void HeatIndexLeaderboardController::OnScreenCreated() {
  ContestsControllerBase::OnScreenCreated();
  if (filter) Listen(filter->OnFilterUpdate, &HeatIndexLeaderboardController::OnFilterViewChanged);
}

Task<bool> HeatIndexLeaderboardController::UpdateDataAsync(std::stop_token) {
  // The exchange answers the old value, so only the first call goes on to Open. That call then
  // reports success whatever the pages bring.
  if (std::exchange(wasOpened, true)) co_return co_await list->Refresh();
  Open();
  co_return true;
}

// Each page that comes puts off the next update, and one that fails brings the update about.
HeatIndexLeaderboardController::PageTask HeatIndexLeaderboardController::FetchPage(PagedRequest request) {
  const Ref<HeatIndexManager> manager = HeatIndexManager::Instance();
  const auto tiers = manager->GetKnownTiersAsync(request.CancellationToken);  // the rows are grouped by them
  auto page = co_await manager->GetLeaderboardEntriesAsync(request.Page, request.PageCount, GetMode(),
                                                           request.CancellationToken);
  // The two errors are joined, so a failure of either call fails the page.
  const std::string error = page.Error + (co_await tiers).Error;
  // Cancellation is tested first, so CheckUpdate isn't run for a request that was given up.
  if (request.CancellationToken.stop_requested() || !CheckUpdate(error, "update heat indices") || !page.Value)
    co_return std::nullopt;
  RestartDelayedUpdateData(false);
  co_return CountedPage<Entry>{std::move(page.Value->Entries), page.Value->TotalCount};
}

void HeatIndexLeaderboardController::Fill(const Ref<ScrollCell>& cell, const Entry& entry, int index) {
  // A tier that isn't in the cache leaves the row with a clear colour.
  const HeatTier tier = HeatIndexManager::GetCachedHeatTier(entry.HeatTierIndex).Tier;
  const std::string& position = entry.ContestPlayerPrimaryPosition;
  cell->Find<HeatIndexLeaderboardPlayerView>()->Show(
      {.Rank = entry.Rank,
       .Player = entry.ContestPlayerDataFullName,
       .Position = positionRemapping ? positionRemapping->GetRemappedString(position) : position,
       .Team = CollectibleManager::Instance()->GetAffiliationByExternalKey(entry.ContestPlayerTeamId),
       .Score = entry.Score,
       .TierColor = tier ? tier->GetColor() : CLEAR,
       .BegunTier = GetTierBegunAt(entry, index)});
}

// Null when the row before is of the same tier, or when the tier isn't known.
HeatTier HeatIndexLeaderboardController::GetTierBegunAt(const Entry& entry, int index) const {
  // The models are found by row index, and the row before may not be among them. No header is
  // shown then, since it can't be told whether the tier begins here. With tiers 1, 1, 2 the rows 0
  // and 2 get one.
  const auto& entries = list->GetData()->GetModels();
  const auto before = entries.find(index - 1);
  const bool begins =
      index == 0 || (before != entries.end() &&
                     std::any_cast<const Entry&>(before->second).HeatTierIndex != entry.HeatTierIndex);
  return begins ? HeatIndexManager::GetCachedHeatTier(entry.HeatTierIndex).Tier : nullptr;
}
}  // namespace Corvid
