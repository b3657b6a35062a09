/*
 * Builds a popup whose buttons are cloned from hidden templates, one for each entry in its data.
 * Init can run again on the same window and then replaces the texts and buttons. Each clone keeps
 * a copy of its callback and hands it to Answer when clicked.
 */
#include "app/ui/popups/PopupWindow.h"

#include "app/ui/formatting/UIUtility.h"
#include "app/ui/input/BackButtonTrigger.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(PopupWindow, FIELD(titleText), FIELD(messageText), FIELD(fullScreenButton), FIELD(buttonRoot),
          FIELD(buttonTemplates))

void PopupWindow::OnCreated() {
  Wire(fullScreenButton, &PopupWindow::OnFullScreenButton);
  for (const Ref<Button>& original : buttonTemplates) original.Show(false);
}

void PopupWindow::Init(PopupWindowData data) {
  EnsureCreated();
  // Buttons of an earlier Init would otherwise stay beside the new ones.
  for (const Ref<Button>& button : std::exchange(buttons, {})) button.Destroy();
  popupData = std::move(data);
  UIUtility::SetOptionalText(titleText, popupData.Title, titleText->GetObject());
  UIUtility::SetOptionalText(messageText, popupData.Message, messageText->GetObject());
  fullScreenButton->SetInteractable(bool(popupData.OnFullScreenButtonClicked));
  buttonRoot.Show(!popupData.Buttons.empty());
  for (const PopupButtonData& button : popupData.Buttons) buttons.push_back(GenerateButton(button));
}

Ref<Button> PopupWindow::GenerateButton(const PopupButtonData& data) {
  const auto style = size_t(data.DisplayStyle);
  // A style without a template of its own gets the first: with two templates, style 2 fails 2 < 2
  // and index 0 is cloned. With no templates at all, at() throws.
  const bool hasOwn = style < buttonTemplates.size() && buttonTemplates[style];
  const Ref<Button> button = Clone(buttonTemplates.at(hasOwn ? style : 0));
  button->Clicked.Add(this, [this, action = data.OnButtonClicked] { Answer(action); });
  if (const Ref<BackButtonTrigger> trigger = button->GetObject()->Get<BackButtonTrigger>()) {
    trigger->Active = data.TriggerOnBack;
    trigger->SetEnabled(data.TriggerOnBack);
  }
  if (const Ref<Text> label = button->GetObject()->GetBelow<Text>(Inactive::Too))
    UIUtility::SetOptionalText(label, data.DisplayText, label->GetObject());
  button.Show();
  return button;
}
}  // namespace Corvid
