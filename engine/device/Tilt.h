// Tilt: how the device is held and moved.
#pragma once
#include <memory>

#include "engine/base/math/Quaternion.h"
#include "engine/base/math/Vector.h"

namespace Engine::Tilt {
bool IsSupported();  // where it isn't, the sensor stays off and at rest

bool IsOn();
void SetOn(bool on);

struct Sample {
  Quaternion Attitude;
  Vector3 Gravity, Acceleration;               // the device's own movement, without gravity
  Vector3 RotationRate, UnbiasedRotationRate;  // the latter without the sensor's drift
};
Sample Read();

class Sensor {
 public:
  virtual ~Sensor() = default;
  virtual void SetOn(bool on) = 0;
  virtual Sample Read() = 0;
};
// Brings a sensor until the app ends, since this machine has none.
void Use(std::shared_ptr<Sensor> sensor);
}  // namespace Engine::Tilt
