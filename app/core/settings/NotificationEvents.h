// What the whole app hears, through GlobalEventDispatcher, of which notices may come: mostly what the user
// has changed in the settings.
#pragma once

namespace Corvid {
// Raised when the master switch goes on or off.
struct NotificationsDisabledEvent {
  bool Enabled = false;
};

// These kinds of notification are made on the device. Each event comes only when its kind is switched off.
struct FusionNotificationsDisabledEvent {};
struct ShortFusionNotificationsDisabledEvent {};
struct WheelNotificationsDisabledEvent {};
struct CoinNotificationsDisabledEvent {};
struct MysteryBoxNotificationsDisabledEvent {};

// Raised when one of those kinds goes on or off.
struct ReminderToggledEvent {};

// Raised when a kind of notification that the server sends goes on or off.
struct PushNotificationToggledEvent {};

// Raised when the settings follow what the server holds.
struct PushNotificationsReadEvent {};
}  // namespace Corvid
