// Clipboard: the text that the user can paste, here or in other apps.
#pragma once
#include <string>

namespace Engine::Clipboard {
// Without a window it is kept within the app.
void SetText(const std::string& text);
std::string GetText();
}  // namespace Engine::Clipboard
