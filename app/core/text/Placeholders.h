// Placeholders: what stands between braces in a translation.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// Each gives way to what `expand` makes of its name; without an answer it stays. Answers aren't searched
// again.
std::string ExpandPlaceholders(
    std::string_view text, const std::function<std::optional<std::string>(std::string_view name)>& expand);
}  // namespace Corvid
