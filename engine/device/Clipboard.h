// Clipboard: the text that the user can paste, here or in other apps.
#pragma once
#include <string>

namespace Engine::Clipboard {
// While there is no window, the text is kept within the app.
void SetText(const std::string& text);
std::string GetText();
}  // namespace Engine::Clipboard
