// The collection as a user meets it.
#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/screens/LoadingScreen.h"
#include "app/ui/widgets/panels/OrderedAttachPanel.h"
#include "engine/base/text/Terms.h"
#include "engine/device/Preferences.h"
#include "tests/app/RequestLog.h"
#include "tests/app/collectibles/collection/CollectionStage.h"

namespace Corvid {
namespace {
using testing::HasSubstr;
using testing::IsEmpty;

// Plays a user's visits to the collection and checks the page, the cards, the requests sent and
// the analytics reported. CollectionReports keeps just the last values under each event name, so a
// test can tell that an event hasn't come, or what it last carried. HearReports has to run before
// the actions whose events matter. Faults and request logs are likewise set up ahead of the step
// they are meant for.
struct CollectionReports : IAnalyticsProvider {
  void TrackEvent(const std::string& name, const AnalyticsValues& values) override { Last[name] = values; }
  std::map<std::string, AnalyticsValues> Last;
};

class CollectionTest : public CollectionStage {
 protected:
  bool IsLoading() const { return bool(collection->GetObject()->GetBelow<LoadingScreen>()); }
  bool HasFlags() const { return bool(Grid()->GetObject()->GetBelow<OrderedAttachPanelWidget>()); }
  static std::shared_ptr<CollectionReports> HearReports() {
    const auto reports = std::make_shared<CollectionReports>();
    AnalyticsManager::Instance()->RegisterAnalyticsProvider(reports);
    return reports;
  }
};

TEST_F(CollectionTest, PagesWrapAndEachKeepsItsPosition) {
  Open();
  EXPECT_TRUE(Shows("My cards") && Shows("1,284"));
  Drag({0, 500}, 0.1, 0.2);
  // Kept for comparison once the carousel has come round to this page again.
  const double position = Grid()->GetScrollPosition();
  EXPECT_LT(position, 1);

  Swipe(-1);
  EXPECT_EQ(PageKey(), "parallel-8");
  EXPECT_TRUE(Shows("Prism"));
  Choose({"JD"});
  EXPECT_TRUE(Shows("Jade"));
  // With the swipe above these make four steps in one direction, which lead round to the page
  // whose position was taken at the start.
  Swipe(-1);
  Swipe(-1);
  Swipe(-1);
  EXPECT_EQ(PageKey(), "");
  EXPECT_NEAR(Grid()->GetScrollPosition(), position, 1e-4);
}

TEST_F(CollectionTest, CategorySortFiltersAndFlagsOutlastARestartAndTheModeAVisit) {
  const auto reports = HearReports();
  Open();
  // Opening alone reports no filtering, so the event checked further down must come from a choice.
  EXPECT_FALSE(reports->Last.contains("collection.filtered"));
  Choose({"Newest", "Year", "Rarest", "Sold out", "Apply"});
  Swipe(1);
  const std::string year = PageKey();
  Choose({"@Flags"});
  EXPECT_FALSE(HasFlags());
  EXPECT_EQ(Preferences.GetText("FlagsEnabled"), "[5,6]");
  // A search without hits leaves no page, and PageKey falls back to "none". The next search has
  // hits and must return to the year chosen before, not to the first page.
  Search("zzz");
  EXPECT_EQ(PageKey(), "none");
  Search("a");
  EXPECT_EQ(PageKey(), year);
  EXPECT_EQ(reports->Last["user.perform_search"].at("sort_by"), "parallel visible_count");

  Choose({"My cards", "Wish list"});
  EXPECT_THAT(reports->Last["collection.filtered"].at("metadata"), HasSubstr("viewed_wish_list"));
  Choose({"Home"});
  Open();
  EXPECT_TRUE(Shows("Wish list"));

  Restart();
  Start();
  // Created after the restart but before the screen opens, so the first entry is the new visit's
  // first index request.
  RequestLog requests(GetSandbox());
  Open();
  EXPECT_EQ(PageKey(), year);
  EXPECT_TRUE(Shows("Rarest"));
  // The whole object is compared, so any further filter in that request would fail the test as
  // well.
  EXPECT_EQ(requests.Take("binder/index").at(0).at("filter_fields"),
            boost::json::parse(R"({"availability": "sold_out"})"));
  EXPECT_FALSE(HasFlags());
  Choose({"@Flags"});
  EXPECT_TRUE(HasFlags());
}

TEST_F(CollectionTest, TheChoiceIsWordedInTheUsersLanguageAndOutlastsAChangeOfIt) {
  Open();
  Choose({"Newest", "Year", "Rarest", "Sold out", "Apply"});
  const std::string year = PageKey();
  // The language changes while the screen is open. The page key has to stay the same although the
  // labels around it are worded anew.
  Terms::SetLanguage("German");
  Settle();
  EXPECT_EQ(PageKey(), year);
  Choose({"Seltenste"});
  EXPECT_TRUE(Shows("Jahr") && Shows("Neueste") && Shows("Ausverkauft"));
}

TEST_F(CollectionTest, AnotherCollectorHasSixModesAndShowsNoFlaggedCards) {
  Open();
  Choose({"My cards", "Wish list"});
  Open("profile-2");
  // Stops the test here if there are no cards, since at(0) on an empty map throws.
  ASSERT_FALSE(Cards().empty());
  EXPECT_EQ(Cards().at(0)->GetModel()->GetOwnerProfileID(), "profile-2");
  Choose({"Cards"});
  EXPECT_FALSE(Shows("All cards"));
  Choose({"Flagged"});
  EXPECT_TRUE(Shows("No cards"));
  EXPECT_THAT(Cards(), IsEmpty());
}

TEST_F(CollectionTest, WhatFailsLeavesAnEmptyScreenThatLoadsAgainAndALaterPageLeavesTheCards) {
  AllowErrors();
  // A single failure: the retry below succeeds without the fault being cleared.
  Fault("*/index", "status 500");
  Navigator::Open(LayoutDefinitions::GetLocalUserCollectionScreen(UserCollectionInitializationData{}));
  Settle();
  // This screen isn't opened through Open, so the field that the helpers read is filled by hand.
  collection = FindText("Name, team or set")->GetObject()->GetAbove<CollectionController>();
  EXPECT_FALSE(IsLoading() || Grid());
  Choose({"Try again"});
  EXPECT_FALSE(Cards().empty());

  // Failed requests can bring up more than one message, so the loop closes them until no OK is
  // left.
  Fault("*/find", "status 500", 3);
  Search("voss");
  while (Shows("OK")) Choose({"OK"});
  EXPECT_FALSE(IsLoading());
  EXPECT_THAT(Cards(), IsEmpty());
  Choose({"Try again"});
  EXPECT_FALSE(Cards().empty());
  Search("zzz");
  EXPECT_TRUE(Shows("Try other words, or fewer filters."));

  Choose({"My cards", "All cards"});
  // Enough failures to outlast any retry of the far page. The grid must still count 4000 items and
  // keep the cards it had at the top.
  Fault("*/find", "status 500", 100);
  Grid()->ScrollToIndex(1000);
  Settle();
  while (Shows("OK")) Choose({"OK"});
  EXPECT_EQ(Grid()->GetItemCount(), 4000);
  Grid()->ScrollToTop();
  EXPECT_TRUE(Cards().at(0));
}

TEST_F(CollectionTest, OfTwoQueriesTheLaterCountsAndNewCardsLoadItOnce) {
  Open();
  Fault("*/index", "late 2");
  // Search isn't used here because it settles, and the first query must still be waiting for its
  // answer when the mode is changed.
  Tap("@Find/Search");
  Type("voss\n");
  Choose({"My cards", "Favourites"});
  Pass(3);
  // The grid has as many items as cells, so the loop below covers the entire result and would
  // catch a card of the earlier query.
  EXPECT_EQ(Grid()->GetItemCount(), int(Cards().size()));
  for (const auto& [index, card] : Cards()) EXPECT_TRUE(card->GetModel()->IsFavorited());

  Swipe(1);
  const std::string page = PageKey();
  RequestLog requests(GetSandbox());
  Navigator::Open(LayoutDefinitions::GetSettingsScreen());
  Settle();
  // Both changes come while another screen covers the collection. Nothing is requested until the
  // way back, and then one request serves for both.
  GlobalEventDispatcher::Dispatch(HoldingsChanged{{"card-1"}});
  GlobalEventDispatcher::Dispatch(HoldingsChanged{{"card-2"}});
  Settle();
  EXPECT_THAT(requests.Take("binder/index"), IsEmpty());
  PressBack();
  Settle();
  EXPECT_EQ(requests.Take("binder/index").size(), 1u);
  EXPECT_EQ(PageKey(), page);
}
}  // namespace
}  // namespace Corvid
