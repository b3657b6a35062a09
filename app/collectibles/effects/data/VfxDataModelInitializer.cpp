/*
 * Collects the pairs for generated effects and turns them into models. The Add methods change the
 * lists in place, and GetModel then copies what they hold into a new definition and a new overlay
 * model. A pair added later therefore shows only in models made after it, not in those already
 * handed out. GetModel reads neither Channels nor TemplateIds, so the caller picks the channel and
 * the template for each call.
 */
#include "app/collectibles/effects/data/VfxDataModelInitializer.h"

#include "app/collectibles/effects/data/VfxDataModel.h"
#include "engine/base/records/FieldList.h"
#include "engine/draw/pictures/Texture.h"

namespace Corvid {

RECORD(VfxDataColorPair, FIELD(Key), FIELD(Color))
RECORD(VfxDataTexture2DPair, FIELD(Key), FIELD(Texture))
RECORD(VfxBoolAttributePair, FIELD(Key, "key"), FIELD(Value, "value"))
RECORD(VfxFloatAttributePair, FIELD(Key, "key"), FIELD(Value, "value"))
RECORD(VfxDataModelInitializer, FIELD(Channels, "channels"), FIELD(PairingKeys, "pairingKeys"),
       FIELD(TemplateIds, "templateIds"), FIELD(Intensity, "intensity"), FIELD(Masks, "masks"),
       FIELD(Colors, "colors"), FIELD(ImageSamplers, "imageSamplers"),
       FIELD(BoolAttributePairs, "boolAttributePairs"), FIELD(FloatAttributePairs, "floatAttributePairs"))

template <class Pair>
static void PutPair(std::vector<Pair>& pairs, const Pair& pair) {
  // The definition and the model keep the first pair of a key, so a pair merely appended behind an
  // old one would have no effect. Overwriting the first match makes the new pair the one that
  // counts, even if the list holds the key twice.
  const auto known = std::ranges::find(pairs, pair.Key, &Pair::Key);
  if (known == pairs.end())
    pairs.push_back(pair);
  else
    *known = pair;
}

std::shared_ptr<const VfxDataModel> VfxDataModelInitializer::GetModel(int channel,
                                                                      const std::string& templateId) const {
  ConvertUtility::Values attributes;
  // try_emplace keeps what is there, so bools win over floats: with the bool "glow" = true and the
  // float "glow" = 0.5, true stays.
  for (const VfxBoolAttributePair& pair : BoolAttributePairs) attributes.try_emplace(pair.Key, pair.Value);
  for (const VfxFloatAttributePair& pair : FloatAttributePairs) attributes.try_emplace(pair.Key, pair.Value);
  const auto definition = std::make_shared<CollectibleVfxDefinitionModel>(
      templateId, Intensity, Colors, ImageSamplers, std::move(attributes));
  return std::make_shared<VfxDataModel>(channel, definition, Masks);
}

void VfxDataModelInitializer::AddColorPair(const VfxDataColorPair& pair) {
  PutPair(Colors, pair);
}

void VfxDataModelInitializer::AddMaskPair(const VfxDataTexture2DPair& pair) {
  PutPair(Masks, pair);
}

void VfxDataModelInitializer::AddImageSamplerPair(const VfxDataTexture2DPair& pair) {
  PutPair(ImageSamplers, pair);
}
}  // namespace Corvid
