// The settings as users meet them, in both layouts.
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/settings/AppSettings.h"
#include "app/core/settings/NotificationEvents.h"
#include "app/net/pictures/DiskCacheManager.h"
#include "app/notifications/PushNotificationsManager.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/settings/AppSettingsController.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/device/Browser.h"
#include "engine/device/Files.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/Toggle.h"
#include "sandbox/Server.h"
#include "sandbox/accounts/Accounts.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
using S = AppSettings;

// Works the settings screen through the texts that a user sees and compares the rows shown with
// the settings stored and with what the sandbox server holds. Tests begin in the fixed layout, and
// restarting with "summit" gives the one built from rows, where the same texts are found. Faults
// set up before a press decide how the server answers it, and afterwards the switches must agree
// with what was really kept.
class SettingsScreenTest : public AppTest {
 protected:
  void Open() {
    StartSignedIn();
    OpenSettings();
  }
  // The rows come some time after the screen, so this waits for one that both layouts have before
  // anything is pressed.
  static void OpenSettings() {
    Navigator::Open(LayoutDefinitions::GetSettingsScreen());
    EXPECT_TRUE(Reach([] { return bool(FindText("Sound effects")); }));
    Settle();
  }
  // Settles after the tap, so what is checked next is the final state. Where something passing has
  // to be seen, the tests use Tap alone.
  static void Press(const std::string& shown) {
    Tap(shown);
    Settle();
  }
  static bool IsOn(const char* key) { return S::GetValueForSetting(key); }
};

// Writes down each event as a word in order of arrival, so that one comparison checks their
// number, their order and their values.
struct NoticesEar : Component {
  void OnCreated() override {
    Listen(GlobalEventDispatcher::Of<NotificationsDisabledEvent>(), &NoticesEar::HearAll);
    Listen(GlobalEventDispatcher::Of<PushNotificationToggledEvent>(), &NoticesEar::HearPush);
    Listen(GlobalEventDispatcher::Of<FusionNotificationsDisabledEvent>(), &NoticesEar::HearCrafts);
  }
  void HearAll(const NotificationsDisabledEvent& event) { heard += event.Enabled ? "on " : "off "; }
  void HearPush() { heard += "push "; }
  void HearCrafts() { heard += "crafts "; }
  std::string heard;
};

TEST_F(SettingsScreenTest, InTheFixedLayoutAllNoticesGoWithTheMasterSwitch) {
  Open();
  const auto ear = SceneObject::Make("Ear")->Add<NoticesEar>();
  // Turning the master switch off clears the single settings as well, and takes their rows off the
  // screen.
  Press("@Rows/All");
  EXPECT_FALSE(IsOn(S::ALLOW_MYSTERY_BOX_NOTIFICATIONS) || IsOn(S::ALLOW_TRADE_ACCEPTED_NOTIFICATIONS));
  EXPECT_FALSE(FindText("Mystery box"));

  Press("@Rows/All");
  EXPECT_TRUE(IsOn(S::ALLOW_MYSTERY_BOX_NOTIFICATIONS) && IsOn(S::ALLOW_TRADE_ACCEPTED_NOTIFICATIONS));
  // Turning it on again sets the single notices, but not this one.
  EXPECT_FALSE(IsOn(S::ALLOW_SHORT_FUSION_NOTIFICATIONS)) << "they come only to who asks for them";
  EXPECT_TRUE(FindText("Mystery box") && FindText("Quick crafts too"));

  Press("@Kinds/Trades");
  EXPECT_FALSE(IsOn(S::ALLOW_TRADE_NOTIFICATIONS) || IsOn(S::ALLOW_TRADE_INCOMING_NOTIFICATIONS));
  EXPECT_FALSE(FindText("Accepted offers"));
  Press("@Kinds/Crafting");
  EXPECT_FALSE(FindText("Quick crafts too"));
  // The master switch was pressed twice, then the trades and then the crafting, and each press is
  // heard exactly once.
  EXPECT_EQ(ear->heard, "off on push crafts ");
}

