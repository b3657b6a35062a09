// The screens that tell how a contest goes, as a user who is in it meets them.
#include <gmock/gmock.h>

#include "app/contests/IContestsService.h"
#include "app/contests/games/ContestGamesView.h"
#include "app/contests/scoring/ContestEventLists.h"
#include "app/net/ServiceLocator.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/base/Time.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/controls/ScrollArea.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
// Opens the contest screens as a signed-in user, taps through them and compares the texts that
// come up. Time is moved by SetUtcNow and Pass, so ends, refreshes and retries happen within a
// test. Outages are made with SetOnline, and a RequestLog tells which requests a step caused. The
// scrolling tests go past the servers and hand made-up events straight to a list through
// ShowEvents, then compare heights on the screen.
class ContestScreensTest : public AppTest {
 protected:
  using Screens = LayoutDefinitions;
  using Tab = Screens::JoinedContestScreenTab;

  void SetUp() override {
    StartSignedIn();
    SetUtcNow(UtcNow());
  }

  static void OpenContest(Tab tab, const std::string& id) { Open(Screens::GetJoinedContestScreen(tab, id)); }
  // Shows events of players named "Player 0", "Player 1" and so on.
  static void ShowEvents(IContestEventsView& list, int count) {
    // The last event counts as the newest and stands at the top: of 40 events that is "Player 39".
    ContestEvents events;
    for (int number = 0; number < count; ++number)
      events.push_back({.Points = 1, .PlayerName = "Player " + std::to_string(number)});
    list.Show(std::move(events), false);
    Settle();
  }
  // The text has to be on the screen, since the result of the search is used unchecked.
  static double HeightOf(const std::string& text) {
    return Rectangle::Of(*FindText(text)->GetObject())->GetOnScreen().Center().Y;
  }
};

TEST_F(ContestScreensTest, ItsEndIsToldOnceToWhoHasSeenItRun) {
  OpenContest(Tab::SCORING, "contest-3");
  EXPECT_FALSE(Shows("Contest over"));
  // The contest ends while its screen is open. The message is for a user who saw it running, so
  // the screen has to be opened before the clock moves.
  SetUtcNow(UtcNow() + TimeSpan::FromHours(8));
  Pass(30);
  ASSERT_TRUE(Sees("Contest over"));
  Choose({"OK", "Standings"});
  EXPECT_TRUE(Shows("Places 1 to 61"));

  // Coming back to the tab and staying for a minute of refreshes must not bring the message up
  // again.
  Choose({"Scoring"});
  Pass(60);
  EXPECT_FALSE(Shows("Contest over"));
}

TEST_F(ContestScreensTest, OneThatWasCancelledIsLeft) {
  // With the settings opened first, the contest isn't the only screen that was visited when OK
  // leaves it.
  Open(Screens::GetSettingsScreen());
  OpenContest(Tab::STANDINGS, "contest-8");
  ASSERT_TRUE(Shows("Contest cancelled"));
  EXPECT_TRUE(Shows("No places yet"));
  Choose({"OK"});
  EXPECT_FALSE(Shows("Standings"));
}

TEST_F(ContestScreensTest, AnOutageIsToldOfOnceWhileUpdatesGoOn) {
  AllowErrors();
  OpenContest(Tab::SCORING, "contest-3");
  // The newest event gives a row to look for. It is fetched before the outage, while the service
  // can still answer.
  const std::string total = Await(ServiceLocator::GetContestsService()->GetContestScoringInfo("contest-3"))
                                .Value->Events.back()
                                .PlayerName +
                            " – Goal";
  const auto hasWord = [] { return Shows("No connection"); };
  // The second round shows that a connection regained in between makes the next outage worth
  // telling again.
  for (const char* outage : {"the first", "the next"}) {
    SCOPED_TRACE(outage);
    SetOnline(false);
    ASSERT_TRUE(Reach(hasWord));
    // The events loaded earlier stay in place behind the message.
    EXPECT_TRUE(Shows(total));
    Choose({"OK"});
    Pass(20);
    EXPECT_FALSE(hasWord());
    // Each tab asks for its data when it is chosen, and those failures belong to the outage that
    // was already told.
    for (const char* tab : {"Standings", "Scoring"}) {
      Choose({tab});
      Pass(6);
      EXPECT_FALSE(hasWord()) << tab;
    }

    // The log starts before the connection returns, so what was tried during the outage isn't
    // counted.
    RequestLog requests(GetSandbox());
    SetOnline(true);
    Pass(6);
    // One request shows that updates go on by themselves, and that the tabs visited offline left
    // no second round of updates behind.
    EXPECT_EQ(requests.Take("find_instances").size(), 1u);
  }
}

