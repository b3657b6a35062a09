/*
 * Builds a menu by cloning a hidden template once for each entry. A press reports the entry's
 * position, while every cancel takes cancelCallback out of its field before calling it.
 */
#include "app/ui/popups/choosers/MenuPopup.h"

#include "app/ui/popups/PopupButton.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(MenuPopup, FIELD(closeMenuButton), FIELD(buttonTemplate))

void MenuPopup::OnCreated() {
  if (Check(buttonTemplate, "buttonTemplate")) buttonTemplate.Show(false);
  if (Check(closeMenuButton, "closeMenuButton")) Wire(closeMenuButton, &MenuPopup::Cancel);
}

void MenuPopup::Initialize(const std::vector<MenuButtonData>& entries,
                           const PopupIndexCallback& acceptCallback, PopupCallback onCancel) {
  cancelCallback = std::move(onCancel);
  // The callback is stored before this check, so that a menu without entries still reports its
  // cancelling.
  if (entries.empty() || !buttonTemplate) return Cancel();
  for (int i = 0; const MenuButtonData& entry : entries) {
    const Ref<PopupIconButton> button = Clone(buttonTemplate);
    button->Show(entry.Icon, entry.Text, entry.Enabled);
    // Disabled entries count as well: if the first of two is disabled, the second still reports 1.
    if (acceptCallback)
      button->Clicked.Add(this, [acceptCallback, i](const Ref<PopupButton>&) { acceptCallback(i); });
    ++i;
  }
}

void MenuPopup::Close(bool emitCancelled) {
  // Emptying the field also for Close(false) keeps OnDestroyed from reporting a cancel afterwards.
  const PopupCallback cancelled = std::exchange(cancelCallback, nullptr);
  Answer(emitCancelled ? cancelled : nullptr);
}

void MenuPopup::OnDestroyed() {
  if (const PopupCallback cancelled = std::exchange(cancelCallback, nullptr)) cancelled();
}
}  // namespace Corvid
