// Shader settings: what they remember, and how they blend.
#include <gtest/gtest.h>

#include "app/shelf/cards/ShaderSetting.h"

namespace Corvid {
namespace {
// Writes two values through one setting and then has it restore, which shows which earlier value
// it kept: for a colour the one before the first write, for a number the one before the last. The
// blend is tested apart from this.
template <class T>
void WriteTwiceAndRestore(Material& material, T first, T second) {
  ShaderSettingValue<T> setting;
  setting.PropertyName = "_Value";
  setting.InitializeSetting(false, true);
  for (const T& value : {first, second}) {
    setting.Value = value;
    setting.SetValue(material);
  }
  setting.InitializeSetting(true, false);
  setting.SetValue(material);
}

TEST(ShaderSettingTest, AColourComesBackAsItFirstWasANumberAsItLastWasAndABlendGoesBeyondItsEnd) {
  Material material;
  material.SetColor("_Value", BLACK);
  WriteTwiceAndRestore(material, WHITE, CLEAR);
  EXPECT_EQ(material.GetColor("_Value"), BLACK);
  WriteTwiceAndRestore(material, 1.f, 2.f);
  EXPECT_EQ(material.GetNumber("_Value"), 1);

  FloatAdjustableShaderSetting blend;
  blend.PropertyName = "_Value";
  blend.End = 10;
  blend.SetValue(material, 1.5);
  // An amount of 1.5 with an end of 10 gives 15, so the amount is not held to 1.
  EXPECT_EQ(material.GetNumber("_Value"), 15);
}
}  // namespace
}  // namespace Corvid
