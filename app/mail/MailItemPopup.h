// MailItemPopup: a mail, with its links, and a button that claims its reward or deletes it.
#pragma once
#include "app/ui/popups/PopupData.h"
#include "app/ui/popups/PopupPanel.h"

namespace Corvid {
struct MailItemPopupData : PopupData {
  enum class ConfirmType { Claim, Delete };

  ConfirmType confirmType = ConfirmType::Claim;
};

class MailItemPopup final : public PopupPanel {
 public:
  void Initialize(MailItemPopupData data);

 private:
  Ref<SceneObject> claimVisualsObject, deleteVisualsObject;
};
}  // namespace Corvid
