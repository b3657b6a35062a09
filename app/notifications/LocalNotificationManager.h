// LocalNotificationManager: the app's own reminders: a craft is done, the wheel can be played again, a reward
// or the mystery box is ready. It schedules them as the settings allow, shows push messages that come while
// the app runs, and follows the link of a notice that the user has opened.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Singleton.h"

namespace Corvid {
struct CoinRewardClaimedEvent;
struct CoinRewardReadyEvent;
struct CraftingCollectedEvent;
struct CraftingSkippedEvent;
struct CraftingStartedEvent;
struct ForegroundPushEvent;
struct MysteryBoxReadyEvent;
struct NotificationsDisabledEvent;

class LocalNotificationManager final : public StartupSingleton<LocalNotificationManager>,
                                       public IStartupSystemAsync {
 public:
  static constexpr const char *SMALL_ICON = "small_icon", *LARGE_ICON = "large_icon";
  static constexpr const char *DEEPLINK_KEY = "deeplink", *ID_KEY = "id", *TIME_KEY = "time";
  static constexpr const char *TYPE_FUSION = "fusion", *TYPE_WHEEL = "wheel", *TYPE_REWARD = "reward";
  static constexpr const char *WHEEL_NOTIFICATION = "wheel_notification",
                              *BOX_NOTIFICATION = "box_notification";
  static constexpr const char* LOCAL = "local";
  static constexpr int SHORT_FUSION_TIME_MINUTES = 30;

  // Does nothing yet: the reminders begin with ConfigureLocalNotifications.
  Task<bool> StartupAsync() override { co_return true; }
  void ConfigureLocalNotifications();

  // Makes what travels with a notice. Without an id, the notice gets a new one.
  static std::string BuildIntentData(const std::string& key, const std::string& value, std::string id);
  // The time is in UTC. A notice from the server has no id. The id of any other has to be pending.
  void HandleCreateNotification(DateTime time, const std::string& title, const std::string& body,
                                const std::string& intentData, const std::string& id, bool fromRemote);
  void CancelPendingNotification(const std::string& id);
  void AddPendingNotificationIdToList(const std::string& id);
  void RemovePendingNotificationIdFromList(const std::string& id);
  // Cancels all notices whose ids contain the type.
  void CancelNotificationType(const std::string& type);
  void HandleNotificationDeeplink();

 private:
  void OnUserChanged();
  void OnLanguageChanged();
  void OnCraftingStarted(const CraftingStartedEvent& event);
  void OnCraftingSkipped(const CraftingSkippedEvent& event);
  void OnCraftingCollected(const CraftingCollectedEvent& event);
  void OnWheelEnergyUpdated();
  void OnCoinRewardReady(const CoinRewardReadyEvent& event);
  void OnCoinRewardClaimed(const CoinRewardClaimedEvent& event);
  void OnMysteryBoxReady(const MysteryBoxReadyEvent& event);
  void RemindOfKnownBox();
  void OnMysteryBoxClaimed();
  void OnForegroundPush(const ForegroundPushEvent& event);

  void OnNotificationsDisabled(const NotificationsDisabledEvent& event);
  void OnSettingsRead();
  void OnFusionDisabled() { CancelNotificationType(TYPE_FUSION); }
  void OnShortFusionDisabled();
  void OnWheelDisabled();
  void OnCoinsDisabled();
  void OnMysteryBoxDisabled() { CancelNotificationType(BOX_NOTIFICATION); }

  void Schedule(const std::string& id, DateTime time, const char* link, const char* bodyTerm);
  void CancelWhere(const std::function<bool(const std::string& id)>& matches);
  void CancelAll();
  void StorePending() const;

  std::string NotificationKey;                        // the channel
  OrderedMap<std::string, int> pendingNotifications;  // the number of each notice, by its id
  std::string lastClickedId, lastClickedTime;
};
}  // namespace Corvid
