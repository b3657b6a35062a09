// OptionalWidgets: fills in labels and buttons that a view's content may leave out.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// Shows the label only while there is a text.
void ShowOptionalText(const Ref<Text>& label, const std::string& text);
// The action takes the place of all that the button was given before.
void RewireButton(const Ref<Button>& button, Object* owner, std::function<void()> action);
// Hides the button while its feature is off, and lets it be pressed only while the feature is on.
void HandleButtonDisplay(std::string_view feature, const Ref<Button>& button, bool isUsable = true);
}  // namespace Corvid
