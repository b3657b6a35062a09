// RewardSpotlightData: an entry of the free rewards on the home screen.
#pragma once
#include "app/home/sections/IRewardSpotlightData.h"
#include "app/home/sections/spotlight/FeatureSpotlightData.h"
#include "app/rewards/free/TimedClaimable.h"

namespace Corvid {
struct RewardSpotlightData : FeatureSpotlightData {
  enum class Type { MysteryBox, TimedClaimable };

  explicit RewardSpotlightData(Type type) : RewardType(type) {}

  Type RewardType;
  Handler<void()> OnClaim, OnView;
};

// Whether the mystery box can be claimed goes by the device's clock.
class MysteryBoxRewardSpotlightData : public RewardSpotlightData, public IRewardSpotlightData {
 public:
  explicit MysteryBoxRewardSpotlightData(DateTime nextClaimableTime)
      : RewardSpotlightData(Type::MysteryBox), NextClaimableTime(nextClaimableTime) {}

  DateTime NextClaimableTime;

  std::string GetSpotlightTitle() const override;
  bool GetSpotlightIsClaimable() const override;
  DateTime GetSpotlightClaimableTime() const override { return NextClaimableTime; }
};

struct TimedClaimableRewardSpotlightData : RewardSpotlightData {
  explicit TimedClaimableRewardSpotlightData(Task<std::optional<TimedClaimable>> data)
      : RewardSpotlightData(Type::TimedClaimable), Data(std::move(data)) {}

  Task<std::optional<TimedClaimable>> Data;  // none when there is no such reward
};
}  // namespace Corvid
