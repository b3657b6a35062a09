// How the app calls its users back: reminders, push messages and the settings for both, and the parts of a
// list of notifications.
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/settings/AppSettings.h"
#include "app/core/settings/NotificationEvents.h"
#include "app/core/text/TermLookup.h"
#include "app/crafting/CraftingEvents.h"
#include "app/crafting/CraftingManager.h"
#include "app/notifications/LocalNotificationManager.h"
#include "app/notifications/NotificationView.h"
#include "app/rewards/free/TimedClaimableManager.h"
#include "app/rewards/free/box/MysteryBoxManager.h"
#include "app/rewards/wheel/ArcadeManager.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/Time.h"
#include "engine/base/text/Terms.h"
#include "engine/device/Notices.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "sandbox/Call.h"
#include "sandbox/Pushes.h"
#include "sandbox/Server.h"
#include "sandbox/world/Collectors.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
// Follows reminders from the events that cause them to the notices scheduled on the device, and
// the switches for push messages from the settings to the server's store. Events go through
// GlobalEventDispatcher, Notices::GetScheduled shows what came of them, and the sandbox is read or
// changed directly where the server's side matters. Many tests restart the app and sign in again,
// to see what was kept and what is made up for. The last two cover the popup and the list in which
// notifications are read.
class NotificationsTest : public AppTest {
 protected:
  static Ref<LocalNotificationManager> Manager() { return LocalNotificationManager::Instance(); }
  static DateTime In(double minutes) { return UtcNow() + TimeSpan::FromMinutes(minutes); }
  static std::vector<int> Numbers() {
    std::vector<int> numbers;
    for (const Notice& notice : Notices::GetScheduled()) numbers.push_back(notice.Number);
    return numbers;
  }
  // The box comes between two coin rewards, so that its reminder, number 2, can be told from
  // theirs, 1 and 3.
  static void AnnounceRewards() {
    GlobalEventDispatcher::Dispatch(CoinRewardReadyEvent{In(60), "a"});
    GlobalEventDispatcher::Dispatch(MysteryBoxReadyEvent{In(90)});
    GlobalEventDispatcher::Dispatch(CoinRewardReadyEvent{In(120), "b"});
  }
  void SpendAllTickets() const {
    // Changes the profile on the server only; the app learns of it when it next asks.
    GetSandbox().Do({"profile-1", "tide", {}}, [](Sandbox::Call& call) {
      auto marlow = call.Get(Sandbox::PROFILES, call.Profile());
      marlow["tickets"] = 0;
      call.Put(Sandbox::PROFILES, marlow);
    });
  }
};

TEST_F(NotificationsTest, RemindersKeepTheirNumbersAndGoWithTheirSwitch) {
  StartSignedIn();
  // Signing in may have scheduled reminders already, which would shift the numbers expected below.
  Notices::CancelAll();
  Manager()->CancelNotificationType("");
  AnnounceRewards();
  EXPECT_EQ(Numbers(), (std::vector{1, 2, 3}));

  GlobalEventDispatcher::Dispatch(CoinRewardClaimedEvent{"a"});
  // Due before all the others, yet numbered 4: numbers follow the order of announcement, not the
  // time, and the freed 1 is not given out again.
  GlobalEventDispatcher::Dispatch(CoinRewardReadyEvent{In(30), "c"});
  EXPECT_EQ(Numbers(), (std::vector{2, 3, 4}))
      << "none takes another's place, and what was claimed is forgotten";
  GlobalEventDispatcher::Dispatch(CoinNotificationsDisabledEvent{});
  EXPECT_EQ(Numbers(), (std::vector{2})) << "the box's stays";

  AppSettings::SetValueForSetting(AppSettings::ALLOW_COIN_NOTIFICATIONS, false);
  // With the setting off nothing new is scheduled, so the box's reminder is still the only one.
  GlobalEventDispatcher::Dispatch(CoinRewardReadyEvent{In(30), "d"});
  EXPECT_EQ(Numbers().size(), 1u);
  GlobalEventDispatcher::Dispatch(NotificationsDisabledEvent{false});
  EXPECT_TRUE(Numbers().empty());

  // Without tickets there is one for the wheel, also after one that was cancelled.
  SpendAllTickets();
  for (int time = 0; time < 2; ++time) {
    Await(ArcadeManager::Instance()->StartupAsync());
    ASSERT_EQ(Numbers().size(), 1u);
    // The notice is scheduled already when the language changes, so its text has to be replaced.
    // The second round changes back to English and checks the same.
    Terms::SetLanguage(time == 0 ? "German" : "English");
    EXPECT_EQ(Notices::GetScheduled()[0].Text, TermLookup::Get("Notifications/WHEEL_NOTIFICATION_BODY"));
    GlobalEventDispatcher::Dispatch(WheelNotificationsDisabledEvent{});
    EXPECT_TRUE(Numbers().empty());
  }
}

