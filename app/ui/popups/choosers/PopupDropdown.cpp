/*
 * Keeps a list of options with a current index and shows the text at that index. Choices from code
 * and from the popup both go through SelectOption, which checks the index, sets the text and
 * raises the event.
 */
#include "app/ui/popups/choosers/PopupDropdown.h"

#include "app/core/log/AppLog.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(PopupDropdown, FIELD(button), FIELD(textField), FIELD(OnValueChanged, "changed"))

void PopupDropdown::OnCreated() {
  Listen(button->Clicked, &PopupDropdown::OpenPopup);
}

bool PopupDropdown::IsInteractable() const {
  return button->IsInteractable();
}
void PopupDropdown::SetInteractable(bool value) {
  button->SetInteractable(value);
}

void PopupDropdown::SetOptions(DropdownPopupData options) {
  if (!options.GetCurrentOption())
    return AppLog::LogWarning("Trying to intialize with invalid dropdown data");
  data = std::move(options);
  // This isn't silent, so setting the options raises OnValueChanged too.
  SelectOption(data.CurrentIndex);
}

void PopupDropdown::SelectOption(int index, bool silent) {
  // With three options 0 to 2 pass, and 3 or -1 is logged and changes nothing.
  if (index < 0 || index >= std::ssize(data.Options))
    return AppLog::LogWarning("Trying to select invalid index");
  // Stored before the event is raised, so that a listener reading GetCurrentIndex gets the new
  // one.
  data.CurrentIndex = index;
  textField->SetText(data.Options[size_t(index)]);
  if (!silent) OnValueChanged.Raise(index);
}

void PopupDropdown::OpenPopup() {
  if (data.Options.empty()) return AppLog::LogWarning("Dropdown has not been initialized!");
  PopupManager::Instance()->InstantiateDropdownPopup(
      data, Handler<void(const DropdownPopupData&)>(this, &PopupDropdown::OnAccepted));
}
}  // namespace Corvid
