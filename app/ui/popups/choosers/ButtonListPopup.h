// Popups with a button for each option. In the plain one a press chooses; in that with images it only marks,
// and "Save" chooses.
#pragma once
#include "app/ui/popups/Popup.h"
#include "app/ui/popups/choosers/ChoiceData.h"

namespace Corvid {
class SelectableButton;

class ButtonListPopup : public CancellablePopup {
 public:
  void Initialize(const std::vector<std::string>& options, const PopupIndexCallback& acceptCallback,
                  PopupCallback cancelCallback, int selectedIndex = -1);

 private:
  Ref<Button> buttonTemplate;
};

class ButtonListWithImagePopup : public CancellablePopup {
 public:
  void Initialize(ButtonListWithImageData data);
  // For a template that has its buttons already.
  void Initialize(int startingIndex = 0, PopupIndexCallback onSave = {}, PopupCallback onCancel = {});

  void OnCreated() override;

 private:
  void Select(int index);
  void Save() { Answer(saveEvent, selectedButton); }

  Ref<SelectableButton> selectableButtonTemplate;
  Ref<Button> onSaveButton;
  std::vector<Ref<SelectableButton>> buttons;
  PopupIndexCallback saveEvent;
  int selectedButton = 0;
};
}  // namespace Corvid
