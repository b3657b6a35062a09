// WebTrial: reads a page as litehtml will, with a memory and a time that run out. Its parser repeats the tags
// left open in each paragraph, and compares each attribute with all before it: a few kilobytes could take
// gigabytes or minutes, and nothing in their text tells. For WebDocument alone.
#pragma once
#include <string>

namespace Engine {
// Whether the parser makes no more of the page than its length explains.
bool CanParse(const std::string& html);
}  // namespace Engine
