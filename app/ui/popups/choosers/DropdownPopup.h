// DropdownPopup: one text of a list. The first choice closes it.
#pragma once
#include "app/ui/popups/Popup.h"
#include "app/ui/popups/choosers/ChoiceData.h"

namespace Corvid {
class ToggleBlock;

class DropdownPopup : public CancellablePopup {
 public:
  void Initialize(DropdownPopupData options, std::function<void(const DropdownPopupData&)> acceptedCallback,
                  PopupCallback cancelCallback);

  void OnStarted() override;

 private:
  void Choose(int index, bool isOn);

  Ref<ToggleBlock> toggleBlock;
  DropdownPopupData data;
  std::function<void(const DropdownPopupData&)> acceptedEvent;
};
}  // namespace Corvid
