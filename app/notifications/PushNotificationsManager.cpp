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

static void InstallSupport() {
  const auto setting = [](const char* key) { return ConfigManager::Get(ConfigSection::Support, key, ""); };
  SupportServices::Instance()->Service->Install(setting("ApiKey"), setting("DomainName"),
                                                setting("AppIdAndroid"), {{"enableInAppNotification", "no"}});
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

Task<bool> PushNotificationsManager::InitializePushNotification() {
  const Ref<CloudMessagingManager> messaging = CloudMessagingManager::Instance();
  co_await RequestAuthorization();
  co_await messaging->CheckPlatformDependencies();
  Listen(messaging->TokenReceived, &PushNotificationsManager::OnTokenReceived);
  if (const std::string token = messaging->GetCachedMessagingToken(); !token.empty())
    co_await RegisterToken(token);
  EngagementManager::EnablePushNotifications();
  LocalNotificationManager::Instance()->ConfigureLocalNotifications();
  Listen(GlobalEventDispatcher::Of<NotificationsDisabledEvent>(),
         &PushNotificationsManager::HandleNotificationsCancelled);
  Listen(GlobalEventDispatcher::Of<PushNotificationToggledEvent>(),
         &PushNotificationsManager::HandleNotificationsToggled);
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &PushNotificationsManager::OnUserChanged);
  co_return co_await GetNotificationSettings();
}

Task<> PushNotificationsManager::RegisterToken(std::string token) {
  return PushNotificationService::Instance()->RegisterEndpointAsync(std::move(token));
}

// The new user's settings are read at once, or the next switch would send the former user's.
void PushNotificationsManager::OnUserChanged() {
  if (const std::string& token = CloudMessagingManager::Instance()->GetCachedMessagingToken(); !token.empty())
    Forget(RegisterToken(token));
  Forget(GetNotificationSettings());
}

Task<bool> PushNotificationsManager::GetNotificationSettings() {
  const Latest::Run run = reading.Begin();
  const auto settings = co_await PushNotificationService::Instance()->GetSettings();
  if (!run.IsCurrent()) co_return true;
  if (!settings) {
    AppLog::LogWarning("Could not retrieve push notifications settings. Using default values.");
    co_return false;
  }
  // The master switch has put all preferences off on the server, whatever the user had chosen for each.
  const bool isAnyOn =
      std::ranges::any_of(PREFERENCES, [&](const auto& entry) { return (*settings).*entry.first; });
  if (!isAnyOn && !AppSettings::GetValueForSetting(AppSettings::IS_NOTIFICATION_SETTING_ENABLED))
    co_return true;
  for (const auto& [preference, key] : PREFERENCES)
    AppSettings::SetValueForSetting(key, (*settings).*preference);
  GlobalEventDispatcher::Dispatch(PushNotificationsReadEvent{});
  co_return true;
}

Task<> PushNotificationsManager::HandleNotificationsToggled() {
  Preferences settings;
  for (const auto& [preference, key] : PREFERENCES)
    settings.*preference = AppSettings::GetValueForSetting(key);
  return KeepOrReadAgain(PushNotificationService::Instance()->UpdateSettings(settings));
}

Task<> PushNotificationsManager::HandleNotificationsCancelled(const NotificationsDisabledEvent& event) {
  if (event.Enabled) return HandleNotificationsToggled();
  return KeepOrReadAgain(PushNotificationService::Instance()->UpdateAllSettings(false));
}

// The user's latest choice counts, unless the server didn't take it.
Task<> PushNotificationsManager::KeepOrReadAgain(Task<bool> update) {
  reading.Forget();
  const Latest::Run run = writing.Begin();
  if (!co_await update && run.IsCurrent()) co_await GetNotificationSettings();
}
}  // namespace Corvid
