// The rows that switch something on or off.
#include "app/net/pictures/DiskCacheManager.h"
#include "app/profile/ProfileManager.h"
#include "app/settings/AppSettingHosts.h"
#include "app/settings/EmailSettings.h"
#include "app/settings/SettingSwitches.h"
#include "app/ui/presentation/AdjustableVisualManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
namespace {
// Joins the two roles of a row: a component on a scene object, and the item that a settings toggle
// asks for its value and informs of changes.
class SwitchRow : public Component, public IAppSettingsItem<bool> {};

// ---- Those that are stored as they are

template <const SettingSwitch& SWITCH>
class StoredSwitchRow final : public SwitchRow {
  // Hides the row's whole object, not just the toggle, when the feature behind the switch is Off.
  // This is decided once, at creation.
  void OnCreated() override {
    if (!SWITCH.IsOffered()) GetObject().Show(false);
  }
  bool GetValue() override { return SWITCH.IsOn(); }
  // The value is stored before Tell runs, because the push events carry no state and their
  // listeners can learn it only from the setting. The report to analytics comes last.
  void HandleValueChange(bool on) override {
    SWITCH.Set(on);
    AppSettings::SetEnabledForSetting(SWITCH.Key, on);
    // Null for switches such as VIBRATION, which concern nobody else.
    if (SWITCH.Tell) SWITCH.Tell(on);
    SWITCH.Report(on);
  }
};

using namespace SettingSwitches;
using AppSettingSoundEffects = StoredSwitchRow<SOUND_EFFECTS>;
using AppSettingsVibrate = StoredSwitchRow<VIBRATION>;
using AppSettingsShowSetProgress = StoredSwitchRow<SET_PROGRESS_SUMMARY>;
using AppSettingOnDeviceNotifications = StoredSwitchRow<NOTIFICATIONS>;
using AppSettingsFusionNotifications = StoredSwitchRow<FUSION_NOTIFICATIONS>;
using AppSettingsSubFusionNotifications = StoredSwitchRow<SHORT_FUSION_NOTIFICATIONS>;
using AppSettingsMysteryBoxNotifications = StoredSwitchRow<MYSTERY_BOX_NOTIFICATIONS>;
using AppSettingsCoinNotifications = StoredSwitchRow<DAILY_FREE_COINS_NOTIFICATIONS>;
using AppSettingsWheelNotifications = StoredSwitchRow<WHEEL_NOTIFICATIONS>;
using AppSettingsTradeNotifications = StoredSwitchRow<TRADE_NOTIFICATIONS>;
using AppSettingsTradeAcceptedNotifications = StoredSwitchRow<TRADE_ACCEPTED_NOTIFICATIONS>;
using AppSettingsTradeRejectedNotification = StoredSwitchRow<TRADE_DECLINED_NOTIFICATIONS>;
using AppSettingsTradeIncomingNotifications = StoredSwitchRow<TRADE_INCOMING_NOTIFICATIONS>;
using AppSettingsNewFollowerNotifications = StoredSwitchRow<NEW_FOLLOWER_NOTIFICATIONS>;
using AppSettingsReplyCommentNotifications = StoredSwitchRow<REPLY_COMMENT_NOTIFICATIONS>;
using AppSettingsAwardClaimableNotifications = StoredSwitchRow<CLAIMABLE_AWARD_NOTIFICATIONS>;
using AppSettingsMailReceviedNotification = StoredSwitchRow<NEW_MAIL_NOTIFICATIONS>;
using AppSettingsTimelinePostNotifcations = StoredSwitchRow<TIMELINE_POST_LIKED_NOTIFICATIONS>;

// ---- News by e-mail: the profile knows

class AppSettingsReceiveEmails final : public SwitchRow {
  void OnCreated() override {
    if (!CanReceive()) GetObject().Show(false);
  }
  // News by e-mail needs a profile that is registered and verified. Without a current profile the
  // answer is false, which also spares GetValue a null pointer.
  static bool CanReceive() {
    const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
    return profile && profile->IsRegisteredAndVerified();
  }

