/*
 * Gathers the cards of a grant by variant, counts how many in each variant are new to the user,
 * and asks the set service for the matching summaries, which come out grouped by set. Cards have
 * to go in first, since Execute counts what has been gathered by the time it runs. It keeps its
 * task in output, and GetExecuteTask hands out that same task rather than start another fetch.
 */
#include "app/rewards/SetProgressTracker.h"

#include <algorithm>

#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/sets/SetCollectionService.h"
#include "app/collectibles/sets/VariantProgressModel.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/settings/AppSettings.h"
#include "app/services/AnalyticsManager.h"

namespace Corvid {
static constexpr char BLACKLIST_IDS[] = "blacklistIds";

// `newCards`: for each variant, how many cards the user has only since this grant.
static Task<SetProgressTracker::Stores> FetchSetProgress(OrderedMap<std::string, int> newCards) {
  std::vector<std::string> variantIds;
  for (const auto& [id, count] : newCards) variantIds.push_back(id);
  SetProgressTracker::Stores stores;
  if (variantIds.empty()) co_return stores;
  const auto summaries = co_await SetCollectionService::Instance()->GetVariantsSummary(variantIds);
  if (!summaries) co_return stores;

  OrderedMap<std::string, SetProgressDataStore> bySet;
  for (const VariantSummaryData& summary : *summaries) {
    // The summary's count includes the grant, so the new cards are taken off to get the count
    // before it: with 7 owned and 2 new, the model is given 5.
    bySet[summary.SetId].VariantData.push_back(
        std::make_shared<VariantProgressModel>(summary, summary.OwnedCount - newCards[summary.VariantId]));
    AnalyticsManager::TrackEvent(AnalyticsConstants::STORE_PURCHASE_SET_PROGRESS_BAR_DISPLAYED,
                                 {AnalyticsConstants::SET_ID, summary.SetId, AnalyticsConstants::SET_NAME,
                                  summary.SetName, AnalyticsConstants::VARIANT_NAME, summary.VariantName,
                                  AnalyticsConstants::VARIANT_ID, summary.VariantId});
  }
  for (const auto& [id, store] : bySet) stores.push_back(store);
  co_return stores;
}

static Task<SetProgressTracker::Stores> NoSetProgress() {
  co_return SetProgressTracker::Stores();
}

void SetProgressTracker::AddInputElement(const std::shared_ptr<CollectibleModel>& collectible) {
  // Set ahead of the check for a set, so a grant whose cards belong to no set still counts as
  // input. Execute then ends in an empty list without a call to the service.
  hasInput = true;
  const std::optional<CollectibleSetDTO> set = collectible->GetSet();
  if (!set || set->VariantId.empty()) return;
  Copies& copies = cardsByVariant[set->VariantId][collectible->GetId()];
  ++copies.Granted;
  copies.Owned = collectible->GetOwnedCount();
}

void SetProgressTracker::SetInput(const std::vector<std::shared_ptr<CollectibleModel>>& collectibles) {
  hasInput = false;
  for (const auto& collectible : collectibles) AddInputElement(collectible);
}

Task<SetProgressTracker::Stores> SetProgressTracker::Execute() {
  // On this way out output isn't set, so HasOutputData doesn't turn true.
  if (!hasInput || !AppSettings::GetValueForSetting(AppSettings::PROGRESS_SUMMARY_ENABLED))
    return NoSetProgress();
  const auto blacklist =
      ConfigManager::GetArray<std::string>(ConfigSection::ProgressBlacklist, BLACKLIST_IDS);
  // Owned is the count after the grant. Two copies granted and 2 owned means none before, so the
  // card is new; one granted and 3 owned means two before, so it isn't.
  const auto isNew = [](const auto& card) { return card.second.Granted >= card.second.Owned; };
  OrderedMap<std::string, int> newCards;
  // A variant without new cards stays in the map with 0, so its progress is fetched too.
  for (const auto& [variantId, cards] : cardsByVariant)
    if (std::ranges::count(blacklist, variantId) == 0)
      newCards[variantId] = int(std::ranges::count_if(cards, isNew));
  output = FetchSetProgress(std::move(newCards));
  return *output;
}

Task<SetProgressTracker::Stores> SetProgressTracker::GetExecuteTask() const {
  return output ? *output : NoSetProgress();
}
}  // namespace Corvid
