// OptionalWidgets: fills in labels and buttons that a view's content may leave out.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// The label is shown while there is a text.
void ShowOptionalText(const Ref<Text>& label, const std::string& text);
// In place of what the button was given before.
void RewireButton(const Ref<Button>& button, Object* owner, std::function<void()> action);
// The button is hidden while its feature is off, and usable only while that is on.
void HandleButtonDisplay(std::string_view feature, const Ref<Button>& button, bool isUsable = true);
}  // namespace Corvid
