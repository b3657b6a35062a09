// What the whole app hears, through GlobalEventDispatcher, of which notices may come: mostly what the user
// has changed in the settings.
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

// The server has told which of those are on.
struct PushNotificationsReadEvent {};
}  // namespace Corvid
