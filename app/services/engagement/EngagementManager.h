// EngagementManager: the bridge to the engagement service. It starts it, tells it who the user is and what
// they buy, and serves its remote values, which override the built-in settings.
#pragma once
#include "app/Corvid.h"
#include "app/core/config/IConfig.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/services/engagement/IapDetails.h"
#include "engine/scene/Component.h"

namespace Corvid {
class EngagementManager : public SceneSingleton<EngagementManager>,
                          public IStartupSystemAsync,
                          public IConfig {
 public:
  using RedeemableIapReward = Corvid::RedeemableIapReward;
  static constexpr const char* PUSH_NOTIFICATION_ENABLED_KEY = "PushNotificationEnabled";

  // False when no remote values have come within five seconds. Values that come later still count.
  Task<bool> StartupAsync() override;

  // Whether the remote values have arrived. OnEngagementReady is raised once, when they do.
  static bool IsEngagementReady();
  Engine::Event<> OnEngagementReady;

  static std::string GetUserId();
  static void EnablePushNotifications();
  static void Purchase(const std::string& item, const std::string& currency, int cost, int quantity);
  static void CurrencyGiven(const std::string& currency, double amount);
  static void Iap(const std::string& productId, double price, const std::string& currency,
                  const IapDetails& details);

  std::any TryGetConfigValue(ConfigSection section, std::string_view key, const SettingKind& kind) override;
  // Reads a JSON array, or a list as the built-in settings write it.
  // An empty value and "null" are an empty list.
  std::optional<SettingArray> TryGetConfigArray(ConfigSection section, std::string_view key,
                                                const SettingKind& kind) override;
  std::vector<std::string> GetConfigKeys(ConfigSection section) override;

 private:
  void Init();
  Task<bool> WaitForEngagementToInitializeAsync();
  void ListenForResourcesUpdated();
  Task<> SetUserId(std::string profileId);

  std::string identified;  // the profile that the service was told of last
  bool isStarted = false, isReady = false;
};
}  // namespace Corvid
