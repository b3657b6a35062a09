// What a ContainerCelebrationSequence finds in its groups: the pack, the rig that carries the cards, and what
// takes a parallel's colour.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Engine {
class Material;
class Mesh;
class Particles;
class Visual;
}  // namespace Engine

namespace Corvid {
struct MaterialPair {
  std::string key;
  std::shared_ptr<Material> material;
};

struct ContainerCelebrationMaterialMap {
  std::vector<MaterialPair> materials;

  // Of a repeated key the last counts. Null for a key that the map lacks.
  std::shared_ptr<Material> Find(const std::string& key) const;
};

// The pack. Its material has to be set before its texture, as a new material has no picture.
class ContainerCelebrationModel final : public Component {
 public:
  void SetMaterial(const std::string& key);
  void SetToDefaultMaterial();
  void SetTexture(const std::shared_ptr<Texture>& texture);
  void SetToDefaultTexture();

 private:
  Ref<Mesh> meshRenderer;
  std::shared_ptr<Texture> defaultTexture;
  std::string defaultMaterialKey;
  ContainerCelebrationMaterialMap materials;
};

class ContainerCelebrationRig final : public Component {
 public:
  const std::vector<Ref<SceneObject>>& GetAttachPoints() const { return attachPoints; }
  void AttachToPoint(const Ref<SceneObject>& view, int index) const;

 private:
  std::vector<Ref<SceneObject>> attachPoints;
};

struct TintGroup {
  float alpha = 1;
  std::vector<Ref<Visual>> tintableGraphics;
  std::vector<Ref<Particles>> tintableParticles;

  void ApplyColor(const Color& color) const;
};

class ContainerCollectibleFx final : public Component {
 public:
  void SetColor(const Color& color) const;

 private:
  std::vector<TintGroup> tintGroups;
};
}  // namespace Corvid
