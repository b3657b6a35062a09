// CommentEntryPopup: where a comment is written. Until the user may post again, its button counts down.
#pragma once
#include "app/ui/popups/choosers/VirtualKeyboardResponsivePopup.h"
#include "app/ui/utilities/Countdown.h"

namespace Corvid {
class CommentEntryPopup : public VirtualKeyboardResponsivePopup {
 public:
  // A date still to come starts the countdown. With none, or a past one, only the text decides
  // whether the button can be pressed.
  void Init(const std::string& title, std::function<void(const std::string&)> onSubmit,
            PopupCallback onCancel = {}, const std::string& startingText = {},
            std::optional<DateTime> submitAvailabilityDate = {}, bool setInputFieldActive = true);
  void SetCharacterLimit(int limit);
  void RefreshSubmitAvailability();

  virtual std::string GetText() const;  // without blanks around it
  // RefreshSubmitAvailability asks this. An override that depends on more than the text needs that
  // method called when the rest changes.
  virtual bool IsInputValid() const;

  void OnCreated() override;

 protected:
  virtual void OnSubmitClicked();

 private:
  void OnTextChanged();
  void ShowTimeLeft(TimeSpan left);
  Task<> OnAppFocus(bool hasFocus);
  Task<> OnAppPause(bool sleeps);

  Ref<Text> titleText, characterLimitText, submitText;
  Ref<Button> submitButton;
  std::function<void(const std::string&)> submitCallback;
  DateTime nextAvailableSubmitDate;
  Countdown submitAvailabilityCountdown{this};
  // Kept here as well as in the field, for counting what is left.
  int charLimit = 0;
  // Turns true only at the end of the frame in which the focus returns; OnAppPause relies on that
  // delay.
  bool appHasFocus = true;
};
}  // namespace Corvid
