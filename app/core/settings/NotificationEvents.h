// What the settings tell the whole app, through GlobalEventDispatcher, when the user changes which notices
// may come.
#pragma once

namespace Corvid {
// The master switch, either way.
struct NotificationsDisabledEvent {
  bool Enabled = false;
};

// These kinds are made on the device. Each event comes only when its kind is switched off.
struct FusionNotificationsDisabledEvent {};
struct ShortFusionNotificationsDisabledEvent {};
struct WheelNotificationsDisabledEvent {};
struct CoinNotificationsDisabledEvent {};
struct MysteryBoxNotificationsDisabledEvent {};

// One of those that the server sends, either way.
struct PushNotificationToggledEvent {};
}  // namespace Corvid
