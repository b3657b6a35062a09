/*
 * Keeps the cards of one container with its texture and material keys, and answers lookups by
 * property key, so that a reader can bind to values without knowing the fields. Both constructors
 * end in the one that takes a vector.
 */
#include "app/rewards/celebration/ContainerRedemptionSequenceData.h"

#include "app/core/config/URLs.h"

namespace Corvid {

ContainerRedemptionSequenceData::ContainerRedemptionSequenceData(
    std::vector<std::shared_ptr<CollectibleModel>> collectibles, std::string containerKey,
    std::string textureKey, std::string materialKey)
    : RedemptionCelebrationStepData(std::move(containerKey)),
      Collectibles(std::move(collectibles)),
      TextureKey(std::move(textureKey)),
      MaterialKey(std::move(materialKey)) {}

// A single card becomes a vector of one, so Collectibles_Count answers 1 for it.
ContainerRedemptionSequenceData::ContainerRedemptionSequenceData(
    std::shared_ptr<CollectibleModel> collectible, std::string containerKey, std::string textureKey,
    std::string materialKey)
    : ContainerRedemptionSequenceData(std::vector{std::move(collectible)}, std::move(containerKey),
                                      std::move(textureKey), std::move(materialKey)) {}

PropertyValue ContainerRedemptionSequenceData::GetProperyFieldValue(Property key) const {
  // clang-format off
  switch (key) {
    // An empty texture key answers an empty value instead of an image built from no key.
    case Property::TextureKey: return TextureKey.empty() ? PropertyValue() : URLs::GetOpeningCelebrationImage(TextureKey);
    case Property::MaterialKey: return MaterialKey;
    case Property::Collectibles: return Collectibles;
    case Property::Collectibles_Count: return int(Collectibles.size());
  }
  // clang-format on
  return {};
}
}  // namespace Corvid
