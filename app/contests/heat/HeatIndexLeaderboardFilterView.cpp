/*
 * Offers the tiers in a popup and raises the ids of those chosen. The tiers are taken from the
 * manager once, sorted by multiplier and all switched on. From then on a tier's index ties
 * together tiers, heatTierActivations and the popup's filter keys. The flags outlast the popup, so
 * it opens again with the last choice.
 */
#include "app/contests/heat/HeatIndexLeaderboardFilterView.h"

#include <fmt/ranges.h>

#include "app/ui/popups/PopupManager.h"
#include "app/ui/sorting/SortFilterData.h"
#include "engine/base/SortStably.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(HeatIndexLeaderboardFilterView, FIELD(filterButton), FIELD(filterNameText), FIELD(allTiersText))

void HeatIndexLeaderboardFilterView::OnCreated() {
  if (Check(filterButton, "filterButton"))
    Listen(filterButton->Clicked, &HeatIndexLeaderboardFilterView::OpenFilter);
}

void HeatIndexLeaderboardFilterView::OpenFilter() {
  if (tiers.empty()) {
    // Tried at each opening until the manager has tiers. Later the order must stay, as the keys
    // and flags depend on it.
    tiers = HeatIndexManager::Instance()->GetAllHeatTier();
    SortStably(tiers, {}, [](const HeatTier& tier) { return tier->HeatMultiplier; });
    heatTierActivations.assign(tiers.size(), true);
  }
  if (tiers.empty()) return;  // the tiers aren't loaded
  SortFilterData choice;
  choice.AllowFiltersSwitchOff = false;
  for (size_t index = 0; index < tiers.size(); ++index)
    choice.AddFilter(int(index), 0, tiers[index]->DisplayName, heatTierActivations[index]);
  const auto accept = [self = Ref(this)](const SortFilterData& chosen, bool unchanged) {
    // An unchanged choice raises no event, which spares the listeners a reload.
    if (!unchanged) self.Try(&HeatIndexLeaderboardFilterView::OnAccepted, chosen);
  };
  PopupManager::Instance()->InstantiateSortFilterPopup(choice, accept, {});
}

void HeatIndexLeaderboardFilterView::OnAccepted(const SortFilterData& chosen) {
  std::vector<std::string> tierIds, names;
  for (const FilterData& filter : chosen.GetFilters()) {
    // The key is the index given to AddFilter. The flag is stored before the inactive ones are
    // skipped, so that switching off is remembered too.
    heatTierActivations[size_t(filter.Key)] = filter.Active;
    if (!filter.Active) continue;
    tierIds.push_back(tiers[size_t(filter.Key)]->Id);
    names.push_back(filter.Name);
  }
  // With 5 of 5 tiers chosen the ids are cleared, which stands for no filter and brings back the
  // text for all tiers.
  if (tierIds.size() == tiers.size()) tierIds.clear();
  if (filterNameText)
    filterNameText->SetWording(tierIds.empty() ? Wording{"", allTiersText, {}}
                                               : Wording{fmt::format("{}", fmt::join(names, ", ")), "", {}});
  OnFilterUpdate.Raise(tierIds);
}
}  // namespace Corvid
