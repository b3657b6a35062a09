// AdUnitsProvider: who shows the videos that pay, and who the offer wall. Before Initialize there is nobody.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "engine/base/Singleton.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
class IAdUnitsProvider {
 public:
  virtual bool IsRewardedVideoAvailable() const = 0;
  virtual void ShowVideoPlacement(const std::string& placementName) = 0;
  virtual void ShowOfferWallPlacement() = 0;
  virtual void RequestPlacements() = 0;

 protected:
  ~IAdUnitsProvider() = default;
};

class AdUnitsProvider final : public Singleton<AdUnitsProvider> {
 public:
  enum class Provider { OfferWall, Mediation, Mock, Unknown };
  // The names of the members are those of the placements.
  enum class AdPlacement { DefaultRewardedVideo, ArcadeEnergy };
  BOOST_DESCRIBE_NESTED_ENUM(AdPlacement, DefaultRewardedVideo, ArcadeEnergy)

  static void Initialize();
  static bool IsInitialized() { return Instance()->isInitialized; }
  static void SetProvider(Provider kind);
  // The first provider of a kind stays.
  static void AddProvider(Provider kind, Ref<IAdUnitsProvider> provider);

  // Either of these two may be absent.
  static Ref<IAdUnitsProvider> GetWatchToEarnProvider() {
    return Instance()->m_Providers[Provider::Mediation];
  }
  static Ref<IAdUnitsProvider> GetOfferWallProvider() { return Instance()->m_Providers[Provider::OfferWall]; }

 private:
  std::map<Provider, Ref<IAdUnitsProvider>> m_Providers;
  bool isInitialized = false;
};

// A provider that only logs what it is asked for.
class MockAdUnitsProvider final : public Singleton<MockAdUnitsProvider>, public IAdUnitsProvider {
 public:
  bool IsRewardedVideoAvailable() const override { return true; }
  void ShowVideoPlacement(const std::string& placementName) override;
  void ShowOfferWallPlacement() override;
  void RequestPlacements() override;
};
}  // namespace Corvid
