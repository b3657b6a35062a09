// ShaderSetting: a record that writes one value into a material, or a colour or picture into a graphic. The
// fixed kinds can remember what was there, to write it back later; the adjustable ones blend between two.
// Ready for card effects that write several values of a look at once.
//
//   setting.InitializeSetting(false, true);  setting.SetValue(material);   // remembers, and writes its own
//   setting.InitializeSetting(true, false);  setting.SetValue(material);   // as it was
#pragma once
#include "app/Corvid.h"
#include "engine/draw/Material.h"
#include "engine/motion/Ease.h"

namespace Engine {
class Visual;
}

namespace Corvid {
class ShaderSetting {
 public:
  std::string PropertyName;

  virtual ~ShaderSetting() = default;
  void InitializeSetting(bool useOriginalValue, bool cacheOriginalValueOnSet) {
    useOriginal = useOriginalValue;
    cacheOriginal = cacheOriginalValueOnSet;
  }
  virtual void SetValue(Material& material, double blend = 0) = 0;
  // Graphics take only colours, and a Picture also takes textures.
  virtual void SetValue(Visual& /*graphic*/, double /*blend*/ = 0) {}

 protected:
  bool useOriginal = false, cacheOriginal = false;
};

// A setting for a number or vector remembers what was there before each write, one for a colour or texture
// only what was there before the first.
template <class T>
class ShaderSettingValue final : public ShaderSetting {
 public:
  T Value{};

  void SetValue(Material& material, double blend = 0) override;
  void SetValue(Visual& graphic, double blend = 0) override;

 private:
  // Answers what is to be written in place of the present value, and remembers
  // that one if it is wanted later.
  T Exchange(const T& present);

  T lastOriginalValue{};
  bool lastOriginalValueSet = false;
};
using FloatShaderSetting = ShaderSettingValue<float>;
using IntShaderSetting = ShaderSettingValue<int>;
using VectorShaderSetting = ShaderSettingValue<Numbers>;
using ColorShaderSetting = ShaderSettingValue<Color>;
using TextureShaderSetting = ShaderSettingValue<std::shared_ptr<Texture>>;

// Blends from Start to End. A blend below 0 or above 1 goes on beyond them.
template <class T>
class ShaderSettingAdjustableValue final : public ShaderSetting {
 public:
  T Start{}, End{};
  Ease::Type Easing = Ease::Type::Linear;

  void SetValue(Material& material, double blend = 0) override;
  void SetValue(Visual& graphic, double blend = 0) override;

 private:
  T At(double blend) const;
};
using FloatAdjustableShaderSetting = ShaderSettingAdjustableValue<float>;
using VectorAdjustableShaderSetting = ShaderSettingAdjustableValue<Numbers>;
using ColorAdjustableShaderSetting = ShaderSettingAdjustableValue<Color>;
}  // namespace Corvid
