// AdUnitsProvider: the outside services that show videos and offers for a reward. A device that has one adds
// it; a desk has none.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class IAdUnitsProvider {
 public:
  virtual ~IAdUnitsProvider() = default;
  virtual bool IsRewardedVideoAvailable() const = 0;
  virtual void ShowVideoPlacement(const std::string& placementName) = 0;
  virtual void ShowOfferWallPlacement() = 0;
  virtual void RequestPlacements() = 0;
};

class AdUnitsProvider final : public Singleton<AdUnitsProvider> {
 public:
  enum class Provider { OfferWall, Mediation };

  // The first of a kind stays.
  static void AddProvider(Provider kind, std::shared_ptr<IAdUnitsProvider> provider) {
    if (!Get(kind)) Get(kind) = std::move(provider);
  }
  // Either may be none.
  static std::shared_ptr<IAdUnitsProvider> GetWatchToEarnProvider() { return Get(Provider::Mediation); }
  static std::shared_ptr<IAdUnitsProvider> GetOfferWallProvider() { return Get(Provider::OfferWall); }

 private:
  static std::shared_ptr<IAdUnitsProvider>& Get(Provider kind) { return Instance()->m_Providers[kind]; }

  std::map<Provider, std::shared_ptr<IAdUnitsProvider>> m_Providers;
};
}  // namespace Corvid
