// AnalyticsManager: the one way by which the app reports what users do. Reporting never fails; before the
// manager exists it does nothing. The names of events stand in AnalyticsConstants.h.
#pragma once
#include "app/Corvid.h"
#include "app/core/events/VetoEvent.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/services/AnalyticsConstants.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"

namespace Corvid {
struct IapDetails;
struct PlatformProduct;

using AnalyticsValues = OrderedMap<std::string, std::string>;

// An outside service that takes events. An exception that it throws is logged, and doesn't keep the others
// from their events.
class IAnalyticsProvider {
 public:
  virtual ~IAnalyticsProvider() = default;
  virtual void Setup() {}
  virtual void TrackEvent(const std::string& name, const AnalyticsValues& values) = 0;
  // For services that have a report of their own for purchases with money.
  virtual void TrackIap(const PlatformProduct& /*product*/, const AnalyticsValues& /*values*/) {}
};

class AnalyticsManager final : public SceneSingleton<AnalyticsManager>, public IStartupSystemAsync {
 public:
  // Reads key, value, key, value…
  using Pairs = std::vector<std::string>;

  struct AllowAnalyticVetoArg : VetoEventBaseArg {
    std::string EventName;
  };
  // An event that a listener blocks is neither sent nor has values attached.
  static inline VetoEvent<AllowAnalyticVetoArg> AllowAnalyticsVeto;
  static bool AllowEvent(const std::string& name);

  void OnCreated() override;
  Task<bool> StartupAsync() override;
  // Providers hear of each event in the order in which they were registered.
  void RegisterAnalyticsProvider(std::shared_ptr<IAnalyticsProvider> provider);

  // Sends the event with the common fields and all that was attached to its name since the last one.
  static void TrackEvent(const std::string& name);
  // Attaches the metadata, then sends the event.
  static void TrackEvent(const std::string& name, const Pairs& metadata, AnalyticsValues existing = {});
  static void TrackSetEventValue(const std::string& name, const std::string& key, const std::string& value);
  // When a key comes twice, its first value counts.
  static void TrackEventMetadata(const std::string& name, const Pairs& metadata,
                                 AnalyticsValues existing = {});
  static AnalyticsValues TrackEventMetadataForCustomEvent(const Pairs& metadata);
  static std::string BoolToYesNo(bool value) { return value ? "Yes" : "No"; }

  // ---- The named reports, in AnalyticsReports.cpp

  static void TrackAppOpen();
  static void TrackSignIn(bool success, const std::string& source, const std::string& error);
  // The source is the name of the kind of account.
  static void TrackSignUp(bool success, const std::string& source, const std::string& error);
  static void TrackRegistrationEvent(const std::string& name, AnalyticsValues existing = {});
  static void TrackFTUEEvent(const std::string& name) { TrackEvent(name); }
  static void TrackFTUECompleted();
  static void TrackTabClicked(const std::string& sceneName);
  static void TrackSettingsChangedEvent(const std::string& settingName, const std::string& settingValue);
  static void TrackSearch(const std::string& source, const std::string& searchTerm, bool resultSelected,
                          const std::string& sortBy);

  // Reports "coins" or "gems" that the user was given.
  static void CurrencyGiven(const std::string& currency, int amount);
  // Reports coins or gems that the user has spent on a store item.
  static void Purchase(const std::string& item, const std::string& currency, int cost);
  static void TrackStoreEvent(const std::string& name, const std::string& categoryId,
                              const std::string& productId, bool isDynamicStore,
                              const std::string& storeItemId = {}, AnalyticsValues existing = {});
  // A purchase for money is reported in both of these ways.
  static void TrackIAP(const std::string& categoryId, const std::string& productId,
                       const std::string& storeItemId, const PlatformProduct& product);
  static void Iap(const std::string& transactionId, const PlatformProduct& product, int quantity,
                  const IapDetails& details);

  static void TrackClaimBulletinAward(const std::string& bulletinId);
  static void TrackTimedClaimable_Claim(const std::string& claimableId);
  static void TrackFreePackClaimed(const std::string& packId, AnalyticsValues existing = {});
  static void TrackCraftingEvent(const std::string& name, const std::string& craftId,
                                 AnalyticsValues existing = {});
  static void TrackArticleViewed(const std::string& articleId);
  static void TrackMissions_Viewed(const std::string& missionType);
  static void TrackHomescreen_ArticleViewed(const std::string& articleId, AnalyticsValues existing = {});
  static void TrackHomescreen_StoreProductViewed(const std::string& categoryId, const std::string& productId);
  static void TrackHomescreen_CampaignViewed(const std::string& campaignId, AnalyticsValues existing = {});
  static void TrackSets_OnWave() { TrackEvent(AnalyticsConstants::SETS_ON_WAVES); }
  static void TrackSets_OnVariants() { TrackEvent(AnalyticsConstants::SETS_ON_VARIANTS); }
  static void TrackSets_OnCollectibles() { TrackEvent(AnalyticsConstants::SETS_ON_COLLECTIBLES); }

 private:
  static constexpr std::string_view LOG_TAG = "analytics";

  static void TrackBaseEventData(const std::string& name);
  // Hands each provider the common fields, and what is attached to the event's name.
  void Send(const std::string& name,
            const std::function<void(IAnalyticsProvider&, const AnalyticsValues&)>& report);

  std::vector<std::shared_ptr<IAnalyticsProvider>> m_Providers;
  OrderedMap<std::string, AnalyticsValues> attached;
  bool m_IsApplicationOpenTriggered = false;
};
}  // namespace Corvid
