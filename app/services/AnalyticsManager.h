// AnalyticsManager: the one way by which the app reports what users do. Reporting never fails; before the
// manager exists it does nothing.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"

namespace Corvid {
struct PlatformProduct;

using AnalyticsValues = OrderedMap<std::string, std::string>;

// An outside service that takes events.
class IAnalyticsProvider {
 public:
  virtual ~IAnalyticsProvider() = default;
  virtual void TrackEvent(const std::string& name, const AnalyticsValues& values) = 0;
  // For those that have a report of their own for purchases with money.
  virtual void TrackIap(const PlatformProduct& /*product*/, const AnalyticsValues& /*values*/) {}
};

class AnalyticsManager final : public SceneSingleton<AnalyticsManager>, public IStartupSystemAsync {
 public:
  // Key, value, key, value…
  using Pairs = std::vector<std::string>;

  Task<bool> StartupAsync() override;
  void RegisterAnalyticsProvider(std::shared_ptr<IAnalyticsProvider> provider);

  // Sends the event with the common fields and all that was attached to its name since the last one.
  static void TrackEvent(const std::string& name);
  // Attaches the metadata and sends it.
  static void TrackEvent(const std::string& name, const Pairs& metadata);
  static void TrackSetEventValue(const std::string& name, const std::string& key, const std::string& value);
  // Of keys that come twice the first counts.
  static void TrackEventMetadata(const std::string& name, const Pairs& metadata,
                                 AnalyticsValues existing = {});
  static AnalyticsValues TrackEventMetadataForCustomEvent(const Pairs& metadata);
  static std::string BoolToYesNo(bool value) { return value ? "Yes" : "No"; }

  static void TrackAppOpen();
  static void TrackSignIn(bool success, const std::string& source, const std::string& error);
  // `source`: the name of the kind of account.
  static void TrackSignUp(bool success, const std::string& source, const std::string& error);
  static void TrackRegistrationEvent(const std::string& name, AnalyticsValues existing = {});
  static void TrackFTUECompleted();
  static void TrackTabClicked(const std::string& sceneName);
  // "coins" or "gems" that the user was given.
  static void CurrencyGiven(const std::string& currency, int amount);
  // Those that the user has spent on a store item.
  static void Purchase(const std::string& item, const std::string& currency, int cost);
  static void TrackStoreEvent(const std::string& name, const std::string& categoryId,
                              const std::string& productId, bool isDynamicStore,
                              const std::string& storeItemId = {}, AnalyticsValues existing = {});
  // A purchase for money is reported in both ways.
  static void TrackIAP(const std::string& categoryId, const std::string& productId,
                       const std::string& storeItemId, const PlatformProduct& product);
  static void Iap(const std::string& transactionId, const PlatformProduct& product, int quantity);
  static void TrackSearch(const std::string& source, const std::string& searchTerm, bool resultSelected,
                          const std::string& sortBy);
  static void TrackSets_OnWave() { TrackEvent("sets.on_waves"); }
  static void TrackSets_OnVariants() { TrackEvent("sets.on_variants"); }
  static void TrackSets_OnCollectibles() { TrackEvent("sets.on_collectibles"); }

 private:
  std::vector<std::shared_ptr<IAnalyticsProvider>> m_Providers;
  OrderedMap<std::string, AnalyticsValues> attached;
  bool m_IsApplicationOpenTriggered = false;
};
}  // namespace Corvid
