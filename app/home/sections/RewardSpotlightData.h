// RewardSpotlightData: an entry of the free rewards on the home screen.
#pragma once
#include "app/home/sections/IRewardSpotlightData.h"
#include "app/home/sections/spotlight/FeatureSpotlightData.h"
#include "app/rewards/free/TimedClaimable.h"

namespace Corvid {
struct RewardSpotlightData : FeatureSpotlightData {
  enum class Type { MysteryBox, TimedClaimable };

  explicit RewardSpotlightData(Type type) : RewardType(type) {}

  virtual const IRewardSpotlightData* GetReward() const = 0;  // null until it has come

  Type RewardType;
  Handler<void()> OnClaim, OnView;
};

// Whether the mystery box can be claimed goes by the device's clock.
class MysteryBoxRewardSpotlightData : public RewardSpotlightData, public IRewardSpotlightData {
 public:
  explicit MysteryBoxRewardSpotlightData(DateTime nextClaimableTime)
      : RewardSpotlightData(Type::MysteryBox), NextClaimableTime(nextClaimableTime) {}

  DateTime NextClaimableTime;

  const IRewardSpotlightData* GetReward() const override { return this; }
  std::string GetSpotlightTitle() const override;
  bool GetSpotlightIsClaimable() const override;
  DateTime GetSpotlightClaimableTime() const override { return NextClaimableTime; }
};

struct TimedClaimableRewardSpotlightData : RewardSpotlightData {
  explicit TimedClaimableRewardSpotlightData(std::optional<TimedClaimable> data)
      : RewardSpotlightData(Type::TimedClaimable), Data(std::move(data)) {}

  const IRewardSpotlightData* GetReward() const override { return Data ? &*Data : nullptr; }

  std::optional<TimedClaimable> Data;
};
}  // namespace Corvid
