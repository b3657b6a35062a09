/*
 * Builds read-only descriptions of effects from two sources: server DTOs, whose pictures are kept
 * as addresses, and lists of key pairs, whose pictures are textures already in hand. A
 * VfxDataModel holds its definition through a shared pointer to const and passes questions about
 * colour, sampler and attributes on to it, while the mask is its own. The DTO constructor looks
 * the definition up once, so VfxManager must know the id before the model is built. Lookups answer
 * with a copy or nullopt, which leaves the fallback to the caller.
 */
#include "app/collectibles/effects/data/VfxDataModel.h"

#include "app/collectibles/effects/VfxManager.h"
#include "app/core/config/URLs.h"
#include "app/core/log/AppLog.h"
#include "app/ui/utilities/ColorUtil.h"
#include "engine/base/text/Format.h"

namespace Corvid {
// The type_identity_t keeps the value out of template deduction, so Value comes from the map alone
// and callers can pass a braced {.Texture = ...}.
template <class Key, class Value>
static void AddOnce(std::map<Key, Value>& map, Key key, std::type_identity_t<Value> value) {
  // An existing entry is left alone: red and then blue for Primary leaves red, and the second is
  // only logged.
  if (!map.emplace(key, std::move(value)).second) AppLog::LogWarning(Format("Key already exists! {0}", key));
}

template <class Key, class Value>
static std::optional<Value> ValueAt(const std::map<Key, Value>& map, Key key) {
  const auto found = map.find(key);
  return found == map.end() ? std::nullopt : std::optional(found->second);
}

CollectibleVfxDefinitionModel::CollectibleVfxDefinitionModel(const CollectibleVfxDefinitionDTO& dto)
    : templateId(dto.Template), intensity(dto.Intensity) {
  // Empty text adds no entry, so TryGetColor answers nullopt and a setter can use its own value
  // instead of a default colour.
  if (!dto.Color.Primary.empty())
    colors[VfxColorDataKey::Primary] = ColorUtil::TryParseHtmlStringHDR(dto.Color.Primary);
  if (!dto.ImageSampler.Primary.empty())
    imageSamplers[VfxImageDataKey::Primary].Url =
        URLs::GetVfxDefinitionImageSamplerUrl(dto.ImageSampler.Primary);
}

// In the body, templateId and attributeValues name the parameters, which have been moved from by
// then; the members need this-> there.
CollectibleVfxDefinitionModel::CollectibleVfxDefinitionModel(
    std::string templateId, float intensity, const std::vector<VfxDataColorPair>& colorPairs,
    const std::vector<VfxDataTexture2DPair>& samplerPairs, ConvertUtility::Values attributeValues)
    : templateId(std::move(templateId)), intensity(intensity), attributeValues(std::move(attributeValues)) {
  for (const VfxDataColorPair& pair : colorPairs) AddOnce(colors, pair.Key, pair.Color);
  for (const VfxDataTexture2DPair& pair : samplerPairs)
    AddOnce(imageSamplers, pair.Key, {.Texture = pair.Texture});
}

std::optional<Color> CollectibleVfxDefinitionModel::TryGetColor(VfxColorDataKey key) const {
  return ValueAt(colors, key);
}

std::optional<VfxImageData> CollectibleVfxDefinitionModel::TryGetImageSampler(VfxImageDataKey key) const {
  return ValueAt(imageSamplers, key);
}

VfxDataModel::VfxDataModel(int channel, const VfxChannelDTO::VfxDataDTO& dto)
    : channel(channel),
      renderLayer(VfxRenderLayer::Main),
      vfxDefinition(VfxManager::Instance()->TryGetDefinition(dto.Id)) {
  // An unknown id is logged and the model stays usable: the getters test the null definition, and
  // the mask below is still taken over.
  if (!vfxDefinition)
    AppLog::LogError("VfxDataModel.VfxDataModel() Failed to find vfx definition! This vfx id=" + dto.Id +
                     " will not show properly.");
  if (!dto.Mask.Primary.empty())
    masks[VfxImageDataKey::Primary].Url = URLs::GetCollectibleVfxMaskUrl(dto.Mask.Primary);
}

VfxDataModel::VfxDataModel(int channel, std::shared_ptr<const CollectibleVfxDefinitionModel> definition,
                           const std::vector<VfxDataTexture2DPair>& maskPairs)
    : channel(channel), renderLayer(VfxRenderLayer::Overlay), vfxDefinition(std::move(definition)) {
  for (const VfxDataTexture2DPair& pair : maskPairs) AddOnce(masks, pair.Key, {.Texture = pair.Texture});
}

std::optional<VfxImageData> VfxDataModel::TryGetMask(VfxImageDataKey key) const {
  return ValueAt(masks, key);
}
}  // namespace Corvid
