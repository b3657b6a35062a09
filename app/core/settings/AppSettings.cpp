/*
 * Keeps the user's settings, in two forms. Some are records with a key and a type of their own;
 * the others sit in the Registry, where they are looked up by key. Read, Write and the two methods
 * for the enabled state all go through Registry::Find, so an unregistered key is logged and
 * otherwise has no effect.
 */
#include "app/core/settings/AppSettings.h"

#include "app/core/log/AppLog.h"
#include "app/core/settings/AppSettingsPlayerPref.h"
#include "app/core/storage/VenzoPlayerPrefs.h"

namespace Corvid {
// The key strings name what is already stored on devices, so changing one would leave the user's
// saved value behind.
const PlayerPrefRecord<std::string> AppSettings::language("LANGUAGE");
const PlayerPrefRecord<std::string> AppSettings::collectibleSortFilterSettings(
    "COLLECTIBLE_SORT_FILTER_SETTINGS_KEY");
const PlayerPrefRecord<int> AppSettings::CollectiblesSelectionPreviewMode(
    "COLLECTIBLES_SELECTION_PREVIEW_MODE");
const PlayerPrefRecord<std::string> AppSettings::tradeSideTableSlotViewMode(
    "TRADE_SIDE_TABLE_SLOT_VIEW_MODE_KEY", "horizontalScroll");
const PlayerPrefRecord<std::string> AppSettings::announcementSaveStates("Announcement_Pages");
const PlayerPrefRecord<std::string> AppSettings::announcementVisibleStates("Announcement_Visible_States");
const PlayerPrefRecord<bool> AppSettings::isAnnouncementsVisible("Announcements_Visible");
const PlayerPrefRecord<bool> AppSettings::welcomeAnnouncementHidden("WELCOME_HIDDEN");
const PlayerPrefRecord<bool> AppSettings::showWelcomeAnnouncment("WELCOME_SHOW", true);
const PlayerPrefRecord<JoinedContestsInfoFilterType> AppSettings::JoinedContestsFilterTypeObsolete(
    "JOINED_CONTESTS_FILTER_TYPE");
// This key differs from that of the obsolete record only in the order of its words. The two hold
// different types and must not be swapped.
const PlayerPrefRecord<int> AppSettings::JoinedContestsFilterType("JOINED_CONTESTS_TYPE_FILTER", -1);
const PlayerPrefRecord<JoinedContestsInfoSortType> AppSettings::JoinedContestsSortType(
    "JOINED_CONTESTS_SORT_TYPE");
const PlayerPrefRecord<std::string> AppSettings::JoinedContestsSeasonsFilter(
    "JOINED_CONTESTS_SEASONS_FILTER");

namespace {
// Holds one entry for each key, all made in the constructor with a default and, for some, the key
// of a parent.
class Registry : public Singleton<Registry> {
 public:
  Registry() {
    using S = AppSettings;
    AddFlags({S::CARD_REVEAL_EFFECT_ENABLED, S::HOME_SCREEN_TILT_EFFECT_ENABLED, S::SOUND_EFFECT_ENABLED,
              S::VIBRATION_EFFECT_ENABLED, S::TOOL_TIP_EFFECT_ENABLED, S::PROGRESS_SUMMARY_ENABLED,
              S::RECEIVE_EMAILS_ENABLED, S::IS_NOTIFICATION_SETTING_ENABLED});
    // These hang below the main notification switch, which was registered above without a parent.
    AddFlags({S::ALLOW_FUSION_NOTIFICATIONS, S::ALLOW_MYSTERY_BOX_NOTIFICATIONS, S::ALLOW_COIN_NOTIFICATIONS,
              S::ALLOW_WHEEL_NOTIFICATIONS, S::ALLOW_TRADE_NOTIFICATIONS, S::ALLOW_NEW_FOLLOWER_NOTIFICATIONS,
              S::ALLOW_REPLY_COMMENT_NOTIFICATIONS, S::ALLOW_AWARD_CLAIMABLE_NOTIFICATIONS,
              S::ALLOW_MAIL_RECEIVED_NOTIFICATIONS, S::ALLOW_TIMELINE_POST_LIKED_NOTIFICATIONS},
             S::IS_NOTIFICATION_SETTING_ENABLED);
    // A third step down: ALLOW_TRADE_ACCEPTED_NOTIFICATIONS has ALLOW_TRADE_NOTIFICATIONS as its
    // parent, and that one IS_NOTIFICATION_SETTING_ENABLED.
    AddFlags({S::ALLOW_TRADE_ACCEPTED_NOTIFICATIONS, S::ALLOW_TRADE_DECLINED_NOTIFICATIONS,
              S::ALLOW_TRADE_INCOMING_NOTIFICATIONS},
             S::ALLOW_TRADE_NOTIFICATIONS);
    // The one flag that starts switched off, so it can't go through AddFlags, which sets true.
    Add(S::ALLOW_SHORT_FUSION_NOTIFICATIONS, false, S::ALLOW_FUSION_NOTIFICATIONS);
    Add(S::CACHE_MODE_KEY, CacheMode::Medium);
  }

