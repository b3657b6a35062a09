// PrivacyPopup: all that a user may agree to, group by group. Its words and its groups are the provider's,
// and each tap goes there.
#pragma once
#include "app/ui/popups/Popup.h"

namespace Corvid {
class IPrivacyProvider;
class PrivacyGroupToggle;

class PrivacyPopup final : public Popup {
 public:
  void Initialize(const Ref<IPrivacyProvider>& privacyProvider, bool backButtonEnabled);
  // Ends when the popup is gone. False when it was cleared away.
  Task<bool> WaitForSelection() const { return waitForSelectionTask.Answer(); }

  void OnCreated() override;
  void Close() override;

 private:
  static void SetupButton(const Ref<Button>& button, bool visible, const std::string& text);

  void OnExitClicked() { Close(); }
  bool BackButtonTriggered();
  void OnAcceptClicked();
  void OnRejectClicked();
  void OnConfirmChoicesClicked();
  void Choose(void (IPrivacyProvider::*choice)());

  Ref<Button> exitButton, acceptAllButton, rejectAllButton, confirmChoicesButton;
  Ref<Text> headerText, bodyText, groupText;
  Ref<PrivacyGroupToggle> groupTemplate;
  Ref<IPrivacyProvider> provider;
  Completion<bool> waitForSelectionTask{this, false};
};
}  // namespace Corvid
