// What the app hears when a reward is granted, and when its celebration begins and ends.
#pragma once
#include "app/Corvid.h"
#include "app/profile/customization/CustomizationData.h"

namespace Corvid {
class CollectibleModel;
struct RedemptionCelebrationData;
class TrophyModel;

// Raised after the celebration, however that ended.
struct RedemptionAcquiredEvent {
  std::vector<std::shared_ptr<CollectibleModel>> Collectibles;  // an entry for each copy
  int Coins = 0, Gems = 0;
  CustomizationIds CustomizationUnlocks;
  std::optional<Corvid::CustomizationData> CustomizationData;  // the user's customization after the grant
  std::vector<std::shared_ptr<TrophyModel>> TrophyModels;
};

struct RedemptionCelebrationStartedEvent {
  std::shared_ptr<const RedemptionCelebrationData> Data;
};
struct RedemptionCelebrationCompletedEvent {
  std::shared_ptr<const RedemptionCelebrationData> Data;
};
}  // namespace Corvid
