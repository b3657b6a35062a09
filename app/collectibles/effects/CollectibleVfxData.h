// CollectibleVfxData: what the attributes of one effect work on while it is on a card: the parts that its
// view has lent it and its own, in groups, and its own copies of its materials.
#pragma once
#include <map>
#include <stdexcept>

#include "app/Corvid.h"
#include "app/collectibles/effects/VfxOptions.h"
#include "app/collectibles/effects/VfxView.h"
#include "engine/base/records/Enum.h"
#include "engine/draw/Material.h"

namespace Corvid {
class CollectibleModel;
class VfxDataModel;

// How a template fills one group.
template <class T, class TEnum>
struct VfxAttributeAssignment {
  TEnum assignment{};
  T assigned;
};
template <class T, class TEnum>
using VfxAttributeGroupAssignment = VfxAttributeAssignment<std::vector<Ref<T>>, TEnum>;
using VfxRendererGroupAssignment = VfxAttributeGroupAssignment<Mesh, VfxRendererGroupOptions>;
using VfxGraphicGroupAssignment = VfxAttributeGroupAssignment<Visual, VfxGraphicGroupOptions>;
using VfxParticleGroupAssignment = VfxAttributeGroupAssignment<ParticleVfxBinding, VfxParticleGroupOptions>;
using VfxSceneObjectGroupAssignment = VfxAttributeGroupAssignment<SceneObject, VfxObjectGroupOptions>;
using VfxMaterialGroupAssignment = VfxAttributeAssignment<std::shared_ptr<Material>, VfxMaterialOptions>;

struct VfxAssignments {
  std::vector<VfxRendererGroupAssignment> RendererGroupAssignments;
  std::vector<VfxGraphicGroupAssignment> GraphicGroupAssignments;
  std::vector<VfxParticleGroupAssignment> ParticleAssignments;
  std::vector<VfxSceneObjectGroupAssignment> ObjectAssignments;
  std::vector<VfxMaterialGroupAssignment> MaterialAssignments;
};

// Thrown when an attribute names a group or material that its template doesn't assign.
struct VfxNotAssigned : std::runtime_error {
  explicit VfxNotAssigned(const std::string& option) : runtime_error("Nothing is assigned to " + option) {}
};

template <class TEnum, class T>
class VfxLookup : public std::map<TEnum, T> {
 public:
  const T& Require(TEnum option) const {
    if (!this->contains(option)) throw VfxNotAssigned(EnumName(option));
    return this->at(option);
  }
};

template <class TEnum, class T>
class VfxGroups : public VfxLookup<TEnum, std::vector<Ref<T>>> {
 public:
  // All parts of these groups that are still there, in the order of the groups. Each group must be assigned.
  std::vector<Ref<T>> Select(const std::vector<TEnum>& options) const {
    std::vector<Ref<T>> parts;
    for (const TEnum option : options)
      for (const Ref<T>& part : this->Require(option))
        if (part) parts.push_back(part);
    return parts;
  }
  // Nothing for a group that isn't assigned.
  std::vector<Ref<T>> Find(TEnum option) const {
    return this->contains(option) ? Select({option}) : std::vector<Ref<T>>();
  }
  std::vector<Ref<T>> All() const {
    std::vector<TEnum> options;
    for (const auto& group : *this) options.push_back(group.first);
    return Select(options);
  }
};

struct CollectibleVfxData {
  CollectibleVfxData(const Ref<CollectibleVfx>& vfx, const Ref<VfxView>& view,
                     std::shared_ptr<CollectibleModel> model,
                     std::shared_ptr<const Corvid::VfxDataModel> dataModel,
                     const VfxAssignments& assignments);
  // Destroys the copies that the particle bindings have made.
  void Cleanup() const;

  Ref<CollectibleVfx> Vfx;
  Ref<VfxView> View;
  std::shared_ptr<CollectibleModel> Model;
  std::shared_ptr<const Corvid::VfxDataModel> VfxDataModel;

  VfxGroups<VfxRendererGroupOptions, Mesh> RendererLookup;
  VfxGroups<VfxGraphicGroupOptions, Visual> GraphicLookup;
  VfxGroups<VfxParticleGroupOptions, ParticleVfxBinding> ParticleLookup;
  VfxGroups<VfxObjectGroupOptions, SceneObject> ObjectLookup;
  VfxLookup<VfxMaterialOptions, std::shared_ptr<Material>> MaterialLookup;
  VfxLookup<VfxMaterialOptions, std::shared_ptr<ValueBlock>> MaterialPropertyBlocksLookup;
};
using VfxGroupData = std::shared_ptr<const CollectibleVfxData>;
}  // namespace Corvid
