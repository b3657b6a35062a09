// WebParser: the parser that litehtml calls, kept to the page's Allowance. By itself it repeats the tags left
// open in each paragraph, and compares each attribute with all before it: a few kilobytes could take
// gigabytes or minutes, and nothing in their text tells. For WebDocument alone.
#pragma once

namespace Engine {
// To be called when litehtml has read a page, or was broken off.
void FreeParsedPage();
}  // namespace Engine
