/*
 * Ties the mediation service to the app's scene. Enabling it names the user, attaches the
 * listeners and starts the service. A video then runs through three events: its opening clears the
 * state of the last one, and the reward and the close each call CelebrateIfDue, where whichever
 * comes second sets off the celebration. Both that step and the one after the celebration check
 * that the profile is still the same.
 */
#include "app/services/ads/MediationAdPlacements.h"

#include "app/account/UserChanged.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/celebration/RedemptionCelebrationManager.h"
#include "app/rewards/wheel/ArcadeManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/services/ServiceUser.h"
#include "app/store/StoreController.h"
#include "engine/device/Phone.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(MediationAdPlacements)

static IMediationService& GetMediation() {
  return *AdServices::Instance()->Mediation;
}

static void TrackAdShown(const RewardedPlacement& placement) {
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::MEDIATION_ADS_SHOW,
      {"reward_type", placement.RewardName, "reward_amount", std::to_string(placement.RewardAmount),
       "placementId", placement.PlacementName});
}

// Makes a new scene object at each call, so the caller must see to it that there is one.
Ref<IAdUnitsProvider> MediationAdPlacements::Instantiate() {
  return SceneObject::Make("MediationAdPlacements")->Add<MediationAdPlacements>();
}

// The listeners come before Init, so that an availability reported during it isn't missed.
void MediationAdPlacements::OnEnabled() {
  IMediationService& service = GetMediation();
  service.SetUserId(GetFanNameForServices());
  ListenWhileEnabled(service.ShowFailed, &MediationAdPlacements::OnShowFailed);
  ListenWhileEnabled(service.Opened, &MediationAdPlacements::OnOpened);
  ListenWhileEnabled(service.Rewarded, &MediationAdPlacements::OnRewarded);
  ListenWhileEnabled(service.Closed, &MediationAdPlacements::OnClosed);
  ListenWhileEnabled(service.AvailabilityChanged, &MediationAdPlacements::OnAvailabilityChanged);
  ListenWhileEnabled(Phone::PauseChanged, &MediationAdPlacements::OnPauseChanged);
  ListenWhileEnabled(GlobalEventDispatcher::Of<UserChanged>(), &MediationAdPlacements::OnUserChanged);
  RequestPlacements();
}

void MediationAdPlacements::RequestPlacements() {
  GetMediation().Init(ConfigManager::Get(ConfigSection::Mediation, "ApiKey", ""), {"rewardedvideo"});
}

void MediationAdPlacements::ShowVideoPlacement(const std::string& placementName) {
  GetMediation().ShowRewardedVideo(placementName);
}

void MediationAdPlacements::ShowOfferWallPlacement() {
  GetMediation().ShowOfferwall();
}

// ---- What happens outside

void MediationAdPlacements::OnUserChanged() {
  GetMediation().SetUserId(GetFanNameForServices());
}

void MediationAdPlacements::OnPauseChanged(bool isPaused) {
  GetMediation().OnApplicationPause(isPaused);
}

void MediationAdPlacements::OnShowFailed(const std::string& error) {
  AppLog::Log(error);
}

// A reward still held from an earlier video is dropped here, so that it can't be paired with this
// one's close.
void MediationAdPlacements::OnOpened() {
  viewer = ProfileManager::GetCurrentId();
  rewardPlacement.reset();
  videoFinished = false;
}

void MediationAdPlacements::OnRewarded(const RewardedPlacement& placement) {
  rewardPlacement = placement;
  CelebrateIfDue();
}

void MediationAdPlacements::OnClosed() {
  videoFinished = true;
  CelebrateIfDue();
}

// ---- The reward

void MediationAdPlacements::CelebrateIfDue() {
  // With the reward first, OnRewarded stops here because the video isn't finished, and OnClosed
  // goes on. With the close first, it stops for want of a reward, and OnRewarded goes on.
  if (!videoFinished || !rewardPlacement || viewer != ProfileManager::GetCurrentId()) return;
  // Taken out of the field, so a second close finds nothing to celebrate.
  const RewardedPlacement placement = *std::exchange(rewardPlacement, std::nullopt);
  // Any reward but arcade energy is celebrated as coins, whatever its name.
  if (placement.RewardName != REWARD_TYPE_ARCADE_ENERGY) return Forget(ShowRedemptionCelebration(placement));
  if (const auto arcade = ArcadeManager::Instance()) arcade->arcadeEnergyAcquired.Raise();
  TrackAdShown(placement);
}

// Takes the placement by value: the caller's copy is gone while this still waits for the
// celebration.
Task<> MediationAdPlacements::ShowRedemptionCelebration(RewardedPlacement placement) {
  const std::string earner = ProfileManager::GetCurrentId();
  const Ref<RedemptionCelebrationManager> celebration = RedemptionCelebrationManager::Instance();
  // Without a celebration manager there is nothing to wait for, and the user counts as back.
  const bool isBack =
      !celebration || co_await celebration->PlayAsync({.Coins = placement.RewardAmount}).Or(false);
  // The user may have changed during the celebration. The refresh, the menu and the events would
  // then go to the wrong profile.
  if (earner != ProfileManager::GetCurrentId()) co_return;

  // Not waited for, so the menu may open before the refresh has ended.
  Forget(ProfileManager::Instance()->RefreshCurrentProfile(true, false, true));
  if (isBack && FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_NEW_ADS))
    StoreController::ShowFreeCoinsMenu();
  TrackAdShown(placement);
  if (placement.RewardAmount > 0)
    AnalyticsManager::CurrencyGiven(AnalyticsConstants::Currency::COINS, placement.RewardAmount);
}
}  // namespace Corvid
