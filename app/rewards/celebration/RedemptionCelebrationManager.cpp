#include "app/rewards/celebration/RedemptionCelebrationManager.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/rewards/RedemptionEvents.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(RedemptionCelebrationManager)

Task<bool> RedemptionCelebrationManager::PlayAsync(RedemptionCelebrationData data) {
  const auto played = std::make_shared<const RedemptionCelebrationData>(std::move(data));
  GlobalEventDispatcher::Dispatch(RedemptionCelebrationStartedEvent{played});
  GlobalEventDispatcher::Dispatch(RedemptionCelebrationCompletedEvent{played});
  co_return true;
}
}  // namespace Corvid
