// Numbers as texts, by the formats that templates name.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/text/Culture.h"
#include "engine/base/text/Digits.h"

namespace Engine {
// Empty when the format isn't one for numbers.
std::optional<std::string> FormatDigits(const Digits& digits, std::string_view format,
                                        const Culture& culture);
}  // namespace Engine
