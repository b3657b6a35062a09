/*
 * Feeds a meter from whole percents and turns the cancel button into an event, leaving the popup
 * hidden but not closed.
 */
#include "app/ui/popups/GeneratingImagePopup.h"

#include "app/ui/widgets/figures/ComplexMeter.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(GeneratingImagePopup, FIELD(loadingMeter), FIELD(cancelButton))

void GeneratingImagePopup::OnCreated() {
  Wire(cancelButton, &GeneratingImagePopup::OnCancel);
  UpdateLoadingBar(0);
}

void GeneratingImagePopup::OnCancel() {
  Show(false);
  Cancelled.Raise();
}

void GeneratingImagePopup::UpdateLoadingBar(int amountComplete) {
  // Dividing by 100.0 keeps the fraction: 45 gives 0.45, where an integer division would give 0.
  loadingMeter->SetPercentComplete(amountComplete / 100.0);
}
}  // namespace Corvid
