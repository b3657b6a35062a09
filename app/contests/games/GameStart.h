// When a game begins, as the device's clock and calendar have it.
#pragma once
#include "app/Corvid.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
// Writes "Today", "Tomorrow" or "Yesterday", up to six days ahead the weekday, and else "March 12th".
std::string GetStartDay(const DateTime& start);
// Writes "Today", "Tomorrow" or "Yesterday", and else the weekday and, on a line of its own, "Mar 12th".
std::string GetStartDate(const DateTime& start);
// Writes "7:05 PM (Eastern Daylight Time)". The format is a term. Without a template the zone isn't named.
std::string GetStartTime(const DateTime& start, const std::string& timeFormat,
                         const std::string& timeZoneTemplate);
// Writes 1st, 2nd, 11th.
std::string IntToOrdinal(int number);
}  // namespace Corvid
