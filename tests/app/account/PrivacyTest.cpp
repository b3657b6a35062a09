// What a user is asked on coming home, and where the answers are kept.
#include <gmock/gmock.h>

#include "app/account/AuthorizationManager.h"
#include "app/account/privacy/ConsentSdkPrivacyProvider.h"
#include "app/account/privacy/PrivacyManager.h"
#include "app/core/startup/StartupManager.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/PersonalInfoManager.h"
#include "app/profile/ProfileManager.h"
#include "app/services/browser/WebBrowserView.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/Assets.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "sandbox/Server.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
using testing::ElementsAre;

// Plays the start, the home screen and the privacy popup against the sandbox server by pressing
// the words a user would see, then reads the result from the toggles or back from the server. The
// start helpers all end in FinishStart, so nothing is looked for before the start has finished and
// settled. Faults, settings and table changes have to be in place before the step that is to meet
// them.
class PrivacyTest : public AppTest {
 protected:
  static constexpr const char* AGE = "I have the age that the terms of use ask for";

  static bool IsAsked() { return bool(FindText(TermLookup::Get("Settings/PRIVACY_POPUP"))); }
  // Settles after the tap, so the caller's next line already sees the outcome.
  static void Press(const std::string& words) {
    Tap(words);
    Settle();
  }
  // Climbs from the title's text to the toggle that holds it, so the title has to be on the
  // screen.
  static Ref<Toggle> ToggleOf(const std::string& title) {
    return FindText(title)->GetObject()->GetAbove<Toggle>();
  }
  // The order matters to the expectations: a group, its two parts, then a separate group. So
  // {false, false, true, false} means that only crash reports are on, which leaves their group
  // off.
  static std::vector<bool> Toggles() {
    std::vector<bool> states;
    for (const char* title : {"Usage data", "Statistics", "Crash reports", "Personalised ads"})
      states.push_back(ToggleOf(title)->IsOn());
    return states;
  }
  // Opens the popup even if a choice is stored and home has stopped asking, which lets a case look
  // at what was saved.
  static void OpenOptions() {
    PrivacyManager::Instance()->ForceShowPrivacyPopup(true);
    Settle();
  }
  static void GoHome() {
    NavigationManager::Instance()->NavigateHome();
    Settle();
  }
  // The privacy choice that the server has stored.
  static std::string StoredChoice() {
    // Fetched anew, so that the text shows what the server holds and not just what the app has set
    // in its own profile.
    EXPECT_TRUE(Await(ProfileManager::Instance()->GetPreferences()));
    const auto privacy = ProfileManager::GetCurrent()->GetPrivacyPreferences();
    return privacy ? privacy->ToString() : "none";
  }
  static GetPersonalInfoData::ResponseData StoredInfo() {
    return Await(PersonalInfoManager::Instance()->GetPersonalInfo()).value();
  }

  // A failed ASSERT leaves only this helper; the case that called it runs on.
  static void FinishStart() {
    ASSERT_TRUE(Reach(&StartupManager::IsFinished));
    Settle();
  }
  static void StartAsGuest() {
    Start();
    // Has to come between Start and FinishStart, because the start waits at the login until
    // somebody is signed in.
    ASSERT_TRUE(Await(AuthorizationManager::Instance()->RegisterGuest()));
    FinishStart();
  }
  // New users get no gift here, which would come before the questions of privacy.
  void StartAsNewUser() const {
    GetSandbox().Do(
        [](Sandbox::Documents& documents) { documents.Tables().Run("DELETE FROM bonus_definitions"); });
    Start();
    ASSERT_TRUE(Await(AuthorizationManager::Instance()->RegisterUser({.Username = "ADA",
                                                                      .AuthType = "venzo",
                                                                      .Access = "Lovely123",
                                                                      .Email = "ada@post.example",
                                                                      .AgeVerification = true}))
                    .Success);
    FinishStart();
  }
  // Boots without signing in, so the session has to be stored already; otherwise FinishStart would
  // wait at the login in vain.
  void StartAgain() {
    Restart();
    Launch::Boot();
    FinishStart();
  }
};

TEST_F(PrivacyTest, TheQuestionComesBackUntilAnAnswerIsStored) {
  AllowErrors();
  StartAsGuest();
  ASSERT_TRUE(IsAsked());
  // Clearing the popup is no answer, so the next way home has to bring the question back for the
  // presses below.
  PopupManager::Instance()->ClearAllPopups();
  Settle();
  GoHome();
  // Only the first attempt to store is refused; the one after the second question gets through.
  Fault("users://profile_preferences/set_preferences", "status 500");
  Press("Allow all");
  Press("OK");
  EXPECT_EQ(StoredChoice(), "none");

  GoHome();
  ASSERT_TRUE(IsAsked());
  // Going back from the question counts as a refusal and is stored as one, unlike going back from
  // options that were opened on purpose.
  PressBack();
  Settle();
  EXPECT_EQ(StoredChoice(), " DataTracking=False PersonalizedAds=False Version=1.0-6.26.0");
  GoHome();
  EXPECT_FALSE(IsAsked());
  EXPECT_FALSE(FindText(AGE)) << "a guest is never asked";
}

