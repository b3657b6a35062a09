/*
 * Connects to the offer-wall service, and shows its content once it has been fetched. Until the
 * connection stands, hasPlacements is false and a request to show something ends in a popup. After
 * that, content at hand is shown at once; otherwise the wish is kept in `awaited` until the
 * service answers. Answers that nobody waits for, such as those to RequestPlacements, show
 * nothing.
 */
#include "app/services/ads/OfferWallPlacements.h"

#include "app/account/UserChanged.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/profile/ProfileManager.h"
#include "app/services/ServiceUser.h"
#include "app/services/ads/AdServices.h"

namespace Corvid {
static IOfferWallService& GetOfferWall() {
  return *AdServices::Instance()->OfferWall;
}

static void TellOfNoContent(const std::string& placement) {
  placement == OfferWallPlacements::Placement_Video ? ShowNoAdsAvailablePopup() : ShowNoOffersPopup();
}

// Returns while the connection may still be under way.
Ref<IAdUnitsProvider> OfferWallPlacements::Instantiate() {
  Forget(Create()->Initialize(ConfigManager::Get(ConfigSection::OfferWall, "ApiKey", "")));
  return Instance();
}

// After a failure nothing here tries again, and hasPlacements stays false.
Task<> OfferWallPlacements::Initialize(std::string apiKey) {
  if (GetOfferWall().IsConnected() || co_await GetOfferWall().Connect(apiKey)) co_return CreatePlacements();
  AppLog::LogError("The connection to the offer-wall service failed: there are no offers in this run");
}

void OfferWallPlacements::CreatePlacements() {
  IOfferWallService& service = GetOfferWall();
  Listen(service.RequestFailed, &OfferWallPlacements::HandlePlacementRequestFailure);
  Listen(service.ContentReady, &OfferWallPlacements::HandlePlacementContentReady);
  Listen(service.ContentShown, &OfferWallPlacements::HandlePlacementContentShow);
  Listen(service.ContentDismissed, &OfferWallPlacements::HandleOnContentDismiss);
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &OfferWallPlacements::TellUser);
  // A change of user during the connection had no listener here, so the name is read now.
  TellUser();
  hasPlacements = true;
}

// The wait ends with the former user, so that a late answer doesn't open content before the new
// one.
void OfferWallPlacements::TellUser() {
  awaited.reset();
  GetOfferWall().SetUserId(GetFanNameForServices());
}

bool OfferWallPlacements::IsRewardedVideoAvailable() const {
  return hasPlacements && GetOfferWall().IsContentAvailable(Placement_Video);
}

void OfferWallPlacements::RequestPlacements() {
  // A wait under way is given up too: its content will be fetched, but won't open by itself.
  awaited.reset();
  if (!hasPlacements) return;
  for (const char* placement : {Placement_Video, Placement_OfferWall})
    GetOfferWall().RequestContent(placement);
}

void OfferWallPlacements::RequestAndShowPlacement(const std::string& placement) {
  if (placement != Placement_OfferWall && placement != Placement_Video) return;
  if (!hasPlacements) return TellOfNoContent(placement);
  if (GetOfferWall().IsContentAvailable(placement)) return GetOfferWall().ShowContent(placement);
  // Set before the request, in case the service answers within the call. A newer wish replaces the
  // older, and the loading lease goes with the wish that holds it.
  awaited = Wish{placement, LoadingLease()};
  GetOfferWall().RequestContent(placement);
}

// True once for each wish. The wish, and its lease, are gone before the caller shows content or a
// popup.
bool OfferWallPlacements::EndWaitFor(const std::string& placement) {
  if (!awaited || awaited->Placement != placement) return false;
  awaited.reset();
  return true;
}

void OfferWallPlacements::HandlePlacementContentReady(const std::string& placement) {
  if (!EndWaitFor(placement)) return;
  // Asked again, since ContentReady comes even when there is no content.
  if (GetOfferWall().IsContentAvailable(placement)) return GetOfferWall().ShowContent(placement);
  TellOfNoContent(placement);
}

void OfferWallPlacements::HandlePlacementRequestFailure(const std::string& placement,
                                                        const std::string& error) {
  AppLog::LogError(fmt::format("Error: {}, Placement Name: {}", error, placement));
  // A failed fetch is always logged, but the user hears of it only when waiting for that
  // placement.
  if (EndWaitFor(placement)) TellOfNoContent(placement);
}

void OfferWallPlacements::HandlePlacementContentShow(const std::string& placement) {
  AppLog::Log("Content shown: " + placement);
}

// Refreshes after either placement closes, whether or not anything was earned.
void OfferWallPlacements::HandleOnContentDismiss() {
  Forget(ProfileManager::Instance()->RefreshCurrentProfile(true, false, true));
}
}  // namespace Corvid
