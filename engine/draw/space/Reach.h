// Layer and Reach: all meshes stand in one space. These tell which of them a camera sees, or a light lights.
#pragma once
#include "engine/scene/Component.h"

namespace Engine {
// Names the layer of its object, and of all objects below that name none.
class Layer final : public Component {
 public:
  static std::string Of(const SceneObject& object);

  const std::string& GetName() const { return name; }
  void SetName(std::string value);

 private:
  std::string name;
};

// Base of cameras and lights.
class Reach : public Component {
 public:
  // Reaches only objects on one of these layers. Without any, objects on all layers.
  const std::vector<std::string>& GetLayers() const { return layers; }
  void SetLayers(std::vector<std::string> value);
  // Reaches only this object and what lies below it, so that copies of a template keep to themselves. When
  // this is unset, all objects.
  const Ref<SceneObject>& GetRoot() const { return root; }
  void SetRoot(const Ref<SceneObject>& value);

  bool Reaches(const SceneObject& object) const;

 private:
  void OnSwitched() override;

  std::vector<std::string> layers;
  Ref<SceneObject> root;
};
}  // namespace Engine
