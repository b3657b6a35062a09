#include "app/ui/popups/choosers/DropdownPopup.h"

#include "app/ui/widgets/ComplexToggle.h"
#include "app/ui/widgets/ToggleBlock.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {

COMPONENT(DropdownPopup, FIELD(toggleBlock), BASE(CancellablePopup))

void DropdownPopup::Initialize(DropdownPopupData options,
                               std::function<void(const DropdownPopupData&)> acceptedCallback,
                               PopupCallback cancelCallback) {
  data = std::move(options);
  acceptedEvent = std::move(acceptedCallback);
  cancelEvent = std::move(cancelCallback);
  for (int i = 0; const std::string& option : data.Options)
    toggleBlock->AddOption(option, i++ == data.CurrentIndex, {this, &DropdownPopup::Choose});
}

// A long list opens where the present option is.
void DropdownPopup::OnStarted() {
  const Ref<ScrollArea> area = toggleBlock->GetObject()->GetAbove<ScrollArea>();
  if (!area || data.CurrentIndex <= 0 || !data.GetCurrentOption()) return;
  area->SetAt({0, 1 - double(data.CurrentIndex) / double(data.Options.size() - 1)});
}

// No toggle group holds the options, so that a tap on the present one is heard too, and chooses it again.
void DropdownPopup::Choose(int index, bool) {
  for (int i = 0; i < toggleBlock->GetToggleCount(); ++i) toggleBlock->GetToggle(i)->SetQuietly(i == index);
  data.CurrentIndex = index;
  Answer(acceptedEvent, data);
}
}  // namespace Corvid
