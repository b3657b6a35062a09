// OfferWallPlacements: shows the offer-wall service's placements, under the loading overlay until they have
// come, and refreshes the purse when the user is back.
#pragma once
#include "app/services/ads/AdUnitsProvider.h"
#include "app/ui/loading/LoadingLease.h"

namespace Corvid {
class OfferWallPlacements final : public StartupSingleton<OfferWallPlacements>, public IAdUnitsProvider {
 public:
  static constexpr const char *Placement_OfferWall = "show_offer_wall", *Placement_Video = "watch_to_earn";

  static Ref<IAdUnitsProvider> Instantiate();

  bool IsRewardedVideoAvailable() const override;
  void ShowVideoPlacement(const std::string& placementName) override {
    RequestAndShowPlacement(placementName);
  }
  void ShowOfferWallPlacement() override { RequestAndShowPlacement(Placement_OfferWall); }
  // Fetches both placements, and shows none that was asked for before.
  void RequestPlacements() override;

 private:
  struct Wish {
    std::string Placement;
    LoadingLease Overlay;
  };

  Task<> Initialize(std::string apiKey);
  void CreatePlacements();
  void TellUser();
  void RequestAndShowPlacement(const std::string& placement);
  // Whether the user has waited for this placement. Asking also ends the wait.
  bool EndWaitFor(const std::string& placement);

  void HandlePlacementContentReady(const std::string& placement);
  void HandlePlacementRequestFailure(const std::string& placement, const std::string& error);
  void HandlePlacementContentShow(const std::string& placement);
  void HandleOnContentDismiss();

  std::optional<Wish> awaited;
  bool hasPlacements = false;
};
}  // namespace Corvid
