// DiscoveryManager: keeps the user shown as online, and the app's clock in step with the servers'.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class DiscoveryManager : public StartupSingleton<DiscoveryManager>, public IStartupSystemAsync {
 public:
  static constexpr double ONLINE_STATUS_REFRESH_TIME_SEC = 300;

  DiscoveryManager();
  Task<bool> StartupAsync() override;

  // To be switched off while nobody is signed in.
  void SetDiscoveryManagerStatus(bool enabled) { launched = enabled; }

 private:
  Task<> OnApplicationFocus(bool hasFocus);
  void SetActive() const;
  void SetActiveFromNowOn();
  Task<> SetActiveAfterTime(double time);

  bool launched = false;
  AnyTask onlineStatusRoutine;
};
}  // namespace Corvid
