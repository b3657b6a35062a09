// CollectibleVfxDefinitionModel: what an effect is: its template, and the colours, pictures and values for
// that. VfxDataModel: one such effect on one channel of a card, with the card's mask.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/collectibles/effects/VfxRecords.h"
#include "app/collectibles/effects/data/VfxDataPairs.h"
#include "app/core/utilities/ConvertUtility.h"

namespace Corvid {
class CollectibleVfxDefinitionModel {
 public:
  explicit CollectibleVfxDefinitionModel(const CollectibleVfxDefinitionDTO& dto);
  // Of two pairs with the same key the first counts.
  CollectibleVfxDefinitionModel(std::string templateId, float intensity,
                                const std::vector<VfxDataColorPair>& colors,
                                const std::vector<VfxDataTexture2DPair>& imageSamplers,
                                ConvertUtility::Values attributeValues);

  const std::string& GetTemplate() const { return templateId; }
  float GetIntensity() const { return intensity; }
  std::optional<Color> TryGetColor(VfxColorDataKey key) const;
  std::optional<VfxImageData> TryGetImageSampler(VfxImageDataKey key) const;
  // Definitions from the server have no such values.
  template <class T>
  std::optional<T> TryGetAttributeValue(const std::string& key) const {
    return ConvertUtility::TryConvertValue<T>(attributeValues, key);
  }

 private:
  std::string templateId;
  float intensity;
  std::map<VfxColorDataKey, Color> colors;
  std::map<VfxImageDataKey, VfxImageData> imageSamplers;
  ConvertUtility::Values attributeValues;
};

// Effects that a timeline generates lie over the card's own.
enum class VfxRenderLayer { Main = 1, Overlay = 2 };

// An effect whose definition isn't known has no template, an intensity of 1, and nothing else.
class VfxDataModel {
 public:
  VfxDataModel(int channel, const VfxChannelDTO::VfxDataDTO& dto);
  VfxDataModel(int channel, std::shared_ptr<const CollectibleVfxDefinitionModel> definition,
               const std::vector<VfxDataTexture2DPair>& masks);

  int GetChannel() const { return channel; }
  VfxRenderLayer GetRenderLayer() const { return renderLayer; }
  std::string GetTemplate() const { return vfxDefinition ? vfxDefinition->GetTemplate() : ""; }
  float GetIntensity() const { return vfxDefinition ? vfxDefinition->GetIntensity() : 1; }

  std::optional<VfxImageData> TryGetMask(VfxImageDataKey key) const;
  std::optional<Color> TryGetColor(VfxColorDataKey key) const {
    return vfxDefinition ? vfxDefinition->TryGetColor(key) : std::nullopt;
  }
  std::optional<VfxImageData> TryGetImageSampler(VfxImageDataKey key) const {
    return vfxDefinition ? vfxDefinition->TryGetImageSampler(key) : std::nullopt;
  }
  template <class T>
  std::optional<T> TryGetAttributeValue(const std::string& key) const {
    return vfxDefinition ? vfxDefinition->TryGetAttributeValue<T>(key) : std::nullopt;
  }

 private:
  int channel;
  VfxRenderLayer renderLayer;
  std::shared_ptr<const CollectibleVfxDefinitionModel> vfxDefinition;
  std::map<VfxImageDataKey, VfxImageData> masks;
};
}  // namespace Corvid
