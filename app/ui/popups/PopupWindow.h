// PopupWindow: a title, a message and as many buttons as it is told. Each of them closes it.
#pragma once
#include "app/ui/popups/Popup.h"

namespace Corvid {
class PopupWindow : public Popup {
 public:
  void Init(PopupWindowData data);
  void OnCreated() override;

 private:
  Ref<Button> GenerateButton(const PopupButtonData& data);
  void OnFullScreenButton() { Answer(popupData.OnFullScreenButtonClicked); }

  Ref<Text> titleText, messageText;
  Ref<Button> fullScreenButton;
  Ref<SceneObject> buttonRoot;
  std::vector<Ref<Button>> buttonTemplates;  // by style; the first stands in for missing ones
  PopupWindowData popupData;
  std::vector<Ref<Button>> buttons;
};
}  // namespace Corvid
