// FreeRewardsSample: the mystery box and the coins of the moment, to claim and to look into.
#pragma once
#include "app/rewards/free/TimedClaimable.h"
#include "app/ui/utilities/Countdown.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ClaimItemView;

class FreeRewardsSample final : public Component {
 public:
  void ViewBox() { Forget(OpenBoxDetails()); }

  void OnStarted() override;

 private:
  Task<> Refresh();
  static void ShowReward(const Ref<ClaimItemView>& view, Countdown& countdown,
                         const IRewardSpotlightData& reward);
  Task<> ClaimBox();
  Task<> ClaimCoins();
  Task<> OpenBoxDetails();

  Ref<ClaimItemView> boxView, coinsView;

  std::optional<TimedClaimable> coins;
  Countdown untilBox{this, Countdown::By::DeviceClock}, untilCoins{this, Countdown::By::DeviceClock};
};
}  // namespace Corvid
