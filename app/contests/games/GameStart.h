// When a game begins, as the device's clock and calendar have it.
#pragma once
#include "app/Corvid.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
// "Today" and its neighbours, up to six days ahead the weekday, else "March 12th".
std::string GetStartDay(const DateTime& start);
// "Today" and its neighbours, else the weekday and, on a line of its own, "Mar 12th".
std::string GetStartDate(const DateTime& start);
// "7:05 PM (Eastern Daylight Time)". The format is a term; without a template for it the zone isn't named.
std::string GetStartTime(const DateTime& start, const std::string& timeFormat,
                         const std::string& timeZoneTemplate);
// 1st, 2nd, 11th.
std::string IntToOrdinal(int number);
}  // namespace Corvid
