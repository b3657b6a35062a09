// PopupPanel: the generic popup: a title, a message and up to two buttons. Passive, it has none, and a tap
// anywhere closes it; beside its box the tap also does what it was meant for, so the screen isn't dimmed. The
// back key presses cancel if that reacts to it, else confirm.
#pragma once
#include "app/ui/popups/Popup.h"

namespace Corvid {
class BackButtonTrigger;
class DeepLinkButtonPanel;

class PopupPanel : public Popup {
 public:
  // Initialize sets all of the below at once.
  // InitializeButtons leaves title and message as the template has them.
  void Initialize(PopupData data);
  void InitializeButtons(PopupData data);

  // A label without a text goes.
  void SetTitle(const std::string& text);
  void SetMessage(const std::string& text);
  void SetDateText(const std::string& text);

  void SetConfirmText(const std::string& text);
  // Without a text the cancel button goes.
  void SetCancelText(const std::string& text, bool reactOnEscape = true);
  void DestroyConfirmButtonOBJ();
  void SetPassive(bool value);

  // Once its callback is set, even an empty one, a button answers and closes. Until then it does neither.
  void SetConfirmCallback(PopupCallback callback);
  void SetCancelCallback(PopupCallback callback, bool forceAddCancel = false);
  void SetFullscreenDismissHandler(PopupCallback callback = {});
  // Calls back and closes after this many seconds, unless the popup has closed before.
  Task<> WaitToDismissPopup(double seconds, PopupCallback timedOut);

  // The handlers are asked in this order when an e-mail address in the message is tapped.
  void AddSendEmailHandlers(const std::vector<SendEmailCallback>& handlers);
  void AddSendEmailHandler(SendEmailCallback handler);

  // Adds a button for each link, if the template has a place for them.
  // The links are followed like those of a notification.
  void PopulateDeepLinks(const std::vector<DeeplinkModel>& models);
  void SetOnDeepLinkCallback(PopupLinkCallback callback);

  void OnCreated() override;
  void OnStarted() override;

 protected:
  bool PausesTapsOnClose() const override { return !passive; }

  Ref<Button> confirmButton, cancelButton;

 private:
  void OnConfirm() { AnswerIfSet(confirmCallback); }
  void OnCancel() { AnswerIfSet(cancelCallback); }
  void OnDismiss() { AnswerIfSet(dismissCallback); }
  void AnswerIfSet(const std::optional<PopupCallback>& callback);
  bool TryProcessSendEmail(const std::string& address) const;
  void OnDeeplinkClicked(const std::string& link, const DeeplinkModel& model);
  void StepAside();
  void ComeBack();

  Ref<Text> title, message, confirmText, cancelText, dateText;
  Ref<Button> fullscreenDismissButton;
  Ref<BackButtonTrigger> confirmBackButtonTrigger, cancelBackButtonTrigger;
  Ref<SceneObject> aboveButtons;  // room that is only needed above buttons
  Ref<DeepLinkButtonPanel> deepLinkButtonPanel;
  std::optional<PopupCallback> confirmCallback, cancelCallback, dismissCallback;
  PopupLinkCallback popupDataOnDeeplinkCallback;
  std::vector<SendEmailCallback> sendEmailHandlerQueue;
  bool passive = false;
  bool hasSteppedAside = false;  // makes room for a celebration
};
}  // namespace Corvid