TEST_F(PrivacyTest, NobodyIsAskedWhileTheirChoiceCantBeRead) {
  AllowErrors();
  // The high count keeps the fault alive through the whole start, however often the choice is
  // read, until ClearFaults.
  Fault("users://profile_preferences/get_preferences", "status 500", 99);
  StartAsGuest();
  // A failed read must not pass for "no choice yet", or people who have answered would be asked
  // again.
  EXPECT_FALSE(IsAsked());
  ClearFaults();
  GoHome();
  EXPECT_TRUE(IsAsked());
}

TEST_F(PrivacyTest, AGroupIsOnWhileAllItsPartsAreAndTheChoiceOutlastsARestart) {
  StartAsGuest();
  Press("View options");
  // This one can't be switched off: it is still on after the press.
  Press("Necessary");
  EXPECT_TRUE(ToggleOf("Necessary")->IsOn());
  Press("Usage data");
  EXPECT_THAT(Toggles(), ElementsAre(true, true, true, false));
  // One part off takes the group with it but leaves the other part on; switching it on again
  // completes the group.
  Press("Statistics");
  EXPECT_THAT(Toggles(), ElementsAre(false, false, true, false));
  Press("Statistics");
  EXPECT_THAT(Toggles(), ElementsAre(true, true, true, false));
  Press("Save my choices");
  EXPECT_THAT(StoredChoice(), testing::StartsWith(" DataTracking=True PersonalizedAds=False"));

  StartAgain();
  EXPECT_FALSE(IsAsked());
  OpenOptions();
  EXPECT_THAT(Toggles(), ElementsAre(true, true, true, false));
  Press("Statistics");
  Press("Personalised ads");
  Press("Save my choices");

  StartAgain();
  OpenOptions();
  // Crash reports are still on while their group is off, so each part's own state has to outlast
  // the restart, not just the group's.
  EXPECT_THAT(Toggles(), ElementsAre(false, false, true, true));
}

TEST_F(PrivacyTest, OnlyTheButtonsStoreAndAllMeansAll) {
  StartSignedIn();
  EXPECT_FALSE(IsAsked() || FindText(AGE));
  OpenOptions();
  Press("Statistics");
  // Drops the change to the statistics. The save that follows stores the toggles as reopened, and
  // all of them are still off.
  PressBack();
  Settle();
  OpenOptions();
  Press("Save my choices");
  OpenOptions();
  EXPECT_THAT(Toggles(), testing::Each(false));

  Press("Allow all");
  EXPECT_THAT(StoredChoice(), testing::StartsWith(" DataTracking=True PersonalizedAds=True"));
  OpenOptions();
  EXPECT_THAT(Toggles(), testing::Each(true));
  Press("Reject all");
  EXPECT_THAT(StoredChoice(), testing::StartsWith(" DataTracking=False PersonalizedAds=False"));
}

TEST_F(PrivacyTest, TheOptionsShowTheChoiceOfWhoeverSignsIn) {
  AllowErrors();
  StartSignedIn();
  ASSERT_TRUE(Await(ProfileManager::Instance()->SetPreferences({true, true, "1"})));
  for (const bool comesWithTheLogin : {true, false}) {
    ASSERT_TRUE(Await(AuthorizationManager::Instance()->RegisterGuest()));
    // In the second round the preferences can't be fetched at first, and still the guest's toggles
    // must not remain.
    if (!comesWithTheLogin) Fault("users://profile_preferences/*", "status 500");
    const auto login = AuthorizationManager::Instance()->SignIn({"MARLOW", "venzo", "Marlow123"});
    // Leaving a guest's profile needs a confirmation, so the login can be awaited only after this
    // press.
    Press("Sign in anyway");
    ASSERT_TRUE(Await(login).Success);
    PopupManager::Instance()->ClearAllPopups();
    OpenOptions();
    // Saving without a change turns what the toggles show into the stored choice; leftovers of the
    // guest would overwrite the two True values.
    Press("Save my choices");
    EXPECT_THAT(StoredChoice(), testing::StartsWith(" DataTracking=True PersonalizedAds=True"));
  }
}