TEST_F(SettingsScreenTest, RowsKeepWhatIsNestedUnderThem) {
  Restart({"summit"});
  Open();
  Press("New mail");
  // In this layout the master switch only hides the rows below it. Their own values stay, unlike
  // in the fixed layout, where they are cleared.
  Press("@Rows/All");
  EXPECT_FALSE(FindText("Mystery box"));
  EXPECT_TRUE(IsOn(S::ALLOW_MYSTERY_BOX_NOTIFICATIONS));

  // The server holds none on by now, which isn't what the user has chosen for each.
  const Ref<PushNotificationsManager> push = PushNotificationsManager::Instance();
  Await(push->GetNotificationSettings());
  Press("@Rows/All");
  Await(push->GetNotificationSettings());
  // The mail was turned off before the master switch and must still be off after it, while the
  // untouched ones are on.
  EXPECT_TRUE(IsOn(S::ALLOW_TRADE_INCOMING_NOTIFICATIONS) && !IsOn(S::ALLOW_MAIL_RECEIVED_NOTIFICATIONS));

  // The server may change a setting while the user is elsewhere.
  Press("Blocked collectors");
  // Changed behind the screen's back. On return the rows have to be built from the stored values,
  // so what is nested under the trades stays hidden.
  S::SetValueForSetting(S::ALLOW_TRADE_NOTIFICATIONS, false);
  PressBack();
  EXPECT_TRUE(Reach([] { return bool(FindText("Mystery box")); }));
  Settle();
  EXPECT_FALSE(FindText("Accepted offers"));
}

TEST_F(SettingsScreenTest, AnotherLanguageHoldsAtOnceAndForGood) {
  StartSignedIn();
  // Opened first so that it waits beneath the settings. Its texts were made in the old language
  // and have to change by the time the user comes back to it.
  Navigator::Open(LayoutDefinitions::GetLocalUserProfileScreen({}));
  EXPECT_TRUE(Sees("Cards"));
  Settle();
  OpenSettings();
  Press("Language");
  Press("German");
  Press("Apply");
  EXPECT_TRUE(FindText("Einstellungen")) << "the title";
  EXPECT_TRUE(FindText("Toneffekte") && FindText("Deutsch"));
  PressBack();
  EXPECT_TRUE(Sees("Karten")) << "the screen that was kept";
  Settle();
  EXPECT_FALSE(FindText("Cards"));

  // The choice must also hold for a new start of the app, where nothing on the screen is left from
  // before.
  Restart();
  StartSignedIn();
  EXPECT_TRUE(FindText("Sammlung"));
}

TEST_F(SettingsScreenTest, OnlyAFreeAddressTakesTheOldOnesPlace) {
  Open();
  // Writes straight into the server's documents, so that the address to be typed below already
  // belongs to somebody else.
  GetSandbox().Do([](Sandbox::Documents& documents) {
    Sandbox::Accounts accounts(documents);
    Sandbox::Account own = accounts.ByName("Marlow").value(), other = accounts.ByName("juno.west").value();
    own.VerifiedFrom.reset();
    other.Email = "j@west.example";
    accounts.Put(own, UtcNow());
    accounts.Put(other, UtcNow());
  });
  Press("Change e-mail");
  const auto goOn = [](const std::string& typed, const std::string& answer) {
    Type(typed);
    Press("@Box/Main");
    EXPECT_TRUE(FindText(answer)) << answer;
    Tap("@Items/Field");
  };
  AllowErrors();
  goOn("j", "This doesn't look like an e-mail address.");
  goOn("@west.example", "Somebody uses this e-mail address already.");
  Fault("*fan/check_email", "cut off", 9);
  goOn("s", "We couldn't check this address. Check your connection and try again.");
  ClearFaults();
  // The same address goes through once the connection is back, without being typed again. The tap
  // doesn't settle, because the message has to be caught while it shows.
  Tap("@Box/Main");
  EXPECT_TRUE(Sees("A link is on its way to j@west.examples."));
  Settle();
  EXPECT_FALSE(FindText("Change your e-mail address"));
}

TEST_F(SettingsScreenTest, NewsByEmailSwitchBackWhenTheServerRefuses) {
  for (const bool hasRows : {false, true}) {
    if (hasRows) Restart({"summit"});
    Open();
    // Finds the switch anew from its label each time, so it also holds if the screen has been
    // rebuilt.
    const auto isOn = [] { return FindText("News by e-mail")->GetObject()->GetAbove<Toggle>()->IsOn(); };
    const bool before = isOn();
    AllowErrors();
    // The fault is used up by the first press. The second press meets a willing server and must
    // change both the switch and the profile.
    Fault("users://profiles/toggle_email", "status 500");
    Press("News by e-mail");
    EXPECT_EQ(isOn(), before);
    Press("OK");
    Press("News by e-mail");
    EXPECT_EQ(isOn(), !before);
    EXPECT_EQ(ProfileManager::GetCurrent()->GetEmailOptIn(), !before);
  }
}

