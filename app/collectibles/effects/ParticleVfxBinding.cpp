/*
 * Plays sparks through copies of a hidden template, which share one material. Init makes that
 * material on creation, and again on demand after Cleanup has dropped it, so the binding can be
 * used anew. The setters, Play and Stop then work on the shared material or go through the list of
 * copies.
 */
#include "app/collectibles/effects/ParticleVfxBinding.h"

#include "engine/draw/Material.h"
#include "engine/draw/space/Particles.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(ParticleVfxBinding, FIELD(particle))

void ParticleVfxBinding::Init() {
  // The material also marks that Init has run. Cleanup clears it, so the next Init copies the
  // template's material afresh.
  if (instancedMaterial) return;
  particle.Show(false);
  const std::shared_ptr<Material> originalMaterial = particle->GetMaterial();
  instancedMaterial = originalMaterial ? originalMaterial->Copy() : std::make_shared<Material>();
  // SetFade reads this colour back to change its opacity, so the material needs one from the
  // start.
  if (!instancedMaterial->Has(Particles::MAIN_COLOR))
    instancedMaterial->SetColor(Particles::MAIN_COLOR, WHITE);
}

Ref<Particles> ParticleVfxBinding::InstanceParticle(const Ref<SceneObject>& parent) {
  Init();
  const Ref<Particles> copy = Clone(particle, parent);
  copy->PlayAtStart = false;
  copy->SetMaterial(instancedMaterial);
  if (rendererShape) copy->SetShape(rendererShape);
  copy.Show();
  return temporaryParticles.emplace_back(copy);
}

void ParticleVfxBinding::Cleanup() {
  for (const Ref<Particles>& copy : std::exchange(temporaryParticles, {})) copy.Destroy();
  instancedMaterial = nullptr;
  rendererShape = nullptr;
  isPlaying = false;
}

void ParticleVfxBinding::SetColor(const Color& color) {
  Init();
  instancedMaterial->SetColor(Particles::MAIN_COLOR, color);
}

void ParticleVfxBinding::SetFade(float fade) {
  // A copy in the list means that InstanceParticle has run Init, so the material is there.
  if (!temporaryParticles.empty())
    SetColor(instancedMaterial->GetColor(Particles::MAIN_COLOR).WithOpacity(fade));
}

void ParticleVfxBinding::SetShapeAsMeshRenderer(const Ref<Mesh>& renderer) {
  if (temporaryParticles.empty()) return;
  rendererShape = renderer;
  for (const Ref<Particles>& copy : temporaryParticles) copy.Try(&Particles::SetShape, renderer);
}

void ParticleVfxBinding::Play() {
  // Without copies this stays false, so copies that are made later don't start by themselves in
  // OnEnabled.
  isPlaying = !temporaryParticles.empty();
  for (const Ref<Particles>& copy : temporaryParticles) {
    copy.Try(&Particles::SetEmitting, true);
    copy.Try(&Particles::Play);
  }
}

void ParticleVfxBinding::Stop() {
  isPlaying = false;
  for (const Ref<Particles>& copy : temporaryParticles) {
    copy.Try(&Particles::Stop);
    copy.Try(&Particles::Clear);
  }
}

// Disabling leaves isPlaying as it is, so copies that were playing start again here, while stopped
// ones stay still.
void ParticleVfxBinding::OnEnabled() {
  if (isPlaying) Play();
}
}  // namespace Corvid
