/*
 * Fills the buttons that popups build from lists and passes their clicks on as events, which carry
 * either the button itself or its index.
 */
#include "app/ui/popups/PopupButton.h"

#include "app/ui/formatting/UIUtility.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(PopupButton, FIELD(button), FIELD(text))
COMPONENT(PopupIconButton, FIELD(icon), BASE(PopupButton))
COMPONENT(SelectableButton, FIELD(buttonSelectedImage), FIELD(buttonImage), FIELD(buttonText),
          FIELD(descriptionText), FIELD(button))

static void ShowSprite(const Ref<Picture>& picture, const Sprite& sprite) {
  picture.Try(&Picture::SetSprite, sprite);
  picture.Show(!sprite.IsEmpty());
}

void PopupButton::OnCreated() {
  Check(text, "text");
  // A missing text is merely checked, as Show reaches it through Try. A missing button must also
  // skip Listen, which reads Clicked from it.
  if (Check(button, "button")) Listen(button->Clicked, &PopupButton::OnButtonClicked);
}

void PopupButton::Show(const std::string& name, bool interactable) {
  text.Try(&Text::SetText, name);
  button.Try(&Button::SetInteractable, interactable);
  // One argument picks the Show(bool) of Component, which the using declaration keeps visible
  // beside this overload.
  Show(true);
}

void PopupIconButton::OnCreated() {
  PopupButton::OnCreated();
  Check(icon, "icon");
}

void PopupIconButton::Show(const Sprite& sprite, const std::string& name, bool interactable) {
  ShowSprite(icon, sprite);
  // The call has to name the base: a plain Show(name, interactable) would reach the override,
  // which calls this method again without end.
  PopupButton::Show(name, interactable);
}

void PopupIconButton::Hide() {
  ShowSprite(icon, {});
  PopupButton::Hide();
}

void SelectableButton::OnCreated() {
  Listen(button->Clicked, &SelectableButton::OnClicked);
}
void SelectableButton::SetButtonText(const std::string& text) {
  buttonText->SetText(text);
}
void SelectableButton::SetButtonImage(const Sprite& sprite) {
  ShowSprite(buttonImage, sprite);
}

void SelectableButton::SetButtonDescriptionText(const std::string& text) {
  UIUtility::SetOptionalText(descriptionText, text, descriptionText->GetObject());
}
}  // namespace Corvid
