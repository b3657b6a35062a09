/*
 * Sets the content, visibility and click action of labels and buttons, where a button's state also
 * depends on a feature setting.
 */
#include "app/ui/utilities/OptionalWidgets.h"

#include "app/core/config/FeatureStateSettings.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
void RewireButton(const Ref<Button>& button, Object* owner, std::function<void()> action) {
  if (!button) return;
  // Without this, wiring a reused button again would run the old actions too.
  button->Clicked.Clear();
  button->Clicked.Add(owner, std::move(action));
}

void ShowOptionalText(const Ref<Text>& label, const std::string& text) {
  label.Try(&Text::SetText, text);
  label.Show(!text.empty());
}

void HandleButtonDisplay(std::string_view feature, const Ref<Button>& button, bool isUsable) {
  const FeatureState state = FeatureStateSettings::GetFeatureState(feature, FeatureState::On);
  // A state other than Off and On leaves the button in sight but not pressable.
  button.Show(state != FeatureState::Off);
  button.Try(&Button::SetInteractable, isUsable && state == FeatureState::On);
}
}  // namespace Corvid
