/*
 * Small helpers for widgets that may be unset: giving a button a new action, and hiding a label
 * without text.
 */
#include "app/store/views/StoreHandlers.h"

#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
void RewireButton(const Ref<Button>& button, Object* owner, std::function<void()> action) {
  if (!button) return;
  // Views are filled repeatedly; without this a tap would also run earlier actions.
  button->Clicked.Clear();
  button->Clicked.Add(owner, std::move(action));
}

void ShowOptionalText(const Ref<Text>& label, const std::string& text) {
  label.Try(&Text::SetText, text);
  label.Show(!text.empty());
}
}  // namespace Corvid
