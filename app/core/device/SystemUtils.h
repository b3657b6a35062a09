// SystemUtils: sets the frame rate, and knows what requests and analytics tell about the device.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/scene/Component.h"

namespace Corvid {
class SystemUtils : public Component, public IStartupSystemAsync {
 public:
  static constexpr int m_FramesPerSecond = 60;
  static constexpr double RESOLUTION_SCALE = 1;

  void OnCreated() override;
  Task<bool> StartupAsync() override;

  static std::string GetOS() { return "android"; }  // the servers know phones alone
  static std::string GetOsVersion();
  static std::string GetDeviceModelVersion();
  static std::string GetDeviceId();
  static std::string GetDeviceLanguage();  // "de", "es", else "en"

  // Whole seconds, by the device's clock.
  static std::int64_t GetUnixTimeStamp();
  static DateTime UnixTimeStampToDateTime(double seconds);  // local
  static std::int64_t DateTimeToUnixTimestamp(DateTime dateTime);
};
}  // namespace Corvid
