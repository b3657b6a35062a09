// DirectorSetScene: the stage that director-set sequences share, with its named layers.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class DirectorSetLayerMap;

class DirectorSetScene final : public Component {
 public:
  // The object stays where it is in the world.
  // Without such a layer it goes to its attach root, and an error is logged.
  void AttatchToLayer(const Ref<SceneObject>& object, const std::string& key) const;
  // Rectangles belong below the root of the interface, all else below the root of the world.
  Ref<SceneObject> GetAttachRoot(const Ref<SceneObject>& object) const;

 private:
  Ref<SceneObject> worldRoot, uiRoot;
  Ref<DirectorSetLayerMap> layerMap;
};
}  // namespace Corvid
