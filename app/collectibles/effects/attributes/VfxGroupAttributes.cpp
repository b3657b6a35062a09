/*
 * Applies one change to each part in the selected groups of an effect. The shared
 * EvaluateAttributeAsync calls the subclass's Apply, which runs to its end without waiting, and
 * then reports success, so an Apply can fail only by throwing. Assigned materials are put back at
 * clean-up and attached copies are destroyed at reset. The other attributes keep no record of what
 * they changed, so their changes outlast both.
 */
#include "app/collectibles/effects/attributes/VfxGroupAttributes.h"

#include "app/collectibles/effects/ParticleVfxBinding.h"
#include "app/collectibles/effects/data/VfxDataModel.h"
#include "engine/draw/space/Mesh.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Visual.h"

namespace Corvid {

COMPONENT(VfxAttributeAssignMaterial, FIELD(selectedMaterial), FIELD(selectedRenderGroups),
          FIELD(selectedGraphicGroups), BASE(CollectibleVfxAttribute))
COMPONENT(VfxAttributeAssignRendererAsParticleShape, FIELD(selectedParticlGroup), FIELD(selectedRenderGroups),
          BASE(CollectibleVfxAttribute))
COMPONENT(VfxAttributeAttachToRenderers, FIELD(templateTransform), FIELD(selectedRenderGroups),
          BASE(CollectibleVfxAttribute))
COMPONENT(VfxAttributeGraphicColor, FIELD(selectedGraphicGroup), FIELD(color), FIELD(UseDataColor),
          FIELD(dataKey), BASE(CollectibleVfxAttribute))
COMPONENT(VfxAttributeParticleColor, FIELD(selectedParticleGroups), FIELD(value), FIELD(UseDataColor),
          FIELD(dataKey), BASE(CollectibleVfxAttribute))
COMPONENT(VfxAttributePlayParticleGroup, FIELD(selectedParticleGroups), BASE(CollectibleVfxAttribute))
COMPONENT(VfxAttributeRendererSetActive, FIELD(selectedRenderGroups), FIELD(isActive),
          BASE(CollectibleVfxAttribute))
COMPONENT(VfxAttributeTransferGraphicImage, FIELD(fromGroup), FIELD(toGroup), BASE(CollectibleVfxAttribute))

Task<TaskResult> VfxGroupAttribute::EvaluateAttributeAsync(VfxGroupData groupData, std::stop_token) {
  Apply(*groupData);
  co_return TaskResult();
}

void VfxAttributeAssignMaterial::Apply(const CollectibleVfxData& groupData) {
  const std::shared_ptr<Material>& material = groupData.MaterialLookup.Require(selectedMaterial);
  for (const Ref<Mesh>& renderer : groupData.RendererLookup.Select(selectedRenderGroups)) {
    // The whole list is kept although only slot 0 is replaced. If a renderer had A and was given
    // B, a second evaluation without a clean-up finds B, but try_emplace leaves A in the record.
    formerOfRenderers.try_emplace(renderer, renderer->GetMaterials());
    renderer->SetMaterial(0, material);
  }
  for (const Ref<Visual>& graphic : groupData.GraphicLookup.Select(selectedGraphicGroups)) {
    formerOfGraphics.try_emplace(graphic, graphic->GetMaterial());
    graphic->SetMaterial(material);
  }
}

// The former materials come back: the assigned ones would hold the card's mask while the view waits for its
// next use.
void VfxAttributeAssignMaterial::OnCleanup() {
  // The exchange empties the record, so a second clean-up restores nothing and the next evaluation
  // notes the materials of that time.
  for (const auto& [renderer, former] : std::exchange(formerOfRenderers, {}))
    renderer.Try(&Mesh::SetMaterials, former);
  for (const auto& [graphic, former] : std::exchange(formerOfGraphics, {}))
    graphic.Try(&Visual::SetMaterial, former);
}

void VfxAttributeAssignRendererAsParticleShape::Apply(const CollectibleVfxData& groupData) {
  for (const Ref<Mesh>& renderer : groupData.RendererLookup.Select(selectedRenderGroups))
    for (const Ref<ParticleVfxBinding>& binding : groupData.ParticleLookup.Select({selectedParticlGroup})) {
      // This runs for each pair: 3 renderers and 2 bindings make 6 calls. Each binding has its
      // shape set three times, and the third renderer is the one that stays.
      binding->InstanceParticle();
      binding->SetShapeAsMeshRenderer(renderer);
    }
}

void VfxAttributeAttachToRenderers::Apply(const CollectibleVfxData& groupData) {
  // Without a template nothing is attached, yet the evaluation still counts as a success, because
  // Apply gives no answer.
  if (!Check(templateTransform, "templateTransform")) return;
  templateTransform.Show(false);
  for (const Ref<Mesh>& renderer : groupData.RendererLookup.Select(selectedRenderGroups))
    tempObjects.emplace_back(Clone(templateTransform, renderer->GetObject())).Show();
}

void VfxAttributeAttachToRenderers::OnReset() {
  // This is done at reset and not just at clean-up, so that repeated evaluations don't pile up: 3
  // renderers have 3 copies after each run, not 6 after the second.
  for (const Ref<SceneObject>& copy : std::exchange(tempObjects, {})) copy.Destroy();
}

void VfxAttributeGraphicColor::Apply(const CollectibleVfxData& groupData) {
  // With UseDataColor set, `color` is never used, not even when the definition lacks the key.
  const Color chosen = UseDataColor ? groupData.VfxDataModel->TryGetColor(dataKey).value_or(CLEAR) : color;
  for (const Ref<Visual>& graphic : groupData.GraphicLookup.Select(selectedGraphicGroup))
    graphic->SetColor(chosen);
}

void VfxAttributeParticleColor::Apply(const CollectibleVfxData& groupData) {
  for (const Ref<ParticleVfxBinding>& binding : groupData.ParticleLookup.Select({selectedParticleGroups}))
    binding->SetColor(GetColor(*groupData.VfxDataModel));
}

Color VfxAttributeParticleColor::GetColor(const VfxDataModel& data) const {
  const std::optional<Color> own = UseDataColor ? data.TryGetColor(dataKey) : std::nullopt;
  // A colour with opacity 0.8 at intensity 0.5 gets opacity 0.4. The fallback `value` is used as
  // it stands, without the intensity.
  return own ? own->WithOpacity(own->A * data.GetIntensity()) : value;
}

void VfxAttributePlayParticleGroup::Apply(const CollectibleVfxData& groupData) {
  for (const Ref<ParticleVfxBinding>& binding : groupData.ParticleLookup.Select(selectedParticleGroups)) {
    // The new source has to exist before Play. Each evaluation adds another one per binding, as
    // nothing here removes the earlier ones.
    binding->InstanceParticle();
    binding->Play();
  }
}

void VfxAttributeRendererSetActive::Apply(const CollectibleVfxData& groupData) {
  for (const Ref<Mesh>& renderer : groupData.RendererLookup.Select(selectedRenderGroups))
    renderer.Show(isActive);
}
}  // namespace Corvid
