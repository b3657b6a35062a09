#include "app/notifications/PushNotificationsManager.h"

#include "app/account/UserChanged.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/settings/AppSettings.h"
#include "app/notifications/CloudMessagingManager.h"
#include "app/notifications/LocalNotificationManager.h"
#include "app/notifications/PushNotificationService.h"
#include "app/services/engagement/EngagementManager.h"
#include "app/services/support/ISupportService.h"
#include "app/ui/popups/errors/ReportFailure.h"

namespace Corvid {
using Preferences = PushNotificationService::NotificationSettings;

// Which setting stands for each of the server's preferences.
static constexpr std::pair<bool Preferences::*, const char*> PREFERENCES[] = {
    {&Preferences::TradeReceived, AppSettings::ALLOW_TRADE_INCOMING_NOTIFICATIONS},
    {&Preferences::TradeAccepted, AppSettings::ALLOW_TRADE_ACCEPTED_NOTIFICATIONS},
    {&Preferences::TradeDeclined, AppSettings::ALLOW_TRADE_DECLINED_NOTIFICATIONS},
    {&Preferences::FollowReceived, AppSettings::ALLOW_NEW_FOLLOWER_NOTIFICATIONS},
    {&Preferences::FeedCommentReplied, AppSettings::ALLOW_REPLY_COMMENT_NOTIFICATIONS},
    {&Preferences::SetAwardGranted, AppSettings::ALLOW_AWARD_CLAIMABLE_NOTIFICATIONS},
    {&Preferences::MailReceived, AppSettings::ALLOW_MAIL_RECEIVED_NOTIFICATIONS},
    {&Preferences::TimelinePostLiked, AppSettings::ALLOW_TIMELINE_POST_LIKED_NOTIFICATIONS}};

// The switches above those. The server doesn't know of them.
static constexpr const char *MASTER = AppSettings::IS_NOTIFICATION_SETTING_ENABLED,
                            *TRADES = AppSettings::ALLOW_TRADE_NOTIFICATIONS;

static void InstallSupport() {
  const auto setting = [](const char* key) { return ConfigManager::Get(ConfigSection::Support, key, ""); };
  SupportServices::Instance()->Service->Install(setting("ApiKey"), setting("DomainName"),
                                                setting("AppIdAndroid"), {{"enableInAppNotification", "no"}});
}

PushNotificationsManager::Switches PushNotificationsManager::GetSwitches() {
  Switches switches{{MASTER, false}, {TRADES, false}};
  for (const auto& [preference, key] : PREFERENCES) switches[key] = false;
  for (auto& [key, isOn] : switches) isOn = AppSettings::GetValueForSetting(key);
  return switches;
}

Task<bool> PushNotificationsManager::StartupAsync() {
  Listen(GlobalEventDispatcher::Of<CloudMessagingStartupEvent>(),
         &PushNotificationsManager::OnMessagingStarted);
  InstallSupport();
  co_return true;
}

void PushNotificationsManager::OnMessagingStarted() {
  if (!std::exchange(isSetUp, true)) Forget(InitializePushNotification());
}

// The set-up may take long, and what the user switches meanwhile counts.
Task<bool> PushNotificationsManager::InitializePushNotification() {
  agreed = GetSwitches();
  Listen(GlobalEventDispatcher::Of<NotificationsDisabledEvent>(),
         &PushNotificationsManager::HandleNotificationsCancelled);
  Listen(GlobalEventDispatcher::Of<PushNotificationToggledEvent>(),
         &PushNotificationsManager::HandleNotificationsToggled);
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &PushNotificationsManager::OnUserChanged);
  const Ref<CloudMessagingManager> messaging = CloudMessagingManager::Instance();
  co_await RequestAuthorization();
  co_await messaging->CheckPlatformDependencies();
  Listen(messaging->TokenReceived, &PushNotificationsManager::OnTokenReceived);
  if (const std::string token = messaging->GetCachedMessagingToken(); !token.empty())
    co_await RegisterToken(token);
  EngagementManager::EnablePushNotifications();
  LocalNotificationManager::Instance()->ConfigureLocalNotifications();
  co_return co_await GetNotificationSettings();
}

Task<> PushNotificationsManager::RegisterToken(std::string token) {
  return PushNotificationService::Instance()->RegisterEndpointAsync(std::move(token));
}

// Until the new user's choices have come, all is on: that holds for whoever hasn't chosen yet.
void PushNotificationsManager::OnUserChanged() {
  sending.Forget();
  switched.clear();
  for (const auto& [preference, key] : PREFERENCES) AppSettings::SetValueForSetting(key, true);
  agreed = GetSwitches();
  if (const std::string& token = CloudMessagingManager::Instance()->GetCachedMessagingToken(); !token.empty())
    Forget(RegisterToken(token));
  Forget(GetNotificationSettings());
}

// ---- The user's choices

Task<bool> PushNotificationsManager::GetNotificationSettings() {
  areKnown = false;
  return preferences.Fetch([this] { return ReadPreferences(); });
}

Task<bool> PushNotificationsManager::ReadPreferences() {
  const auto held = co_await PushNotificationService::Instance()->GetSettings();
  if (!held) {
    AppLog::LogWarning("Could not retrieve push notifications settings. Using default values.");
    co_return false;
  }
  const bool isAnyOn =
      std::ranges::any_of(PREFERENCES, [&](const auto& entry) { return (*held).*entry.first; });
  // Else the master switch may have put all off on the server, whatever the user had chosen for each.
  if (isAnyOn || (agreed[MASTER] && !switched.contains(MASTER)))
    for (const auto& [preference, key] : PREFERENCES) {
      agreed[key] = (*held).*preference;
      if (!switched.contains(key)) AppSettings::SetValueForSetting(key, agreed[key]);
    }
  areKnown = true;
  GlobalEventDispatcher::Dispatch(PushNotificationsReadEvent{});
  co_return true;
}

// All preferences are sent together, so a switch waits until those that the user left alone are known.
Task<> PushNotificationsManager::HandleNotificationsToggled() {
  for (const auto& [key, isOn] : GetSwitches())
    if (isOn != agreed[key]) switched.insert(key);
  const Latest::Run run = sending.Begin();
  while (co_await Until([this] { return areKnown; }, run.Token())) {
    const Switches sent = GetSwitches();
    const Reply<> reply = co_await Send(sent);
    if (reply) agreed = sent;
    if (!run.IsCurrent()) co_return;
    if (!reply.IsUnanswered()) co_return Settle(reply);
    // Nobody knows what the server holds now. Once it has told, the choice is sent again.
    areKnown = false;
    preferences.KeepFetching([this] { return ReadPreferences(); });
  }
}

Task<Reply<>> PushNotificationsManager::Send(const Switches& switches) {
  const Ref<PushNotificationService> service = PushNotificationService::Instance();
  if (!switches.at(MASTER)) return service->UpdateAllSettings(false);
  Preferences chosen;
  for (const auto& [preference, key] : PREFERENCES) chosen.*preference = switches.at(key);
  return service->UpdateSettings(chosen);
}

// What the server didn't take goes back to how it was.
void PushNotificationsManager::Settle(const ResponseInfo& reply) {
  switched.clear();
  if (reply) return;
  for (const auto& [key, isOn] : agreed) AppSettings::SetValueForSetting(key, isOn);
  GlobalEventDispatcher::Dispatch(PushNotificationsReadEvent{});
  ReportFailure(reply);
}
}  // namespace Corvid
