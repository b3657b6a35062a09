// AppSettingsView: the switches and buttons of the settings' fixed layout.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
// Declaring the class is enough for the Refs below. Code that calls a switch includes
// AppSettingHosts.h.
class AppSettingToggleItem;

// The controls are public because AppSettingsController picks them through pointers to members,
// which its tables hold.
class AppSettingsView final : public Component {
 public:
  Ref<AppSettingToggleItem> SoundEffectsToggle, VibrationToggle, ReceiveEmailsToggle, ProgresssSummaryToggle;
  // The master switch, which stays visible while it is off.
  Ref<AppSettingToggleItem> NotificationsToggle;
  // These are hidden while notifications are off.
  Ref<AppSettingToggleItem> MysteryBoxNotificationsToggle, CoinNotifciationsToggle, FusionNotificationsToggle,
      ShortFusionNotificationsToggle, WheelNotificationsToggle, TradeNotificationsToggle,
      TradeAcceptedNotificationToggle, TradeDeclinedNotificationsToggle, TradeIncomingNotificationsToggle,
      NewFollowerNotificationsToggle, ReplyCommentNotificationsToggle, ClaimableAwardNotificationsToggle,
      MailReceivedToggle, TimelinePostLikedToggle;

  Ref<Button> SupportButton, BlockedUsersButton, FAQsButton, CommunityPolicyButton, TermsOfServiceButton,
      PrivacyPolicyButton, DontSellMyInfoButton, RedemptionsButton, LanguageButton, PrivacyPreferencesButton,
      VenzoAppsButton;
  // Filled by the controller on creation.
  Ref<Text> versionText;

 private:
  void OnCreated() override;
  static void OnAmbientVisualsToggle(bool value);
  static void OnRedemptionFxToggle(bool value);

  // Plain engine toggles without a settings host. The view handles them itself, so they are
  // private.
  Ref<Toggle> ambientVisualsToggle, redemptionFxToggle;
};
}  // namespace Corvid
