// What the app hears, through GlobalEventDispatcher, of its push messages.
#pragma once

namespace Corvid {
// The guides are known: whether the set-up of push messages needn't wait for the first-time tutorial.
struct PushNotificationInitEvent {
  bool Init = false;
};
}  // namespace Corvid
