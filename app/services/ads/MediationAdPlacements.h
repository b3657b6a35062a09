// MediationAdPlacements: shows the mediation service's videos, and celebrates once for each that has both
// paid and closed.
#pragma once
#include "app/services/ads/AdServices.h"
#include "app/services/ads/AdUnitsProvider.h"
#include "engine/scene/Component.h"

namespace Corvid {
class MediationAdPlacements final : public Component, public IAdUnitsProvider {
 public:
  static constexpr const char *REWARD_TYPE_COINS = "Coins", *REWARD_TYPE_ARCADE_ENERGY = "arcade_energy";

  static Ref<IAdUnitsProvider> Instantiate();

  bool IsRewardedVideoAvailable() const override { return isRewardedVideoAvailable; }
  void ShowVideoPlacement(const std::string& placementName) override;
  void ShowOfferWallPlacement() override;
  void RequestPlacements() override;

  void OnEnabled() override;

 private:
  void OnUserChanged();
  void OnPauseChanged(bool isPaused);
  void OnAvailabilityChanged(bool isAvailable) { isRewardedVideoAvailable = isAvailable; }
  void OnShowFailed(const std::string& error);
  void OnOpened();
  void OnRewarded(const RewardedPlacement& placement);
  void OnClosed();

  void CelebrateIfDue();
  Task<> ShowRedemptionCelebration(RewardedPlacement placement);

  std::string viewer;                                // the profile that has opened the video
  std::optional<RewardedPlacement> rewardPlacement;  // earned, and not celebrated yet
  bool videoFinished = false;
  bool isRewardedVideoAvailable = false;
};
}  // namespace Corvid
