// VfxView: a place on a card where effects may appear. It lends each of them its parts, as a rule copies, and
// takes them back. Its pairing key chooses the form of an effect that fits here.
#pragma once
#include <unordered_map>

#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Engine {
class Mesh;
class Visual;
}  // namespace Engine

namespace Corvid {
class CollectibleRenderTextureController;
class CollectibleVfx;
class ParticleVfxBinding;

class VfxView final : public Component {
 public:
  struct Targets {
    std::vector<Ref<Mesh>> Renderers;
    std::vector<Ref<Visual>> Graphics;
    std::vector<Ref<ParticleVfxBinding>> Particles;
    std::vector<Ref<SceneObject>> Objects;
  };

  const std::string& GetPairingKey() const { return pairingKey; }
  // Null on a flat card.
  const Ref<CollectibleRenderTextureController>& GetRenderTextureController() const {
    return renderTextureController;
  }

  // Lends the view's parts to an effect. Renderers and graphics are disabled until SetActive.
  void Initialize(const Ref<CollectibleVfx>& vfx);
  // The parts that were lent to this effect.
  Targets GetTargets(const Ref<CollectibleVfx>& vfx) const;
  void SetActive(const Ref<CollectibleVfx>& vfx, bool active);
  void Cleanup(const Ref<CollectibleVfx>& vfx);

 private:
  template <class T>
  void Lend(const std::vector<Ref<T>>& parts, std::vector<Ref<T>>& lent) const;
  template <class T>
  void TakeBack(const std::vector<Ref<T>>& lent) const;

  std::string pairingKey;
  bool useInstancedTransfers = true;  // off: all effects share the parts themselves
  std::vector<Ref<Mesh>> renderers;
  std::vector<Ref<Visual>> graphics;
  std::vector<Ref<ParticleVfxBinding>> particlesSetters;  // never copied
  std::vector<Ref<SceneObject>> objects;
  Ref<CollectibleRenderTextureController> renderTextureController;

  std::unordered_map<Ref<CollectibleVfx>, Targets> targetsLookup;
};
}  // namespace Corvid
