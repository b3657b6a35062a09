// The local forms of the two services that show videos. Both show those of LocalAdNetwork, and none without
// the sandbox.
#pragma once
#include "app/services/ads/AdServices.h"

namespace Corvid {
// The placement "ArcadeEnergy" pays in arcade energy, all others in coins.
class LocalMediationService final : public IMediationService,
                                    public std::enable_shared_from_this<LocalMediationService> {
 public:
  void SetUserId(const std::string& id) override;
  void Init(const std::string& appKey, const std::vector<std::string>& adUnits) override;
  void OnApplicationPause(bool) override {}  // its film goes by the app's frames
  bool IsRewardedVideoPlacementCapped(const std::string& placementName) const override;
  void ShowRewardedVideo(const std::string& placementName) override;
  void ShowOfferwall() override { ShowNoOffersPopup(); }

 private:
  Task<> Show(std::string placementName);
};

class LocalAdsService final : public IAdsService {
 public:
  void Initialize(const std::string& gameId, bool isTestMode) override;
  bool IsReady(const std::string& placementId) const override;
  Task<AdShowResult> Show(std::string placementId, std::string userIdentifier) override;

 private:
  bool isInitialized = false;
};
}  // namespace Corvid
