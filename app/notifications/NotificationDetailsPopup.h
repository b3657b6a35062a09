// NotificationDetailsPopup: a notification in full, which can be deleted here.
#pragma once
#include "app/ui/popups/Popup.h"

namespace Corvid {
class NotificationDetailsPopup final : public Popup {
 public:
  void Initialize(const std::string& title, const std::string& details, const std::string& date,
                  const std::string& identifier);

 private:
  void OnCreated() override;
  void HandleCloseButtonClicked() { Close(); }
  void HandleDeleteButtonClicked();

  Ref<Text> titleText, detailsText, datePublishedText;
  Ref<Button> closeButton, deleteButton;
  std::string id;
};
}  // namespace Corvid
