#include "app/notifications/PushNotificationsManager.h"

#include <span>

#include "app/account/AuthorizationManager.h"
#include "app/account/UserChanged.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/settings/AppSettings.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/core/text/TermLookup.h"
#include "app/notifications/CloudMessagingManager.h"
#include "app/notifications/LocalNotificationManager.h"
#include "app/notifications/PushNotificationService.h"
#include "app/profile/ProfileManager.h"
#include "app/services/engagement/EngagementManager.h"
#include "app/services/support/ISupportService.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/errors/ServerErrors.h"

namespace Corvid {
using Prefs = VenzoPlayerPrefs;
using Preferences = PushNotificationService::NotificationSettings;

// Which setting stands for each of the server's preferences, and what its switch is called.
struct PushPreference {
  bool Preferences::* Held;
  const char *Key, *Name;
};
static constexpr PushPreference PREFERENCES[] = {
    {&Preferences::TradeReceived, AppSettings::ALLOW_TRADE_INCOMING_NOTIFICATIONS,
     "Settings/TRADE_INCOMING_NOTIFICATIONS"},
    {&Preferences::TradeAccepted, AppSettings::ALLOW_TRADE_ACCEPTED_NOTIFICATIONS,
     "Settings/TRADE_ACCEPTED_NOTIFICATIONS"},
    {&Preferences::TradeDeclined, AppSettings::ALLOW_TRADE_DECLINED_NOTIFICATIONS,
     "Settings/TRADE_DECLINED_NOTIFICATIONS"},
    {&Preferences::FollowReceived, AppSettings::ALLOW_NEW_FOLLOWER_NOTIFICATIONS,
     "Settings/FOLLOWER_NOTIFICATIONS"},
    {&Preferences::FeedCommentReplied, AppSettings::ALLOW_REPLY_COMMENT_NOTIFICATIONS,
     "Settings/REPLY_NOTIFICATIONS"},
    {&Preferences::SetAwardGranted, AppSettings::ALLOW_AWARD_CLAIMABLE_NOTIFICATIONS,
     "Settings/AWARD_NOTIFICATIONS"},
    {&Preferences::MailReceived, AppSettings::ALLOW_MAIL_RECEIVED_NOTIFICATIONS,
     "Settings/MAIL_NOTIFICATIONS"},
    {&Preferences::TimelinePostLiked, AppSettings::ALLOW_TIMELINE_POST_LIKED_NOTIFICATIONS,
     "Settings/LIKE_NOTIFICATIONS"}};
static constexpr size_t OF_TRADES = 3;  // the first ones, which go along with the switch for trades

// The server doesn't know of the switches above those, nor of the reminders that the device makes.
static constexpr const char *MASTER = AppSettings::IS_NOTIFICATION_SETTING_ENABLED,
                            *TRADES = AppSettings::ALLOW_TRADE_NOTIFICATIONS,
                            *QUICK_CRAFTS = AppSettings::ALLOW_SHORT_FUSION_NOTIFICATIONS;

// An account has a profile in each edition. These are the same in all of them; the others are each profile's.
static constexpr const char* ACCOUNTS_OWN[] = {MASTER,
                                               AppSettings::ALLOW_MYSTERY_BOX_NOTIFICATIONS,
                                               AppSettings::ALLOW_COIN_NOTIFICATIONS,
                                               AppSettings::ALLOW_WHEEL_NOTIFICATIONS,
                                               AppSettings::ALLOW_FUSION_NOTIFICATIONS,
                                               QUICK_CRAFTS};

static void InstallSupport() {
  const auto setting = [](const char* key) { return ConfigManager::Get(ConfigSection::Support, key, ""); };
  SupportServices::Instance()->Service->Install(setting("ApiKey"), setting("DomainName"),
                                                setting("AppIdAndroid"), {{"enableInAppNotification", "no"}});
}

PushNotificationsManager::Switches PushNotificationsManager::GetSwitches() {
  Switches switches;
  const auto add = [&](const char* key) { switches[key] = AppSettings::GetValueForSetting(key); };
  add(TRADES);
  for (const char* key : ACCOUNTS_OWN) add(key);
  for (const PushPreference& preference : PREFERENCES) add(preference.Key);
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
  ChangeUser();
  Listen(GlobalEventDispatcher::Of<NotificationsDisabledEvent>(),
         &PushNotificationsManager::HandleNotificationsCancelled);
  Listen(GlobalEventDispatcher::Of<PushNotificationToggledEvent>(),
         &PushNotificationsManager::HandleNotificationsToggled);
  Listen(GlobalEventDispatcher::Of<ReminderToggledEvent>(), &PushNotificationsManager::OnReminderToggled);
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

// A new session may come before its profile, without which nobody knows whose account it is for.
void PushNotificationsManager::OnUserChanged() {
  if (ProfileManager::GetCurrentId() != AuthorizationManager::GetJwtProfileId()) return;
  ChangeUser();
  if (const std::string& token = CloudMessagingManager::Instance()->GetCachedMessagingToken(); !token.empty())
    Forget(RegisterToken(token));
  Forget(GetNotificationSettings());
}

// ---- The user's choices

// Records of keys, for each profile that was in use on the device. None of the keys is a part of another.
using Keys = PlayerPrefRecord<std::string>;

// What the server hasn't taken yet from the profile whose choices the settings hold. WAS_ON follows each key
// that was on before, a blank the others.
static constexpr char WAS_ON = '+';
static Keys Unsent() {
  return Keys("Notification_Settings_Unsent_" + Prefs::notificationSettingsUser.GetValue());
}

static bool IsUnsent(std::string_view key) {
  return Unsent().GetValue().find(key) != std::string::npos;
}

static bool WasOn(std::string_view key) {
  return IsUnsent(std::string(key) + WAS_ON);
}

// For whoever is new on the device, only what one has to ask for is off.
static Keys SwitchedOff(const std::string& profile) {
  return Keys("Notification_Settings_Off_" + profile, QUICK_CRAFTS);
}

void PushNotificationsManager::PutAside(const std::string& profile) {
  std::string off;
  for (const auto& [key, isOn] : GetSwitches())
    if (!isOn) off.append(key) += ' ';
  SwitchedOff(profile).SetValue(off);
}

PushNotificationsManager::Switches PushNotificationsManager::GetLeft(const std::string& profile) {
  const std::string off = SwitchedOff(profile).GetValue();
  Switches switches = GetSwitches();
  for (auto& [key, isOn] : switches) isOn = off.find(key) == std::string::npos;
  return switches;
}

// The account's own switches are as they were in the profile that it used last.
void PushNotificationsManager::ChangeUser() {
  const std::string profile = AuthorizationManager::GetJwtProfileId(),
                    former = Prefs::notificationSettingsUser.GetValue();
  const PlayerPrefRecord<std::string> usedLast(
      "Notification_Settings_Profile_" + Prefs::venzoUserId.GetValue(), profile);
  PutAside(former.empty() ? profile : former);
  switches = GetLeft(profile);
  const Switches accounts = GetLeft(usedLast.GetValue());
  usedLast.SetValue(profile);
  Prefs::notificationSettingsUser.SetValue(profile);

  // The others go along with the master switch.
  const bool areOn = accounts.at(MASTER), areSwitched = areOn != switches[MASTER];
  for (const auto& [key, isOn] : switches) AppSettings::SetValueForSetting(key, areSwitched ? areOn : isOn);
  for (const char* key : ACCOUNTS_OWN) AppSettings::SetValueForSetting(key, accounts.at(key));
  NoteSwitched();
}

void PushNotificationsManager::NoteSwitched() {
  const Switches former = std::exchange(switches, GetSwitches());
  std::string unsent = Unsent().GetValue();
  for (const auto& [key, isOn] : switches)
    if (isOn != former.at(key) && !IsUnsent(key)) unsent.append(key) += former.at(key) ? WAS_ON : ' ';
  Unsent().SetValue(unsent);
}

// The server needn't know, but a master switch that it refuses brings back what was chosen last.
void PushNotificationsManager::OnReminderToggled() {
  switches = GetSwitches();
}

// The event doesn't tell which one it was.
Task<> PushNotificationsManager::HandleNotificationsToggled() {
  NoteSwitched();
  co_await GetNotificationSettings();
}

Task<bool> PushNotificationsManager::GetNotificationSettings() {
  return agreement.Fetch([this](const Latest::Run& run) { return Agree(run); });
}

// All preferences are sent together, so those that the user left alone are read before.
Task<bool> PushNotificationsManager::Agree(Latest::Run run) {
  if (!co_await ReadPreferences()) co_return false;
  if (!run.IsCurrent() || Unsent().GetValue().empty()) co_return true;
  const Reply<> reply = co_await SendPreferences();
  if (!reply)
    Owed::TellUnlessTriedAgain([this, reply](double) { OnRefused(reply); });
  else if (run.IsCurrent())
    Unsent().Clear();
  co_return bool(reply);
}

Task<bool> PushNotificationsManager::ReadPreferences() {
  const auto held = co_await PushNotificationService::Instance()->GetSettings();
  if (!held) {
    AppLog::LogWarning("Could not retrieve push notifications settings. Using default values.");
    co_return false;
  }
  const bool isAnyOn =
      std::ranges::any_of(PREFERENCES, [&](const auto& preference) { return (*held).*preference.Held; });
  // Else the master switch may have put all off on the server, whatever the user had chosen for each.
  if (isAnyOn || (switches[MASTER] && !IsUnsent(MASTER)))
    for (const auto& [preference, key, name] : PREFERENCES)
      if (!IsUnsent(key)) AppSettings::SetValueForSetting(key, (*held).*preference);
  switches = GetSwitches();
  GlobalEventDispatcher::Dispatch(PushNotificationsReadEvent{});
  co_return true;
}

Task<Reply<>> PushNotificationsManager::SendPreferences() {
  const Ref<PushNotificationService> service = PushNotificationService::Instance();
  if (!switches[MASTER]) return service->UpdateAllSettings(false);
  Preferences chosen;
  for (const auto& [preference, key, name] : PREFERENCES) chosen.*preference = switches[key];
  return service->UpdateSettings(chosen);
}

// What goes along with another switch isn't named. Empty where only reminders wait.
static std::string NameUnsent() {
  if (IsUnsent(MASTER)) return TermLookup::Get("Settings/NOTIFICATIONS");
  std::vector<std::string> names;
  if (IsUnsent(TRADES)) names.push_back(TermLookup::Get("Settings/TRADE_NOTIFICATIONS"));
  for (const PushPreference& preference : std::span(PREFERENCES).subspan(names.empty() ? 0 : OF_TRADES))
    if (IsUnsent(preference.Key)) names.push_back(TermLookup::Get(preference.Name));
  return fmt::to_string(fmt::join(names, ", "));
}

// All is as it was before. Reminders were only refused if they went along with the master switch.
void PushNotificationsManager::OnRefused(const ResponseInfo& reply) {
  const std::string undone = NameUnsent();
  for (const auto& [key, isOn] : switches)
    if (IsUnsent(key) && (IsUnsent(MASTER) || std::ranges::count(ACCOUNTS_OWN, key) == 0))
      AppSettings::SetValueForSetting(key, WasOn(key));
  switches = GetSwitches();
  Unsent().Clear();
  GlobalEventDispatcher::Dispatch(PushNotificationsReadEvent{});
  Forget(GetNotificationSettings());

  if (undone.empty()) return;
  PopupData words = WordsFor(GetErrorMessage(reply).Type);
  words.message = TermLookup::Get("Settings/NOTIFICATIONS_UNDONE", undone) + '\n' + words.message;
  PopupManager::Instance()->Instantiate(std::move(words));
}
}  // namespace Corvid
