/*
 * Shows the demands of a recipe beside the user's progress and offers either a craft button or a
 * meter. It works only on the data it is opened with and doesn't follow later changes to the
 * craft. Pressing the button answers the popup with the stored action, which leads back to whoever
 * opened it.
 */
#include "app/crafting/hub/CraftingRequirementsPopup.h"

#include "app/core/text/TermLookup.h"
#include "app/ui/formatting/UIUtility.h"
#include "app/ui/popups/PopupOpening.h"
#include "app/ui/widgets/figures/ComplexMeter.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(CraftingRequirementsPopup, FIELD(SearchRoot), FIELD(RarityRoot), FIELD(YearRoot), FIELD(title),
          FIELD(searchText), FIELD(rarityText), FIELD(yearText), FIELD(yearHeaderText), FIELD(requiredText),
          FIELD(craftButton), FIELD(meter), FIELD(requirementsMetColor), FIELD(requirementsNotMetColor),
          BASE(CancellablePopup))

Ref<CraftingRequirementsPopup> PopupManager::InstantiateCraftingRequirementsPopup(
    CraftingRequirementsPopupData data) {
  return Open<CraftingRequirementsPopup>(craftingRequirementsPopup, std::move(data));
}

void CraftingRequirementsPopup::OnCreated() {
  CancellablePopup::OnCreated();
  Wire(craftButton, &CraftingRequirementsPopup::OnCraft);
}

void CraftingRequirementsPopup::Initialize(CraftingRequirementsPopupData data) {
  fuseAction = data.OnFusePressed;
  title->SetText(data.Title);
  UIUtility::SetOptionalText(searchText, data.SearchText, SearchRoot);
  UIUtility::SetOptionalText(rarityText, data.RarityText, RarityRoot);
  UIUtility::SetOptionalText(yearText, data.YearText, YearRoot);
  yearHeaderText->SetText(TermLookup::GetPlural("Crafting/YEAR_PLURAL", data.NumYears));

  const bool isMet = data.NumOwned >= data.NumRequired;
  // With 7 of 5 cards the text is "7/5"; with 3 of 5 it is just "5", and the meter shows how far
  // the user has come.
  requiredText->SetText(isMet ? Format("{0}/{1}", data.NumOwned, data.NumRequired)
                              : std::to_string(data.NumRequired));
  requiredText->SetColor(isMet ? requirementsMetColor : requirementsNotMetColor);
  // CanCraft covers the craft's state and the counts but not the lock, which is added here. A
  // locked craft with enough cards therefore gets the meter, not the button.
  const bool canCraft = data.CanCraft() && !data.IsLocked;
  craftButton.Show(canCraft);
  meter.Show(!canCraft);
  meter->SetProgress(data.NumOwned, data.NumRequired);
}
}  // namespace Corvid
