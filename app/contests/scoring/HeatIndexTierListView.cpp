/*
 * Shows all heat index tiers in a single panel, as two texts in which line n holds the name and
 * the bonus of the same tier. The list view is a pooled one that uses one panel at most.
 */
#include "app/contests/scoring/HeatIndexTierListView.h"

#include <fmt/ranges.h>

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(HeatIndexTierView, FIELD(tierDisplayText), FIELD(tierBonusText))
COMPONENT(HeatIndexTierListView, FIELD(heatListRoot), BASE(BaseLoadablePooledView))

void HeatIndexTierView::Show(const HeatTiers& tiers) {
  std::vector<std::string> names, bonuses;
  for (const auto& [id, tier] : tiers) {
    names.push_back(tier->DisplayName);
    bonuses.push_back(tier->GetBonusPercentage());
  }
  tierDisplayText.Try(&Text::SetText, fmt::format("{}", fmt::join(names, "\n")));
  tierBonusText.Try(&Text::SetText, fmt::format("{}", fmt::join(bonuses, "\n")));
}

void HeatIndexTierListView::Show(const HeatTiers& tiers) {
  // The panel has to exist before GetView(0). Five tiers still make one panel, with five lines.
  Show(tiers.empty() ? 0 : 1);
  heatListRoot.Show(!tiers.empty());
  if (!tiers.empty()) GetView(0)->Show(tiers);
}
}  // namespace Corvid
