// TimeZoneInfoHelper: time zones by the names that people know.
#pragma once
#include "app/Corvid.h"
#include "engine/base/text/TimeZone.h"

namespace Corvid {
class TimeZoneInfoHelper {
 public:
  // The device's time zone, as it is called at that moment: "Eastern Daylight Time".
  static std::string GetLocalTimeZoneNameFor(const DateTime& utc);
  static const TimeZone& GetEDSTTimeZone();
};
}  // namespace Corvid
