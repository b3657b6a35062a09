// ShaderGyroSetter: tells a look how the device is tilted, in radians, as `_NormalOffset`. On a device that
// can't tell, it swings by itself.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/shaders/BaseShaderSetter.h"

namespace Corvid {
class ShaderGyroSetter final : public BaseShaderSetter {
  std::set<SetterUpdateTypes> GetUpdateTypes() const override {
    return {SetterUpdateTypes::Block, SetterUpdateTypes::Material, SetterUpdateTypes::Gyro};
  }
  Task<TaskResult> Apply(SetterData setterData, VfxGroupData groupData) override;
  bool SetterUpdate(const ShaderSetterData& setterData, const CollectibleVfxData& groupData) override;
  Vector3 GetOffset(const GyroscopeData& sample) const;

  double Speed = 1;
  Vector2 AngleRange{0.1, 0.1}, OscillateSpeed{20, 10};  // how far and how fast a look swings by itself
  double TimeGlobalScale = 0.025;
};
}  // namespace Corvid
