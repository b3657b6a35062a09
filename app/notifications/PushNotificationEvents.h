// What the app hears, through GlobalEventDispatcher, of its push messages.
#pragma once

namespace Corvid {
// Raised when the guides are known.
// `Init` tells whether push messages can be set up without waiting for the first-time tutorial.
struct PushNotificationInitEvent {
  bool Init = false;
};
}  // namespace Corvid
