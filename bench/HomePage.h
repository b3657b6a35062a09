// HomePage: whether home has filled its sections.
#pragma once
#include "app/home/sections/spotlight/FeatureSpotlightView.h"
#include "app/ui/navigation/NavigationManager.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"

namespace Corvid {
// The page is on screen, and none of its sections waits any more.
inline bool IsHomeFilled() {
  const Ref<NavigationManager> navigation = NavigationManager::Instance();
  if (!navigation || navigation->IsNavigating()) return false;
  const Ref<Scene> scene = Scenes::Get(navigation->GetCurrentSceneName());
  if (!scene) return false;
  std::vector<Ref<FeatureSpotlightView>> sections;
  for (const Ref<SceneObject>& root : scene->GetRoots())
    std::ranges::copy(root->GetAllBelow<FeatureSpotlightView>(), std::back_inserter(sections));
  return !sections.empty() &&
         std::ranges::none_of(sections, [](const auto& view) { return view->IsLoading(); });
}
}  // namespace Corvid
