// The shader setters that choose a look's variant, or how it blends. They write only when their `value`, or
// the named attribute of the effect's definition, is true. Ready for card effects that switch a look's
// variant.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/shaders/BaseShaderSetter.h"

namespace Corvid {
class ShaderKeywordSetter : public BaseShaderSetter {
 public:
  enum class BoolOptions { None = 0, DataBoolAttribute = 100 };
  BOOST_DESCRIBE_NESTED_ENUM(BoolOptions, None, DataBoolAttribute)

 private:
  std::set<SetterUpdateTypes> GetUpdateTypes() const final { return {SetterUpdateTypes::Material}; }
  Task<TaskResult> Apply(SetterData setterData, VfxGroupData groupData) final;
  bool GetBool(const VfxDataModel& data) const;

  virtual void Write(Material& material) const = 0;

  bool value = false;
  BoolOptions boolOption = BoolOptions::None;
  std::string attributeKey;
};

class ShaderDefineSetter final : public ShaderKeywordSetter {
  void Write(Material& material) const override;

  std::vector<std::string> EnableKeywords, DisableKeywords;  // a keyword in both ends enabled
};

class ShaderBlendModeSetter final : public ShaderKeywordSetter {
 public:
  enum class BlendMode { Ignore = 0, Transparency = 100, Add = 200, Multiply = 300, Multiply2X = 400 };
  BOOST_DESCRIBE_NESTED_ENUM(BlendMode, Ignore, Transparency, Add, Multiply, Multiply2X)

 private:
  void Write(Material& material) const override;

  BlendMode blendMode = BlendMode::Ignore;
};
}  // namespace Corvid
