/*
 * Keeps the object the LoadingManager returned for its loading screen, so a second Show adds no
 * other and a Hide with nothing shown does nothing.
 */
#include "app/ui/lists/views/LoadingCover.h"

#include "app/ui/loading/LoadingManager.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
void LoadingCover::Show(const Ref<Rectangle>& target) {
  const Ref<LoadingManager> manager = LoadingManager::Instance();
  if (manager && !loadingScreen)
    loadingScreen = manager->ShowTargetedLoadingScreen(target, LoadingScreenType::Default);
}

void LoadingCover::Hide() {
  const Ref<LoadingManager> manager = LoadingManager::Instance();
  // The result replaces the kept object, and Show asks for a new screen only once that is empty.
  if (manager && loadingScreen)
    loadingScreen = manager->HideTargetedLoadingScreen(loadingScreen, LoadingScreenType::Default);
}
}  // namespace Corvid