  // The profile decides, and the stored setting is only a copy that this getter refreshes as a
  // side effect. A user who has not chosen yet counts as off. When the user cannot receive e-mail,
  // the stored copy is left alone.
  bool GetValue() override {
    if (!CanReceive()) return false;
    const bool isOn = ProfileManager::GetCurrent()->GetEmailOptIn().value_or(false);
    AppSettings::SetValueForSetting(AppSettings::RECEIVE_EMAILS_ENABLED, isOn);
    return isOn;
  }
  // Stores and reports the choice at once, then posts it without waiting, so the row answers
  // immediately. A choice that later fails to post has been reported all the same.
  void HandleValueChange(bool on) override {
    AppSettings::SetValueForSetting(AppSettings::RECEIVE_EMAILS_ENABLED, on);
    SettingSwitch::ReportSetting("receive_emails", on);
    Forget(Post(on));
  }
  Task<> Post(bool on) {
    // After a failed post the toggle goes back to what the profile says. Suppose the user switches
    // on and the profile still says no: the setting was stored as true, GetValue now stores false
    // again and returns it, and the toggle ends up off.
    if (!co_await PostEmailOptInChoice(on)) GetObject()->Get<AppSettingToggleItem>()->SetToggle(GetValue());
  }
};

// ---- A larger cache for pictures

class AppSettingsPerformanceMode final : public SwitchRow {
  // Only High shows as on; Medium and whatever other mode may be stored show as off.
  bool GetValue() override {
    return AppSettings::GetValueForSetting<CacheMode>(AppSettings::CACHE_MODE_KEY) == CacheMode::High;
  }
  void HandleValueChange(bool on) override {
    SettingSwitch::ReportSetting("PerformanceMode", on);
    // Off means Medium, so switching on and off again ends in Medium even if another mode was
    // stored before.
    const CacheMode mode = on ? CacheMode::High : CacheMode::Medium;
    AppSettings::SetValueForSetting(AppSettings::CACHE_MODE_KEY, mode);
    // Applies the mode to the running texture cache as well; the stored value alone would not
    // change it here.
    DiskCacheManager::Instance()->GetTextureDiskCache()->ChangeMode(mode);
  }
};

// ---- Visuals that the app can do without

using Visual = AdjustableVisualManager::KeyType;
// One class for all visuals, with the manager as sole keeper of the value: nothing is written to
// AppSettings here.
template <Visual KIND>
class VisualRow final : public SwitchRow {
  bool GetValue() override { return AdjustableVisualManager::Instance()->GetValue(KIND); }
  void HandleValueChange(bool on) override {
    // KIND is fixed for each instantiation, so this holds either always or never for a given row.
    // Changes of the ambient visuals are not reported here.
    if (KIND == Visual::CollectibleRedemptionFX) SettingSwitch::ReportSetting("RedemptionFX", on);
    AdjustableVisualManager::Instance()->SetValue(KIND, on);
  }
};
using AppSettingsAmbientVisuals = VisualRow<Visual::Ambient>;
using AppSettingsRedemptionFX = VisualRow<Visual::CollectibleRedemptionFX>;
}  // namespace

// Each row above, whether a class or an alias of a template, has its entry in this list under
// exactly the same spelling. A new row needs one too.
COMPONENT(AppSettingSoundEffects)
COMPONENT(AppSettingsVibrate)
COMPONENT(AppSettingsShowSetProgress)
COMPONENT(AppSettingOnDeviceNotifications)
COMPONENT(AppSettingsFusionNotifications)
COMPONENT(AppSettingsSubFusionNotifications)
COMPONENT(AppSettingsMysteryBoxNotifications)
COMPONENT(AppSettingsCoinNotifications)
COMPONENT(AppSettingsWheelNotifications)
COMPONENT(AppSettingsTradeNotifications)
COMPONENT(AppSettingsTradeAcceptedNotifications)
COMPONENT(AppSettingsTradeRejectedNotification)
COMPONENT(AppSettingsTradeIncomingNotifications)
COMPONENT(AppSettingsNewFollowerNotifications)
COMPONENT(AppSettingsReplyCommentNotifications)
COMPONENT(AppSettingsAwardClaimableNotifications)
COMPONENT(AppSettingsMailReceviedNotification)
COMPONENT(AppSettingsTimelinePostNotifcations)
COMPONENT(AppSettingsReceiveEmails)
COMPONENT(AppSettingsPerformanceMode)
COMPONENT(AppSettingsAmbientVisuals)
COMPONENT(AppSettingsRedemptionFX)
}  // namespace Corvid
