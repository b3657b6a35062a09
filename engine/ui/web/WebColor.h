// WebColor: colours as style sheets write them, in the words that litehtml knows. It takes all others for
// black.
#pragma once
#include <optional>
#include <string>

namespace Engine {
// Nothing when the text is no colour, or one that can't be read.
std::optional<std::string> ReadWebColor(std::string text);
}  // namespace Engine
