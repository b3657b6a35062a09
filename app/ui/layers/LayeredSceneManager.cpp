/*
 * Keeps the layered scenes in a list and spreads them along the y axis by their index in it.
 * Deregister leaves a gap that the next Register closes, as that places the whole list again.
 */
#include "app/ui/layers/LayeredSceneManager.h"

#include "app/ui/layers/LayeredScene.h"
#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
Task<bool> LayeredSceneManager::StartupAsync() {
  co_return true;
}

void LayeredSceneManager::Register(const Ref<LayeredScene>& scene) {
  if (std::ranges::count(scenes, scene)) Log(LogLevel::Warning, "Scene already registered!");
  scenes.push_back(scene);
  PositionScenes();
}

void LayeredSceneManager::Deregister(const Ref<LayeredScene>& scene) {
  const auto found = std::ranges::find(scenes, scene);
  if (found == scenes.end()) return Log(LogLevel::Warning, "Scene not found!");
  scenes.erase(found);
}

void LayeredSceneManager::PositionScenes() const {
  // Index 0 stands at y = 1000 and index 2 at 3000. A null entry is skipped but still takes up its
  // place.
  for (int i = 0; i < std::ssize(scenes); ++i)
    if (scenes[i]) scenes[i]->GetObject()->GetPlacement().SetPosition(CalculatePosition(i));
}
}  // namespace Corvid
