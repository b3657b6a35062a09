// The shader setters of numbers, colours and vectors: their own `value`, or one of the effect's definition.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/data/VfxDataPairs.h"
#include "app/collectibles/effects/shaders/BaseShaderSetter.h"

namespace Corvid {
class ShaderValueSetter : public BaseShaderSetter {
 protected:
  ShaderProperty property;

 private:
  std::set<SetterUpdateTypes> GetUpdateTypes() const final {
    return {SetterUpdateTypes::Block, SetterUpdateTypes::Material};
  }
  Task<TaskResult> Apply(SetterData setterData, VfxGroupData groupData) final;

  // The kind of value that is written, for messages.
  virtual const char* GetKind() const = 0;
  virtual void Write(ValueBlock& target, const VfxDataModel& data) const = 0;
};

class ShaderFloatSetter final : public ShaderValueSetter {
 public:
  enum class FloatOptions { None = 0, DataIntensity = 100, DataFloatAttribute = 200 };
  BOOST_DESCRIBE_NESTED_ENUM(FloatOptions, None, DataIntensity, DataFloatAttribute)
  enum class UseSwizzle { None = 0, X = 100, Y = 200, Z = 300, W = 400 };
  BOOST_DESCRIBE_NESTED_ENUM(UseSwizzle, None, X, Y, Z, W)

 private:
  const char* GetKind() const override { return "float"; }
  void Write(ValueBlock& target, const VfxDataModel& data) const override;
  float GetFloat(const VfxDataModel& data) const;

  // Where the number goes: None stands for the value itself, the others for a part of a vector.
  std::vector<UseSwizzle> swizzleOption;
  float value = 0;
  FloatOptions floatOption = FloatOptions::None;
  std::string attributeKey;
};

class ShaderColorSetter final : public ShaderValueSetter {
  const char* GetKind() const override { return "color"; }
  void Write(ValueBlock& target, const VfxDataModel& data) const override;

  Color value;
  bool UseDataColor = false;
  VfxColorDataKey dataKey{};
};

class ShaderVectorSetter final : public ShaderValueSetter {
  const char* GetKind() const override { return "vector"; }
  void Write(ValueBlock& target, const VfxDataModel&) const override { target.SetVector(property, value); }

  Numbers value{};
};
}  // namespace Corvid
