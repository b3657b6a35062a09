// The rows that do something or lead somewhere, and the one that tells the version.
#include "app/core/config/GameConfig.h"
#include "app/core/settings/AppSettings.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/settings/EmailSettings.h"
#include "app/settings/IAppSettingsItem.h"
#include "app/settings/LanguageChoice.h"
#include "app/settings/SettingActions.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
namespace {
// The constants of this type are template arguments of ActionRow, so they need static storage,
// which they have at namespace scope.
struct SettingAction {
  const char* AnalyticsName;  // null: it reports by itself
  void (*Do)();
};

// Takes the constant by reference, so each constant makes a type of its own. A new row needs a
// constant, an alias and an entry in the list of components below.
template <const SettingAction& ACTION>
class ActionRow : public Component, public IAppSettingsItem<AppSettingsButton> {
  // The value carries nothing; the call itself is the tap. The tap is reported before the action
  // runs. With a null name only the action runs, so that a tap isn't counted twice.
  void HandleValueChange(AppSettingsButton) override {
    if (ACTION.AnalyticsName)
      AnalyticsManager::TrackSettingsChangedEvent(ACTION.AnalyticsName, AnalyticsConstants::CLICKED_SUFFIX);
    ACTION.Do();
  }
};

constexpr SettingAction SUPPORT{"Support", &AppSettings::ShowSupportConversation};
// OpenFAQs tracks an event of its own, hence no name here.
constexpr SettingAction FAQS{nullptr, &SettingActions::OpenFAQs};
constexpr SettingAction COMMUNITY_POLICY{"CommunityPolicy", &SettingActions::OpenCommunityPolicy};
constexpr SettingAction PRIVACY_POLICY{"PrivacyPolicy", &SettingActions::OpenPrivacyPolicy};
constexpr SettingAction TERMS_OF_SERVICE{"TermsOfService", &SettingActions::OpenTermsOfService};
constexpr SettingAction REDEMPTIONS{"PromoCodeRedemptions", &SettingActions::OpenRedemptions};
constexpr SettingAction PRIVACY_PREFERENCES{"PrivacyPreferences", &SettingActions::ShowPrivacyPreferences};
constexpr SettingAction BLOCKED_USERS{"BlockedUsers", &SettingActions::ShowBlockedUsers};
constexpr SettingAction OTHER_APPS{"venzo_apps", &SettingActions::OpenVenzoApps};
// A lambda without captures turns into the plain function pointer that Do needs. ChangeEmail is a
// task, and Forget lets it run on without anyone waiting for it.
constexpr SettingAction NEW_EMAIL{"Change_Email", [] { Forget(ChangeEmail()); }};
// Reported from the popup, once the user chooses to continue or turns to support. Cancelling
// reports nothing.
constexpr SettingAction DONT_SELL_MY_INFO{nullptr, &SettingActions::AskNotToSellMyInfo};
// Reported after the user continues and an address has been found.
constexpr SettingAction ACCOUNT_DELETION{nullptr, &SettingActions::RequestAccountDeletion};
constexpr SettingAction REFRESH_IMAGES{"RefreshLocalImages", &SettingActions::ClearImages};
// Reported when a language has been picked, along with which one, so merely opening the list
// doesn't count.
constexpr SettingAction LANGUAGE_ROW{nullptr, &ChooseLanguage};

using AppSettingsSupport = ActionRow<SUPPORT>;
using AppSettingsFAQs = ActionRow<FAQS>;
using AppSettingsCommunityPolicy = ActionRow<COMMUNITY_POLICY>;
using AppSettingsPrivacyPolicy = ActionRow<PRIVACY_POLICY>;
using AppSettingsTermsOfService = ActionRow<TERMS_OF_SERVICE>;
using AppSettingsRedemptions = ActionRow<REDEMPTIONS>;
using AppSettingsPrivacyPreferences = ActionRow<PRIVACY_PREFERENCES>;
using AppSettingsBlockedUsers = ActionRow<BLOCKED_USERS>;
using AppSettingsVenzoApps = ActionRow<OTHER_APPS>;
using AppSettingsDontSellMyInfo = ActionRow<DONT_SELL_MY_INFO>;
using AppSettingsAccountDeletionRequest = ActionRow<ACCOUNT_DELETION>;
using AppSettingsRefreshLocalImages = ActionRow<REFRESH_IMAGES>;
using AppSettingsLanguage = ActionRow<LANGUAGE_ROW>;

// Guests have no e-mail address that they could change.
class AppSettingsChangeEmail final : public ActionRow<NEW_EMAIL> {
  // A missing profile is treated like a guest's, and the whole row is hidden, not just its button.
  void OnCreated() override {
    const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
    if (!profile || profile->IsGuest()) GetObject().Show(false);
  }
};

// Offers a text to show and keeps the empty HandleValueChange of its base, as there is nothing to
// change.
class AppSettingsVersionNumber final : public Component, public IAppSettingsItem<std::string> {
  std::string GetValue() override {
    return TermLookup::Get("Settings/VERSION_WITH_PARAMS", GameConfig::ApplicationVersion);
  }
};
}  // namespace

// The aliases give the template's types plain names to register. AppSettingsChangeEmail is a class
// instead, since it adds OnCreated.
COMPONENT(AppSettingsSupport)
COMPONENT(AppSettingsFAQs)
COMPONENT(AppSettingsCommunityPolicy)
COMPONENT(AppSettingsPrivacyPolicy)
COMPONENT(AppSettingsTermsOfService)
COMPONENT(AppSettingsRedemptions)
COMPONENT(AppSettingsPrivacyPreferences)
COMPONENT(AppSettingsBlockedUsers)
COMPONENT(AppSettingsVenzoApps)
COMPONENT(AppSettingsChangeEmail)
COMPONENT(AppSettingsDontSellMyInfo)
COMPONENT(AppSettingsAccountDeletionRequest)
COMPONENT(AppSettingsRefreshLocalImages)
COMPONENT(AppSettingsLanguage)
COMPONENT(AppSettingsVersionNumber)
}  // namespace Corvid
