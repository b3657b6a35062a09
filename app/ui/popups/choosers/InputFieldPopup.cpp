/*
 * Wires one text field to a confirm callback and fills in the popup's texts. Initialize passes
 * each part of its data to a setter, and the setters can also be used singly later. The button and
 * the field's own submit both lead to OnAccept, which hands the text over and leaves the rest to
 * the callback. A warning shown in reply goes with the next change of the text.
 */
#include "app/ui/popups/choosers/InputFieldPopup.h"

#include "app/ui/kit/InputFrame.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(InputFieldPopup, FIELD(confirmButton), FIELD(confirmButtonText), FIELD(cancelButtonText),
          FIELD(titleText), FIELD(descriptionText), FIELD(placeHolderText), FIELD(frame),
          BASE(VirtualKeyboardResponsivePopup))

template <class... A>
static void Append(std::function<void(A...)>& callbacks, std::function<void(A...)> next) {
  if (!next) return;
  // The earlier callbacks move into the new one, so they run in the order in which they were
  // added. The arguments are passed on by name, not moved, because the second callback needs them
  // too.
  callbacks = [before = std::move(callbacks), next = std::move(next)](A... arguments) {
    if (before) before(arguments...);
    next(arguments...);
  };
}

void InputFieldPopup::OnCreated() {
  VirtualKeyboardResponsivePopup::OnCreated();
  Wire(confirmButton, &InputFieldPopup::OnAccept);
  Listen(inputField->Changed, &InputFieldPopup::HideWarningText);
  // Submitting presses the button instead of calling OnAccept, so that both ways take one path.
  inputField->Submitted.Add(confirmButton, &Button::Press);
}

void InputFieldPopup::OnStarted() {
  inputField->Focus();
}

void InputFieldPopup::Initialize(InputFieldPopupData data) {
  // An absent limit compares as less than 0, so the field then keeps the limit it has, as it does
  // for a negative one.
  if (data.characterLimit >= 0) SetCharacterLimit(data.characterLimit.value_or(0));
  SetText(data.text);
  SetTitle(data.title);
  SetMessage(data.description);
  SetConfirmText(data.confirmText);
  SetCancelText(data.cancelText);
  SetPlaceholderText(data.placeholderText);
  SetConfirmCallback(std::move(data.confirmCallback));
  SetCancelCallback(std::move(data.cancelCallback));
}

void InputFieldPopup::SetText(const std::string& text) {
  inputField->SetText(text);
}
void InputFieldPopup::SetCharacterLimit(int limit) {
  inputField->SetLimit(limit);
}
void InputFieldPopup::SetPlaceholderText(const std::string& text) {
  placeHolderText->SetText(text);
}
void InputFieldPopup::ShowWarningText(const std::string& text) {
  frame->SetProblem(text);
}

void InputFieldPopup::SetConfirmText(const std::string& text) {
  if (!text.empty()) confirmButtonText->SetText(text);
}
void InputFieldPopup::SetCancelText(const std::string& text) {
  if (!text.empty()) cancelButtonText->SetText(text);
}

void InputFieldPopup::SetConfirmCallback(ConfirmCallback callback) {
  Append(confirmEvent, std::move(callback));
}
void InputFieldPopup::SetCancelCallback(PopupCallback callback) {
  Append(cancelEvent, std::move(callback));
}

void InputFieldPopup::OnAccept() {
  // The callback gets a copy, which stays as it is even if the callback changes the field.
  if (confirmEvent) confirmEvent(std::string(inputField->GetText()));
}
}  // namespace Corvid
