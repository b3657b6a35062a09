// VfxAttributeShaderControl: lets shader setters write into an effect's materials, or into a block of values
// that lies over those of its renderers. All of them write once; then the first of each update type goes on
// with the frames, the device's tilt or the card's texture, until the attribute is reset.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/collectibles/effects/attributes/CollectibleVfxAttribute.h"
#include "app/collectibles/effects/shaders/BaseShaderSetter.h"

namespace Corvid {
class VfxAttributeShaderControl : public CollectibleVfxAttribute {
 public:
  void OnFrame() override;

 protected:
  // Fills in what the setters write into, and tells which that is: Material or Block.
  virtual SetterUpdateTypes InitializeSetters(ShaderSetterData& data, const CollectibleVfxData& groups) = 0;
  // Called after the setters have written.
  virtual void FinishUpdate(const ShaderSetterData& /*data*/) {}

 private:
  Task<TaskResult> EvaluateAttributeAsync(VfxGroupData groups, std::stop_token token) final;
  void OnReset() final;

  void CheckSetterType(const Ref<BaseShaderSetter>& setter, SetterUpdateTypes type);
  void StartUpdates();
  void SetterGyroUpdate(const GyroscopeData& sample);
  void SetterTextureUpdate() { SetterUpdate(SetterUpdateTypes::Texture); }
  void SetterUpdate(SetterUpdateTypes type);

  OwnerOptions updateOwnershipTrigger = OwnerOptions::Both;  // on other cards the setters write only once
  std::vector<Ref<BaseShaderSetter>> setters;

  std::map<SetterUpdateTypes, std::vector<Ref<BaseShaderSetter>>> setterListDictionary;
  std::shared_ptr<ShaderSetterData> setterData;
  VfxGroupData groupData;
  Subscriptions updates;
};

class VfxAttributeMaterialShaderControl final : public VfxAttributeShaderControl {
  SetterUpdateTypes InitializeSetters(ShaderSetterData& data, const CollectibleVfxData& groups) override;

  std::vector<VfxMaterialOptions> selectedMaterials;
};

class VfxAttributeRendererShaderControl final : public VfxAttributeShaderControl {
  SetterUpdateTypes InitializeSetters(ShaderSetterData& data, const CollectibleVfxData& groups) override;
  void FinishUpdate(const ShaderSetterData& data) override;
  void OnCleanup() override;

  std::vector<VfxRendererGroupOptions> selectedRenderers;
  VfxMaterialOptions materialPropertyBlockReference{};

  std::unordered_map<Ref<Mesh>, std::shared_ptr<ValueBlock>> renderers;  // each with its former values
};
}  // namespace Corvid
