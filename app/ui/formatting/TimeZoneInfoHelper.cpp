/*
 * Names the device's zone at a given moment, and looks the Eastern zone up once, on first use.
 */
#include "app/ui/formatting/TimeZoneInfoHelper.h"

namespace Corvid {
std::string TimeZoneInfoHelper::GetLocalTimeZoneNameFor(const DateTime& utc) {
  return TimeZone::Device().LongName(utc);
}

const TimeZone& TimeZoneInfoHelper::GetEDSTTimeZone() {
  static const TimeZone eastern = TimeZone::Named("America/New_York").value();
  return eastern;
}
}  // namespace Corvid
