/*
 * Carries out what the settings' buttons ask for: opening pages, screens and popups, clearing
 * pictures and sending requests to the maker. Both the fixed layout and the rows call these
 * functions. Addresses come from the looked-up terms or from the configuration. The two requests
 * to the maker ask in a popup first, and their work is done in the functions that its buttons
 * call.
 */
#include "app/settings/SettingActions.h"

#include "app/account/privacy/PrivacyManager.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/config/GameConfig.h"
#include "app/core/log/AppLog.h"
#include "app/core/settings/AppSettings.h"
#include "app/core/text/EmailUtility.h"
#include "app/core/text/TermLookup.h"
#include "app/net/pictures/DiskCacheManager.h"
#include "app/profile/ProfileFollowInitializationData.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/services/browser/WebBrowserView.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupWindow.h"
#include "engine/base/records/Enum.h"
#include "engine/device/Browser.h"

namespace Corvid {
static constexpr const char* CLICKED = ".Clicked";

// Answers an empty string when the configuration has no such key.
static std::string GetAddress(const char* key) {
  return ConfigManager::Get(ConfigSection::URLs, key, std::string());
}

// Tracks the event itself, so callers don't report the tap again.
void SettingActions::OpenFAQs() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::HELP_HOWTO);
  WebBrowserView::LaunchURL(TermLookup::Get("Game/FAQ_URL"));
}
void SettingActions::OpenCommunityPolicy() {
  WebBrowserView::LaunchURL(GetAddress("GuidelinesURL"));
}
void SettingActions::OpenTermsOfService() {
  // The space belongs to the key, which must match the term letter by letter.
  WebBrowserView::LaunchURL(TermLookup::Get("Profiles/TOS URL"));
}
void SettingActions::OpenPrivacyPolicy() {
  WebBrowserView::LaunchURL(TermLookup::Get("Profiles/PRIVACY_POLICY_URL"));
}
void SettingActions::OpenRedemptions() {
  WebBrowserView::LaunchURL(TermLookup::Get("Common/PROMO_CODE_REDEMPTION_LINK"));
}
// Uses the engine's Browser, not the WebBrowserView of the other links.
void SettingActions::OpenVenzoApps() {
  Browser::Open(GetAddress("VenzoAppsURL"));
}

void SettingActions::ShowPrivacyPreferences() {
  PrivacyManager::Instance().Try(&PrivacyManager::ForceShowPrivacyPopup, true);
}

// The list is built from the user's own profile, so without one nothing opens.
void SettingActions::ShowBlockedUsers() {
  const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
  if (!profile) return;
  Navigator::Open(LayoutDefinitions::GetFollowUsersScreen(
      {.DisplayListType = ListType::Ignored, .Profile = ProfileViewModel(profile)}, DisplayMode::Full));
}

void SettingActions::ClearImages() {
  // Callers need a plain function, so the task is left to run by itself and this returns before
  // the pictures are gone.
  Forget(DiskCacheManager::Instance()->ClearImages());
}

// ---- Requests to the maker

static void SendDoNotSellMyInfoEmail() {
  // Counts the choice to continue, even if there is no profile and so no mail.
  AnalyticsManager::TrackSettingsChangedEvent("DontSellMyInfo", CLICKED);
  const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
  if (!profile) return;
  // The empty lines leave room for the user to write above the account's details.
  std::string body = "Reason for contacting us: \n\n\n";
  body += fmt::format("Username: {}\nApp: {}\n", profile->GetUsername(), GameConfig::GetBundleString());
  // Accounts without an address get no such line, rather than an empty one.
  if (!profile->GetEmail().empty()) body += fmt::format("Account email: {}\n", profile->GetEmail());
  body += fmt::format("Auth type: {}", EnumName(profile->GetAuthType()));
  EmailUtility::SendEmail(TermLookup::Get("Profiles/PRIVACY_POLICY_EMAIL"), "Do not Sell My Info", body);
}

// Reports under the same name as the support row, but with another action text.
static void TurnToSupport() {
  AnalyticsManager::TrackSettingsChangedEvent("Support", CLICKED);
  AppSettings::ShowSupportConversation();
}

// Nothing is sent or reported until a button is chosen. Continue prepares the mail, Support opens
// the conversation instead, and Cancel has no action of its own and also answers the back button.
void SettingActions::AskNotToSellMyInfo() {
  PopupManager::Instance()->ShowConfigurablePopup(
      {.Title = TermLookup::Get("Common/NOTICE"),
       .Message = TermLookup::Get("Settings/DO_NOT_SELL_MY_INFO_DESC"),
       .OnFullScreenButtonClicked = [] {},
       .Buttons = {{.DisplayText = TermLookup::Get("Common/Continue"),
                    .OnButtonClicked = SendDoNotSellMyInfoEmail,
                    .DisplayStyle = PopupButtonData::Style::Muted},
                   {.DisplayText = TermLookup::Get("Common/Support"), .OnButtonClicked = TurnToSupport},
                   {.DisplayText = TermLookup::Get("Common/Cancel"),
                    .DisplayStyle = PopupButtonData::Style::Muted,
                    .TriggerOnBack = true}}});
}

static void OpenAccountDeletion() {
  const std::string address = GetAddress("RequestAccountDeletionURL");
  // Checked before the report, so that a missing address is logged as an error and not counted as
  // a request.
  if (address.empty()) return AppLog::LogError("REQUEST_ACCOUNT_DELETION_URL Is Missing!!!!");
  AnalyticsManager::TrackSettingsChangedEvent("RequestAccountDeletion", CLICKED);
  WebBrowserView::LaunchURL(address);
}

// Only asks. The page opens from OpenAccountDeletion after Continue, and this code itself deletes
// nothing.
void SettingActions::RequestAccountDeletion() {
  PopupManager::Instance()->ShowConfigurablePopup(
      {.Title = TermLookup::Get("Settings/REQUEST_ACCOUNT_DELETION_HEADER"),
       .Message = TermLookup::Get("Settings/REQUEST_ACCOUNT_DELETION_DESC"),
       .OnFullScreenButtonClicked = [] {},
       .Buttons = {
           {.DisplayText = TermLookup::Get("Common/Continue"), .OnButtonClicked = OpenAccountDeletion},
           {.DisplayText = TermLookup::Get("Common/Cancel"),
            .DisplayStyle = PopupButtonData::Style::Muted,
            .TriggerOnBack = true}}});
}
}  // namespace Corvid