TEST_F(ContestScreensTest, WhatIsKnownOutlastsAnOutage) {
  AllowErrors();
  OpenContest(Tab::LINEUP, "contest-3");
  // Both tabs are visited while there is a connection, so that they have something to keep.
  Choose({"Scoring", "Standings"});
  SetOnline(false);
  // The followed collectors weren't loaded yet, so this choice fails and its message is closed
  // with OK.
  Choose({"Collectors I follow", "OK"});
  for (const auto& [tab, known] : {std::pair("Standings", "1 / 1"), std::pair("Lineup", "Edit lineup"),
                                   std::pair("Scoring", "All points")}) {
    Choose({tab});
    EXPECT_TRUE(Shows(known)) << DescribeScreen();
  }
}

TEST_F(ContestScreensTest, AListTellsOfAnOutageInPlaceAndComesByItself) {
  AllowErrors();
  for (const auto& [tab, row] : {std::pair(Screens::ContestsScreenTab::UPCOMING_CONTESTS, "Rare Air"),
                                 std::pair(Screens::ContestsScreenTab::JOINED_CONTESTS, "Open House"),
                                 std::pair(Screens::ContestsScreenTab::HEAT_INDEX, "Blazing (+25%)")}) {
    SCOPED_TRACE(row);
    // Leaving for the settings makes the list open afresh, and the connection is cut before it
    // does, so its first load fails.
    Open(Screens::GetSettingsScreen());
    SetOnline(false);
    Open(Screens::GetContestsScreen(tab));
    Pass(12);
    // An OK would mean that a message had opened over the screen instead of the text within the
    // list.
    EXPECT_TRUE(Shows("The list didn't load") && !Shows("OK")) << DescribeScreen();
    SetOnline(true);
    // Nothing is tapped here: the list has to try again by itself.
    Pass(6);
    EXPECT_TRUE(Sees(row));
  }
}

TEST_F(ContestScreensTest, WithoutTheFeatureScoringIsToCome) {
  SetSetting(ConfigSection::FeatureStates, "ContestScoring", "TempOff");
  RequestLog requests(GetSandbox());
  OpenContest(Tab::SCORING, "contest-3");
  EXPECT_TRUE(Shows("Coming soon"));
  // The tab doesn't fetch scores that it isn't going to show.
  EXPECT_TRUE(requests.Take("find_instances").empty());
}

TEST_F(ContestScreensTest, NewEventsDontMoveTheRowBeingRead) {
  OpenContest(Tab::SCORING, "contest-3");
  const Ref<ContestEventsAutoScrollView> list = Scenes::Find<ContestEventsAutoScrollView>();
  const auto show = [&](int count) { ShowEvents(*list, count); };
  show(40);
  EXPECT_TRUE(Shows("Player 39"));
  show(41);
  EXPECT_TRUE(Shows("Player 40")) << "who is at the top sees what is new";

  // Away from the top, the rows in sight must hold still when events arrive.
  list->NavigateTo(20);
  Settle();
  const double height = HeightOf("Player 18");
  // Three new rows come in above "Player 18". Unless the list scrolls along by their height, they
  // push it down.
  show(44);
  EXPECT_EQ(HeightOf("Player 18"), height);
}

TEST_F(ContestScreensTest, NorInAListThatIsPartOfSomethingLonger) {
  Await(Scenes::Load("samples/Contests"));
  Settle();
  const Ref<ContestEventsView> list = Scenes::Find<ContestEventsView>();
  const auto show = [&](int count) { ShowEvents(*list, count); };
  show(30);
  // Here the scrolling area lies above the list in the tree and holds other things too, so the
  // list has to move an area that isn't its own. "Player 3" is among the oldest of the 30 events
  // and so stands near the end.
  list->GetObject()->GetAbove<ScrollArea>()->SetAt({0, 0});
  Settle();
  const double height = HeightOf("Player 3");
  show(33);
  EXPECT_EQ(HeightOf("Player 3"), height);
}

