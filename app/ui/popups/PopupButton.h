// The buttons that popups make from lists: with a text, with an icon too, and one that is marked when chosen.
#pragma once
#include "app/Corvid.h"
#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"

namespace Corvid {
class PopupButton : public Component {
 public:
  using Component::Show;
  virtual void Show(const std::string& name, bool interactable);
  virtual void Hide() { Show(false); }
  Engine::Event<Ref<PopupButton>> Clicked;

  void OnCreated() override;

 private:
  void OnButtonClicked() { Clicked.Raise(this); }

  Ref<Button> button;
  Ref<Text> text;
};

class PopupIconButton : public PopupButton {
 public:
  using PopupButton::Show;
  void Show(const std::string& name, bool interactable) override { Show({}, name, interactable); }
  void Show(const Sprite& sprite, const std::string& name, bool interactable);
  void Hide() override;

  void OnCreated() override;

 private:
  Ref<Picture> icon;
};

class SelectableButton : public Component {
 public:
  void SetIndex(int index) { buttonNum = index; }
  void SetButtonText(const std::string& text);
  // Without an image or a description, its part of the button is hidden.
  void SetButtonImage(const Sprite& sprite);
  void SetButtonDescriptionText(const std::string& text);
  void ToggleButtonSelectedImage(bool selected) { buttonSelectedImage.Show(selected); }
  Engine::Event<int> OnButtonClick;  // with its index

  void OnCreated() override;

 private:
  void OnClicked() { OnButtonClick.Raise(buttonNum); }

  Ref<SceneObject> buttonSelectedImage;
  Ref<Picture> buttonImage;
  Ref<Text> buttonText, descriptionText;
  Ref<Button> button;
  int buttonNum = 0;
};
}  // namespace Corvid
