// The way from one edition to another, and back.
#include "app/account/AuthorizationManager.h"
#include "app/account/UserChanged.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/core/config/GameConfig.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/settings/AppSettings.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/free/box/MysteryBoxModels.h"
#include "app/ui/navigation/NavigationManager.h"
#include "engine/base/Time.h"
#include "engine/device/Notices.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"
#include "sandbox/Server.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
// Starts the app in its launcher edition and moves between that and the editions Summit and Tide
// through the menu, as a user would. The tests then check that profile, theme, reminders, settings
// and card data change with the edition and come back with it. OpenLauncher needs a screen that
// has the menu button, so a sign-in or an entered edition must come first.
class LauncherTest : public AppTest {
 protected:
  // The base class has prepared the app by now; restarting with this argument replaces that start
  // with the launcher edition.
  LauncherTest() { Restart({"launcher"}); }

  static void Press(const std::string& words) {
    Tap(words);
    Settle();
  }
  static void OpenLauncher() {
    Press("Menu");
    Press("Editions");
  }
  static bool IsAt(const char* scene) {
    return NavigationManager::Instance()->GetMostRecentlyViewedSceneName().ends_with(scene);
  }
};

TEST_F(LauncherTest, AnEditionIsEnteredAndTheMenuLeadsBack) {
  StartSignedIn();
  // Kept from before the switch, as the launcher must get exactly this colour back later.
  const Color own = Theme::GetColor("accent");
  OpenLauncher();
  Press("Summit");
  EXPECT_EQ(ProfileManager::GetCurrentId(), "summit-profile-1");
  EXPECT_NE(Theme::GetColor("accent"), own);
  EXPECT_TRUE(IsAt("HomeMenu"));

  Press("Menu");
  EXPECT_TRUE(Shows("Contests"));
  EXPECT_FALSE(Shows("Timeline"));
  Press("Editions");
  // Opening the launcher already restores the default app set and theme, before any edition is
  // picked.
  EXPECT_TRUE(GameConfig::IsDefaultAppSet());
  EXPECT_TRUE(IsAt("BundleLauncher"));
  EXPECT_EQ(Theme::GetColor("accent"), own);
  Press("Tide");
  EXPECT_EQ(ProfileManager::GetCurrentId(), "profile-1");
  EXPECT_TRUE(IsAt("HomeMenu"));
}

TEST_F(LauncherTest, EachEditionsRemindersStayUntilAnotherAccountSignsIn) {
  StartSignedIn();
  // Clears what the sign-in may have scheduled, so that the counts below start from zero.
  Notices::CancelAll();
  const auto announceBox = [] {
    GlobalEventDispatcher::Dispatch(MysteryBoxReadyEvent{UtcNow() + TimeSpan::FromHours(1)});
  };
  announceBox();
  for (const char* edition : {"Summit", "Tide"}) {
    OpenLauncher();
    Press(edition);
    announceBox();
    // Two in both rounds: the first call gave one reminder, Summit adds its own, and back in Tide
    // the new one takes the place of the old instead of becoming a third.
    EXPECT_EQ(Notices::GetScheduled().size(), 2u) << edition;
  }
  // The stored user id changes before the event goes out, so whoever hears the event and reads the
  // id finds another account, not just another profile.
  VenzoPlayerPrefs::venzoUserId.SetValue("another");
  GlobalEventDispatcher::Dispatch(UserChanged{"profile-2"});
  EXPECT_TRUE(Notices::GetScheduled().empty());
}

TEST_F(LauncherTest, WhoSwitchesAllNotificationsOffFindsThemOffInEachEditionAndNobodyElseDoes) {
  constexpr const char* ALL = AppSettings::IS_NOTIFICATION_SETTING_ENABLED;
  StartSignedIn();
  OpenLauncher();
  Press("Summit");
  AppSettings::SetValueForSetting(ALL, false);
  // A new guest is another account, so the switch is on again for him.
  EXPECT_TRUE(Await(AuthorizationManager::Instance()->RegisterGuest()));
  EXPECT_TRUE(AppSettings::GetValueForSetting(ALL));
  Restart({"launcher"});
  StartSignedIn();
  // It was switched off inside Summit, but it holds here too, after a restart and for the first
  // user.
  EXPECT_FALSE(AppSettings::GetValueForSetting(ALL));
}

TEST_F(LauncherTest, AFailedSwitchLeavesTheUserAtTheLauncher) {
  AllowErrors();
  StartSignedIn();
  OpenLauncher();
  Fault("auth://auth/arklet_app_jwt", "status 500");
  Press("Summit");
  Press("OK");
  EXPECT_TRUE(GameConfig::IsDefaultAppSet());
  EXPECT_TRUE(IsAt("BundleLauncher"));
}

TEST_F(LauncherTest, TheWayBackBringsTheOwnCardDataHoweverOftenTheyFailToCome) {
  AllowErrors();
  StartSignedIn();
  const auto ids = [] {
    std::vector<std::string> all;
    for (const auto& [id, affiliation] : CollectibleManager::Instance()->GetAffiliations()) all.push_back(id);
    return all;
  };
  const std::vector<std::string> own = ids();
  OpenLauncher();
  Press("Summit");
  // Makes the last comparison mean something: if both editions had the same ids, it would pass
  // without any reload.
  EXPECT_NE(ids(), own);
  // The first two requests for the card data fail, and a single press on the button must still be
  // enough.
  Fault("collectibles://collectible_binder/context", "status 500", 2);
  OpenLauncher();
  Press(TermLookup::Get("Error/Try Again"));
  EXPECT_EQ(ids(), own);
}

TEST_F(LauncherTest, AnExpiredSessionEndsTheAskingForProfiles) {
  AllowErrors();
  StartSignedIn();
  Press("Menu");
  // The tokens vanish on the server only, so the app still believes in its session when it asks
  // for the profiles.
  GetSandbox().Do([](Sandbox::Documents& documents) { documents.Tables().Run("DELETE FROM tokens"); });
  RequestLog requests(GetSandbox());
  Press("Editions");
  Press("OK");
  EXPECT_TRUE(Sees("Welcome back"));
  // Exactly one request: an expired session leads to the sign-in and not to another attempt.
  EXPECT_EQ(requests.Take("associated_profiles").size(), 1u);
}

TEST_F(LauncherTest, EditionsWithoutAProfileAreOffOnceTheProfilesHaveCome) {
  AllowErrors("associated profiles");
  SetSetting(ConfigSection::Application, "SupportedApps", "[Tide, Rally]");
  // The shortened list of editions has to be applied before the sign-in, so that the launcher is
  // built from it.
  GameConfig::ApplyConfigSettings();
  StartSignedIn();
  Fault("users://profiles/associated_profiles", "status 500");
  OpenLauncher();
  Press(TermLookup::Get("Error/Try Again"));
  EXPECT_TRUE(Sees(TermLookup::Get("Error/ARKLET_NO_ACCOUNTS")));
  Press("OK");
  Press("Rally");
  EXPECT_TRUE(IsAt("BundleLauncher"));
  // Pressing Rally neither leaves the launcher nor opens another message, so its button is really
  // off.
  EXPECT_FALSE(FindText("OK"));
}
}  // namespace
}  // namespace Corvid
