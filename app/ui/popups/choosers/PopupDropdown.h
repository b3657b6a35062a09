// PopupDropdown: a field that shows one of several texts, and opens a popup to choose another.
#pragma once
#include "app/ui/popups/choosers/ChoiceData.h"
#include "engine/scene/Component.h"

namespace Corvid {
class PopupDropdown : public Component {
 public:
  // One of the options must be the current one.
  void SetOptions(DropdownPopupData options);
  void SelectOption(int index, bool silent = false);
  int GetCurrentIndex() const { return data.CurrentIndex; }
  Engine::Event<int> OnValueChanged;

  bool IsInteractable() const;
  void SetInteractable(bool value);

  void OnCreated() override;

 private:
  void OpenPopup();
  void OnAccepted(const DropdownPopupData& accepted) { SelectOption(accepted.CurrentIndex); }

  Ref<Button> button;
  Ref<Text> textField;
  DropdownPopupData data;
};
}  // namespace Corvid
