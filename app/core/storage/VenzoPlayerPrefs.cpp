#include "app/core/storage/VenzoPlayerPrefs.h"

#include "engine/scene/Loop.h"

namespace Corvid {
using TextRecord = const PlayerPrefRecord<std::string>;
using FlagRecord = const PlayerPrefRecord<bool>;

// These keys are in use on users' devices, so they stay as they are, slips and all.
TextRecord VenzoPlayerPrefs::p_ProfileId("ProfileId");
TextRecord VenzoPlayerPrefs::p_BrantleProfileId("BrantleProfileId");
TextRecord VenzoPlayerPrefs::p_Name("FanName", NO_ACTIVE_FAN_NAME);
TextRecord VenzoPlayerPrefs::venzoUserId("venzo_user_id");
TextRecord VenzoPlayerPrefs::p_LegacyToken("jwt", "", PrefStorage::Protected);
TextRecord VenzoPlayerPrefs::p_QevToken("jwttoken", "", PrefStorage::Protected);
TextRecord VenzoPlayerPrefs::p_BrantleToken("brantlejwt", "", PrefStorage::Protected);
TextRecord VenzoPlayerPrefs::p_BrantleRefreshToken("brantlerefreshtoken", "", PrefStorage::Protected);

FlagRecord VenzoPlayerPrefs::FtueShown("ftue_shown");
FlagRecord VenzoPlayerPrefs::FtueCompleted("ftue_completed");
FlagRecord VenzoPlayerPrefs::p_SoundOn("SOUND_ON_KEY", true);
const PlayerPrefRecord<int> VenzoPlayerPrefs::RedemptionContainerTapHintViews(
    "RedemptionContainerTapHintViews", REDEMPTION_CONTAINER_TAP_HINT_VIEWS_COUNT);

FlagRecord VenzoPlayerPrefs::didUserAllowNotificationsOnOSPopup("Did_User_Allow_Notifications_On_OS_Popup");
FlagRecord VenzoPlayerPrefs::HaveRefreshedMessagingAppId("Refreshed_Messaging_App_Id_Key");
TextRecord VenzoPlayerPrefs::pendingNotificationIds("Pending_Notificiation_Ids");
TextRecord VenzoPlayerPrefs::notificationSettingsUser("Notification_Settings_User");

TextRecord VenzoPlayerPrefs::missionNotificationsViewed("Mission_View");
TextRecord VenzoPlayerPrefs::missionIdToCollapsedState("Mission_Collapsed_States");
TextRecord VenzoPlayerPrefs::TradeFilterSettingsRecord("trade_filter_settings");
TextRecord VenzoPlayerPrefs::CollectionScorePercentile("collection_score_percentile");
const PlayerPrefRecord<DateTime> VenzoPlayerPrefs::LastPercentileRefresh("last_percentile_refresh");

std::map<std::string, bool> VenzoPlayerPrefs::MissionIdToCollapsedStateDictionary;
static const bool venzoPlayerPrefsJoined =
    Loop::AfterManagers([] { VenzoPlayerPrefs::MissionIdToCollapsedStateDictionary.clear(); });
}  // namespace Corvid
