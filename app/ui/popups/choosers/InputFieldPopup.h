// InputFieldPopup: asks for one text. Confirming leaves it open: whoever asked closes it, or says what is
// wrong.
#pragma once
#include "app/ui/popups/choosers/ChoiceData.h"
#include "app/ui/popups/choosers/VirtualKeyboardResponsivePopup.h"

namespace Corvid {
class InputFrame;

class InputFieldPopup : public VirtualKeyboardResponsivePopup {
 public:
  using ConfirmCallback = std::function<void(const std::string& text)>;
  void Initialize(InputFieldPopupData data);

  void SetText(const std::string& text);
  void SetCharacterLimit(int limit);
  // A label without a text goes.
  void SetTitle(const std::string& text) { FillOrRemove(titleText, text); }
  void SetMessage(const std::string& text) { FillOrRemove(descriptionText, text); }
  // A button without a text keeps the one of the template.
  void SetConfirmText(const std::string& text);
  void SetCancelText(const std::string& text);
  void SetPlaceholderText(const std::string& text);
  // The warning stays until the user changes the text.
  void ShowWarningText(const std::string& text);
  void HideWarningText() { ShowWarningText(""); }
  // Further callbacks are added to the earlier ones.
  void SetConfirmCallback(ConfirmCallback callback);
  void SetCancelCallback(PopupCallback callback);

  void OnCreated() override;
  void OnStarted() override;

 private:
  void OnAccept();

  Ref<Button> confirmButton;
  Ref<Text> confirmButtonText, cancelButtonText, titleText, descriptionText, placeHolderText;
  Ref<InputFrame> frame;  // shows the warning
  ConfirmCallback confirmEvent;
};
}  // namespace Corvid