// The app may never hear that what a reminder was about is done: an answer was lost, or another device did
// it.
TEST_F(NotificationsTest, AReminderThatHasComeMakesRoomForTheNext) {
  StartSignedIn();
  const auto workshop = Await(CraftingManager::Instance()->GetHubFromServer());
  for (int time = 0; time < 2; ++time) {
    // The order matters: tickets that have come in by now must be fetched before they are spent,
    // or the second start-up below might find some and set no reminder for the wheel.
    Await(ArcadeManager::Instance()->StartupAsync());  // brings the tickets of the time that has passed
    SpendAllTickets();
    // Clears the device without telling the manager, which still believes that its reminders are
    // to come.
    Notices::CancelAll();  // they were shown
    Await(ArcadeManager::Instance()->StartupAsync());
    GlobalEventDispatcher::Dispatch(CoinRewardReadyEvent{In(60), "a"});
    GlobalEventDispatcher::Dispatch(MysteryBoxReadyEvent{In(60)});
    GlobalEventDispatcher::Dispatch(CraftingStartedEvent{In(60), workshop->FindCraft("craft-1")});
    // One each for the wheel, the coins, the box and the craft. The second round uses the same
    // ids, so a reminder whose time is past must not block its successor.
    EXPECT_EQ(Numbers().size(), 4u);
    // All were due within the hour or so; a day later their time is over.
    SetUtcNow(UtcNow() + TimeSpan::FromDays(1));
  }
}

TEST_F(NotificationsTest, EachLookAtTheBoxBringsItsReminder) {
  const auto isReminded = [] {
    return std::ranges::any_of(Notices::GetScheduled(), [](const Notice& notice) {
      // Recognised by the kind in its data, as the text depends on the language.
      return notice.Data.find(LocalNotificationManager::BOX_NOTIFICATION) != std::string::npos;
    });
  };
  StartSignedIn();
  // Goes past the manager, which therefore knows nothing of the claim until it fetches the box.
  Await(MysteryBoxService::Instance()->ClaimAsync());  // as on another device
  EXPECT_FALSE(isReminded());
  Await(MysteryBoxManager::Instance()->FetchMysteryBoxAsync());
  EXPECT_TRUE(isReminded());
  // Switching on again brings the reminder back without another fetch, so the manager must
  // remember the box's time while it is off.
  for (const bool on : {false, true, false}) {
    GlobalEventDispatcher::Dispatch(NotificationsDisabledEvent{on});
    EXPECT_EQ(isReminded(), on);
  }
  Step();
  Restart();
  StartSignedIn();
  // The last event said off, but the test changed no setting, so the new start brings the reminder
  // back.
  EXPECT_TRUE(Reach(isReminded));
}

TEST_F(NotificationsTest, TheSwitchForShortCraftsKnowsThemAfterARestartToo) {
  const auto crafts = [] {
    // Joins the data of all craft reminders, so that a craft is looked for by its id in one
    // string.
    std::string texts;
    for (const Notice& notice : Notices::GetScheduled())
      if (notice.Data.find("fusion_") != std::string::npos) texts += notice.Data;
    return texts;
  };
  StartSignedIn();
  AppSettings::SetValueForSetting(AppSettings::ALLOW_SHORT_FUSION_NOTIFICATIONS, true);
  const auto workshop = Await(CraftingManager::Instance()->GetHubFromServer());
  GlobalEventDispatcher::Dispatch(CraftingStartedEvent{In(30), workshop->FindCraft("craft-1")});
  // A minute more than the other: 30 minutes still count as short, 31 don't.
  GlobalEventDispatcher::Dispatch(CraftingStartedEvent{In(31), workshop->FindCraft("craft-5")});
  Step();
  Restart();
  StartSignedIn();
  EXPECT_NE(crafts().find("craft-1"), std::string::npos);
  // Sent after the restart, so which crafts are short has to be known from what was kept and not
  // from the events above.
  GlobalEventDispatcher::Dispatch(ShortFusionNotificationsDisabledEvent{});
  EXPECT_EQ(crafts().find("craft-1"), std::string::npos);
  EXPECT_NE(crafts().find("craft-5"), std::string::npos);
}

