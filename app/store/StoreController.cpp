#include "app/store/StoreController.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/core/text/TermLookup.h"
#include "app/store/StoreService.h"
#include "app/ui/popups/PopupManager.h"

namespace Corvid {
void StoreController::ShowFreeCoinsMenu() {
  const FeatureState newAds =
      FeatureStateSettings::GetFeatureState(FeatureStateSettings::FEATURE_KEY_NEW_ADS, FeatureState::On);
  if (newAds == FeatureState::On)
    ShowNewFreeCurrencyPopup();
  else
    ShowOldFreeCurrencyPopup();
}

void StoreController::ShowNewFreeCurrencyPopup() {
  PopupManager::Instance()->InstantiateFreeCurrencyPopup(StoreService::AdvertiseWithVideos,
                                                         StoreService::AdvertiseWithAppDownloads);
}

void StoreController::ShowOldFreeCurrencyPopup() {
  PopupManager::Instance()->InstantiateButtonListPopup(
      {TermLookup::Get("Store/FREE_COIN_VIDEOS"), TermLookup::Get("Store/FREE_COIN_APPS")}, OnFreeCoinsOption,
      {});
}

void StoreController::OnFreeCoinsOption(int index) {
  if (index == 0) StoreService::AdvertiseWithVideos();
  if (index == 1) StoreService::AdvertiseWithAppDownloads();
}
}  // namespace Corvid
