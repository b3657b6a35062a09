#include "app/net/ForceUpdateManager.h"

#include "app/core/config/SceneNames.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/Scenes.h"

namespace Corvid {
Task<bool> ForceUpdateManager::StartupAsync() {
  co_return true;
}

void ForceUpdateManager::EnableForceUpdate() {
  if (!std::exchange(showing, true)) Forget(LoadScene());
}

Task<> ForceUpdateManager::LoadScene() {
  co_await Until(
      [] { return PopupManager::Instance() && LoadingManager::Instance() && NavigationManager::Instance(); });
  PopupManager::Instance()->ClearAllPopups();
  const LoadingLease loading;
  co_await Scenes::Load(SceneNames::ForceUpdate);
}
}  // namespace Corvid
