// What outside services hear of the app, and what they send in.
#include <gmock/gmock.h>

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/home/HomeEvents.h"
#include "app/notifications/CloudMessagingManager.h"
#include "app/rewards/Redeemable.h"
#include "app/services/AnalyticsManager.h"
#include "app/services/ServiceJournal.h"
#include "app/services/attribution/AttributionDeeplinkManager.h"
#include "app/services/engagement/EngagementListeners.h"
#include "app/services/engagement/EngagementManager.h"
#include "app/services/native/VenzoNative.h"
#include "app/services/platform/CrashReportManager.h"
#include "app/services/purchase/IPurchaseService.h"
#include "app/ui/navigation/NavigationLock.h"
#include "app/ui/navigation/NavigationManager.h"
#include "engine/device/Phone.h"
#include "tests/app/AppTest.h"
#include "tests/app/services/Journal.h"

namespace Corvid {
namespace {
// Drives analytics, messages, pushes, tracked links and the native bridge, and reads back from the
// journals what each local service has noted. What comes from outside is written into the app's
// data folder, and after a short wait the tests look at the scene that it led to. Journals only
// grow during a test, so the expected counts include what earlier steps have noted.
class ReportingTest : public AppTest {
 protected:
  static bool IsAt(const std::string& scene) {
    return NavigationManager::Instance()->GetMostRecentlyViewedSceneName() == "Tide-" + scene;
  }
  // Gives a null value when nothing was noted, on which a following at() throws and so fails the
  // test.
  static Json LastValues(const std::string& service, const char* event) {
    const std::vector<Json> sent = ReadJournal(service, event);
    return sent.empty() ? Json() : sent.back().at("values");
  }
};

// Stands for a service that fails on each event. Its exception must not keep the other services
// from hearing of the same event.
struct BrokenProvider : IAnalyticsProvider {
  void TrackEvent(const std::string&, const AnalyticsValues&) override {
    throw std::runtime_error("out of order");
  }
};

TEST_F(ReportingTest, EventsReachBothServicesWithWhatWasAttached) {
  // Logged before the app has started, so it isn't noted. That is why the count of log lines
  // further down is 1 and not 2.
  CrashReportManager::Log("too early");
  StartSignedIn();
  AnalyticsManager::TrackAppOpen();
  EXPECT_EQ(ReadJournal("attribution", "app_open").size(), 1u);
  EXPECT_EQ(LastValues("engagement", "app_open").at("UserId"), "profile-1");
  EXPECT_EQ(ReadJournal("platform", "install").size(), 1u);

  // A value attached by hand doesn't replace one that the app sets itself: the event still says
  // android.
  AnalyticsManager::TrackSetEventValue("seen", "os", "overwritten");
  // The list is read in pairs and the first value of a key holds. The attached b comes first and
  // beats the 3, a keeps 1 against 2, and the last word has no partner and is dropped.
  AnalyticsManager::TrackEvent("seen", {"a", "1", "a", "2", "b", "3", "odd"}, {{"b", "first"}});
  for (const char* service : {"attribution", "engagement"}) {
    EXPECT_EQ(LastValues(service, "seen").at("metadata"), "{'b':'first','a':'1'}");
    EXPECT_EQ(LastValues(service, "seen").at("os"), "android");
  }
  AnalyticsManager::TrackEvent("seen");
  // Counts all values of an event without arguments, so whoever adds or removes a common value has
  // to change this number.
  EXPECT_EQ(LastValues("engagement", "seen").as_object().size(), 8u);

  // The listener blocks one event by its name. Two of that name were sent before, and the third
  // attempt must leave the count at 2.
  AnalyticsManager::AllowAnalyticsVeto.TheVetoEvent.Add(AnalyticsManager::Instance(),
                                                        [](AnalyticsManager::AllowAnalyticVetoArg& event) {
                                                          if (event.EventName == "seen") event.Block();
                                                        });
  AnalyticsManager::TrackEvent("seen");
  EXPECT_EQ(ReadJournal("engagement", "seen").size(), 2u);

  const PlatformProduct product{.Id = "gems.80", .CurrencyCode = "EUR", .Price = 4.99};
  // Each part of the bundle becomes an entry of its own among the rewards, the coins as a currency
  // and the packs under their id with their number.
  const Redeemable bundle(RedeemableData{.Coins = 100, .Packs = {{"pack-1", 2}}});
  AnalyticsManager::TrackIAP("category", "product", "item", product);
  AnalyticsManager::Iap("order-1", product, 1, {RedeemableIapReward(bundle), "receipt", "signature"});
  EXPECT_EQ(LastValues("attribution", "iap").at("pp"), "4.99");
  EXPECT_EQ(LastValues("engagement", "__iap__").at("store_item_id"), "item");
  EXPECT_EQ(ReadJournal("platform", "purchase").at(0).at("parameters").at("affiliation"), "Google Store");
  EXPECT_EQ(
      serialize(ReadJournal("engagement", "iap").at(0).at("rewards")),
      R"([{"name":"coins","quantity":100,"type":"currency"},{"name":"pack-1","quantity":2,"type":"pack"}])");

  CrashReportManager::Log("in time");
  EXPECT_EQ(ReadJournal("crashes", "log").size(), 1u);
  GlobalEventDispatcher::Dispatch(UserChanged{"profile-2"});
  EXPECT_EQ(EngagementManager::GetUserId(), "profile-2");
  // Signing in has noted the first user, and the change just dispatched adds the second.
  EXPECT_EQ(ReadJournal("crashes", "user").size(), 2u);

  AllowErrors("out of order");
  AnalyticsManager::Instance()->RegisterAnalyticsProvider(std::make_shared<BrokenProvider>());
  // Pausing sends an event while the broken provider is registered, so this shows that the
  // engagement service still gets it.
  Phone::PauseChanged.Raise(true);
  EXPECT_EQ(ReadJournal("engagement", "app_backgrounded").size(), 1u);
}

TEST_F(ReportingTest, AJournalKeepsItsLatestLinesWithinBounds) {
  // The text alone is as large as a whole journal may be, so with the other fields the line can't
  // fit. It is noted with a mark in place of being written out.
  ServiceJournal("busy").Write("call", {{"text", std::string(ServiceJournal::LARGEST_FILE, 'x')}});
  EXPECT_TRUE(ReadJournal("busy", "call").at(0).as_object().contains("too_long"));
  // Forty entries of 20,000 characters come to more than 800,000 in all. They must end in two
  // files within the bound, with the newest line in the one that ReadJournal opens.
  for (int i = 0; i < 40; ++i)
    ServiceJournal("busy").Write("call", {{"number", i}, {"text", std::string(20'000, 'x')}});
  const std::vector<Files::Entry> files = Files::List("services");
  EXPECT_EQ(files.size(), 2u);
  for (const Files::Entry& file : files) EXPECT_LE(std::uintmax_t(file.Size), ServiceJournal::LARGEST_FILE);
  EXPECT_EQ(ReadJournal("busy", "call").back().at("number"), 39);
}

TEST_F(ReportingTest, AMessageComesWithItsEventAndItsLinkCountsOnlyOnHome) {
  // Written before the start, so that the messages are known when their events come.
  data.Write("remote.json", R"({ "Messages": [
    { "event": "first", "title": "New sets", "text": "Have a look.", "button": "Show me", "link": "sets" },
    { "event": "second", "title": "Your cards", "button": "To the cards", "link": "collection" } ] })");
  StartSignedIn();
  Settle();
  AnalyticsManager::TrackEvent("first");
  // The event comes twice, but after the one tap below no message may be showing any more.
  AnalyticsManager::TrackEvent("first");
  ASSERT_TRUE(Sees("Have a look."));
  EXPECT_TRUE(EngagementMessageListener::Instance()->IsShowingEngagementMessage());
  Tap("Show me");
  Settle();
  EXPECT_TRUE(IsAt("SetCollection"));
  EXPECT_FALSE(EngagementMessageListener::Instance()->IsShowingEngagementMessage());

  // The user is in the sets by now and not on home, so the button closes the message without
  // following its link to the collection.
  AnalyticsManager::TrackEvent("second");
  Tap("To the cards");
  Settle();
  EXPECT_TRUE(IsAt("SetCollection"));
}

TEST_F(ReportingTest, PushesAndTrackedLinksAreSentInByFiles) {
  StartSignedIn();
  Settle();
  EXPECT_FALSE(CloudMessagingManager::Instance()->GetCachedMessagingToken().empty());
  std::vector<std::string> notices;
  GlobalEventDispatcher::Of<ForegroundPushEvent>().Add(
      CloudMessagingManager::Instance(),
      [&](const ForegroundPushEvent& push) { notices.push_back(push.Title + push.DeepLink); });
  data.Write("push.json", R"({ "notification": { "title": "It's here", "body": "" } })");
  // The data folder is looked at from time to time, and 1.1 seconds are enough for a new file to
  // be noticed. The other waits of this length have the same reason.
  Pass(1.1);
  EXPECT_THAT(notices, testing::ElementsAre("It's hereN/A"));
  // The journal puts values between single quotes, so the apostrophe of the title is left out
  // there, while the listener above gets it unchanged.
  EXPECT_THAT(serialize(LastValues("engagement", "notification.clicked")), testing::HasSubstr("'Its here'"));
  Tap("It's here");  // leads nowhere
  Settle();
  // A push marked as opened counts as tapped already and leads to its link without a notice in
  // between.
  data.Write("push.json", R"({ "opened": true, "data": { "deeplink": "sets" } })");
  Pass(1.1);
  Settle();
  EXPECT_TRUE(IsAt("SetCollection"));

  data.Write("link.txt", "corvid://sets?id=set-1\n");
  Pass(1.1);
  {
    // While the lock is held the link has to wait, even though home reports that it has loaded. It
    // is followed once the block ends and the lock is released.
    const NavigationLock lock;
    GlobalEventDispatcher::Dispatch(HomeScreenLoadedEvent{});
    Settle();
    EXPECT_TRUE(IsAt("SetCollection"));
  }
  Settle();
  EXPECT_TRUE(IsAt("SetDetail"));

  // Without the focus the link stays where it is. It is followed only after the focus has returned
  // and the folder has been looked at again.
  Phone::FocusChanged.Raise(false);
  data.Write("link.txt", "corvid://home");
  Pass(1.1);
  Settle();
  EXPECT_TRUE(IsAt("SetDetail")) << "the user is still in another window";
  Phone::FocusChanged.Raise(true);
  Pass(1.1);
  Settle();
  EXPECT_THAT(NavigationManager::Instance()->GetMostRecentlyViewedSceneName(), testing::HasSubstr("Home"));
}

// The host is read in lower case and without its slash, and of the arguments only the id is kept,
// with its escapes resolved, so a%20b becomes "a b". Without the scheme, without a host, or with
// an argument that no question mark sets apart, there is no link at all.
TEST(TrackedLinkTest, NamesAHostAndAtMostOneArgument) {
  const std::pair<const char*, std::optional<TrackedLink>> cases[] = {
      {"corvid://store", TrackedLink{"store"}},
      {"corvid://Product/?grid=4&id=a%20b&from=mail", TrackedLink{"product", {"a b"}}},
      {"corvid://storeid=4", std::nullopt},
      {"corvid://?id=4", std::nullopt},
      {"store", std::nullopt}};
  for (const auto& [link, read] : cases) EXPECT_EQ(TrackedLink::Read(link), read) << link;
}

TEST_F(ReportingTest, TheNativeBridgeEscapesMessagesAndReadsContacts) {
  const Ref<VenzoNative> native = VenzoNative::Instance();
  EXPECT_EQ(native, VenzoNative::Instance());
  // Both parts hold signs with a meaning in an address. Escaped, the question mark in the number
  // can't begin the body, and the ampersand can't end it.
  VenzoNative::SendSMS("1?body=x", "a&b");
  EXPECT_EQ(ReadJournal("native", "open").at(0).at("address"), "sms:1%3Fbody%3Dx?body=a%26b");
  VenzoNative::Share("Look", "", "", "Title");
  EXPECT_EQ(serialize(ReadJournal("native", "activity").at(0).at("extras")),
            R"({"EXTRA_TEXT":"Look\n\n ]"})");
  Await(native->ShareScreenshotWithText("Look"));
  VenzoNative::ShowNotificationsApp();
  const std::vector<Json> activities = ReadJournal("native", "activity");
  // Sharing the text, sharing the screenshot and opening the notifications app make three, so
  // index 1 below is the screenshot.
  ASSERT_EQ(activities.size(), 3u);
  EXPECT_TRUE(activities[1].at("extras").as_object().contains("EXTRA_STREAM"));
  EXPECT_TRUE(Files::Has(VenzoNative::SCREENSHOT_NAME));

  std::vector<std::string> picked;
  native->OnContactPicked.Add(
      native, [&](const std::string& name, const std::string& number, const std::string& email) {
        picked.push_back(name + number + email);
      });
  // Neither an empty text nor a list counts as a contact. The last one has only a name, and its
  // number and address arrive as empty strings, so the joined text is just the name.
  for (const char* text : {"", "[1]", R"({"name": "Juno"})"}) native->OnPickContactFinished(text);
  EXPECT_THAT(picked, testing::ElementsAre("Juno"));
}
}  // namespace
}  // namespace Corvid
