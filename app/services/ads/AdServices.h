// AdServices: the outside services that show videos and offers for a reward. Each tells the maker's servers
// by itself whom to pay, and the app after that. A platform puts its own in place of the local forms.
#pragma once
#include "app/Corvid.h"
#include "engine/base/Singleton.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
struct RewardedPlacement {
  std::string PlacementName, RewardName;
  int RewardAmount = 0;
};

// Shows videos of many advertisers.
class IMediationService {
 public:
  virtual ~IMediationService() = default;
  virtual void SetUserId(const std::string& id) = 0;
  virtual void Init(const std::string& appKey, const std::vector<std::string>& adUnits) = 0;
  virtual void OnApplicationPause(bool isPaused) = 0;
  // Whether this placement has paid all that it does today.
  virtual bool IsRewardedVideoPlacementCapped(const std::string& placementName) const = 0;
  virtual void ShowRewardedVideo(const std::string& placementName) = 0;
  virtual void ShowOfferwall() = 0;

  Engine::Event<bool> AvailabilityChanged;
  Engine::Event<const std::string&> ShowFailed;
  // After a video has opened, the reward and the close come in either order.
  Engine::Event<> Opened, Closed;
  Engine::Event<const RewardedPlacement&> Rewarded;
};

// Shows offers and videos at placements, which go by their names.
class IOfferWallService {
 public:
  virtual ~IOfferWallService() = default;
  virtual bool IsConnected() const = 0;
  virtual Task<bool> Connect(std::string apiKey) = 0;
  // Content that was fetched for another user is dropped.
  virtual void SetUserId(const std::string& id) = 0;

  // Ends in `ContentReady`, even when there is no content, or in `RequestFailed`.
  virtual void RequestContent(const std::string& placement) = 0;
  virtual bool IsContentAvailable(const std::string& placement) const = 0;
  virtual void ShowContent(const std::string& placement) = 0;

  Engine::Event<const std::string&> ContentReady, ContentShown, ContentDismissed;
  Engine::Event<const std::string&, const std::string&> RequestFailed;  // the placement, and the error
};

BOOST_DEFINE_ENUM_CLASS(AdShowResult, Failed, Skipped, Finished)

// Shows the device's own videos.
class IAdsService {
 public:
  virtual ~IAdsService() = default;
  virtual void Initialize(const std::string& gameId, bool isTestMode) = 0;
  virtual bool IsReady(const std::string& placementId) const = 0;
  // The identifier tells the servers whom to reward, and with what.
  virtual Task<AdShowResult> Show(std::string placementId, std::string userIdentifier) = 0;
};

struct AdServices : Singleton<AdServices> {
  AdServices();

  std::shared_ptr<IMediationService> Mediation;
  std::shared_ptr<IOfferWallService> OfferWall;
  std::shared_ptr<IAdsService> BuiltIn;
};

// What all these services tell the user when they have nothing to show.
void ShowNoAdsAvailablePopup();
void ShowNoOffersPopup();
}  // namespace Corvid
