/*
 * Talks to the server about pushes: registers the device's messaging token, reads the user's
 * preferences and writes them back. Requests and replies are plain structs whose RECORD gives the
 * names used on the wire. An update carries the whole set, so a caller that changes one preference
 * needs the current values of the others first.
 */
#include "app/notifications/PushNotificationService.h"

#include "app/core/device/SystemUtils.h"
#include "app/net/Call.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
constexpr char REGISTER_ENDPOINT[] = "users://notification_preferences/register";
constexpr char GET_SETTINGS_ENDPOINT[] = "users://notification_preferences/get_notification_settings";
constexpr char UPDATE_SETTINGS_ENDPOINT[] = "users://notification_preferences/update_settings";

using PushSettings = PushNotificationService::NotificationSettings;

struct RegisterPushNotificationsRequest {
  std::string DeviceId, Token;
};
struct UpdateSettingsRequest {
  PushSettings Settings;
};
struct NotificationSettingsDTO {
  std::string Id;
  std::optional<PushSettings> Settings;
};
struct GetSettingsResponse {
  std::optional<NotificationSettingsDTO> NotificationSettingsDto;
};

// The quoted names are the server's, so renaming a member must leave its string alone:
// TimelinePostLiked travels as social_post_liked.
RECORD(RegisterPushNotificationsRequest, FIELD(DeviceId, "device_id"), FIELD(Token, "token"))
RECORD(PushSettings, FIELD(TradeReceived, "trade_received"), FIELD(TradeAccepted, "trade_accepted"),
       FIELD(TradeDeclined, "trade_declined"), FIELD(FollowReceived, "follow_received"),
       FIELD(FeedCommentReplied, "feed_comment_replied"), FIELD(SetAwardGranted, "set_award_granted"),
       FIELD(MailReceived, "mail_received"), FIELD(TimelinePostLiked, "social_post_liked"))
RECORD(UpdateSettingsRequest, FIELD(Settings, "settings"))
RECORD(NotificationSettingsDTO, FIELD(Id, "id"), FIELD(Settings, "notification_settings"))
RECORD(GetSettingsResponse, FIELD(NotificationSettingsDto, "notification_preference"))

Task<> PushNotificationService::RegisterEndpointAsync(std::string messagingToken) {
  co_await Call<>(Keeps(REGISTER_ENDPOINT),
                  RegisterPushNotificationsRequest{SystemUtils::GetDeviceId(), std::move(messagingToken)});
}

Task<std::optional<PushSettings>> PushNotificationService::GetSettings() {
  const auto reply = co_await Call<GetSettingsResponse>(
      Asks(GET_SETTINGS_ENDPOINT), {}, {},
      "notification_preferences/get_notification_settings returned an error", {.Verb = HttpVerb::Get});
  // A failed call, an old reply and one without the DTO give none, as does a DTO without settings,
  // through the line below. PushNotificationsManager then sends nothing, so defaults don't
  // overwrite the user's choices.
  if (!reply || reply.IsOld || !reply.Data->NotificationSettingsDto) co_return std::nullopt;
  co_return reply.Data->NotificationSettingsDto->Settings;
}

Task<Reply<>> PushNotificationService::UpdateSettings(NotificationSettings settings) {
  return Call(Sets(UPDATE_SETTINGS_ENDPOINT), UpdateSettingsRequest{settings}, {}, "Choosing the pushes");
}

Task<Reply<>> PushNotificationService::UpdateAllSettings(bool settingsEnabled) {
  const bool all = settingsEnabled;
  // Filled by position, one value for each of the eight members. A ninth would stay false here
  // even when all are switched on.
  return UpdateSettings({all, all, all, all, all, all, all, all});
}
}  // namespace Corvid
