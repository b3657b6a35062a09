/*
 * Reads the two placement ids at startup, then shows a video on request and celebrates what it has
 * earned. ShowCoinsVideo and ShowGemsVideo go through ShowPlacement, which checks that the
 * placement is ready and starts Watch without waiting for it. Watch awaits the result and, unless
 * the video failed or was skipped, goes on to ShowRedemptionCelebration. StartupAsync has to run
 * first and find the service enabled, since both ids are empty until then.
 */
#include "app/services/ads/RewardedAdService.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/config/GameConfig.h"
#include "app/core/log/AppLog.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/celebration/RedemptionCelebrationManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/services/ads/AdServices.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(RewardedAdOptions, FIELD(ProfileId, "profile_id"), FIELD(App, "app"), FIELD(AdType, "ad_type"),
       FIELD(Os, "os"))

std::optional<bool> RewardedAdService::IsEnabled() const {
  // The default makes this hold a value even when the setting is absent, so StartupAsync may
  // dereference it unchecked.
  return ConfigManager::Get(ConfigSection::Ads, "useBuiltinAds", false);
}

Task<bool> RewardedAdService::StartupAsync() {
  if (!*IsEnabled()) co_return false;
  coinPlacementId = ConfigManager::Get(ConfigSection::Ads, "coinPlacementId", "");
  gemPlacementId = ConfigManager::Get(ConfigSection::Ads, "gemPlacementId", "");
  AdServices::Instance()->BuiltIn->Initialize(ConfigManager::Get(ConfigSection::Ads, "adsGameId", ""), false);
  co_return true;
}

void RewardedAdService::ShowCoinsVideo() {
  // ShowPlacement returns once the video is begun, so the event counts videos started, whatever
  // their result.
  if (!ShowPlacement(coinPlacementId, AD_TYPE_COINS)) return;
  AppLog::Log("Show Coins Video");
  AnalyticsManager::TrackEvent(AnalyticsConstants::REWARDED_ADS_WATCH_EARN_COINS);
}

void RewardedAdService::ShowGemsVideo() {
  if (!ShowPlacement(gemPlacementId, AD_TYPE_GEMS)) return;
  AppLog::Log("Show Gems Video");
  AnalyticsManager::TrackEvent(AnalyticsConstants::REWARDED_ADS_WATCH_EARN_GEMS);
}

bool RewardedAdService::ShowPlacement(const std::string& placementId, const std::string& adType) {
  if (!AdServices::Instance()->BuiltIn->IsReady(placementId)) {
    ShowNoAdsAvailablePopup();
    return false;
  }
  Forget(Watch(placementId, {ProfileManager::GetCurrentId(), GameConfig::GetBundleStringLower(), adType}));
  return true;
}

Task<> RewardedAdService::Watch(std::string placementId, RewardedAdOptions options) {
  const AdShowResult result = co_await AdServices::Instance()->BuiltIn->Show(placementId, WriteJson(options));
  // The profile may have changed while the video ran. Its result is then neither tracked nor
  // celebrated, since the purse at hand is another's.
  if (options.ProfileId != ProfileManager::GetCurrentId()) co_return;
  AnalyticsManager::TrackEvent(AnalyticsConstants::REWARDED_ADS_SHOW,
                               {AnalyticsConstants::AD_TYPE, options.AdType, "placementId", placementId,
                                "show_result", std::string(EnumName(result))});
  if (result == AdShowResult::Failed) co_return AppLog::LogWarning("Ad loading failed.");
  if (result == AdShowResult::Skipped) co_return AppLog::Log("SKIPPED");
  co_await ShowRedemptionCelebration(placementId);
}

Task<> RewardedAdService::ShowRedemptionCelebration(std::string placementId) {
  const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
  // Copied before the refresh, because the same profile object is read again after it: 100 coins
  // here and 150 then make a gain of 50.
  const int coins = profile->GetCoins(), gems = profile->GetGems();
  if (!co_await ProfileManager::Instance()->RefreshCurrentProfile(true, false, true)) co_return;

  RedemptionCelebrationData gain;
  // Only the currency of the placement shown is compared. An id that matches neither leaves the
  // gain unset.
  if (placementId == coinPlacementId)
    gain.Coins = profile->GetCoins() - coins;
  else if (placementId == gemPlacementId)
    gain.Gems = profile->GetGems() - gems;
  if (!gain.HasCurrencyData()) co_return;
  if (const auto celebration = RedemptionCelebrationManager::Instance()) Forget(celebration->PlayAsync(gain));
  // Only one of the two amounts is set above, so the sum is that currency's gain.
  AnalyticsManager::CurrencyGiven(gain.Coins > 0 ? AD_TYPE_COINS : AD_TYPE_GEMS, gain.Coins + gain.Gems);
}
}  // namespace Corvid
