/*
 * Builds the lookups through which an effect and its attributes reach their parts. The constructor
 * asks the view what it lends to this effect, then lays the template's assignments over that,
 * group by group. Materials come from the template alone and are copied, each with a value block
 * of its own.
 */
#include "app/collectibles/effects/CollectibleVfxData.h"

#include "app/collectibles/effects/ParticleVfxBinding.h"
#include "engine/base/records/FieldList.h"
#include "engine/draw/space/Mesh.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Visual.h"

namespace Corvid {

RECORD(VfxRendererGroupAssignment, FIELD(assignment), FIELD(assigned))
RECORD(VfxGraphicGroupAssignment, FIELD(assignment), FIELD(assigned))
RECORD(VfxParticleGroupAssignment, FIELD(assignment), FIELD(assigned))
RECORD(VfxSceneObjectGroupAssignment, FIELD(assignment), FIELD(assigned))
RECORD(VfxMaterialGroupAssignment, FIELD(assignment), FIELD(assigned))
RECORD(VfxAssignments, FIELD(RendererGroupAssignments), FIELD(GraphicGroupAssignments),
       FIELD(ParticleAssignments), FIELD(ObjectAssignments), FIELD(MaterialAssignments))

template <class T>
static std::vector<Ref<SceneObject>> ObjectsOfParts(const std::vector<Ref<T>>& parts) {
  std::vector<Ref<SceneObject>> objects;
  // Empty entries are left out, so the result can be shorter than the list of parts.
  for (const Ref<T>& part : parts)
    if (part) objects.push_back(part->GetObject());
  return objects;
}

// The parts that the view lends form the first group. An assignment replaces what its group had.
template <class TEnum, class T>
static void FillGroups(VfxGroups<TEnum, T>& groups, const std::vector<Ref<T>>& lent,
                       const std::vector<VfxAttributeGroupAssignment<T, TEnum>>& assignments) {
  // TEnum{} is the option with the value 0. An assignment to it replaces the lent parts instead of
  // adding to them, and if an option is assigned twice, the last one holds.
  groups[TEnum{}] = lent;
  for (const auto& [option, parts] : assignments) groups[option] = parts;
}

CollectibleVfxData::CollectibleVfxData(const Ref<CollectibleVfx>& vfx, const Ref<VfxView>& view,
                                       std::shared_ptr<CollectibleModel> model,
                                       std::shared_ptr<const Corvid::VfxDataModel> dataModel,
                                       const VfxAssignments& assignments)
    : Vfx(vfx), View(view), Model(std::move(model)), VfxDataModel(std::move(dataModel)) {
  const VfxView::Targets lent = view->GetTargets(vfx);
  // These three groups are filled before FillGroups runs on ObjectLookup, so an assignment of the
  // template can still replace them.
  ObjectLookup[VfxObjectGroupOptions::UseRenderers] = ObjectsOfParts(lent.Renderers);
  ObjectLookup[VfxObjectGroupOptions::UseGraphics] = ObjectsOfParts(lent.Graphics);
  ObjectLookup[VfxObjectGroupOptions::UseParticles] = ObjectsOfParts(lent.Particles);
  FillGroups(RendererLookup, lent.Renderers, assignments.RendererGroupAssignments);
  FillGroups(GraphicLookup, lent.Graphics, assignments.GraphicGroupAssignments);
  FillGroups(ParticleLookup, lent.Particles, assignments.ParticleAssignments);
  FillGroups(ObjectLookup, lent.Objects, assignments.ObjectAssignments);
  for (const auto& [option, material] : assignments.MaterialAssignments) {
    if (!material) continue;
    // A copy, so that the numbers and colours set for this card do not reach the template's
    // material. Unlike the groups above, emplace keeps the first material if an option comes
    // twice.
    MaterialLookup.emplace(option, material->Copy());
    MaterialPropertyBlocksLookup.emplace(option, std::make_shared<ValueBlock>());
  }
}

void CollectibleVfxData::Cleanup() const {
  // Only the particle bindings are cleaned up here; CollectibleVfx::Cleanup tells the view
  // separately, right after this.
  for (const Ref<ParticleVfxBinding>& binding : ParticleLookup.All()) binding->Cleanup();
}
}  // namespace Corvid
