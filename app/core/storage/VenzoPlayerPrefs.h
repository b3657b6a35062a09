// VenzoPlayerPrefs: the stored records that several features share. A text that was never set is empty.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/core/storage/PlayerPrefRecord.h"

namespace Corvid {
class VenzoPlayerPrefs {
 public:
  static constexpr const char* NO_ACTIVE_FAN_NAME = "NOFAN";
  static constexpr int REDEMPTION_CONTAINER_TAP_HINT_VIEWS_COUNT = 3;

  // Tell who is signed in. The tokens lie in protected storage.
  static const PlayerPrefRecord<std::string> p_ProfileId, p_BrantleProfileId, p_Name, venzoUserId;
  static const PlayerPrefRecord<std::string> p_LegacyToken, p_QevToken, p_BrantleToken, p_BrantleRefreshToken;

  static const PlayerPrefRecord<bool> FtueShown, FtueCompleted, p_SoundOn;
  static const PlayerPrefRecord<int> RedemptionContainerTapHintViews;  // how many more times

  static const PlayerPrefRecord<bool> didUserAllowNotificationsOnOSPopup, HaveRefreshedMessagingAppId;
  static const PlayerPrefRecord<std::string> pendingNotificationIds;
  // Whose choices the settings of notifications hold.
  static const PlayerPrefRecord<std::string> notificationSettingsUser;

  static const PlayerPrefRecord<std::string> missionNotificationsViewed, missionIdToCollapsedState;
  static const PlayerPrefRecord<std::string> TradeFilterSettingsRecord, CollectionScorePercentile;
  static const PlayerPrefRecord<DateTime> LastPercentileRefresh;

  // What missionIdToCollapsedState holds, as the missions screen has read it. This map isn't stored itself.
  static std::map<std::string, bool> MissionIdToCollapsedStateDictionary;
};
}  // namespace Corvid
