/*
 * Sets the frame rate once the component is created, and offers static helpers that read facts
 * about the device and convert between dates and Unix seconds.
 */
#include "app/core/device/SystemUtils.h"

#include "app/core/time/DateTimeUtility.h"
#include "engine/base/text/Terms.h"
#include "engine/base/text/TimeZone.h"
#include "engine/device/Phone.h"
#include "engine/scene/Loop.h"

namespace Corvid {
void SystemUtils::OnCreated() {
  Loop::SetRate(m_FramesPerSecond);
}

Task<bool> SystemUtils::StartupAsync() {
  co_return true;
}

std::string SystemUtils::GetOsVersion() {
  return Phone::GetSystemVersion();
}

std::string SystemUtils::GetDeviceModelVersion() {
  return Phone::GetModel();
}

std::string SystemUtils::GetDeviceId() {
  return Phone::GetDeviceId();
}

std::string SystemUtils::GetDeviceLanguage() {
  const std::string language = Terms::GetDeviceLanguage();
  if (language == "German") return "de";
  // Any other language falls back to English: "French" gives "en".
  return language == "Spanish" ? "es" : "en";
}

std::int64_t SystemUtils::GetUnixTimeStamp() {
  return DateTimeToUnixTimestamp(UtcNow());
}

DateTime SystemUtils::UnixTimeStampToDateTime(double seconds) {
  // The seconds count from the epoch in UTC, and the result is in the device's zone: 0 becomes
  // 01:00 on 1 January 1970 where the zone was an hour ahead.
  return DateTime::FromUnixSeconds(seconds).In(TimeZone::Device());
}

std::int64_t SystemUtils::DateTimeToUnixTimestamp(DateTime dateTime) {
  return DateTimeExtensions::GetEpochSeconds(dateTime);
}
}  // namespace Corvid
