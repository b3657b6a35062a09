// Times as documents hold them ("2026-01-31T18:30:00Z") and as requests send them.
#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "engine/base/records/Json.h"
#include "engine/base/text/DateTime.h"

namespace Sandbox {

std::string TimeText(Engine::DateTime time);
// Reads a time as text, which is in UTC if it names no zone, or a number, and answers seconds since 1970.
std::optional<std::int64_t> UnixSeconds(const Engine::Json& value);
// The moment of a time that a document holds.
Engine::DateTime TimeOf(const Engine::Json& value);

}  // namespace Sandbox
