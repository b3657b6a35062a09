// The attributes that do one thing to each part of the groups that they select, and are done at once.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/attributes/CollectibleVfxAttribute.h"
#include "app/collectibles/effects/data/VfxDataPairs.h"

namespace Corvid {
class VfxGroupAttribute : public CollectibleVfxAttribute {
  Task<TaskResult> EvaluateAttributeAsync(VfxGroupData groupData, std::stop_token token) final;
  virtual void Apply(const CollectibleVfxData& groupData) = 0;
};

// Gives renderers and graphics one of the effect's materials, until its clean-up.
class VfxAttributeAssignMaterial final : public VfxGroupAttribute {
  void Apply(const CollectibleVfxData& groupData) override;
  void OnCleanup() override;

  VfxMaterialOptions selectedMaterial{};
  std::vector<VfxRendererGroupOptions> selectedRenderGroups;
  std::vector<VfxGraphicGroupOptions> selectedGraphicGroups;

  std::unordered_map<Ref<Mesh>, std::vector<std::shared_ptr<Material>>> formerOfRenderers;
  std::unordered_map<Ref<Visual>, std::shared_ptr<Material>> formerOfGraphics;
};

// Makes a new source of sparks for each renderer. All sparks are born on the last renderer.
class VfxAttributeAssignRendererAsParticleShape final : public VfxGroupAttribute {
  void Apply(const CollectibleVfxData& groupData) override;

  VfxParticleGroupOptions selectedParticlGroup{};
  std::vector<VfxRendererGroupOptions> selectedRenderGroups;
};

// Puts a copy of a decoration below each renderer.
class VfxAttributeAttachToRenderers final : public VfxGroupAttribute {
  void Apply(const CollectibleVfxData& groupData) override;
  void OnReset() override;

  Ref<SceneObject> templateTransform;
  std::vector<VfxRendererGroupOptions> selectedRenderGroups;

  std::vector<Ref<SceneObject>> tempObjects;
};

// Colours graphics. With `UseDataColor` they get the definition's colour, and are clear where it has none.
class VfxAttributeGraphicColor final : public VfxGroupAttribute {
  void Apply(const CollectibleVfxData& groupData) override;

  std::vector<VfxGraphicGroupOptions> selectedGraphicGroup;
  Color color;
  bool UseDataColor = false;
  VfxColorDataKey dataKey{};
};

// Colours sparks. With `UseDataColor` they get the definition's colour, as opaque as the effect is intense,
// and `value` where the definition has none.
class VfxAttributeParticleColor final : public VfxGroupAttribute {
  void Apply(const CollectibleVfxData& groupData) override;
  Color GetColor(const VfxDataModel& data) const;

  VfxParticleGroupOptions selectedParticleGroups{};
  Color value;
  bool UseDataColor = false;
  VfxColorDataKey dataKey{};
};

// Makes and plays one more source of sparks for each binding.
class VfxAttributePlayParticleGroup final : public VfxGroupAttribute {
  void Apply(const CollectibleVfxData& groupData) override;

  std::vector<VfxParticleGroupOptions> selectedParticleGroups;
};

class VfxAttributeRendererSetActive final : public VfxGroupAttribute {
  void Apply(const CollectibleVfxData& groupData) override;

  std::vector<VfxRendererGroupOptions> selectedRenderGroups;
  bool isActive = false;
};

// Templates may list this attribute, but it changes nothing.
class VfxAttributeTransferGraphicImage final : public VfxGroupAttribute {
  void Apply(const CollectibleVfxData&) override {}

  std::vector<VfxGraphicGroupOptions> fromGroup, toGroup;
};
}  // namespace Corvid
