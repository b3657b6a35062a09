/*
 * Shows the name of the current points filter and opens a dropdown to choose another. A choice
 * isn't applied here: it is raised as FilterTypeSelected, and the label changes when the listener
 * calls Show with the new type.
 */
#include "app/contests/scoring/ContestPointsFilterView.h"

#include "app/core/text/TermLookup.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
RECORD(PointsFilterNaming, FIELD(filterType), FIELD(filterName))
COMPONENT(ContestPointsFilterView, FIELD(filterButton), FIELD(filterNameText), FIELD(filtersNames))

void ContestPointsFilterView::OnCreated() {
  Check(filterNameText, "filterNameText");
  if (Check(filterButton, "filterButton"))
    Listen(filterButton->Clicked, &ContestPointsFilterView::OpenChoice);
}

void ContestPointsFilterView::Show(ContestPointsFilterType type) {
  Component::Show(true);
  filterType = type;
  filterNameText.Try(&Text::SetText, GetName(type, "---"));
}

// Of several names for one type the last counts.
std::string ContestPointsFilterView::GetName(ContestPointsFilterType type, const std::string& unnamed) const {
  // The search runs from the back, so the first match is the last entry.
  const auto naming = std::find_if(filtersNames.rbegin(), filtersNames.rend(),
                                   [&](const PointsFilterNaming& each) { return each.filterType == type; });
  return naming == filtersNames.rend() ? unnamed : TermLookup::Get(naming->filterName);
}

void ContestPointsFilterView::OpenChoice() {
  // Enum values double as option indexes. The enumerators count from 0 and the options are added
  // in their order, so NEGATIVE is 2 both here and in OnAccepted. Leaving out an option would
  // shift the ones after it.
  DropdownPopupData choice{.CurrentIndex = int(filterType)};
  for (const ContestPointsFilterType type : EnumValues<ContestPointsFilterType>())
    choice.Options.push_back(GetName(type, std::string(EnumName(type))));
  PopupManager::Instance()->InstantiateDropdownPopup(
      std::move(choice), Handler<void(const DropdownPopupData&)>(this, &ContestPointsFilterView::OnAccepted));
}

void ContestPointsFilterView::OnAccepted(const DropdownPopupData& accepted) {
  const auto chosen = ContestPointsFilterType(accepted.CurrentIndex);
  if (chosen != filterType) FilterTypeSelected.Raise(chosen);
}
}  // namespace Corvid
