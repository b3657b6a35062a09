// GyroscopeManager: hands the device's tilt to the cards that follow it, once a frame. Screens switch the
// sensor on while they show such a card.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/ui/input/GyroscopeData.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class GyroscopeManager : public StartupSingleton<GyroscopeManager>, public IStartupSystemAsync {
 public:
  enum class AxisMask { X, Y, Z };
  using GyroListener = Handler<void(const GyroscopeData&)>;

  Task<bool> StartupAsync() override;

  // False for a listener that is unset. A listener whose owner is destroyed needn't deregister.
  bool Register(GyroListener listener);
  bool Deregister(const GyroListener& listener);

  void EnableGyro(bool on);
  // How the device is held in the next frame becomes the neutral attitude.
  void BeginCalibration();
  const GyroscopeData& GetCurrentGyroscopeData() const { return isLive ? enabledGyroData : defaultGyroData; }
  bool IsSupported() const;
  // Whether the sensor is switched on and has woken up.
  bool IsActive() const;

  // The calculated attitude, with the named axes held at their calibrated angle.
  static Quaternion GyroAttitudeAxisMask(const GyroscopeData& data,
                                         const std::vector<AxisMask>& maskedAxises);

 private:
  Task<> FollowSensor();
  void Update();
  void TellListeners();
  Task<> WakeUp();

  std::vector<GyroListener> OnGyroUpdate;
  double shakeMagnitude = 5;  // of the squared acceleration
  GyroscopeData enabledGyroData, defaultGyroData;
  bool isLive = false;  // which of the two was handed out last
  AnyTask following, wakingUp;
};
}  // namespace Corvid
