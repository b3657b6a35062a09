// MaintenanceModeManager: covers the app while the backend is under maintenance, and asks when that is over.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class MaintenanceModeManager : public StartupSingleton<MaintenanceModeManager>, public IStartupSystemAsync {
 public:
  static constexpr const char* MaintenanceModeEndpoint = "discovery://maintenance_mode";

  // True as well while the maintenance screen is still loading, or leaving.
  bool IsShowingMaintenanceMode() const { return showing; }
  void SetShowingMaintenanceMode(bool value) { showing = value; }

  // Pings the backend once. False when that brought the maintenance screen.
  Task<bool> StartupAsync() override;
  // To be called when the start-up is over. From then on the end of maintenance leads home.
  void Init() { isInitialized = true; }

  void EnableMaintenanceMode();
  // To be called for a sign of maintenance from an older server. It asks the backend itself.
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
