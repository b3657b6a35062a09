// PopupData and PopupWindowData: what a popup says, and whom its buttons call.
//
// Messages may carry all markup: what users wrote goes through EscapeMarkup first. Titles are drawn plain.
#pragma once
#include <functional>

#include "app/Corvid.h"
#include "app/ui/navigation/DeeplinkModel.h"

namespace Corvid {
using PopupCallback = std::function<void()>;
using PopupIndexCallback = std::function<void(int index)>;
// Answers whether it has taken care of the address. If no callback has, the device's mail program opens.
using SendEmailCallback = std::function<bool(const std::string& address)>;
using PopupLinkCallback = std::function<void(const std::string& link)>;

struct PopupData {
  std::string title, message;
  std::optional<std::string> confirmText;  // unset: "OK"
  std::string cancelText;                  // empty: "Cancel" if there is a callback for it, else no button
  std::string dateText;
  // above 0 the popup is passive: without buttons, and gone after these seconds or a tap
  double duration = 0;
  PopupCallback confirmCallback, cancelCallback;
  PopupCallback fullscreenDismissCallback, timoutCallback;  // of a passive popup
  std::vector<SendEmailCallback> sendEmailCallbacks;
  bool cancelButtonReactsOnEscape = true;     // otherwise the back key confirms
  std::vector<DeeplinkModel> deeplinkModels;  // a button for each
  PopupLinkCallback DeeplinkCallback;         // called when one of the links was followed

  // Whether taps beside the popup and the back key are kept from the screen below. A passive popup lets them
  // through, unless something follows it, which could cover what they have opened.
  bool BarsScreen() const { return duration <= 0 || timoutCallback; }
  // Without a list of records nothing changes.
  void PopulateDeeplinkModels(const std::optional<std::vector<DeeplinkDTO>>& records,
                              PopupLinkCallback callback);
};

struct PopupButtonData {
  enum class Style { Standard, Muted };

  std::string DisplayText;
  PopupCallback OnButtonClicked;
  Style DisplayStyle = Style::Standard;
  bool TriggerOnBack = false;
};

// A popup with any number of buttons.
struct PopupWindowData {
  std::string Title, Message;
  PopupCallback OnFullScreenButtonClicked;  // unset: a tap beside the popup does nothing
  std::vector<PopupButtonData> Buttons;

  static PopupWindowData GetConfirm(std::string title = {}, std::string message = {},
                                    PopupCallback onConfirm = {},
                                    std::optional<std::string> confirmTextOverride = {});
  static PopupWindowData GetCancelAccept(std::string title = {}, std::string message = {},
                                         PopupCallback onAccept = {}, PopupCallback onCancel = {},
                                         std::optional<std::string> acceptTextOverride = {},
                                         std::optional<std::string> cancelTextOverride = {});
};
}  // namespace Corvid