TEST_F(SettingsScreenTest, NotificationsSwitchBackWhenTheServerRefuses) {
  constexpr const char* UPDATE = "*notification_preferences/update_settings";
  // The message names the setting that was undone in bold, so this looks for the name with its
  // marks in the description of the screen.
  const auto reads = [](const std::string& undone) {
    return Reach([&] { return DescribeScreen().find("<b>" + undone + "</b>") != std::string::npos; });
  };
  // The state before the refused change: mail and mystery box off by the user's own choice, the
  // others on. A plain reset to all on or all off would fail this.
  const auto isAsChosen = [] {
    return IsOn(S::IS_NOTIFICATION_SETTING_ENABLED) && IsOn(S::ALLOW_COIN_NOTIFICATIONS) &&
           IsOn(S::ALLOW_TRADE_INCOMING_NOTIFICATIONS) && !IsOn(S::ALLOW_MYSTERY_BOX_NOTIFICATIONS) &&
           !IsOn(S::ALLOW_MAIL_RECEIVED_NOTIFICATIONS);
  };
  for (const bool hasRows : {false, true}) {
    if (hasRows) Restart({"summit"});
    Open();
    AllowErrors();
    Press("New mail");
    Press("Mystery box");
    Fault(UPDATE, "code 12");
    Press("@Rows/All");
    EXPECT_TRUE(reads("Notifications"));
    Press("OK");
    EXPECT_TRUE(FindText("Mystery box") && isAsChosen());

    // The server may refuse when the user has gone elsewhere, and the app was closed meanwhile.
    Fault(UPDATE, "status 500", 99);
    // This change is still unanswered when the app closes. After the next start the refusal
    // arrives on another screen, and must still bring back the earlier values and say so.
    Press("@Rows/All");
    Restart(hasRows ? std::vector<std::string>{"summit"} : std::vector<std::string>{});
    AllowErrors();
    Fault(UPDATE, "status 500");
    Fault(UPDATE, "code 12");
    StartSignedIn();
    EXPECT_TRUE(reads("Notifications") && isAsChosen());
    Press("OK");
    // A single kind has to be undone like the master switch, and the message then names that kind.
    Fault(UPDATE, "code 12");
    OpenSettings();
    Press("@Kinds/Trades");
    EXPECT_TRUE(reads("Trades") && isAsChosen());
  }
}

TEST_F(SettingsScreenTest, OnlyTheRowKeepsTheModeOfTheCache) {
  Restart({"summit"});
  Open();
  const auto inForce = [] { return DiskCacheManager::Instance()->GetTextureDiskCache()->GetMode(); };
  const auto stored = [] { return S::GetValueForSetting<CacheMode>(S::CACHE_MODE_KEY); };
  // This switch changes the mode in force but not the stored one, so the two differ until it is
  // switched off again.
  Press("More room for now");
  EXPECT_EQ(inForce(), CacheMode::High);
  EXPECT_EQ(stored(), CacheMode::Medium);
  Press("More room for now");
  // The lasting switch has to change both, the stored mode and the one in force.
  Press("Keep more pictures");
  EXPECT_EQ(inForce(), CacheMode::High);
  EXPECT_EQ(stored(), CacheMode::High);

  // Clearing removes what is in the folder but keeps the folder itself.
  Files::Write("HTTPCache/old", "old");
  Press("Clear");
  EXPECT_FALSE(Files::Has("HTTPCache/old"));
  EXPECT_TRUE(Files::Has("HTTPCache"));
}

TEST_F(SettingsScreenTest, ControlsOfASceneTellTheOlderServersToo) {
  Open();
  const auto screen = FindText("Sound effects")->GetObject()->GetAbove<AppSettingsController>();
  // Calls the handler of the scene's control directly, with both values, so that at least one of
  // them is a change whatever the account held before.
  for (const bool wantsMail : {false, true}) {
    screen->ReceiveEmailsValueChanged(wantsMail);
    Settle();
    GetSandbox().Do([&](Sandbox::Documents& documents) {
      EXPECT_EQ(Sandbox::Accounts(documents).ByName("Marlow")->IsEmailOn, wantsMail);
    });
  }
}

// Keeps the last address and reports it as shown, so that the app goes on as if a mail program had
// opened.
struct MailReader : Browser::Device {
  bool Show(const std::string& address) override {
    shown = address;
    return true;
  }
  std::string shown;
};

TEST_F(SettingsScreenTest, SupportAndTheMakerLearnWhoAsks) {
  Open();
  Press("Contact support");
  EXPECT_TRUE(Sees("Support"));
  Press("Close");

  const auto mail = std::make_shared<MailReader>();
  Browser::Use(mail);
  Press("Don't sell my data");
  Press("Continue");
  // The address is escaped throughout, with %40 for the at sign and %20 for a space. Only its
  // beginning and its end are compared, so the details in between are free to vary.
  EXPECT_TRUE(mail->shown.starts_with("mailto:privacy%40corvid.example?subject=Do%20not%20Sell%20My%20Info"));
  EXPECT_TRUE(mail->shown.ends_with("Auth%20type%3A%20Venzo")) << mail->shown;
}
}  // namespace
}  // namespace Corvid
