/*
 * Connects the switches and buttons of the settings' fixed layout with the stored settings, the
 * user's profile and the pages they lead to. OnCreated finds the view and adds the listeners; a
 * tap then flips the switch, and OnToggled stores the new state, takes dependent settings along
 * and shows the notices anew. What is shown is read back from the settings, so storing must come
 * before showing. The e-mail switch differs: its state belongs to the profile and is posted.
 * Tables pair the view's members with their settings, and loops run over them.
 */
#include "app/settings/AppSettingsController.h"

#include <span>

#include "app/core/config/GameConfig.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/net/Call.h"
#include "app/net/older/AccountRecords.h"
#include "app/profile/ProfileManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/settings/AppSettingHosts.h"
#include "app/settings/AppSettingsView.h"
#include "app/settings/EmailSettings.h"
#include "app/settings/LanguageChoice.h"
#include "app/settings/SettingActions.h"
#include "app/settings/SettingSwitches.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "engine/device/Phone.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(AppSettingsController, METHOD(VibrationValueChanged), METHOD(ReceiveEmailsValueChanged),
          METHOD(SoundEffectsValueChanged))

namespace {
using View = AppSettingsView;
namespace Kinds = SettingSwitches;

// A pointer to a member names the switch without needing a view, so the tables can be constants.
// The setting is held by reference because SetDependents tells settings apart by their address.
struct SwitchPlace {
  Ref<AppSettingToggleItem> View::* Toggle;
  const SettingSwitch& Setting;
};

// These are shown whatever the master switch says, and no other setting follows them.
constexpr SwitchPlace PLAIN_SWITCHES[] = {{&View::SoundEffectsToggle, Kinds::SOUND_EFFECTS},
                                          {&View::VibrationToggle, Kinds::VIBRATION},
                                          {&View::ProgresssSummaryToggle, Kinds::SET_PROGRESS_SUMMARY}};

// A table of its own, because these three also follow the switch for trade notifications. NOTICES
// takes its entries from here, so both tables name the same pairs.
constexpr SwitchPlace TRADE_ANSWERS[] = {
    {&View::TradeAcceptedNotificationToggle, Kinds::TRADE_ACCEPTED_NOTIFICATIONS},
    {&View::TradeDeclinedNotificationsToggle, Kinds::TRADE_DECLINED_NOTIFICATIONS},
    {&View::TradeIncomingNotificationsToggle, Kinds::TRADE_INCOMING_NOTIFICATIONS}};

// The master switch for notifications turns all of these on and off.
constexpr SwitchPlace NOTICES[] = {
    {&View::MysteryBoxNotificationsToggle, Kinds::MYSTERY_BOX_NOTIFICATIONS},
    {&View::CoinNotifciationsToggle, Kinds::DAILY_FREE_COINS_NOTIFICATIONS},
    {&View::FusionNotificationsToggle, Kinds::FUSION_NOTIFICATIONS},
    {&View::ShortFusionNotificationsToggle, Kinds::SHORT_FUSION_NOTIFICATIONS},
    {&View::WheelNotificationsToggle, Kinds::WHEEL_NOTIFICATIONS},
    {&View::TradeNotificationsToggle, Kinds::TRADE_NOTIFICATIONS},
    TRADE_ANSWERS[0],
    TRADE_ANSWERS[1],
    TRADE_ANSWERS[2],
    {&View::NewFollowerNotificationsToggle, Kinds::NEW_FOLLOWER_NOTIFICATIONS},
    {&View::ReplyCommentNotificationsToggle, Kinds::REPLY_COMMENT_NOTIFICATIONS},
    {&View::ClaimableAwardNotificationsToggle, Kinds::CLAIMABLE_AWARD_NOTIFICATIONS},
    {&View::MailReceivedToggle, Kinds::NEW_MAIL_NOTIFICATIONS},
    {&View::TimelinePostLikedToggle, Kinds::TIMELINE_POST_LIKED_NOTIFICATIONS}};
}  // namespace

// The view has to be found first, as everything after it reads through appSettingsView.
void AppSettingsController::OnCreated() {
  appSettingsView = GetObject()->GetBelow<AppSettingsView>();
  ListenToSwitches();
  ListenToButtons();
  Listen(Phone::PauseChanged, &AppSettingsController::OnPauseChanged);
  Listen(GlobalEventDispatcher::Of<PushNotificationsReadEvent>(), &AppSettingsController::ShowNotices);
  appSettingsView->versionText->SetTerm("Settings/VERSION_WITH_PARAMS", GameConfig::ApplicationVersion);
}

