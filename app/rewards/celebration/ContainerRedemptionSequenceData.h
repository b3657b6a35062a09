// ContainerRedemptionSequenceData: the cards that came out of one pack, or those granted without any.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/celebration/RedemptionCelebrationStepData.h"

namespace Corvid {
class CollectibleModel;
class LayeredScene;
class NewCollectibleTracker;

enum class ContainerProperty { TextureKey, MaterialKey, Collectibles = 100, Collectibles_Count };
BOOST_DESCRIBE_ENUM(ContainerProperty, TextureKey, MaterialKey, Collectibles, Collectibles_Count)

class ContainerRedemptionSequenceData final : public RedemptionCelebrationStepData,
                                              public IPropertyFieldModel<ContainerProperty> {
 public:
  using Property = ContainerProperty;

  std::vector<std::shared_ptr<CollectibleModel>> Collectibles;  // as granted, an entry for each copy
  std::string TextureKey, MaterialKey;                          // the keys of the pack's looks
  // The celebration sets these.
  std::shared_ptr<Corvid::NewCollectibleTracker> NewCollectibleTracker;
  Ref<Corvid::LayeredScene> LayeredScene;

  ContainerRedemptionSequenceData(std::vector<std::shared_ptr<CollectibleModel>> collectibles,
                                  std::string containerKey, std::string textureKey = {},
                                  std::string materialKey = {});
  ContainerRedemptionSequenceData(std::shared_ptr<CollectibleModel> collectible, std::string containerKey,
                                  std::string textureKey = {}, std::string materialKey = {});

  PropertyValue GetProperyFieldValue(Property key) const override;
};
}  // namespace Corvid
