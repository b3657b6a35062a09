// BaseShaderSetter: writes one kind of value into the materials, or the block of values, that a shader
// control hands it.
// ShaderGroupSetter: several as one, so that all of them are updated.
#pragma once
#include <boost/describe/enum.hpp>
#include <set>

#include "app/Corvid.h"
#include "app/collectibles/effects/CollectibleVfxData.h"
#include "app/collectibles/effects/shaders/ShaderProperty.h"
#include "app/core/tasks/TaskUtility.h"
#include "app/ui/input/GyroscopeData.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(SetterUpdateTypes, Material, Gyro, Block, Texture)

struct ShaderSetterData {
  std::vector<std::shared_ptr<Material>> materials;
  std::shared_ptr<ValueBlock> block;
  std::optional<GyroscopeData> gyroData;  // the latest sample
  std::set<SetterUpdateTypes> UpdateOptions;

  bool HasUpdate(SetterUpdateTypes type) const { return UpdateOptions.contains(type); }
  bool LacksMaterials() const { return HasUpdate(SetterUpdateTypes::Material) && materials.empty(); }
  bool LacksBlock() const { return HasUpdate(SetterUpdateTypes::Block) && !block; }
  // The materials and the block, as far as `UpdateOptions` names them.
  std::vector<std::shared_ptr<ValueBlock>> GetTargets() const;
};
using SetterData = std::shared_ptr<const ShaderSetterData>;

class BaseShaderSetter : public Component {
 public:
  virtual std::set<SetterUpdateTypes> GetUpdateTypes() const = 0;
  virtual Task<TaskResult> Apply(SetterData setterData, VfxGroupData groupData) = 0;
  // Called again and again after Apply. True when the setter has written something.
  virtual bool SetterUpdate(const ShaderSetterData& /*setterData*/, const CollectibleVfxData& /*groupData*/) {
    return false;
  }
  // Ends a fetch that is under way, and lets go of what an earlier one brought.
  virtual void Reset() {}
};

class ShaderGroupSetter final : public BaseShaderSetter {
  std::set<SetterUpdateTypes> GetUpdateTypes() const override;
  // Applies the setters one after the other. Succeeds whatever they answer.
  Task<TaskResult> Apply(SetterData setterData, VfxGroupData groupData) override;
  bool SetterUpdate(const ShaderSetterData& setterData, const CollectibleVfxData& groupData) override;
  void Reset() override;

  std::vector<Ref<BaseShaderSetter>> setters;

  Latest applying;
};
}  // namespace Corvid
