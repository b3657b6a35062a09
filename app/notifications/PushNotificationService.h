// PushNotificationService: the client of the push preferences: where the server reaches the device, and what
// about. Failures show nothing.
#pragma once
#include "app/Corvid.h"
#include "app/net/Service.h"

namespace Corvid {
class PushNotificationService final : public Service<PushNotificationService> {
 public:
  struct NotificationSettings {
    bool TradeReceived = false, TradeAccepted = false, TradeDeclined = false, FollowReceived = false,
         FeedCommentReplied = false, SetAwardGranted = false, MailReceived = false, TimelinePostLiked = false;
  };

  Task<> RegisterEndpointAsync(std::string messagingToken);
  // None when the settings didn't come.
  Task<std::optional<NotificationSettings>> GetSettings();
  // Answers whether the server has taken the settings. If not, the user has been told.
  Task<bool> UpdateSettings(NotificationSettings settings);
  Task<bool> UpdateAllSettings(bool settingsEnabled);
};
}  // namespace Corvid
