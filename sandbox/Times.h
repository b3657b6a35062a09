// Times as documents hold them ("2026-01-31T18:30:00Z") and as requests send them.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/DateTime.h"
#include "engine/base/Json.h"

namespace Sandbox {

std::string TimeText(Engine::DateTime time);
// Seconds since 1970 of such a text, also with a fraction, an offset or the date alone; in UTC without a
// zone.
std::optional<std::int64_t> UnixSeconds(std::string_view text);
// Numbers are Unix seconds already.
std::optional<std::int64_t> UnixSeconds(const Engine::Json& value);

}  // namespace Sandbox
