/*
 * Shows a video at the placement that the Ads settings name for coins or gems. Both ways go
 * through ShowPlacement, which asks the service whether it is ready, then hands it the identifier
 * as JSON or tells the user that there is none. Use has to supply the service first; until then
 * each request ends in the popup.
 */
#include "app/services/RewardedAdService.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/config/GameConfig.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
// ShowPlacement fills this by position, so the order of the first three members matters. Os isn't
// given there and keeps its default.
struct RewardedAdOptions {
  std::string ProfileId, App, AdType, Os = "android";
};

RECORD(RewardedAdOptions, FIELD(ProfileId, "profile_id"), FIELD(App, "app"), FIELD(AdType, "ad_type"),
       FIELD(Os, "os"))

static void ShowNoAdsAvailablePopup() {
  PopupManager::Instance()->ShowConfigurablePopup(PopupWindowData::GetConfirm(
      TermLookup::Get("Store/NO_VIDEOS_TITLE"), TermLookup::Get("Store/NO_VIDEOS_MESSAGE")));
}

std::optional<bool> RewardedAdService::IsEnabled() const {
  return ConfigManager::Get(ConfigSection::Ads, "useBuiltinAds", false);
}

// The event counts a video handed to the service, not one watched to its end: Show reports nothing
// back.
void RewardedAdService::ShowCoinsVideo() {
  if (ShowPlacement(ConfigManager::Get(ConfigSection::Ads, "coinPlacementId", ""), "coins"))
    AnalyticsManager::TrackEvent("rewarded_ads.watch.earn_coins");
}

void RewardedAdService::ShowGemsVideo() {
  if (ShowPlacement(ConfigManager::Get(ConfigSection::Ads, "gemPlacementId", ""), "gems"))
    AnalyticsManager::TrackEvent("rewarded_ads.watch.earn_gems");
}

bool RewardedAdService::ShowPlacement(const std::string& placementId, const std::string& adType) {
  // An id missing from the settings arrives here as an empty string and is put to the service like
  // any other.
  if (!ads || !ads->IsReady(placementId)) {
    ShowNoAdsAvailablePopup();
    return false;
  }
  const RewardedAdOptions options{ProfileManager::GetCurrentId(), GameConfig::GetBundleStringLower(), adType};
  ads->Show(placementId, WriteJson(options));
  return true;
}
}  // namespace Corvid
