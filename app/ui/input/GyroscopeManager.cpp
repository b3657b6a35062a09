/*
 * Reads the tilt sensor once a frame and hands the result to the registered listeners. Register
 * starts FollowSensor, which calls Update in each round and ends once no listener is left.
 * EnableGyro switches the sensor on and starts WakeUp, which asks for a calibration when readings
 * arrive. Until then IsActive is false, and listeners get the neutral data instead of the
 * sensor's.
 */
#include "app/ui/input/GyroscopeManager.h"

#include "engine/base/text/Format.h"
#include "engine/device/Tilt.h"

namespace Corvid {
namespace {
void KeepAsPrevious(GyroscopeData& data) {
  data.rawAttitudeDelta = data.rawAttitude;
  data.calculatedAttitudeDelta = data.calculatedAttitude;
  data.rawGravityDelta = data.rawGravity;
  data.calculatedGravityDelta = data.calculatedGravity;
  data.rawLevelDelta = data.rawLevel;
  data.calculatedLevelDelta = data.calculatedLevel;
  data.accelerationDelta = data.acceleration;
  data.rotationRateDelta = data.rotationRate;
  data.rotationRateUnbiasedDelta = data.rotationRateUnbiased;
}

void TakeAttitude(GyroscopeData& data, const Tilt::Sample& sample) {
  data.rawAttitude = sample.Attitude;
  // Held as it was at the calibration, the device yields the identity.
  data.calculatedAttitude = (data.calibrationAttitude.Inverse() * sample.Attitude).Normalised();
  data.rawGravity = sample.Gravity;
  // Calibration minus now: from (0, -1, 0) to (0, -0.8, -0.6) gives (0, -0.2, 0.6).
  data.calculatedGravity = data.calibrationGravity - sample.Gravity;
  data.rawLevel = sample.Gravity.Y;
  data.calculatedLevel = data.calibrationGravity.Y;
}

void TakeSample(GyroscopeData& data, const Tilt::Sample& sample, double shakeMagnitude) {
  // Must come before the new values are written, or the previous ones would equal them.
  KeepAsPrevious(data);
  TakeAttitude(data, sample);
  data.acceleration = sample.Acceleration;
  data.rotationRate = sample.RotationRate;
  data.rotationRateUnbiased = sample.UnbiasedRotationRate;
  // Compares the squared length, which saves the root: with a limit of 5, (2, 2, 0) gives 8 and is
  // a shake, (1, 2, 0) gives 5 and is not.
  data.isShaking = Dot(sample.Acceleration, sample.Acceleration) > shakeMagnitude;
}

// The first frame after a calibration shows no movement.
void Calibrate(GyroscopeData& data, const Tilt::Sample& sample) {
  data.calibrationAttitude = sample.Attitude;
  data.calibrationGravity = sample.Gravity;
  // Here the copy follows the new values, the reverse of TakeSample, so now and before are equal.
  TakeAttitude(data, sample);
  KeepAsPrevious(data);
}

// A sensor that is still silent reads as identity and zeros. One value that differs is enough.
bool Delivers(const Tilt::Sample& sample) {
  return sample.Attitude != Quaternion() || sample.Gravity != Vector3() ||
         sample.UnbiasedRotationRate != Vector3();
}
}  // namespace

Task<bool> GyroscopeManager::StartupAsync() {
  // The neutral data keeps isEnabled false, which lets listeners tell the two apart.
  enabledGyroData.isEnabled = true;
  enabledGyroData.isSupported = defaultGyroData.isSupported = IsSupported();
  co_return true;
}

bool GyroscopeManager::IsSupported() const {
  return Tilt::IsSupported();
}

bool GyroscopeManager::IsActive() const {
  return IsSupported() && Tilt::IsOn() && wakingUp.IsDone();
}

// ---- Listeners

bool GyroscopeManager::Register(GyroListener listener) {
  if (!listener) return false;
  // A listener that is already there isn't added again, but the answer is still true.
  if (std::ranges::find(OnGyroUpdate, listener) == OnGyroUpdate.end())
    OnGyroUpdate.push_back(std::move(listener));
  // The loop ends by itself when the list is empty, so a later listener has to start it anew.
  if (following.IsDone()) following = FollowSensor();
  return true;
}

bool GyroscopeManager::Deregister(const GyroListener& listener) {
  std::erase(OnGyroUpdate, listener);
  // Tells whether the listener was set, not whether it was registered.
  return bool(listener);
}

// Without listeners the sensor isn't read, and no frame costs anything. Without a sensor the loop follows the
// frames that come, but asks for none.
Task<> GyroscopeManager::FollowSensor() {
  for (;;) {
    const std::int64_t frame = FrameNumber();
    co_await (IsActive() ? NextFrame() : Until([frame] { return FrameNumber() != frame; }));
    std::erase_if(OnGyroUpdate, [](const GyroListener& listener) { return !listener; });
    if (OnGyroUpdate.empty()) co_return;
    Update();
  }
}

void GyroscopeManager::Update() {
  // Remembered from the start of the frame: if a listener asks for a calibration while it is told,
  // the flag survives the end of this Update and takes effect in the next.
  const bool isRecalibrating = enabledGyroData.isRecalibrating;
  isLive = IsActive();
  if (isLive && isRecalibrating) Calibrate(enabledGyroData, Tilt::Read());
  if (isLive && !isRecalibrating) {
    TakeSample(enabledGyroData, Tilt::Read(), shakeMagnitude);
    // A device that doesn't turn has nothing to tell, though its sample is kept. A calibration
    // frame is told regardless.
    if (enabledGyroData.rotationRate == Vector3()) return;
  }
  TellListeners();
  if (isRecalibrating) enabledGyroData.isRecalibrating = defaultGyroData.isRecalibrating = false;
}

// Each listener has a task of its own: one that fails is logged, and stops neither the others nor the next
// frames.
static Task<> Tell(GyroscopeManager::GyroListener listener, GyroscopeData data) {
  co_return listener(data);
}

void GyroscopeManager::TellListeners() {
  // Goes through a copy, as a listener may register or deregister while it is called.
  for (const GyroListener& listener : std::vector(OnGyroUpdate))
    Forget(Tell(listener, GetCurrentGyroscopeData()));
}

// ---- The sensor

void GyroscopeManager::BeginCalibration() {
  enabledGyroData.isRecalibrating = defaultGyroData.isRecalibrating = true;
}

void GyroscopeManager::EnableGyro(bool on) {
  const bool isOn = Tilt::IsOn() || !wakingUp.IsDone();  // waking the sensor switches it off for moments
  if (!IsSupported() || on == isOn) return;
  // A WakeUp still under way would switch the sensor back on after it was turned off.
  wakingUp.Stop();
  Tilt::SetOn(on);
  if (on) wakingUp = WakeUp();
}

// Some sensors stay silent until they are switched off and on again.
Task<> GyroscopeManager::WakeUp() {
  static constexpr int MOST_TRIES = 100;
  static constexpr double SECONDS_OFF = 0.001, SECONDS_ON = 0.1;
  for (int tries = 1; !Delivers(Tilt::Read()); ++tries) {
    Tilt::SetOn(false);
    co_await Delay(SECONDS_OFF, Clock::Real);
    Tilt::SetOn(true);
    // After 100 rounds of about 0.1 seconds, some ten seconds in all, the sensor is given up and
    // switched off, so IsActive stays false.
    if (tries > MOST_TRIES) {
      Log(LogLevel::Info, Format("Timed Out while trying to enable Gyro: enabled:{0}, supported:{1}",
                                 Tilt::IsOn(), IsSupported()));
      Tilt::SetOn(false);
      co_return;
    }
    co_await Delay(SECONDS_ON, Clock::Real);
  }
  // The attitude is known only from here on, so the way the device is held now becomes neutral.
  BeginCalibration();
}

Quaternion GyroscopeManager::GyroAttitudeAxisMask(const GyroscopeData& data,
                                                  const std::vector<AxisMask>& maskedAxises) {
  Vector3 angles = data.calculatedAttitude.Euler();
  const Vector3 held = data.calibrationAttitude.Euler();
  for (const AxisMask axis : maskedAxises) {
    const auto angle = axis == AxisMask::X ? &Vector3::X : axis == AxisMask::Y ? &Vector3::Y : &Vector3::Z;
    // With calculated angles (10, 20, 30), calibrated ones (5, 0, 90) and Z masked, the result is
    // (10, 20, 90).
    angles.*angle = held.*angle;
  }
  return Quaternion::FromEuler(angles);
}
}  // namespace Corvid
