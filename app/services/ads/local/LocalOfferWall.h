// LocalOfferWall: the offer-wall service's local form. It lists the sandbox's offers, and has no videos.
#pragma once
#include "app/services/ads/AdServices.h"
#include "app/services/ads/local/OfferWallPopup.h"
#include "engine/base/Latest.h"

namespace Corvid {
class LocalOfferWall final : public IOfferWallService, public std::enable_shared_from_this<LocalOfferWall> {
 public:
  bool IsConnected() const override { return true; }
  Task<bool> Connect(std::string) override { co_return true; }
  void SetUserId(const std::string& id) override;

  void RequestContent(const std::string& placement) override;
  bool IsContentAvailable(const std::string& placement) const override;
  void ShowContent(const std::string& placement) override { Forget(Show(placement)); }

 private:
  Task<> Fetch(std::string placement, Latest::Run run);
  Task<> Show(std::string placement);

  std::vector<WallOffer> offers;  // fetched, and not shown yet
  Latest request;
  Task<> fetching;
  Ref<OfferWallPopup> wall;
};
}  // namespace Corvid
