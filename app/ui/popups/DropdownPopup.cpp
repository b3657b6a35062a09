/*
 * Lists the options in a toggle block and answers with the caller's data once one is switched on.
 */
#include "app/ui/popups/DropdownPopup.h"

#include "app/ui/widgets/ToggleBlock.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(DropdownPopup, FIELD(toggleBlock), BASE(CancellablePopup))

void DropdownPopup::Initialize(DropdownPopupData options,
                               std::function<void(const DropdownPopupData&)> acceptedCallback,
                               PopupCallback cancelCallback) {
  data = std::move(options);
  acceptedEvent = std::move(acceptedCallback);
  cancelEvent = std::move(cancelCallback);
  for (int i = 0; const std::string& option : data.Options)
    toggleBlock->AddOption(option, i++ == data.CurrentIndex, {this, &DropdownPopup::OnOptionChanged});
}

void DropdownPopup::OnOptionChanged(int index, bool isOn) {
  // An option that goes off is no choice, so it gives no answer.
  if (!isOn) return;
  // Written before answering, so that the callback gets the new choice: the third option gives 2.
  data.CurrentIndex = index;
  Answer(acceptedEvent, data);
}
}  // namespace Corvid
