// AppSettings: what the user has chosen on this device. Usable from the start of the process.
#pragma once
#include <boost/describe/enum.hpp>
#include <map>

#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/core/storage/PlayerPrefRecord.h"
#include "engine/base/Singleton.h"

namespace Corvid {
enum class JoinedContestsInfoFilterType;
enum class JoinedContestsInfoSortType;
enum class ListType;

BOOST_DEFINE_ENUM_CLASS(CacheMode, Medium, High)

class AppSettings : public StartupSingleton<AppSettings>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;

  // Reads a flag, or the cache mode. A key that isn't registered is logged, and reads as false or Medium.
  template <class T = bool>
  static T GetValueForSetting(std::string_view key) {
    return T(Read(key));
  }
  // False when the key isn't registered, or its setting has another type.
  template <class T>
  static bool SetValueForSetting(std::string_view key, T value) {
    return Write(key, int(value), typeid(T));
  }
  // Whether the user can change the setting: it and all settings that it depends on are enabled.
  static bool GetEnabledForSetting(std::string_view key);
  static void SetEnabledForSetting(std::string_view key, bool enabled);

  // Opens a conversation with customer support, who learn who asks and with what device. Defined beside the
  // settings screen.
  static void ShowSupportConversation();

  static constexpr const char* CARD_REVEAL_EFFECT_ENABLED = "CARD_REVEAL_ANIM_KEY";
  static constexpr const char* HOME_SCREEN_TILT_EFFECT_ENABLED = "HOME_SCREEN_TILT_KEY";
  static constexpr const char* SOUND_EFFECT_ENABLED = "SOUND_EFFECT_KEY";
  static constexpr const char* VIBRATION_EFFECT_ENABLED = "VIBRATION_EFFECT_KEY";
  static constexpr const char* TOOL_TIP_EFFECT_ENABLED = "TOOL_TIPS_KEY";
  static constexpr const char* RECEIVE_EMAILS_ENABLED = "RECEIVE_EMAILS_KEY";
  static constexpr const char* PROGRESS_SUMMARY_ENABLED = "PROGRESS_SUMMARY_KEY";
  static constexpr const char* IS_NOTIFICATION_SETTING_ENABLED = "IS_NOTIFICATION_SETTING_ENABLED";
  static constexpr const char* ALLOW_FUSION_NOTIFICATIONS = "ALLOW_FUSION_NOTIFICATIONS";
  static constexpr const char* ALLOW_SHORT_FUSION_NOTIFICATIONS = "ALLOW_SHORT_FUSION_NOTIFICATIONS";
  static constexpr const char* ALLOW_MYSTERY_BOX_NOTIFICATIONS = "ALLOW_MYSTERY_BOX_NOTIFICATIONS";
  static constexpr const char* ALLOW_COIN_NOTIFICATIONS = "ALLOW_COIN_NOTIFICATIONS";
  static constexpr const char* ALLOW_WHEEL_NOTIFICATIONS = "ALLOW_WHEEL_NOTIFICATIONS";
  static constexpr const char* ALLOW_TRADE_NOTIFICATIONS = "ALLOW_TRADE_NOTIFICATIONS";
  static constexpr const char* ALLOW_TRADE_ACCEPTED_NOTIFICATIONS = "ALLOW_TRADE_ACCEPT_NOTIFICATIONS";
  static constexpr const char* ALLOW_TRADE_DECLINED_NOTIFICATIONS = "ALLOW_TRADE_REJECTED_NOTIFICATIONS";
  static constexpr const char* ALLOW_TRADE_INCOMING_NOTIFICATIONS = "ALLOW_TRADE_INCOMING_NOTIFICATIONS";
  static constexpr const char* ALLOW_NEW_FOLLOWER_NOTIFICATIONS = "ALLOW_NEW_FOLLOWER_NOTIFICATIONS";
  static constexpr const char* ALLOW_REPLY_COMMENT_NOTIFICATIONS = "ALLOW_REPLY_COMMENT_NOTIFICATIONS";
  static constexpr const char* ALLOW_AWARD_CLAIMABLE_NOTIFICATIONS = "ALLOW_AWARD_CLAIMABLE_NOTIFICATIONS";
  static constexpr const char* ALLOW_MAIL_RECEIVED_NOTIFICATIONS = "ALLOW_MAIL_RECEIVED_NOTIFICATIONS";
  static constexpr const char* ALLOW_TIMELINE_POST_LIKED_NOTIFICATIONS =
      "ALLOW_TIMELINE_POST_LIKED_NOTIFICATIONS";
  static constexpr const char* CACHE_MODE_KEY = "CacheMode";

  // Choices that features remember, and read and write directly.
  static const PlayerPrefRecord<std::string> language, collectibleSortFilterSettings,
      tradeSideTableSlotViewMode;
  static const PlayerPrefRecord<int> CollectiblesSelectionPreviewMode;
  static const PlayerPrefRecord<std::string> announcementSaveStates, announcementVisibleStates;
  static const PlayerPrefRecord<bool> isAnnouncementsVisible, welcomeAnnouncementHidden,
      showWelcomeAnnouncment;
  static const PlayerPrefRecord<JoinedContestsInfoFilterType> JoinedContestsFilterTypeObsolete;
  static const PlayerPrefRecord<int> JoinedContestsFilterType;  // -1: not chosen yet
  static const PlayerPrefRecord<JoinedContestsInfoSortType> JoinedContestsSortType;
  static const PlayerPrefRecord<std::string> JoinedContestsSeasonsFilter;
  // Defined beside the lists of collectors.
  static const std::map<ListType, PlayerPrefRecord<std::string>> ProfileFollowSettingsDictionary;

 private:
  static int Read(std::string_view key);
  static bool Write(std::string_view key, int value, const std::type_info& type);
};
}  // namespace Corvid
