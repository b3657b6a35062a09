// Dates as texts, both ways.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/text/Culture.h"
#include "engine/base/text/DateTime.h"

namespace Engine {
// Reads most forms that servers and people write, and answers UTC. A text without a zone counts as UTC too.
// Empty when the text is no date.
//   2024-03-01T10:20:30.5+02:00    2024-03-01 10:20    1.3.2024
//   Fri, 01 Mar 2024 10:20:30 GMT    3/1/2024 5:00 PM
std::optional<DateTime> ParseDate(std::string_view text);

enum class DateStyle { Short, Long };
std::string FormatDate(const DateTime& date, DateStyle style, const Culture& culture = Culture::Current());
// Writes by a pattern such as "MM/dd/yyyy h:mm tt". It may hold d, M, y, h (of 12), H (of 24), m, s, f
// (fractions) and tt; dddd and MMMM are names, ddd and MMM short ones. Anything else stands for itself, and
// so do these letters in quotes or behind a backslash.
std::string FormatDate(const DateTime& date, std::string_view pattern,
                       const Culture& culture = Culture::Current());
}  // namespace Engine
