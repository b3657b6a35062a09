/*
 * Opens the mail popup and shows either its claim or its delete visuals, by the confirm type; the
 * data then goes on to PopupPanel.
 */
#include "app/mail/MailItemPopup.h"

#include "app/ui/popups/PopupOpening.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(MailItemPopup, FIELD(claimVisualsObject), FIELD(deleteVisualsObject), BASE(PopupPanel))

void MailItemPopup::Initialize(MailItemPopupData data) {
  using enum MailItemPopupData::ConfirmType;
  claimVisualsObject.Show(data.confirmType == Claim);
  deleteVisualsObject.Show(data.confirmType == Delete);
  PopupPanel::Initialize(data);
}

Ref<MailItemPopup> PopupManager::InstantiateMailPopup(MailItemPopupData data) {
  return Open<MailItemPopup>(mailPopup, std::move(data));
}
}  // namespace Corvid
