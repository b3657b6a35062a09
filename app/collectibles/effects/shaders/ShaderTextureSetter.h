// ShaderTextureSetter: gives a look a picture: the card's mask, the definition's sampler, or the face that a
// card in space wears. Where there is none, or it can't be fetched, its own `value` serves; without that the
// material keeps what it has.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/data/VfxDataPairs.h"
#include "app/collectibles/effects/shaders/BaseShaderSetter.h"
#include "engine/base/Latest.h"

namespace Corvid {
class ShaderTextureSetter final : public BaseShaderSetter {
 public:
  enum class TextureOptions { None = 0, RenderTexture = 100, DataMask = 200, DataImageSampler = 300 };
  BOOST_DESCRIBE_NESTED_ENUM(TextureOptions, None, RenderTexture, DataMask, DataImageSampler)

 private:
  std::set<SetterUpdateTypes> GetUpdateTypes() const override {
    return {SetterUpdateTypes::Block, SetterUpdateTypes::Material, SetterUpdateTypes::Texture};
  }
  Task<TaskResult> Apply(SetterData setterData, VfxGroupData groupData) override;
  bool SetterUpdate(const ShaderSetterData& setterData, const CollectibleVfxData& groupData) override;
  // What was fetched goes back to the cache with the last material that holds it.
  void Reset() override { fetching.Forget(); }

  Task<> FetchLater(SetterData setterData, std::string url, Latest::Run run);
  VfxImageData FindImage(const CollectibleVfxData& groupData) const;
  bool Write(const ShaderSetterData& setterData, const std::shared_ptr<Texture>& found) const;

  ShaderProperty property;
  std::shared_ptr<Texture> value;
  TextureOptions textureOption = TextureOptions::None;
  VfxImageDataKey dataKey{};

  Latest fetching;
};
}  // namespace Corvid