TEST_F(PrivacyTest, TheServicesDataDecideWhichGroupsShowAndHow) {
  // The asset is overwritten in place, before the provider is made and initialized from it.
  const auto center = Asset<PreferenceCenterData>("settings/PreferenceCenter");
  *center = ReadJson<PreferenceCenterData>(R"({"groups": [
    {"CustomGroupId": "early", "Parent": "A", "Status": "Inactive LandingPage", "parentShowSubgroupToggle": false},
    {"CustomGroupId": "A", "isParent": true, "Status": "Always ACTIVE", "GroupDescription": "Privacy/ADS", "showDescription": false},
    {"CustomGroupId": "hidden", "Parent": "A", "ShowSubgroup": false},
    {"CustomGroupId": "orphan", "Parent": "nobody"},
    {"CustomGroupId": "empty", "isParent": true, "Type": "COOKIE"},
    {"isParent": true, "Type": "COOKIE", "FirstPartyCookies": [{"Name": "session"}]}]})")
                .value();
  const auto provider = SceneObject::Make("Provider")->Add<ConsentSdkPrivacyProvider>();
  ASSERT_TRUE(Await(provider->Initialize()));

  const std::vector<PrivacyGroup> groups = provider->CreatePrivacyGroups();
  // Two of six entries remain as groups: A and the one without an id. "early" joins A although it
  // is listed first, while "hidden", "orphan" and the cookie group without cookies drop out.
  ASSERT_EQ(groups.size(), 2u);
  EXPECT_TRUE(groups[0].IsAlwaysActive && groups[0].Description.empty());
  ASSERT_EQ(groups[0].SubGroups.size(), 1u);
  EXPECT_TRUE(groups[0].SubGroups[0].IsConsentActive && !groups[0].SubGroups[0].ShouldShowToggle);
  EXPECT_EQ(groups[1].Id, "UNKNOWN");
}

TEST_F(PrivacyTest, AnUnknownProviderAsksNothing) {
  AllowErrors("Unsupported provider! providerName=other");
  // Set before the start, so that the app never gets a working provider and even the forced
  // opening shows nothing.
  SetSetting(ConfigSection::Privacy, "providerName", "other");
  StartAsGuest();
  OpenOptions();
  EXPECT_FALSE(FindText("Allow all"));
}

TEST_F(PrivacyTest, WhoConfirmedTheAgeToSignUpIsNotAskedAgain) {
  StartAsNewUser();
  Press("View options");
  Press("Allow all");
  EXPECT_FALSE(FindText(AGE));
}

TEST_F(PrivacyTest, AnyOtherRegisteredUserThenConfirmsTheAgeOnce) {
  StartAsNewUser();
  // Takes back the confirmation given at the sign-up, which turns the new user into one who never
  // gave it.
  GetSandbox().Do([](Sandbox::Documents& documents) { documents.Tables().Run("DELETE FROM of_age"); });
  Press("View options");
  // The question of age waits until the one of privacy is answered.
  EXPECT_FALSE(FindText(AGE));
  Press("Allow all");
  ASSERT_TRUE(FindText(AGE));
  PopupManager::Instance()->ClearAllPopups();  // as a link does
  GoHome();

  // Two presses leave the box unticked, so Confirm must not close the popup; "Learn more" can
  // still be pressed after it.
  Press(AGE);
  Press(AGE);
  Press("Confirm");
  Press("Learn more");
  EXPECT_EQ(WebBrowserView::GetURL(), "https://help.corvid.example/en/privacy");
  PressBack();
  EXPECT_FALSE(StoredInfo().AgeVerification);

  Press(AGE);
  Press("Send me news by e-mail");
  Press("Confirm");
  EXPECT_TRUE(ProfileManager::GetCurrent()->IsEmailOn());
  EXPECT_EQ(StoredInfo().Consent, "yes");
  StartAgain();
  EXPECT_FALSE(IsAsked() || FindText(AGE));
}

TEST_F(PrivacyTest, OnlyAFreeAddressTakesThePlaceOfTheOwn) {
  AllowErrors();
  StartSignedIn();
  const Ref<PersonalInfoManager> manager = PersonalInfoManager::Instance();
  // The free address comes last because it replaces the user's own, which the second case needs.
  // That one is refused with 409 although it belongs to the user.
  const std::pair<std::string, int> cases[] = {
      {"nonsense", 400}, {StoredInfo().Email, 409}, {"new@post.example", 200}};
  for (const auto& [address, status] : cases) {
    // Checked before the update: afterwards the new address would itself be taken.
    EXPECT_EQ(Await(manager->CheckEmail({address})).value().status_code, status) << address;
    EXPECT_EQ(Await(manager->PostUpdateEmail({address})).Info.ResponseCode, status) << address;
  }
  Await(ProfileManager::Instance()->RefreshCurrentProfile(true, false, false));
  EXPECT_EQ(ProfileManager::GetCurrent()->GetEmail(), "new@post.example");
  EXPECT_FALSE(ProfileManager::GetCurrent()->IsVerified());
}
}  // namespace
}  // namespace Corvid
