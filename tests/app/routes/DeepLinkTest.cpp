// Links from where they come to where they lead, and the buttons that stand for them.
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "app/account/AuthorizationManager.h"
#include "app/articles/ArticleModel.h"
#include "app/collectibles/collection/UserCollectionInitializationData.h"
#include "app/collectibles/sets/SetDetailInitializationData.h"
#include "app/contests/ContestInitializationData.h"
#include "app/core/config/SceneNames.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/startup/StartupManager.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/core/text/TermLookup.h"
#include "app/core/text/TextLookup.h"
#include "app/launch/Options.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/routes/DeepLinkButtonPanel.h"
#include "app/routes/DeepLinkManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/ads/RewardedAdService.h"
#include "app/services/browser/WebBrowserView.h"
#include "app/social/curated/CuratedCollectionsInitializationData.h"
#include "app/social/timeline/CollectorTimelinePostsInitializationData.h"
#include "app/store/CurrencyStoreInitializationData.h"
#include "app/store/ProductDetailInitializationData.h"
#include "app/ui/input/LinkOpener.h"
#include "app/ui/navigation/LayoutContainer.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/TransitionManager.h"
#include "app/ui/navigation/UrlBuilder.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "engine/base/records/Record.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Grid.h"
#include "tests/app/AppTest.h"
#include "tests/app/services/Journal.h"

