// SettingSwitches: the settings that are simply on or off, with the name under which each is reported, whom
// else its change concerns, and the feature without which there is nothing to set.
#pragma once
#include "app/Corvid.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/device/SoundManager.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/settings/AppSettings.h"
#include "app/core/settings/NotificationEvents.h"

namespace Corvid {
// Describes one setting and holds no state of its own: the value lives in AppSettings under Key,
// so copies of a switch would read and write the same value. Storing, telling and reporting are
// separate steps, and whoever changes a setting has to take each of them.
struct SettingSwitch {
  const char *Key, *AnalyticsName;
  // May stay null when nothing else needs to hear of a change, so test it before calling.
  void (*Tell)(bool on) = nullptr;
  const char* Feature = nullptr;

  // A switch without a Feature is offered in every case. With one, only the state Off withholds
  // it; whatever other state the feature is in, the switch is offered.
  bool IsOffered() const {
    return !Feature || FeatureStateSettings::GetStateHere(Feature) != FeatureState::Off;
  }
  bool IsOn() const { return AppSettings::GetValueForSetting(Key); }
  // Stores the value and does no more: neither Tell nor Report is called from here.
  void Set(bool on) const { AppSettings::SetValueForSetting(Key, on); }
  void Report(bool on) const { ReportSetting(AnalyticsName, on); }

  // Static, so that rows whose value is not kept through a SettingSwitch, such as the one for
  // e-mails, can report under a name of their own.
  static void ReportSetting(const char* name, bool on);
};

namespace SettingSwitches {
// Switching off sends two events, first the one for this kind of reminder and then the general
// one. Switching on sends only the general one, so a listener to Event hears of the switch only
// when it goes off.
template <class Event>
void TellReminder(bool on) {
  if (!on) GlobalEventDispatcher::Dispatch(Event{});
  GlobalEventDispatcher::Dispatch(ReminderToggledEvent{});
}
// The new state is dropped: the same event goes out for on and off, and a listener that needs the
// value has to read the setting.
inline void TellPush(bool) {
  GlobalEventDispatcher::Dispatch(PushNotificationToggledEvent{});
}
// Goes out in both directions and carries the new state as it is: true means that notifications
// have just been switched on.
inline void TellNotifications(bool on) {
  GlobalEventDispatcher::Dispatch(NotificationsDisabledEvent{on});
}

using S = AppSettings;
using F = FeatureStateSettings;
// The constants have static storage, which lets StoredSwitchRow take each of them by reference as
// its template argument. This one names no Feature, so its row is always offered.
inline constexpr SettingSwitch SOUND_EFFECTS{S::SOUND_EFFECT_ENABLED, "sound_effects",
                                             &SoundManager::SetSoundOn};
// Has no Tell: a change is stored and reported, and no event is sent from here.
inline constexpr SettingSwitch VIBRATION{S::VIBRATION_EFFECT_ENABLED, "vibration"};
inline constexpr SettingSwitch SET_PROGRESS_SUMMARY{S::PROGRESS_SUMMARY_ENABLED, "set_progress_summary"};

// The master switch of all settings that follow.
inline constexpr SettingSwitch NOTIFICATIONS{S::IS_NOTIFICATION_SETTING_ENABLED, "notifications",
                                             &TellNotifications};

// The reminders from here to the wheel each bring their own event for being switched off, and each
// depends on a feature. If that feature is Off, the row hides itself, but the stored value stays.
inline constexpr SettingSwitch MYSTERY_BOX_NOTIFICATIONS{
    S::ALLOW_MYSTERY_BOX_NOTIFICATIONS, "mystery_box_notifications",
    &TellReminder<MysteryBoxNotificationsDisabledEvent>, F::FEATURE_KEY_MYSTERY_BOX_REWARD};
inline constexpr SettingSwitch DAILY_FREE_COINS_NOTIFICATIONS{
    S::ALLOW_COIN_NOTIFICATIONS, "daily_free_coin_notifications",
    &TellReminder<CoinNotificationsDisabledEvent>, F::FEATURE_KEY_COINS_REWARD};
inline constexpr SettingSwitch FUSION_NOTIFICATIONS{S::ALLOW_FUSION_NOTIFICATIONS, "fusion_notifications",
                                                    &TellReminder<FusionNotificationsDisabledEvent>,
                                                    F::FEATURE_KEY_FUSION};
// Shares its feature with FUSION_NOTIFICATIONS, so both are offered or withheld together, yet each
// has its own key, event and reported name.
inline constexpr SettingSwitch SHORT_FUSION_NOTIFICATIONS{
    S::ALLOW_SHORT_FUSION_NOTIFICATIONS, "short_fusion_notifications",
    &TellReminder<ShortFusionNotificationsDisabledEvent>, F::FEATURE_KEY_FUSION};
inline constexpr SettingSwitch WHEEL_NOTIFICATIONS{S::ALLOW_WHEEL_NOTIFICATIONS, "wheel_notifications",
                                                   &TellReminder<WheelNotificationsDisabledEvent>,
                                                   F::FEATURE_KEY_SPIN};

// The four trade switches hang on one feature and come and go together. They use TellPush, so one
// event without a state serves them all.
inline constexpr SettingSwitch TRADE_NOTIFICATIONS{S::ALLOW_TRADE_NOTIFICATIONS, "trade_notifications",
                                                   &TellPush, F::FEATURE_KEY_TRADE};
inline constexpr SettingSwitch TRADE_ACCEPTED_NOTIFICATIONS{
    S::ALLOW_TRADE_ACCEPTED_NOTIFICATIONS, "trade_accept_notifications", &TellPush, F::FEATURE_KEY_TRADE};
inline constexpr SettingSwitch TRADE_DECLINED_NOTIFICATIONS{
    S::ALLOW_TRADE_DECLINED_NOTIFICATIONS, "trade_declined_notifications", &TellPush, F::FEATURE_KEY_TRADE};
inline constexpr SettingSwitch TRADE_INCOMING_NOTIFICATIONS{
    S::ALLOW_TRADE_INCOMING_NOTIFICATIONS, "trade_incoming_notifications", &TellPush, F::FEATURE_KEY_TRADE};
// This switch and the next name no Feature and are therefore always offered.
inline constexpr SettingSwitch NEW_FOLLOWER_NOTIFICATIONS{S::ALLOW_NEW_FOLLOWER_NOTIFICATIONS,
                                                          "new_follower_notifications", &TellPush};
inline constexpr SettingSwitch REPLY_COMMENT_NOTIFICATIONS{S::ALLOW_REPLY_COMMENT_NOTIFICATIONS,
                                                           "reply_comment_notifications", &TellPush};
inline constexpr SettingSwitch CLAIMABLE_AWARD_NOTIFICATIONS{S::ALLOW_AWARD_CLAIMABLE_NOTIFICATIONS,
                                                             "claimable_award_notifications", &TellPush,
                                                             F::FEATURE_KEY_AWARDS};
inline constexpr SettingSwitch NEW_MAIL_NOTIFICATIONS{
    S::ALLOW_MAIL_RECEIVED_NOTIFICATIONS, "new_mail_notifications", &TellPush, F::FEATURE_KEY_INBOX};
inline constexpr SettingSwitch TIMELINE_POST_LIKED_NOTIFICATIONS{
    S::ALLOW_TIMELINE_POST_LIKED_NOTIFICATIONS, "timeline_post_like_notifications", &TellPush,
    F::FEATURE_KEY_COLLECTOR_TIMELINE};
}  // namespace SettingSwitches
}  // namespace Corvid