// ---- Switches

void AppSettingsController::ListenToSwitches() {
  // A switch that the layout lacks is skipped. Toggle() flips the switch and answers its new
  // state, so react gets the state after the tap, not the one before.
  const auto listen = [this](Place place, const std::function<void(bool)>& react) {
    const Ref<AppSettingToggleItem> toggle = (*appSettingsView).*place;
    if (toggle) toggle->ToggleButtonClicked.Add(this, [toggle, react] { react(toggle->Toggle()); });
  };
  // The capture binds to the setting that the table entry refers to, not to the loop's variable,
  // so it still holds when the tap comes long after the loop has ended.
  for (const SwitchPlace& place : PLAIN_SWITCHES)
    listen(place.Toggle, [this, &setting = place.Setting](bool on) { OnToggled(setting, on); });
  for (const SwitchPlace& place : NOTICES)
    listen(place.Toggle, [this, &setting = place.Setting](bool on) { OnToggled(setting, on); });
  // The master switch and the e-mail switch stand in no table. The first is shown by its own rule
  // in ShowNotices, the second has no SettingSwitch behind it here.
  listen(&View::NotificationsToggle, [this](bool on) { OnToggled(Kinds::NOTIFICATIONS, on); });
  listen(&View::ReceiveEmailsToggle, [this](bool on) { Forget(OnReceiveEmailsSwitched(on)); });
}

// Settings that depend on a switch go along with it.
static void SetDependents(const SettingSwitch& setting, bool on) {
  // Sets the values only: Tell and Report are left to OnToggled, which calls them for the tapped
  // setting alone.
  const auto setAll = [on](std::span<const SwitchPlace> places) {
    for (const SwitchPlace& place : places) place.Setting.Set(on);
  };
  // The order matters: turning the master switch on first sets all 14 notices to true, and the
  // last step then sets the short fusion notices back to false, so 13 stay on. Turning fusion
  // notices off also ends the short ones, while turning them on leaves the short ones as they
  // were.
  if (&setting == &Kinds::NOTIFICATIONS) setAll(NOTICES);
  if (&setting == &Kinds::TRADE_NOTIFICATIONS) setAll(TRADE_ANSWERS);
  // Notices of crafts that take moments come only to users who ask for them.
  if (&setting == &Kinds::NOTIFICATIONS || (&setting == &Kinds::FUSION_NOTIFICATIONS && !on))
    Kinds::SHORT_FUSION_NOTIFICATIONS.Set(false);
}

// The setting and its dependents are stored before ShowNotices, which reads them all again. Tell
// may be empty, for settings that nobody else has to hear about.
void AppSettingsController::OnToggled(const SettingSwitch& setting, bool on) {
  setting.Set(on);
  SetDependents(setting, on);
  if (setting.Tell) setting.Tell(on);
  ShowNotices();
  setting.Report(on);
}

// The switch has already flipped when this starts. If the post fails, it goes back to what the
// profile says, which PostEmailOptInChoice has just asked for again. A profile without a choice
// counts as off. The tap is reported whether or not the post succeeds.
Task<> AppSettingsController::OnReceiveEmailsSwitched(bool on) {
  SettingSwitch::ReportSetting("receive_emails", on);
  if (co_await PostEmailOptInChoice(on)) co_return;
  const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
  if (profile) appSettingsView->ReceiveEmailsToggle->SetToggle(profile->GetEmailOptIn().value_or(false));
}

// The position is set even when the row is to be hidden, so it is right once the row appears
// again.
void AppSettingsController::ShowSwitch(Place place, bool isOn, bool isShown) {
  const Ref<AppSettingToggleItem> toggle = (*appSettingsView).*place;
  toggle.Try(&AppSettingToggleItem::SetToggle, isOn);
  toggle.Show(isShown);
}

// Settings may have been changed elsewhere while the screen was hidden.
void AppSettingsController::OnEnabled() {
  // Plain switches and the e-mail switch are set here and not in ShowNotices, which also runs
  // after taps and push events that don't concern them.
  for (const SwitchPlace& place : PLAIN_SWITCHES) ShowSwitch(place.Toggle, place.Setting.IsOn(), true);
  const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
  // Without a profile the row is off and hidden. Guests and users with an unconfirmed address
  // don't see it either.
  ShowSwitch(&View::ReceiveEmailsToggle, profile && profile->GetEmailOptIn().value_or(false),
             profile && profile->IsRegisteredAndVerified());
  ShowNotices();
}