namespace Corvid {
namespace {
using enum DeepLinkSource;
using Screens = LayoutDefinitions;
using Texts = std::vector<std::string>;
using testing::ElementsAre;

// A screen's record in a few words.
std::string Describe(const std::any& record) {
  using Id = std::string;
  // The pointer form of any_cast gives null on a type mismatch instead of throwing, so the types
  // can be tried in turn. The match is exact: a record kept as a const char* would not count as a
  // string here.
  if (const auto* id = std::any_cast<Id>(&record)) return *id;
  if (const auto* it = std::any_cast<UserCollectionInitializationData>(&record)) return it->profileId;
  if (const auto* it = std::any_cast<ProductDetailInitializationData>(&record)) return it->Product.GetId();
  if (const auto* it = std::any_cast<CurrencyStoreInitializationData>(&record)) return it->Subtype;
  if (const auto* it = std::any_cast<ArticleInitializationData>(&record))
    return it->ArticleModel->GetArticleId();
  if (const auto* it = std::any_cast<CollectorTimelinePostsInitializationData>(&record))
    return it->ProfileId + "/" + it->PostId;
  // An empty profile id is a value of its own here, a list that isn't limited to one profile, so
  // it gets a word that a test can tell apart from "no record".
  if (const auto* it = std::any_cast<CuratedCollectionsInitializationData>(&record))
    return it->ProfileId.empty() ? "everybody" : it->ProfileId;
  if (const auto* it = std::any_cast<CuratedCollectionInitializationData>(&record))
    return it->ProfileId + "/" + it->CollectionId;
  if (const auto* it = std::any_cast<ContestInitializationData>(&record))
    return it->ContestId + (it->IsJoined ? " joined" : " open");
  if (const auto* it = std::any_cast<ContestStandingsInitializationData>(&record))
    return fmt::format("{}/{}/{}", it->ContestId, it->SeasonType, it->Season);
  // The slot is tested for being there, not for its value, so slot 0 would still read " slot 0".
  // It is dereferenced only once it is known to be set.
  if (const auto* it = std::any_cast<ContestLineupEditorInitializationData>(&record))
    return it->ContestId + (it->SlotIndex ? fmt::format(" slot {}", *it->SlotIndex) : " no slot");
  // An empty record and a type not listed above both end here. A screen with a new kind of record
  // needs a branch of its own before a test can compare it.
  return {};
}

// Signs in, sends links through DeepLinkManager and then asks the navigation and popup managers
// where that led. Follow goes the whole way to a resting screen, while Process stops at the
// handler's yes or no.
class DeepLinkTest : public AppTest {
 protected:
  // Must come first in a test that reads records. The listener is added only after sign-in has
  // settled, so selections made while starting up are not recorded.
  void StartAtHome() {
    StartSignedIn();
    Settle();
    LayoutContainer::TabSelectedEvent.Add(Navigation(), [this](const UrlBuilder& url) {
      records.push_back(Describe(url.GetInitializationData()));
    });
  }
  static Ref<NavigationManager> Navigation() { return NavigationManager::Instance(); }
  // Steps the loop until no navigation runs and no transition covers the screen. Both are needed,
  // since either may outlast the other. Running out of patience is a failed expectation, and the
  // test goes on from there.
  static void Rest() {
    EXPECT_TRUE(Reach([] {
      Loop::Step(0.1);  // transitions needn't be watched
      return !Navigation()->IsNavigating() && !TransitionManager::Instance()->IsCovering();
    }));
  }
  // Awaits the link's own task first and the screens after it, so a caller may check the scene or
  // count screens right away. The task's end alone doesn't promise that the transition is over.
  static void Follow(const std::string& link, DeepLinkSource source = MISSION, Texts arguments = {}) {
    Await(DeepLinkManager::Instance()->Navigate(link, source, std::move(arguments)));
    Rest();
  }
  // Skips Navigate and hands the pieces straight to the handler, which tells whether the link was
  // handled. "contests:details:contest-1" becomes the host "contests" with the arguments "details"
  // and "contest-1".
  static bool Process(const std::string& link) {
    const Texts pieces = Split(link, ':');
    // The first piece is read without a check, so Split has to give at least one piece even for
    // the empty link that a test passes in.
    return Await(
        DeepLinkManager::Instance()->ProcessDeepLink(pieces[0], {pieces.begin() + 1, pieces.end()}, false));
  }
  // Tables use short scene names, which SceneNames turns into the app's own before they are
  // compared. It looks at the scene viewed last, so call it once navigation is at rest.
  static bool IsAt(std::string_view scene) {
    return Navigation()->GetMostRecentlyViewedSceneName() == SceneNames::GetAppSceneName(scene);
  }
  static size_t CountPopups() { return PopupManager::Instance()->GetObject()->GetAllBelow<Popup>().size(); }
  // The link leads nowhere, and shows this term or nothing.
  static void ExpectNoScreen(const std::string& link, bool isHandled, const char* term = nullptr) {
    SCOPED_TRACE(link);
    EXPECT_EQ(Process(link), isHandled);
    // Nothing waits here, so a navigation that had been started would still show. The lock is
    // checked as well, because a refused link that kept it would block the links after it.
    EXPECT_FALSE(Navigation()->IsNavigating() || Navigation()->IsNavigationLocked());
    // The count is exact: one popup with a term, none without. Popups left open by earlier steps
    // of a test would spoil it.
    EXPECT_EQ(CountPopups(), term ? 1u : 0u);
    // The term must have a translation before its text is looked for, so a missing term fails by
    // itself and isn't matched by whatever Get returns for it.
    if (term) EXPECT_TRUE(TermLookup::HasTranslation(term) && FindText(TermLookup::Get(term))) << term;
    // Leaves no popup behind, so the next call counts from zero again.
    PopupManager::Instance()->ClearAllPopups();
  }

  struct Destination {
    const char *link, *scene, *record = nullptr;
  };
  // Follows all the links in one session, each from the screen where the last one ended. The
  // records are emptied before each link, so an earlier screen can't satisfy a later row. Contains
  // allows for further selections on the way, and a null record leaves that check out.
  void ExpectToReach(const std::vector<Destination>& destinations) {
    StartAtHome();
    for (const auto& [link, scene, record] : destinations) {
      records.clear();
      Follow(link);
      EXPECT_TRUE(IsAt(scene)) << link << " led to " << Navigation()->GetMostRecentlyViewedSceneName();
      if (record) EXPECT_THAT(records, testing::Contains(record)) << link;
    }
  }

