// PushNotificationService: the client of the push preferences: where the server reaches the device, and what
// about. Failures show nothing.
#pragma once
#include "app/Corvid.h"
#include "app/net/ResponseInfo.h"
#include "app/net/Service.h"

namespace Corvid {
class PushNotificationService final : public Service<PushNotificationService> {
 public:
  struct NotificationSettings {
    bool TradeReceived = false, TradeAccepted = false, TradeDeclined = false, FollowReceived = false,
         FeedCommentReplied = false, SetAwardGranted = false, MailReceived = false, TimelinePostLiked = false;
  };

  Task<> RegisterEndpointAsync(std::string messagingToken);
  // None when the settings didn't come, or may be older than what the user has chosen.
  Task<std::optional<NotificationSettings>> GetSettings();
  Task<Reply<>> UpdateSettings(NotificationSettings settings);
  Task<Reply<>> UpdateAllSettings(bool settingsEnabled);
};
}  // namespace Corvid
