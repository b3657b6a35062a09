/*
 * Shows the chosen cards once more and turns a button press into the answer of the task that
 * Confirm returns: true for confirm, false for cancel. The button handlers complete whatever
 * answer is current, so each call to Confirm has to put a fresh one in place before it returns.
 */
#include "app/crafting/hub/CraftingConfirmationPanel.h"

#include "app/collectibles/collection/CollectionListController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/input/Heed.h"

namespace Corvid {
COMPONENT(CraftingConfirmationPanel, FIELD(collectionList), FIELD(cancelButton), FIELD(confirmButton))

void CraftingConfirmationPanel::OnCreated() {
  Listen(cancelButton->Clicked, &CraftingConfirmationPanel::OnCancelClicked);
  Listen(confirmButton->Clicked, &CraftingConfirmationPanel::OnConfirmClicked);
}

Task<bool> CraftingConfirmationPanel::Confirm(CardCounts cards) {
  EnsureCreated();
  Pointer::Rest();  // the button comes up under the finger that took the cards
  collectionList->Init(cards.Flatten(), CollectibleCreationData::Default(),
                       {.modeData = CollectibleDetailModeData::Fusion},
                       std::make_shared<CollectibleDataController>());
  // Made anew each time, because the panel is asked again when the user goes back and chooses
  // other cards.
  answer = Completion<bool>(this, false);
  return answer.Answer();
}
}  // namespace Corvid
