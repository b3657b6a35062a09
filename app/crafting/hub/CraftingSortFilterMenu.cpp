/*
 * Passes the choice in the dropdown on as a CraftingFilter through UpdateSortFilter, and lights
 * the highlight whenever the choice isn't All.
 */
#include "app/crafting/hub/CraftingSortFilterMenu.h"

#include "app/core/text/TermLookup.h"
#include "app/ui/input/HighlightToggle.h"
#include "app/ui/popups/choosers/PopupDropdown.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(CraftingSortFilterMenu, FIELD(craftingFilterDropdown), FIELD(sortFilterHighlight))

void CraftingSortFilterMenu::OnCreated() {
  // The options stand in the order of CraftingFilter.
  craftingFilterDropdown->SetOptions({{TermLookup::Get("Common/All"), TermLookup::Get("Crafting/CLAIMABLE"),
                                       TermLookup::Get("Crafting/IN_PROGRESS")},
                                      0});
  // Listening starts after the options are set, so a change raised by setting them isn't passed
  // on.
  Listen(craftingFilterDropdown->OnValueChanged, &CraftingSortFilterMenu::OnValueChanged);
}

void CraftingSortFilterMenu::OnValueChanged(int index) {
  // The index is the enumerator's value: 2 becomes InProgress. Options and enumerators must
  // therefore be moved together.
  const auto filter = CraftingFilter(index);
  sortFilterHighlight->SetHighlightState(filter != CraftingFilter::All);
  UpdateSortFilter.Raise(filter);
}
}  // namespace Corvid
