/*
 * Offers options as buttons cloned from a template and answers with the index of the chosen one.
 * The plain popup answers on the press itself. The one with images goes through Select, which
 * stores the index and marks its button, and answers with the stored index on saving.
 */
#include "app/ui/popups/choosers/ButtonListPopup.h"

#include "app/ui/popups/PopupButton.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(ButtonListPopup, FIELD(buttonTemplate), BASE(CancellablePopup))
COMPONENT(ButtonListWithImagePopup, FIELD(selectableButtonTemplate), FIELD(onSaveButton),
          BASE(CancellablePopup))

// The chosen button looks like a chosen chip.
static void MarkAsChosen(Button& button, Text& label) {
  button.SetColors(ControlColors{.Normal = Theme::GetColor("text"), .Pressed = Theme::GetColor("text-2")});
  label.SetColor(Theme::GetColor("ink"));
}

void ButtonListPopup::Initialize(const std::vector<std::string>& options,
                                 const PopupIndexCallback& acceptCallback, PopupCallback cancelCallback,
                                 int selectedIndex) {
  cancelEvent = std::move(cancelCallback);
  for (int i = 0; i < std::ssize(options); ++i) {
    const Ref<Button> button = Clone(buttonTemplate);
    const Ref<Text> label = button->GetObject()->GetBelow<Text>(Inactive::Too);
    label->SetText(options[size_t(i)]);
    // The default selectedIndex of -1 matches no option, so no button is marked.
    if (i == selectedIndex) MarkAsChosen(*button, *label);
    // The callback and the index are captured by copy, since the press comes after this function
    // has returned.
    button->Clicked.Add(this, [this, acceptCallback, i] { Answer(acceptCallback, i); });
    button.Show();
  }
}

void ButtonListWithImagePopup::OnCreated() {
  CancellablePopup::OnCreated();
  Wire(onSaveButton, &ButtonListWithImagePopup::Save);
}

void ButtonListWithImagePopup::Initialize(ButtonListWithImageData data) {
  // Both lists get the length of the texts, so that the loop can index them: with three texts and
  // one image, the last two images are default ones, while surplus entries are cut off.
  data.ButtonImages.resize(data.ButtonTexts.size());
  data.ButtonDescriptions.resize(data.ButtonTexts.size());
  for (size_t i = 0; i < data.ButtonTexts.size(); ++i) {
    const Ref<SelectableButton> button = Clone(selectableButtonTemplate);
    button->SetIndex(int(i));
    button->SetButtonImage(data.ButtonImages[i]);
    button->SetButtonText(data.ButtonTexts[i]);
    button->SetButtonDescriptionText(data.ButtonDescriptions[i]);
    Listen(button->OnButtonClick, &ButtonListWithImagePopup::Select);
    button.Show();
    buttons.push_back(button);
  }
  // Comes after the loop, because Select marks only buttons that are in the list by then.
  Initialize(data.StartingIndex, std::move(data.OnSave), std::move(data.OnCancel));
}

void ButtonListWithImagePopup::Initialize(int startingIndex, PopupIndexCallback onSave,
                                          PopupCallback onCancel) {
  saveEvent = std::move(onSave);
  cancelEvent = std::move(onCancel);
  Select(startingIndex);
}

void ButtonListWithImagePopup::Select(int index) {
  selectedButton = index;
  for (int i = 0; const Ref<SelectableButton>& button : buttons)
    button->ToggleButtonSelectedImage(i++ == index);
}
}  // namespace Corvid
