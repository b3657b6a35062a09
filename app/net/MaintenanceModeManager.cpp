#include "app/net/MaintenanceModeManager.h"

#include "app/core/config/SceneNames.h"
#include "app/net/Call.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/Scenes.h"

namespace Corvid {
Task<bool> MaintenanceModeManager::StartupAsync() {
  co_await PingServerForMaintenanceMode();
  co_return !showing;
}

Task<bool> MaintenanceModeManager::PingServerForMaintenanceMode() {
  const Reply<> reply = co_await Call(Asks(MaintenanceModeEndpoint), {}, {}, {}, {.Verb = HttpVerb::Get});
  co_return reply.Code == GeneralResponseCode::UNDER_MAINTENANCE;
}

void MaintenanceModeManager::EnableMaintenanceMode() {
  if (std::exchange(showing, true)) return;
  Forget(Enter());
  if (poll.IsDone()) poll = CheckForMaintenanceModeAsync();
}

void MaintenanceModeManager::CheckForMaintenanceMode() {
  if (!showing && poll.IsDone()) poll = CheckForMaintenanceModeAsync();
}

Task<> MaintenanceModeManager::CheckForMaintenanceModeAsync() {
  static constexpr double SECONDS_BETWEEN_PINGS = 30;
  while (co_await PingServerForMaintenanceMode()) co_await Delay(SECONDS_BETWEEN_PINGS, Clock::Real);
  DisableMaintenanceMode();
}

void MaintenanceModeManager::DisableMaintenanceMode() {
  if (showing && leaving.IsDone()) leaving = Leave();
}

Task<> MaintenanceModeManager::Enter() {
  PopupManager::Instance().Try(&PopupManager::ClearAllPopups);
  const LoadingLease loading;
  co_await Scenes::Load(SceneNames::MaintenanceMode);
}

Task<> MaintenanceModeManager::Leave() {
  PopupManager::Instance().Try(&PopupManager::ClearAllPopups);
  co_await Scenes::Unload(SceneNames::MaintenanceMode);
  showing = false;
  if (isInitialized) NavigationManager::Instance().Try(&NavigationManager::NavigateHome);
}
}  // namespace Corvid
