/*
 * Makes the layout's switches and buttons known to the component table and runs two switches for
 * visual effects by itself. On creation it shows their stored values and then listens for changes,
 * which go straight to AdjustableVisualManager. The other controls get their listeners from
 * AppSettingsController.
 */
#include "app/settings/AppSettingsView.h"

#include "app/settings/AppSettingHosts.h"
#include "app/ui/presentation/AdjustableVisualManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"

namespace Corvid {
// The names must match the members letter by letter, unusual spellings such as
// ProgresssSummaryToggle and CoinNotifciationsToggle included.
COMPONENT(AppSettingsView, FIELD(SoundEffectsToggle), FIELD(VibrationToggle), FIELD(ReceiveEmailsToggle),
          FIELD(ProgresssSummaryToggle), FIELD(NotificationsToggle), FIELD(MysteryBoxNotificationsToggle),
          FIELD(CoinNotifciationsToggle), FIELD(FusionNotificationsToggle),
          FIELD(ShortFusionNotificationsToggle), FIELD(WheelNotificationsToggle),
          FIELD(TradeNotificationsToggle), FIELD(TradeAcceptedNotificationToggle),
          FIELD(TradeDeclinedNotificationsToggle), FIELD(TradeIncomingNotificationsToggle),
          FIELD(NewFollowerNotificationsToggle), FIELD(ReplyCommentNotificationsToggle),
          FIELD(ClaimableAwardNotificationsToggle), FIELD(MailReceivedToggle), FIELD(TimelinePostLikedToggle),
          FIELD(SupportButton), FIELD(BlockedUsersButton), FIELD(FAQsButton), FIELD(CommunityPolicyButton),
          FIELD(TermsOfServiceButton), FIELD(PrivacyPolicyButton), FIELD(DontSellMyInfoButton),
          FIELD(RedemptionsButton), FIELD(LanguageButton), FIELD(PrivacyPreferencesButton),
          FIELD(VenzoAppsButton), FIELD(versionText), FIELD(ambientVisualsToggle), FIELD(redemptionFxToggle))

using VisualKind = AdjustableVisualManager::KeyType;

void AppSettingsView::OnCreated() {
  const Ref<AdjustableVisualManager> visuals = AdjustableVisualManager::Instance();
  // A toggle that the layout lacks is skipped. The stored value is set before the listener is
  // added, so showing it can't come back as a change by the user.
  const auto bind = [&](const Ref<Toggle>& toggle, VisualKind kind, void (*change)(bool)) {
    if (!toggle) return;
    toggle->SetQuietly(visuals->GetValue(kind));
    toggle->Changed.Add(this, change);
  };
  bind(ambientVisualsToggle, VisualKind::Ambient, &OnAmbientVisualsToggle);
  bind(redemptionFxToggle, VisualKind::CollectibleRedemptionFX, &OnRedemptionFxToggle);
}

// Static, because bind takes a plain function pointer. The manager is looked up at each change
// instead of being kept.
void AppSettingsView::OnAmbientVisualsToggle(bool value) {
  AdjustableVisualManager::Instance()->SetValue(VisualKind::Ambient, value);
}
void AppSettingsView::OnRedemptionFxToggle(bool value) {
  AdjustableVisualManager::Instance()->SetValue(VisualKind::CollectibleRedemptionFX, value);
}
}  // namespace Corvid
