/*
 * Answers whether the reward includes customization unlocks or set progress to celebrate, and
 * writes its coins, gems and containers to the log.
 */
#include "app/rewards/celebration/RedemptionCelebrationData.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/log/AppLog.h"
#include "app/rewards/RedemptionResponse.h"
#include "app/rewards/SetProgressTracker.h"
#include "app/rewards/celebration/ContainerRedemptionSequenceData.h"

namespace Corvid {

bool RedemptionCelebrationData::HasCustomizationData() const {
  return RedemptionResponseData::ValidateCustomizationUnlocks(CustomizationUnlocks);
}

// A tracker decides alone: if it has no output the answer is false, even where SetProgress has
// variants. Without one, SetProgress must be non-null and have at least one variant.
bool RedemptionCelebrationData::HasSetProgress() const {
  return SetTracker ? SetTracker->HasOutputData() : SetProgress && !SetProgress->VariantData.empty();
}

void RedemptionCelebrationData::Print() const {
  std::string text = "--- RedemptionCelebrationData ---\n";
  if (Coins > 0) text += Format("Coins: {0}\n", Coins);
  if (Gems > 0) text += Format("Gems: {0}\n", Gems);
  for (const auto& container : CollectibleContainers) {
    text +=
        Format("Container: texture [{0}], material [{1}]\n", container->TextureKey, container->MaterialKey);
    for (const auto& card : container->Collectibles) text += "  " + card->ToString() + "\n";
  }
  AppLog::LogWarning(text);
}
}  // namespace Corvid
