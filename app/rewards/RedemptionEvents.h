// What the app hears when a reward is granted, and when its celebration begins and ends.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class CollectibleModel;
struct RedemptionCelebrationData;

struct RedemptionAcquiredEvent {
  std::vector<std::shared_ptr<CollectibleModel>> Collectibles;
};

struct RedemptionCelebrationStartedEvent {
  std::shared_ptr<const RedemptionCelebrationData> Data;
};
struct RedemptionCelebrationCompletedEvent {
  std::shared_ptr<const RedemptionCelebrationData> Data;
};
}  // namespace Corvid
