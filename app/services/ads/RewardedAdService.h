// RewardedAdService: videos of the device's own advertising service, whose reward reaches the servers without
// the app. What is celebrated is what the purse has gained. The setting useBuiltinAds switches it on.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
// Travels as the user's identifier when a video is shown, and tells the servers whom to reward.
struct RewardedAdOptions {
  std::string ProfileId, App, AdType, Os = "android";
};

class RewardedAdService final : public StartupSingleton<RewardedAdService>, public IStartupSystemAsync {
 public:
  static constexpr const char *AD_TYPE_COINS = "coins", *AD_TYPE_GEMS = "gems";

  std::optional<bool> IsEnabled() const override;
  Task<bool> StartupAsync() override;

  void ShowCoinsVideo();
  void ShowGemsVideo();
  // False when the placement isn't ready. The user is told so.
  bool ShowPlacement(const std::string& placementId, const std::string& adType);

 private:
  Task<> Watch(std::string placementId, RewardedAdOptions options);
  Task<> ShowRedemptionCelebration(std::string placementId);

  std::string coinPlacementId, gemPlacementId;
};
}  // namespace Corvid
