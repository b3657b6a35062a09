/*
 * Shows the parts of an entry fee that are above zero, or the free text when there are none. Both
 * go by GetAmount, so that they can't disagree.
 */
#include "app/contests/info/CostView.h"

#include <algorithm>

#include "app/ui/formatting/UIUtility.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

namespace Corvid {
RECORD(Cost, FIELD(CurrencyType, "currencyType"), FIELD(Container, "container"),
       FIELD(AmountText, "amountText"))
COMPONENT(CostView, FIELD(costs), FIELD(freeText))

int GetAmount(const ContestCost& cost, CurrencyType currency) {
  const auto found = cost.find(currency);
  // A currency that is missing, None or negative counts as 0. A cost of -5 coins alone is
  // therefore free.
  return found == cost.end() || currency == CurrencyType::None ? 0 : std::max(0, found->second);
}

bool IsPaid(const ContestCost& cost) {
  return std::ranges::any_of(cost, [&](const auto& entry) { return GetAmount(cost, entry.first) > 0; });
}

void CostView::Show(const ContestCost& cost) {
  Component::Show(true);
  freeText.Show(!IsPaid(cost));
  for (const Cost& part : costs) {
    const int amount = GetAmount(cost, part.CurrencyType);
    part.Container.Show(amount > 0);
    part.AmountText.Try(&Text::SetText, amount > 0 ? UIUtility::FormatNumber(amount) : "");
  }
}
}  // namespace Corvid
