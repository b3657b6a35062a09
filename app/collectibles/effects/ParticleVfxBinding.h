// ParticleVfxBinding: keeps a source of sparks hidden as a template, and makes copies of it for an effect.
// They share a material of their own, so that no other card's sparks change with them.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Engine {
class Material;
class Mesh;
class Particles;
}  // namespace Engine

namespace Corvid {
class ParticleVfxBinding final : public Component {
 public:
  // Makes one more copy, which doesn't play yet. Without a parent it stands where the template does.
  Ref<Particles> InstanceParticle(const Ref<SceneObject>& parent = {});
  // Destroys the copies, and forgets their colour and shape.
  void Cleanup();

  // The colour lasts until the clean-up, and also goes to copies that are made later.
  void SetColor(const Color& color);
  // The rest does nothing while there are no copies.
  void SetFade(float fade);
  void SetShapeAsMeshRenderer(const Ref<Mesh>& renderer);
  void SetVisibility(bool state) { state ? Play() : Stop(); }
  void Play();
  // Stops the copies. Their sparks go at once.
  void Stop();
  bool IsPlaying() const { return isPlaying; }

  void OnCreated() override { Init(); }
  void OnEnabled() override;
  void OnDestroyed() override { Cleanup(); }

 private:
  void Init();

  Ref<Particles> particle;

  std::vector<Ref<Particles>> temporaryParticles;
  std::shared_ptr<Material> instancedMaterial;
  Ref<Mesh> rendererShape;
  bool isPlaying = false;
};
}  // namespace Corvid
