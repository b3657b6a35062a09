// GyroscopeData: how the device is held and moved, in one frame. What ends in "Delta" is the same value of
// the sample before, not a difference.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Quaternion.h"

namespace Corvid {
struct GyroscopeData {
  // Raw: as the sensor tells it. Calibration: at the moment that counts as neutral. Calculated: since then.
  Quaternion rawAttitude, rawAttitudeDelta, calibrationAttitude, calculatedAttitude, calculatedAttitudeDelta;
  Vector3 rawGravity, rawGravityDelta, calibrationGravity, calculatedGravity, calculatedGravityDelta;
  // The upward part of gravity: now, and at the calibration.
  double rawLevel = 0, rawLevelDelta = 0, calculatedLevel = 0, calculatedLevelDelta = 0;
  Vector3 acceleration, accelerationDelta;  // without gravity
  Vector3 rotationRate, rotationRateDelta, rotationRateUnbiased, rotationRateUnbiasedDelta;
  bool isEnabled = false;  // false: the sensor is not at work, and all is neutral
  bool isSupported = false, isShaking = false, isRecalibrating = false;
};
}  // namespace Corvid