// Works from the general to the particular: the loop shows each offered notice while the master
// switch is on, then the rows under a switch that is off are hidden again. With the master on and
// trade notifications off, the loop may show the three trade answers and the last step hides them,
// so these steps can't change places.
void AppSettingsController::ShowNotices() {
  const bool areOn = Kinds::NOTIFICATIONS.IsOn();
  ShowSwitch(&View::NotificationsToggle, areOn, true);
  for (const SwitchPlace& place : NOTICES)
    ShowSwitch(place.Toggle, place.Setting.IsOn(), areOn && place.Setting.IsOffered());
  if (!Kinds::FUSION_NOTIFICATIONS.IsOn()) appSettingsView->ShortFusionNotificationsToggle.Show(false);
  if (!Kinds::TRADE_NOTIFICATIONS.IsOn())
    for (const SwitchPlace& place : TRADE_ANSWERS) ((*appSettingsView).*place.Toggle).Show(false);
}

// ---- What scenes may call

void AppSettingsController::VibrationValueChanged(bool value) {
  // Stores the value without Tell, Report or a request.
  Kinds::VIBRATION.Set(value);
}

// The value must be stored before the request is made, since the request reads it from the
// settings.
void AppSettingsController::ReceiveEmailsValueChanged(bool value) {
  AppSettings::SetValueForSetting(AppSettings::RECEIVE_EMAILS_ENABLED, value);
  Forget(MakeRequestToUpdateSettingsEndpoint());
}

// Stored first for the same reason as the e-mail value.
void AppSettingsController::SoundEffectsValueChanged(bool value) {
  Kinds::SOUND_EFFECTS.Set(value);
  Forget(MakeRequestToUpdateSettingsEndpoint());
}

// Sends both values whichever of them changed. A failure is only logged: the stored values stay,
// and nothing is tried again here.
Task<> AppSettingsController::MakeRequestToUpdateSettingsEndpoint() {
  const UpdateSettingsData::RequestData settings(
      AppSettings::GetValueForSetting(AppSettings::RECEIVE_EMAILS_ENABLED), Kinds::SOUND_EFFECTS.IsOn());
  const Reply<> reply =
      co_await Call(Keeps(UpdateSettingsData::Endpoint), settings, {}, {}, {.Server = Server::Legacy});
  if (reply.Info.ResponseCode != 200) AppLog::Log("Unable to Update Settings", AppLogTag::all);
}

// ---- Buttons

void AppSettingsController::ListenToButtons() {
  // Buttons are optional, like the switches: one that the layout lacks gets no listener.
  const auto listen = [this](const Ref<Button>& button, std::function<void()> act) {
    if (button) button->Clicked.Add(this, std::move(act));
  };
  const View& view = *appSettingsView;
  listen(view.BlockedUsersButton, &SettingActions::ShowBlockedUsers);
  listen(view.FAQsButton, &SettingActions::OpenFAQs);
  listen(view.CommunityPolicyButton, &SettingActions::OpenCommunityPolicy);
  listen(view.TermsOfServiceButton, &SettingActions::OpenTermsOfService);
  listen(view.PrivacyPolicyButton, &SettingActions::OpenPrivacyPolicy);
  listen(view.DontSellMyInfoButton, &SettingActions::AskNotToSellMyInfo);
  listen(view.RedemptionsButton, &SettingActions::OpenRedemptions);
  listen(view.LanguageButton, &ChooseLanguage);
  listen(view.PrivacyPreferencesButton, &SettingActions::ShowPrivacyPreferences);
  // OpenVenzoApps doesn't report the tap, so it is done here.
  listen(view.VenzoAppsButton, [] {
    AnalyticsManager::TrackSettingsChangedEvent("venzo_apps", AnalyticsConstants::CLICKED);
    SettingActions::OpenVenzoApps();
  });
  // The mark is read in OnPauseChanged when the app is resumed.
  listen(view.SupportButton, [this] {
    AppSettings::ShowSupportConversation();
    isUserCreatingSupportTicket = true;
  });
}

// Support may have opened another app, from which the user comes back now.
void AppSettingsController::OnPauseChanged(bool isPaused) {
  // Pausing returns before the exchange, so the mark outlasts it. On the next resume the exchange
  // reads true and clears it in one step; the popup comes once, and later resumes find false until
  // support is opened again.
  if (isPaused || !std::exchange(isUserCreatingSupportTicket, false)) return;
  PopupManager::Instance()->Instantiate({.message = TermLookup::Get("Settings/SUPPORT_POPUP_TEXT")});
}
}  // namespace Corvid
