// JSON that people write: with comments and commas after the last item, and a line number for every mistake.
#pragma once
#include <filesystem>
#include <string_view>

#include "engine/base/records/Json.h"

namespace Engine {
// Throws std::runtime_error, which tells `name`, the line and what is wrong there.
Json ParseAuthored(std::string_view text, std::string_view name);
Json ReadAuthored(const std::filesystem::path& file);
}  // namespace Engine
