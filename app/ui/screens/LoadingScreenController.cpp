/*
 * Swaps the listed objects and borrows a view from the LoadingManager for as long as isLoading is
 * set. Show and Hide each act only when they change that flag, so repeated calls do no harm and
 * one Hide ends the loading, however often Show was called.
 */
#include "app/ui/screens/LoadingScreenController.h"

#include "app/net/Owed.h"
#include "app/ui/loading/LoadingManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(LoadingScreenController, FIELD(objectsToHide), FIELD(objectsToShow), FIELD(loadingScreenType),
          FIELD(loadScreenArea))

void LoadingScreenController::OnCreated() {
  for (const Ref<SceneObject>& object : objectsToHide) Check(object, "objectsToHide");
  for (const Ref<SceneObject>& object : objectsToShow) Check(object, "objectsToShow");
  ToggleObjects(objectsToShow, false);
}

// What nobody asked for comes without a loading view.
void LoadingScreenController::Show(LoadingScreenType type, bool hideObjects) {
  // OnCreated hides objectsToShow; if it ran later, it would undo what Show does.
  EnsureCreated();
  // Silence is asked first, so a silent call leaves isLoading as it was.
  if (Owed::IsSilent() || std::exchange(isLoading, true)) return;
  loadingScreenType = type;
  if (hideObjects) ToggleObjects(objectsToHide, false);
  ToggleObjects(objectsToShow, true);
  if (!loadScreenArea) loadScreenArea = GetObject()->Get<Rectangle>();
  if (const Ref<LoadingManager> loading = LoadingManager::Instance())
    loadingScreen = loading->ShowTargetedLoadingScreen(loadScreenArea, type);
}

void LoadingScreenController::Hide() {
  if (!std::exchange(isLoading, false)) return;
  ToggleObjects(objectsToHide, true);
  ToggleObjects(objectsToShow, false);
  // The view is null if there was no manager to lend one. loadingScreenType is still the type it
  // was shown with, as Show changes it only when nothing is loading.
  if (const Ref<SceneObject> view = std::exchange(loadingScreen, nullptr))
    LoadingManager::Instance()->HideTargetedLoadingScreen(view, loadingScreenType);
}

void LoadingScreenController::ToggleObjects(const std::vector<Ref<SceneObject>>& objects, bool enable) {
  for (const Ref<SceneObject>& object : objects) object.Show(enable);
}
}  // namespace Corvid