TEST_F(NotificationsTest, OneThatCameDueWhileTheAppWasClosedShowsAtTheNextStartAndLeadsOn) {
  StartSignedIn();
  Notices::CancelAll();
  Manager()->HandleCreateNotification(In(1), "Look", "The store has news",
                                      Manager()->BuildIntentData("deeplink", "store", ""), "", true);
  Step();
  Restart();
  // Set between closing and starting, so the minute runs out while nobody is there to show the
  // notice.
  SetUtcNow(In(1.5));
  StartSignedIn();
  Tap("The store has news");
  EXPECT_TRUE(Reach(
      [] { return NavigationManager::Instance()->GetMostRecentlyViewedSceneName().ends_with("Store"); }));
}

TEST_F(NotificationsTest, TheServerIsToldWhichMessagesMayCome) {
  constexpr const char *MAIL = AppSettings::ALLOW_MAIL_RECEIVED_NOTIFICATIONS,
                       *OFFERS = AppSettings::ALLOW_TRADE_INCOMING_NOTIFICATIONS,
                       *FOLLOWERS = AppSettings::ALLOW_NEW_FOLLOWER_NOTIFICATIONS,
                       *AWARDS = AppSettings::ALLOW_AWARD_CLAIMABLE_NOTIFICATIONS,
                       *BOXES = AppSettings::ALLOW_MYSTERY_BOX_NOTIFICATIONS,
                       *ALL = AppSettings::IS_NOTIFICATION_SETTING_ENABLED;
  const auto isOn = [](const char* key) { return AppSettings::GetValueForSetting(key); };
  const auto choose = [](const char* key, bool on) {
    // A choice is the value and then the event. The lines below that call SetValueForSetting alone
    // leave the event out.
    AppSettings::SetValueForSetting(key, on);
    GlobalEventDispatcher::Dispatch(PushNotificationToggledEvent{});
  };
  // Reads the server's own record, while isOn reads the device; the test is about when the two
  // agree.
  const auto isHeld = [this](const char* kind) {
    bool isHeld = false;
    GetSandbox().Do({"profile-1", "tide", {}}, [&](Sandbox::Call& call) {
      const auto stored = call.Get(Sandbox::NOTIFICATION_PREFERENCES, call.Profile());
      isHeld = stored.at("notification_settings").at(kind).as_bool();
    });
    return isHeld;
  };
  // Set up before signing in, because the registration is sent during the start.
  RequestLog requests(GetSandbox());
  StartSignedIn();
  Settle();
  EXPECT_EQ(requests.Take("notification_preferences/register").size(), 1u);
  choose(MAIL, false);
  Settle();
  EXPECT_EQ(requests.Take("update_settings").size(), 1u);

  Restart();
  AppSettings::SetValueForSetting(MAIL, true);  // as on a new device, and what it asks gets lost
  AllowErrors();
  // The server still holds mail as off from before. Its answer is lost at first, so the choices
  // that follow are made before the app knows what is stored.
  Fault("*get_notification_settings", "cut off");
  StartSignedIn();
  Settle();
  choose(FOLLOWERS, false);
  choose(OFFERS, false);
  choose(OFFERS, true);
  // The server's value wins where the user chose nothing meanwhile. The choices made since then
  // stand, and for offers the last of the two counts.
  EXPECT_TRUE(Reach([&] { return !isOn(MAIL); }));
  Settle();
  EXPECT_TRUE(!isOn(FOLLOWERS) && isOn(OFFERS));
  EXPECT_TRUE(!isHeld("mail_received") && !isHeld("follow_received") && isHeld("trade_received"));

  // A refusal is final: the user is shown a popup and the switch goes back to what the server
  // holds.
  Fault("*update_settings", "code 10001");
  choose(OFFERS, false);
  EXPECT_TRUE(Sees("OK"));
  Settle();
  EXPECT_TRUE(isOn(OFFERS)) << "the server didn't want it";

  // A failing server is no refusal. The switch stays as chosen, while the server keeps the old
  // value for now.
  Fault("*update_settings", "status 500", 99);
  choose(OFFERS, false);
  Settle();
  EXPECT_TRUE(!isOn(OFFERS) && isHeld("trade_received"));
  Restart();  // before the server has taken it
  StartSignedIn();
  // The unsent choice outlived the restart and is sent after signing in.
  EXPECT_TRUE(Reach([&] { return !isHeld("trade_received"); }));
  EXPECT_FALSE(isOn(OFFERS));

  Fault("*update_settings", "status 500", 99);
  choose(AWARDS, false);
  // Two kinds of leftovers for the next user to stumble on: a choice the server never took, and a
  // value that was only set on the device.
  AppSettings::SetValueForSetting(BOXES, false);
  Restart();
  // A fresh log, so that only what is sent from here on counts.
  RequestLog junos(GetSandbox());
  StartSignedIn("juno.west");
  EXPECT_TRUE(isOn(AWARDS) && isOn(BOXES) && junos.Take("update_settings").empty())
      << "they were Marlow's choices";
  // Made while the second user is signed in, and so it must not show up with the first.
  AppSettings::SetValueForSetting(ALL, false);
  Restart();
  StartSignedIn();
  // Back with the first user, the awards choice that failed before is sent at last.
  EXPECT_TRUE(Reach([&] { return !isHeld("set_award_granted"); }));
  EXPECT_TRUE(isOn(ALL) && !isOn(AWARDS) && !isOn(BOXES));
  Restart();
  StartSignedIn("juno.west");
  // The second user's own values are back too: everything off, but the boxes untouched by the
  // other's choice.
  EXPECT_TRUE(!isOn(ALL) && isOn(BOXES));
}

