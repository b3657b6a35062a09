// HelpPages: the maker's help site. Each page is there as /en/NAME, /de/NAME and /es/NAME, and in English as
// /NAME; each leads to all the others.
#pragma once
#include "sandbox/Assets.h"

namespace Sandbox {
inline constexpr std::string_view HELP = "help";  // its host below the root domain, and its name in faults

// A page, its picture or the style sheet. Nothing for any other path.
// May be called from many threads at once.
std::optional<AssetFile> FindHelpFile(std::string_view path);
}  // namespace Sandbox
