// Pushes: messages for a collector's phone. A service sends one by `call.Push`; it waits until the app asks
// "outside://pushes".
#pragma once
#include <string>

#include "engine/base/records/Enum.h"
#include "sandbox/storage/Collection.h"

namespace Sandbox {

// The kinds are named as the switches in a profile's settings are.
BOOST_DEFINE_ENUM_CLASS(PushKind, trade_received, trade_accepted, trade_declined, follow_received,
                        feed_comment_replied, set_award_granted, mail_received, social_post_liked)

struct PushMessage {
  std::string Title, Body;
  std::string DeepLink = {};  // where a tap on it leads
};

// The switches of each profile, by its id, under "notification_settings".
// A switch that isn't there counts as on.
inline const Collection NOTIFICATION_PREFERENCES{"notification_preferences", {}};

}  // namespace Sandbox
