// Placeholders: what stands between braces in a translation.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// Each placeholder gives way to what `expand` answers for its name, and stays if there is no answer. Answers
// aren't searched for further placeholders.
std::string ExpandPlaceholders(
    std::string_view text, const std::function<std::optional<std::string>(std::string_view name)>& expand);
}  // namespace Corvid
