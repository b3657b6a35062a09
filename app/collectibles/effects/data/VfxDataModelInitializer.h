// VfxDataModelInitializer: the effects that a timeline wants on a card, as content writes them.
//
//   "vfxData": { "channels": [0], "pairingKeys": "mesh", "templateIds": ["sheen", "sparkles"] }
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/data/VfxDataPairs.h"

namespace Corvid {
class VfxDataModel;

template <class T>
struct VfxAttributePair {
  std::string Key;
  T Value{};
};
using VfxBoolAttributePair = VfxAttributePair<bool>;
using VfxFloatAttributePair = VfxAttributePair<float>;

struct VfxDataModelInitializer {
  std::vector<int> Channels;
  std::vector<std::string> PairingKeys, TemplateIds;
  float Intensity = 0.7f;
  std::vector<VfxDataTexture2DPair> Masks, ImageSamplers;
  std::vector<VfxDataColorPair> Colors;
  std::vector<VfxBoolAttributePair> BoolAttributePairs;
  std::vector<VfxFloatAttributePair> FloatAttributePairs;

  std::shared_ptr<const VfxDataModel> GetModel(int channel, const std::string& templateId) const;

  // A new pair takes the place of one with the same key.
  void AddColorPair(const VfxDataColorPair& pair);
  void AddMaskPair(const VfxDataTexture2DPair& pair);
  void AddImageSamplerPair(const VfxDataTexture2DPair& pair);
};
}  // namespace Corvid
