/*
 * Passes on readings from the sensor that Use brought, and remembers whether it is on.
 */
#include "engine/device/Tilt.h"

#include "engine/scene/Loop.h"

namespace Engine::Tilt {
static std::shared_ptr<Sensor> sensor;
static bool isOn = false;
static const bool tiltJoined = Loop::AfterManagers([] { Use(nullptr); });

void Use(std::shared_ptr<Sensor> other) {
  // Has to come first: it switches the old sensor off, and Read would otherwise use a null sensor
  // while isOn was still true.
  SetOn(false);
  sensor = std::move(other);
}

bool IsSupported() {
  return sensor != nullptr;
}

bool IsOn() {
  return isOn;
}
void SetOn(bool on) {
  if (!sensor || on == isOn) return;
  isOn = on;
  sensor->SetOn(on);
}

Sample Read() {
  return isOn ? sensor->Read() : Sample{};
}
}  // namespace Engine::Tilt