// Collects the ids of deletions asked for. It listens from its constructor on, so its Instance has
// to be called before the event is sent.
struct DeletionNote : Singleton<DeletionNote> {
  std::vector<std::string> Deleted;
  DeletionNote() { Listen(GlobalEventDispatcher::Of<DeleteNotificationEvent>(), &DeletionNote::Note); }
  void Note(const DeleteNotificationEvent& event) { Deleted.push_back(event.notificationId); }
};

TEST_F(NotificationsTest, ANotificationIsReadAndDeletedInItsPopup) {
  StartSignedIn();
  // Creates the listener; made only at the check below, it would have missed the event.
  DeletionNote::Instance();
  PopupManager::Instance()->NotificationDetailsPopup("A gift", "Ten cards for you", "Yesterday", "one");
  EXPECT_TRUE(Sees("Yesterday"));
  Tap("Close");
  PopupManager::Instance()->NotificationDetailsPopup("A gift", "Ten cards for you", "", "two");
  Tap("Delete");
  Settle();
  EXPECT_FALSE(FindText("Ten cards for you"));
  // "one" is missing because closing the popup asks for no deletion.
  EXPECT_EQ(DeletionNote::Instance()->Deleted, std::vector<std::string>{"two"});
}

TEST_F(NotificationsTest, AListOfThemIsFilledFromItsTemplate) {
  const Ref<SceneObject> stage = SceneObject::Make("Stage");
  stage->Add<Canvas>();
  const auto list = Clone(Content::Template("notifications/List"), stage)->Get<NotificationView>();
  list->ToggleNoMessagesTextVisibility(true);
  EXPECT_TRUE(Shows(TermLookup::Get("Notifications/NONE")));
  list->ToggleNoMessagesTextVisibility(false);

  // The list supplies both the template and the place for its copy; the item is filled only
  // afterwards.
  const auto item = Clone(list->GetClaimItemTemplate(), list->GetClaimScrollViewContentObject())
                        ->Get<NotificationItemView>();
  int views = 0;
  item->ViewButtonClicked.Add(stage, [&] { ++views; });
  item->SetTitle("A gift");
  item->SetPublishedLabel("Yesterday");
  // The getters give back what the setters wrote.
  EXPECT_EQ(item->GetNotificationTitle() + ", " + item->GetNotificationPostTime(), "A gift, Yesterday");
  // Tapping the title is enough to count as viewing, and it calls the listener once.
  Tap("A gift");
  EXPECT_EQ(views, 1);
}
}  // namespace
}  // namespace Corvid
