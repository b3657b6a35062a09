// GyroscopeData: how the device is held and moved, in one frame. What ends in "Delta" is the same value of
// the sample before, not a difference.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Quaternion.h"

namespace Corvid {
struct GyroscopeData {
  // Raw values are as the sensor tells them, calibration ones are those of the moment that counts as neutral,
  // and calculated ones tell how far the device has moved since.
  Quaternion rawAttitude, rawAttitudeDelta, calibrationAttitude, calculatedAttitude, calculatedAttitudeDelta;
  Vector3 rawGravity, rawGravityDelta, calibrationGravity, calculatedGravity, calculatedGravityDelta;
  // The upward part of gravity, as it is now and since the calibration.
  double rawLevel = 0, rawLevelDelta = 0, calculatedLevel = 0, calculatedLevelDelta = 0;
  Vector3 acceleration, accelerationDelta;  // without gravity
  Vector3 rotationRate, rotationRateDelta, rotationRateUnbiased, rotationRateUnbiasedDelta;
  bool isEnabled = false;  // false: the sensor is not at work, and all is neutral
  bool isSupported = false, isShaking = false, isRecalibrating = false;
};
}  // namespace Corvid
