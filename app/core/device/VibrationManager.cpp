/*
 * Buzzes the phone if the user's vibration setting is on, which is read anew at each call; the
 * intensity is ignored.
 */
#include "app/core/device/VibrationManager.h"

#include "app/core/settings/AppSettings.h"
#include "engine/device/Phone.h"

namespace Corvid {
Task<bool> VibrationManager::StartupAsync() {
  co_return true;
}

void VibrationManager::Vibrate(float) {
  if (AppSettings::GetValueForSetting(AppSettings::VIBRATION_EFFECT_ENABLED)) Phone::Buzz();
}
}  // namespace Corvid
