// VibrationManager: lets the device buzz, while the user wants to feel it.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class VibrationManager : public StartupSingleton<VibrationManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;

  // Buzzes once. Devices know only one intensity.
  static void Vibrate(float intensity = 1);
};
}  // namespace Corvid
