// MaintenanceModeManager: covers the app while the backend is under maintenance, and asks when that is over.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class MaintenanceModeManager : public StartupSingleton<MaintenanceModeManager>, public IStartupSystemAsync {
 public:
  static constexpr const char* MaintenanceModeEndpoint = "discovery://maintenance_mode";

  // Also while its scene is still loading, or leaving.
  bool IsShowingMaintenanceMode() const { return showing; }
  void SetShowingMaintenanceMode(bool value) { showing = value; }

  // One ping; false when that brought the maintenance screen.
  Task<bool> StartupAsync() override;
  // Start-up is over: from now on the end of maintenance leads home.
  void Init() { isInitialized = true; }

  void EnableMaintenanceMode();
  // For a sign of maintenance from an older server: the backend itself is asked.
  void CheckForMaintenanceMode();
  void DisableMaintenanceMode();

 private:
  Task<> CheckForMaintenanceModeAsync();
  // Whether the backend says that it is under maintenance.
  Task<bool> PingServerForMaintenanceMode();
  Task<> Enter();
  Task<> Leave();

  Task<> poll, leaving;
  bool showing = false, isInitialized = false;
};
}  // namespace Corvid