  // The answer is null while the app ends, and for a key that isn't registered, which is logged behind
  // `failure`.
  static AppSettingsPlayerPref* Find(std::string_view key, std::string_view failure = {}) {
    if (!Instance()) return nullptr;
    auto& settings = Instance()->settings;
    // The pointer holds as long as the registry does: a map doesn't move its entries, and none are
    // removed.
    if (const auto found = settings.find(key); found != settings.end()) return &found->second;
    AppLog::LogError(fmt::format("{}There is no setting '{}'", failure, key));
    return nullptr;
  }

 private:
  template <class T>
  void Add(const char* key, T defaultValue, const char* parent = "") {
    // If a key is added twice the first entry stays, and the later default and parent are ignored.
    settings.try_emplace(key, defaultValue, key, parent);
  }
  void AddFlags(std::initializer_list<const char*> keys, const char* parent = "") {
    for (const char* key : keys) Add(key, true, parent);
  }

  // The comparison std::less<> lets Find search by string_view without building a string.
  std::map<std::string, AppSettingsPlayerPref, std::less<>> settings;
};
}  // namespace

Task<bool> AppSettings::StartupAsync() {
  // Takes over a sound setting stored under the older record. It is cleared afterwards, or each
  // start would overwrite what the user has chosen since.
  if (VenzoPlayerPrefs::p_SoundOn.Exists()) {
    SetValueForSetting(SOUND_EFFECT_ENABLED, VenzoPlayerPrefs::p_SoundOn.GetValue());
    VenzoPlayerPrefs::p_SoundOn.Clear();
  }
  if (!language.Exists()) language.SetValue("");
  co_return true;
}

int AppSettings::Read(std::string_view key) {
  const AppSettingsPlayerPref* setting = Registry::Find(key);
  // An unknown key reads as 0, which for a flag is the same as off.
  return setting ? setting->GetValue<int>() : 0;
}

bool AppSettings::Write(std::string_view key, int value, const std::type_info& type) {
  // The prefix makes a failed write stand out from a failed read in the log.
  AppSettingsPlayerPref* setting = Registry::Find(key, "AppSettings.SetValueForSetting() Exception=");
  // False for an unknown key, else the setting's own answer to the value and its type.
  return setting && setting->SetValue(value, type);
}

bool AppSettings::GetEnabledForSetting(std::string_view key) {
  const AppSettingsPlayerPref* setting = Registry::Find(key);
  return setting && setting->GetIsEnabled();
}

void AppSettings::SetEnabledForSetting(std::string_view key, bool enabled) {
  if (AppSettingsPlayerPref* setting = Registry::Find(key)) setting->SetIsEnabled(enabled, true);
}
}  // namespace Corvid
