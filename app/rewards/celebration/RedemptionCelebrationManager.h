// RedemptionCelebrationManager: plays the celebration of a reward, over all screens and under the popups.
//
//   const bool isBack = co_await RedemptionCelebrationManager::Instance()->PlayAsync({.Coins = 50});
//
// The flow template of the theme has one action for each kind of reward, and that plays a step for each
// record of its kind (see steps/). There is no manager where the setting HasRedemption is off.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/celebration/RedemptionCelebrationData.h"
#include "engine/scene/Component.h"

namespace Corvid {
class RedemptionCelebrationManager final : public SceneSingleton<RedemptionCelebrationManager> {
 public:
  static constexpr const char* CONTAINER_NONE = "none";  // of cards that came in no pack

  // After those asked for before. False when the user has left it for another screen.
  Task<bool> PlayAsync(RedemptionCelebrationData data);
};
}  // namespace Corvid
