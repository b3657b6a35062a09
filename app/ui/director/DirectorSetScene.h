// DirectorSetScene: the stage that director-set sequences share, with its named layers.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class DirectorSetLayerMap;

class DirectorSetScene final : public Component {
 public:
  // It stays where it is in the world. Without such a layer it goes to its root, and that is an error.
  void AttatchToLayer(const Ref<SceneObject>& object, const std::string& key) const;
  // That of the interface for a rectangle, else that of space.
  Ref<SceneObject> GetAttachRoot(const Ref<SceneObject>& object) const;

 private:
  Ref<SceneObject> worldRoot, uiRoot;
  Ref<DirectorSetLayerMap> layerMap;
};
}  // namespace Corvid
