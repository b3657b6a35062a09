/*
 * Keeps one provider for each kind, and the first to fill a place holds it. Initialize fills those
 * for videos and the offer wall.
 */
#include "app/services/ads/AdUnitsProvider.h"

#include "app/core/log/AppLog.h"
#include "app/services/ads/MediationAdPlacements.h"
#include "app/services/ads/OfferWallPlacements.h"

namespace Corvid {
void AdUnitsProvider::Initialize() {
  if (std::exchange(Instance()->isInitialized, true))
    return AppLog::LogWarning("Trying to Initialize AdUnitsProvider twice");
  SetProvider(Provider::Mediation);
  SetProvider(Provider::OfferWall);
}

// There is one provider of each kind, since a second would hear of each reward too.
void AdUnitsProvider::SetProvider(Provider kind) {
  // Checked before Instantiate, which would otherwise make and start a second provider just to
  // have AddProvider turn it down.
  if (Instance()->m_Providers[kind]) return;
  if (kind == Provider::OfferWall) AddProvider(kind, OfferWallPlacements::Instantiate());
  if (kind == Provider::Mediation) AddProvider(kind, MediationAdPlacements::Instantiate());
  // The mock's own place is read by neither getter. To have it serve videos, add it under
  // Provider::Mediation before Initialize.
  if (kind == Provider::Mock) AddProvider(kind, MockAdUnitsProvider::Instance());
}

void AdUnitsProvider::AddProvider(Provider kind, Ref<IAdUnitsProvider> provider) {
  if (!Instance()->m_Providers[kind]) Instance()->m_Providers[kind] = std::move(provider);
}

// The mock logs and raises no events, so no reward or close follows.
void MockAdUnitsProvider::ShowVideoPlacement(const std::string&) {
  AppLog::Log("MockAdUnitsProvider:ShowVideoPlacement(placementName)");
}

void MockAdUnitsProvider::ShowOfferWallPlacement() {
  AppLog::Log("MockAdUnitsProvider:ShowOfferWallPlacement()");
}

void MockAdUnitsProvider::RequestPlacements() {
  AppLog::Log("MockAdUnitsProvider:RequestPlacements()");
}
}  // namespace Corvid