  Texts records;
};

// Spaces around a link and the case of its host don't matter, but the case of an id does: "
// SETS:set-1 " finds its set, while "campaigns:CAMPAIGN-1" finds no campaign and falls back to the
// hub. A product or article without an id leads to the list instead.
TEST_F(DeepLinkTest, EveryHostLeadsToItsScreen) {
  ExpectToReach({{"collection", "UserCollection", "profile-1"},
                 {"sets", "SetCollection"},
                 {"  SETS:set-1 ", "SetDetail"},
                 {"store:surplus", "Store"},
                 {"currencystore", "CurrencyStore", "do_not_change_coins"},
                 {"product", "Store"},
                 {"product:product-2", "ProductDetail", "product-2"},
                 {"fusion", "Crafting"},
                 {"trade", "Trade"},
                 {"tradefeed", "Feed"},
                 {"news", "Articles"},
                 {"article:article-2", "ArticleDetail", "article-2"},
                 {"article", "Articles"},
                 {"wheel", "PrizeWheel"},
                 {"inbox", "Mail"},
                 {"threads", "ThreadsInbox"},
                 {"missions", "Missions"},
                 {"awards", "SetAwardProgress"},
                 {"profile", "ProfileDetail"},
                 {"trophies", "Trophies"},
                 {"campaigns", "CampaignHub"},
                 {"campaigns:campaign-1", "CampaignJourney", "journey-1"},
                 {"campaigns:campaign-2", "CampaignJoin", "campaign-2"},
                 {"campaigns:CAMPAIGN-1", "CampaignHub"},
                 {"home", "HomeMenu"}});
}

// Some rows fall back rather than fail. Slot -1 opens the editor with no slot, and editing
// contest-2, which isn't joined, ends at its details. "12th" isn't wholly a number, so type and
// season both stay blank, giving "contest-1//0". In "timeline::post-4" the empty piece keeps its
// place, so post-4 is still read as the second argument.
TEST_F(DeepLinkTest, ArgumentsChooseThePageOfAContestACollectionOrTheTimeline) {
  ExpectToReach({{"contests", "UpcomingContests"},
                 {"contests:Joined", "JoinedContests"},
                 {"contests:details:contest-1", "ContestDetails", "contest-1 joined"},
                 {"contests:eligible:contest-2", "ContestEligibleCards", "contest-2 open"},
                 {"contests:prizes:contest-1", "ContestPrizes", "contest-1 joined"},
                 {"contests:schedule:contest-2", "ContestSchedule", "contest-2 open"},
                 {"contests:scoring:contest-1", "ContestScoring", "contest-1"},
                 {"contests:lineup:contest-1:look", "ContestLineup", "contest-1"},
                 {"contests:lineup:contest-1:EDIT:2", "ContestLineupEditor", "contest-1 slot 2"},
                 {"contests:lineup:contest-1:edit:-1", "ContestLineupEditor", "contest-1 no slot"},
                 {"contests:lineup:contest-2:edit:2", "ContestDetails", "contest-2 open"},
                 {"contests:standings:contest-1:Week:12", "ContestStandings", "contest-1/Week/12"},
                 {"contests:standings:contest-1:Week:12th", "ContestStandings", "contest-1//0"},
                 {"curated_collections", "CuratedCollections", "everybody"},
                 {"curated_collections:personal:MINE", "CuratedCollections", "profile-1"},
                 {"curated_collections:personal:profile-2", "CuratedCollections", "profile-2"},
                 {"curated_collections:details:collection-1", "CuratedCollection", "profile-1/collection-1"},
                 {"curated_collections:details:any:profile-2", "CuratedCollection", "profile-2/any"},
                 {"timeline", "CollectorTimelinePosts", "/"},
                 {"timeline::post-4", "CollectorTimelinePosts", "/post-4"},
                 {"timeline:personal:post-4", "CollectorTimelinePosts", "profile-1/post-4"}});
}

TEST_F(DeepLinkTest, WhatIsBadOrCannotBeFoundLeadsNowhere) {
  StartAtHome();
  // The bad links below log errors on purpose, so errors have to be allowed before the first of
  // them is processed.
  AllowErrors();
  for (const char* link :
       {"", "claim", "http://example.com", "ads", "ads:Menu", "ads:ad_placement:one", "contests:details",
        "contests:what:ever", "curated_collections:details", "timeline:friends:7"})
    ExpectNoScreen(link, false);
  // The counts are exact over the loop above. Three of its ten links get the general message,
  // while the contests and timeline links are logged with the arguments they brought.
  EXPECT_EQ(CountLogged("Bad deeplink received!"), 3);
  EXPECT_EQ(CountLogged("Bad contests deeplink arguments received: 'what', 'ever'"), 1);
  EXPECT_EQ(CountLogged("Bad timeline deeplink arguments received: 'friends', '7'"), 1);

  // These links are well formed but name things that don't exist, so the user is told so in a
  // popup. They still count as not handled.
  ExpectNoScreen("product:gone", false, "Store/NO_PRODUCT_FOUND");
  ExpectNoScreen("article:gone", false, "News/ARTICLE_NOT_FOUND");
  ExpectNoScreen("curated_collections:details:gone", false, "CuratedCollections/MSG_UNKNOWN_COLLECTION");

  // These ids exist and are reached by other tests, so the lost connection is the only reason to
  // fail. The campaign link is the one that stays silent.
  SetOnline(false);
  ExpectNoScreen("article:article-1", false, "Common/Cannot Connect");
  ExpectNoScreen("campaigns:campaign-1", false);
  ExpectNoScreen("contests:details:contest-1", false, "Common/Cannot Connect");
  ExpectNoScreen("curated_collections:details:collection-1", false, "Common/Cannot Connect");
}

// Handled doesn't mean that something opened: "store" counts as handled when its feature is off,
// yet shows neither screen nor popup, while "product:product-1" is refused. For contests and
// curated collections, Off is silent and TempOff shows a popup.
TEST_F(DeepLinkTest, FeaturesThatAreOffOrNotInTheEditionStayClosed) {
  StartAtHome();
  const struct {
    const char *feature, *state, *link;
    bool isHandled;
    const char* term = nullptr;
  } CASES[] = {{"Store", "TempOff", "store", true},
               {"Store", "Off", "currencystore", true},
               {"Store", "Off", "product:product-1", false},
               {"News", "Off", "article:article-1", true},
               {"CollectorTimeline", "TempOff", "timeline", false},
               {"Contests", "Off", "contests", false},
               {"Contests", "TempOff", "contests", false, "Error/GENERIC_STAY_TUNED"},
               {"CuratedCollections", "Off", "curated_collections", false},
               {"CuratedCollections", "TempOff", "curated_collections", false, "Error/GENERIC_STAY_TUNED"}};
  for (const auto& each : CASES) {
    // States pile up over the rows, since nothing sets them back: Store is still Off when News is
    // tried. A row that needs an earlier feature switched on must set it itself.
    SetSetting(ConfigSection::FeatureStates, each.feature, each.state);
    ExpectNoScreen(each.link, each.isHandled, each.term);
  }

  // The restart ends the session, so the app has to be signed in again before the same two hosts
  // are tried in this edition.
  Restart({"summit"});
  StartSignedIn();
  Settle();
  ExpectNoScreen("contests", false);
  ExpectNoScreen("timeline", false);
}

TEST_F(DeepLinkTest, GuestsAreStoppedAtTradesAndContests) {
  Start();
  ASSERT_TRUE(Await(AuthorizationManager::Instance()->RegisterGuest()));
  ASSERT_TRUE(Reach(&StartupManager::IsFinished));
  Settle();
  for (const char* link : {"trade", "tradefeed", "contests:details:contest-1"}) {
    // Cleared before each link rather than after, so popups from starting up don't count either
    // and the one found below belongs to this link.
    PopupManager::Instance()->ClearAllPopups();
    EXPECT_FALSE(Process(link)) << link;
    EXPECT_EQ(CountPopups(), 1u) << link;
    EXPECT_FALSE(Navigation()->IsNavigating()) << link;
  }
}

// The screens add up from row to row, so the order matters. Home and the store make 2, "ads:menu"
// adds only a popup, threads make 3 and the campaign 4. Then "sets:set-1" replaces them all and
// leaves 1. A link from ENGAGEMENT keeps the open popup, and so does the ads menu, which comes on
// top of it.
TEST_F(DeepLinkTest, ANotificationClosesPopupsAndAsARuleLeavesNoWayBack) {
  StartAtHome();
  const struct {
    const char* link;
    DeepLinkSource source;
    int screens;
    size_t popups;
  } CASES[] = {{"store", ENGAGEMENT, 2, 1},
               {"ads:menu", NOTIFICATION, 2, 2},
               {"threads", NOTIFICATION, 3, 0},
               {"campaigns:campaign-1", NOTIFICATION, 4, 0},
               {"sets:set-1", NOTIFICATION, 1, 0}};
  for (const auto& each : CASES) {
    PopupManager::Instance()->ClearAllPopups();
    // Gives every row exactly one popup that the link may close or keep.
    PopupManager::Instance()->Instantiate("Hello");
    Follow(each.link, each.source);
    EXPECT_EQ(Navigation()->CountScreens(), each.screens) << each.link;
    EXPECT_EQ(CountPopups(), each.popups) << each.link;
  }
}

TEST_F(DeepLinkTest, AMenuGoesWithTheScreenThatItWasOpenedOn) {
  StartAtHome();
  Follow("timeline");
  Tap("@Avatar/Author");
  Rest();
  Settle();
  // Opens a menu on the author's screen and leaves it open. The link that follows has to take it
  // away together with that screen, since nothing here closes it.
  Tap("@Other/More");
  EXPECT_TRUE(FindText("Block"));
  Follow("store");
  EXPECT_FALSE(FindText("Block"));
}

TEST_F(DeepLinkTest, LinksAreDroppedWhileAnotherAsksItsServerAndOutsideASession) {
  StartAtHome();
  // Started but not awaited, so it is still asking about the article when "store" is followed. The
  // second link is dropped, not queued: after the first is awaited there are 2 screens, home and
  // the article.
  const Task<> first = DeepLinkManager::Instance()->Navigate("article:article-1", MISSION);
  Follow("store");
  Await(first);
  Rest();
  EXPECT_TRUE(IsAt("ArticleDetail"));
  EXPECT_EQ(Navigation()->CountScreens(), 2);

  // With this flag false, a notification's link doesn't move the app, though a mission's link
  // still does.
  VenzoPlayerPrefs::FtueCompleted.SetValue(false);
  Navigation()->SetDeepLink("store", NOTIFICATION);
  Rest();
  EXPECT_TRUE(IsAt("ArticleDetail"));
  Follow("missions");  // tapped inside the app
  EXPECT_TRUE(IsAt("Missions"));

  Forget(AuthorizationManager::Instance()->LogOutCurrentUser());
  // The flag is set back so that the missing session is the only thing left to stop the link.
  VenzoPlayerPrefs::FtueCompleted.SetValue(true);
  Follow("store");
  EXPECT_FALSE(IsAt("Store"));
}

TEST_F(DeepLinkTest, TheLinkThatOpensTheAppComesInPlaceOfHomeOrOverIt) {
  const struct {
    const char *link, *scene, *term;
  } CASES[] = {{"article:article-1", "ArticleDetail", nullptr},
               {"article:gone", "HomeMenu", "News/ARTICLE_NOT_FOUND"},
               {"ads:menu", "HomeMenu", "Store/FREE_COIN_VIDEOS"}};
  for (const auto& each : CASES) {
    // Of two --link options the later one counts, so "store" must never show. The link is handed
    // over before sign-in, as it is when it launches the app.
    Forget(Launch::OpenLink(Options::Parse({"--link", "store", "--link", each.link}).Link));
    StartSignedIn();
    EXPECT_TRUE(IsAt(each.scene)) << each.link;
    // One screen in every row: the article takes the place of home instead of lying over it, and
    // the other two show their popup over home.
    EXPECT_EQ(Navigation()->CountScreens(), 1);
    if (each.term) EXPECT_TRUE(Sees(TermLookup::Get(each.term)));
    // Each row needs an app that hasn't started yet, because the opening link is used during
    // start-up.
    Restart();
  }
}

TEST_F(DeepLinkTest, ALinkWaitsThroughTheFirstLogin) {
  // Given before there is any session. It has to outlast the skipped introduction and the login
  // form, and is followed once start-up is finished.
  Forget(Launch::OpenLink("product:product-1"));
  Start();
  // Settles before the tap so that the button is in place, and after it so that the next step
  // finds the new screen.
  const auto press = [](const char* term) {
    Settle();
    Tap(TermLookup::Get(term));
    Settle();
  };
  press("FTUE/SKIP");
  press("Common/Login");
  // Type names no field, so the field has to be pressed first. The same goes for the password.
  press("Profiles/EMAIL_OR_USERNAME");
  Type("Marlow");
  press("Profiles/PASSWORD");
  Type("Marlow123");
  press("Common/Login");
  ASSERT_TRUE(Reach(&StartupManager::IsFinished));
  EXPECT_TRUE(IsAt("ProductDetail"));
  // The product is the only screen, with no home behind it, and the lock checked next must have
  // been released after the long wait.
  EXPECT_EQ(Navigation()->CountScreens(), 1);
  EXPECT_FALSE(Navigation()->IsNavigationLocked());
}

TEST_F(DeepLinkTest, WebPagesEventsAndAdvertisementsGoOutside) {
  StartAtHome();
  // Handled although there is no video to show: the popup that says so is the answer.
  ExpectNoScreen("ads:gems_video", true, "Store/NO_VIDEOS_MESSAGE");
  Follow("iam:spring.seen");
  EXPECT_EQ(ReadJournal("engagement", "spring.seen").size(), 1u);

  // This address holds the separator twice more, after the scheme and before the port, and a
  // capital in its path. All of it must arrive unchanged.
  Follow("https://help.corvid.example:8443/Page");
  EXPECT_EQ(WebBrowserView::GetURL(), "https://help.corvid.example:8443/Page");
  // The same kind of address, already split into host and arguments as a notification brings it.
  // The pieces are joined again with the colon between them.
  Follow("https", NOTIFICATION, {"//help.corvid.example/mail"});
  EXPECT_EQ(WebBrowserView::GetURL(), "https://help.corvid.example/mail");
  // Closes the web page, which would otherwise lie over what the next links open.
  PressBack();

  Follow("ads:video:coins");
  EXPECT_EQ(ReadJournal("engagement", "promotions.watch").size(), 1u);
  PressBack();
  Follow("ads:menu");
  Tap("Try an app");
  EXPECT_TRUE(Sees("Heron Sleeves"));
  PressBack();

  SetSetting(ConfigSection::Ads, "useBuiltinAds", "true");
  // The service is started again after the setting has changed, so that it takes up the built-in
  // ads.
  Await(RewardedAdService::Instance()->StartupAsync());
  EXPECT_FALSE(Process("ads:video"));
  Follow("ads:video:gems");
  // The first "show" entry is already the gem video, so neither the earlier coins link nor the
  // refused "ads:video" wrote one.
  EXPECT_EQ(ReadJournal("ads", "show").at(0).at("placement"), "gemVideo");
}

TEST_F(DeepLinkTest, ATextMayOpenItsPagesInTheApp) {
  StartAtHome();
  const Ref<SceneObject> page = SceneObject::Make("Page");
  // A high order puts this canvas over the app's own screens, so the tap reaches the text and not
  // the home menu.
  page->Add<Canvas>()->SetOrder(1000);
  const Ref<LinkOpener> opener = Clone(Content::Template("kit/LinkText"), page)->Get<LinkOpener>();
  Rectangle::Of(*opener->GetObject())->SetExtraSize({-40, -1110});
  const Ref<Text> label = opener->GetObject()->Get<Text>();
  label->SetAlign(Align::Center);
  label->SetText("<link=\"https://help.corvid.example/Rules\">read the rules</link>");
  // Sets the field through the record reader, the way loaded content would. It has to be set
  // before the tap, as it decides that the page opens inside the app.
  EXPECT_TRUE(ReadRecord(TableOf<LinkOpener>(), &*opener, Json{{"preferWebView", true}}));
  Tap(label->GetObject());
  EXPECT_EQ(WebBrowserView::GetURL(), "https://help.corvid.example/Rules");
}

TEST_F(DeepLinkTest, APopupFollowsItsLinksAndStepsAsideForACelebration) {
  StartAtHome();
  Texts followed;
  PopupData data{.title = "For you", .message = "Have a look."};
  // The model is built from JSON like a server's answer. The callback gets just the host,
  // "product", while the argument still steers the navigation to the product's own page.
  data.PopulateDeeplinkModels(std::vector{*ReadJson<DeeplinkDTO>(
                                  R"({"url": "product", "args": ["product-2"], "title": "The pack"})")},
                              [&](const std::string& link) { followed.push_back(link); });
  const Ref<PopupPanel> popup = PopupManager::Instance()->Instantiate(data);
  GlobalEventDispatcher::Dispatch(RedemptionCelebrationStartedEvent{});
  // The popup is hidden while the celebration runs and comes back when it completes, which is why
  // the button can be tapped afterwards.
  EXPECT_FALSE(FindText("The pack"));
  GlobalEventDispatcher::Dispatch(RedemptionCelebrationCompletedEvent{});
  Settle();

  Tap("The pack");
  // The tap starts the navigation and gives no task to await, so the scene is polled for.
  EXPECT_TRUE(Reach([] { return IsAt("ProductDetail"); }));
  EXPECT_THAT(followed, ElementsAre("product"));
  // The reference tests false once its object is destroyed, so this shows that the popup closed
  // itself after its link was followed.
  EXPECT_FALSE(popup);
}

// ---- The buttons

struct ClaimWords : TextLookup {
  // Supplies a caption for one host only. The panel drops links that it has no words for, so
  // "claim" gets a button only when these words are passed to Show.
  void CreateDictionary() override { textToTranslationDictionary["claim"] = "Claim"; }
};

// Builds link panels on their own canvas, without signing in, and reads back the captions that
// they show.
class DeepLinkButtonTest : public AppTest {
 protected:
  // Each call makes a new canvas and panel, so cases don't share buttons. The JSON is laid over
  // the template's own values, and "{}" keeps them as they are.
  static Ref<DeepLinkButtonPanel> MakePanel(const std::string& fields = "{}") {
    const Ref<SceneObject> canvas = SceneObject::Make("Links");
    canvas->Add<Canvas>();
    const auto panel = Clone(Content::Template("links/Tiles"), canvas)->Get<DeepLinkButtonPanel>();
    EXPECT_TRUE(ReadRecord(TableOf<DeepLinkButtonPanel>(), &*panel, boost::json::parse(fields)));
    return panel;
  }
  // Hidden buttons are left out: after two links on a panel with three buttons and a template,
  // just two labels come back. The order is that of the children.
  static Texts Labels(const Ref<DeepLinkButtonPanel>& panel) {
    Texts labels;
    for (const Ref<Text>& text : panel->GetObject()->GetAllBelow<Text>()) labels.push_back(text->GetText());
    return labels;
  }
};

// Numbers appear only where a caption repeats: two sets become "Set 1" and "Set 2", one stays
// "Set". Both key lists match the whole link, not its host, so blocking "store" keeps "store:sale"
// and allowing "sets" drops "sets:a". Links without words don't use up the maximum, so "nowhere"
// still leaves room for two buttons.
TEST_F(DeepLinkButtonTest, LinksAreChosenWordedAndNumbered) {
  const struct {
    const char* fields;
    Texts links, labels;
  } CASES[] = {
      {"{}", {"sets:a", "store", "sets:b"}, {"Set 1", "Store", "Set 2"}},
      {"{}", {"sets", "sets:a"}, {"Sets", "Set"}},
      {"{}", {"", "nowhere", "claim", "claim:more"}, {"Claim 1", "Claim 2"}},
      {"{}", {"nowhere"}, {}},
      {R"({"deepLinkKeyBlackList": ["store"]})", {"store", "store:sale"}, {"Store"}},
      {R"({"deepLinkKeyFilter": ["store", "sets"]})", {"sets", "sets:a", "store"}, {"Sets", "Store"}},
      {R"({"deepLinkKeyFilter": ["store", "sets"], "applySortingAsInFilter": true})",
       {"sets", "store"},
       {"Store", "Sets"}},
      {R"({"maxButtonCount": 2})", {"nowhere", "home", "store", "news"}, {"Home", "Store"}}};
  ClaimWords words;
  for (const auto& each : CASES) {
    const auto panel = MakePanel(each.fields);
    EXPECT_EQ(panel->Show(each.links, &words), std::ssize(each.labels));
    EXPECT_EQ(Labels(panel), each.labels);
    // A panel with nothing to show hides itself altogether.
    EXPECT_EQ(panel->GetObject()->IsActive(), !each.labels.empty());
  }

  Restart({"summit"});
  // This edition has no contests, so only the store is left of the two.
  EXPECT_EQ(MakePanel()->Show(Texts{"contests", "store"}), 1);
}

TEST_F(DeepLinkButtonTest, ButtonsAreAddedOrUsedAgainAndTellOfTheirLink) {
  const auto panel = MakePanel(R"({"maxButtonCount": 3})");
  panel->Show(Texts{"home", "store"});
  // False adds to the buttons already there instead of replacing them. Two and two would make
  // four, but the maximum cuts that to 3, and the next call can't add any.
  EXPECT_EQ(panel->Show(Texts{"news", "wheel"}, nullptr, false), 3);
  EXPECT_EQ(panel->Show(Texts{"wheel"}, nullptr, false), 3);

  // Replaces the buttons again. A title of its own wins over the caption, yet that link still
  // counts in the numbering, so the other one is "Set 2" and not "Set 1".
  panel->Show(std::vector<DeeplinkDTO>{{.Url = "sets", .Args = {"a"}, .Title = "Rookies"}, {"sets", {"b"}}});
  EXPECT_THAT(Labels(panel), ElementsAre("Rookies", "Set 2"));
  // Two links need only two buttons, but the third is kept for later use rather than destroyed.
  EXPECT_EQ(panel->GetObject()->GetChildren().size(), 4u) << "three buttons and their template";
  Texts tapped;
  // The handler gets the link's host and its model apart, so the argument has to be taken from the
  // model to tell the two sets from each other.
  panel->DeeplinkClicked.Add(panel, [&](const std::string& link, const DeeplinkModel& model) {
    tapped.push_back(link + ":" + model.GetArgs().at(0));
  });
  Tap("Set 2");
  EXPECT_THAT(tapped, ElementsAre("sets:b"));
}

// Three columns are the normal width. Four buttons would leave one alone, so two columns are used,
// and ten likewise. Seven and thirteen leave one over with two columns as well, so they keep
// three. The panel is shared by all cases, so it must also find its way back from two columns to
// three.
TEST_F(DeepLinkButtonTest, AGridDropsAColumnRatherThanLeaveAButtonAlone) {
  const auto panel = MakePanel();
  for (const auto& [buttons, columns] : {std::pair(4, 2), {7, 3}, {10, 2}, {13, 3}, {3, 3}}) {
    // Makes the given number of equal links. Equal links aren't merged, so each one gets a button
    // of its own.
    panel->Show(Texts(size_t(buttons), "store"));
    EXPECT_EQ(panel->GetObject()->Get<Grid>()->GetColumns(), columns) << buttons;
  }
}
}  // namespace
}  // namespace Corvid