TEST_F(ContestScreensTest, GamesCanBeTakenFromTheirCarousel) {
  Await(Scenes::Load("samples/Contests"));
  Settle();
  const Ref<ContestGamesView> games = Scenes::Find<ContestGamesView>();
  games->Show({IContestGameInfo{.HomeTeamName = "Quiet Rovers"}});
  Settle();
  EXPECT_TRUE(Shows("Quiet Rovers"));
  // An empty list has to take away the game that was shown before.
  games->Show({});
  Settle();
  EXPECT_FALSE(Shows("Quiet Rovers"));
}

TEST_F(ContestScreensTest, EventsAreFilteredByTheirPointsWithoutAskingAgain) {
  OpenContest(Tab::SCORING, "contest-3");
  // The log starts once the events are there, so a request in it could only come from the filter
  // or an update.
  RequestLog requests(GetSandbox());
  Choose({"All points", "Points lost"});
  EXPECT_TRUE(Shows("No events") || Shows("Points lost"));
  EXPECT_FALSE(Shows("+12 pts"));
  EXPECT_TRUE(requests.Take("find_instances").empty());
}

TEST_F(ContestScreensTest, StandingsArePagedAndLeadToCollectors) {
  RequestLog requests(GetSandbox());
  OpenContest(Tab::STANDINGS, "contest-1");
  // A page holds 250 places, so 281 entries make two pages and the second one ends at 281.
  EXPECT_TRUE(Shows("Places 1 to 250") && Shows("1 / 2"));
  Tap("@Pages/Next");
  Settle();
  EXPECT_TRUE(Shows("Places 251 to 281") && Shows("2 / 2"));
  // The user's own place is among the first 250, so this leads back from the second page.
  Choose({"Show me"});
  EXPECT_TRUE(Shows("Places 1 to 250"));

  // What was asked so far is taken out of the log, so that the first request found below is the
  // one for followed collectors.
  requests.Take("leaderboard_entries/get");
  Choose({"Collectors I follow"});
  EXPECT_EQ(requests.Take("leaderboard_entries/get").at(0).at("filter_type"), "following");
  EXPECT_TRUE(Shows("1 / 1"));
  Choose({"pebble.west"});
  EXPECT_FALSE(Shows("Collectors I follow"));
}

TEST_F(ContestScreensTest, TheRulesNameWhatEventsAndTiersBring) {
  OpenContest(Tab::SCORING, "contest-3");
  Choose({"Scoring rules"});
  // A column is one text with a line for each event, so the order counts: Goal brings 6, Assist 3,
  // and Foul takes 2.
  EXPECT_TRUE(Shows("Players") && Shows("Goal\nAssist\nSteal\nBlock\nFoul") && Shows("6\n3\n1.5\n1\n-2"));
  EXPECT_TRUE(Shows("+5%\n+15%\n+25%"));

  SetSetting(ConfigSection::FeatureStates, "HeatIndex", "Off");
  // The open screen learns of the changed setting with time, not at once. The rules for events
  // have to stay when the bonus goes.
  Pass(31);
  Settle();
  EXPECT_TRUE(Shows("Players"));
  EXPECT_FALSE(Shows("Bonus by heat index"));
}

TEST_F(ContestScreensTest, TheHeatIndexIsNarrowedToTiers) {
  RequestLog requests(GetSandbox());
  Open(Screens::GetContestsScreen(Screens::ContestsScreenTab::HEAT_INDEX));
  EXPECT_TRUE(Shows("Blazing (+25%)"));
  // With all tiers wanted, the field is left out rather than sent with a full list.
  EXPECT_FALSE(requests.Take("leaderboard_entries/get")
                   .at(0)
                   .at("filter_fields")
                   .as_object()
                   .contains("heat_index_tier"));
  // The tiers are all chosen at first, so these taps take Blazing and Warm away. Hot is what
  // remains, and it is asked for as heat-2.
  Choose({"All tiers", "Blazing", "Warm", "Apply"});
  EXPECT_EQ(requests.Take("leaderboard_entries/get").at(0).at("filter_fields").at("heat_index_tier"),
            boost::json::parse(R"(["heat-2"])"));
  EXPECT_TRUE(Shows("Hot (+15%)"));
  EXPECT_FALSE(Shows("Blazing (+25%)"));
}
}  // namespace
}  // namespace Corvid
