// InAppMessagePopup: a message of the local engagement service. The scrim behind it is the app's.
#pragma once
#include "app/ui/popups/Popup.h"

namespace Engine {
class Picture;
}

namespace Corvid {
struct InAppMessage {
  std::string Trigger;  // the name of the event that shows it
  std::string PictureUrl, Title, Body, ButtonText, Link;
};

class InAppMessagePopup final : public Popup {
 public:
  // Answers when the message is gone. True if the user has pressed its button.
  Task<bool> Present(const InAppMessage& message);

 private:
  Task<> ShowPicture(std::string address);
  void Leave(bool isChosen);

  Ref<Picture> picture;
  Ref<Text> titleText, bodyText, buttonText;
  Ref<Button> actionButton, closeButton;
  Completion<bool> answer{this, false};
};
}  // namespace Corvid
