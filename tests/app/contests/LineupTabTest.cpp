// The screens about a contest that the user is in: lineup and comments, details, the cards that it allows.
#include <gtest/gtest.h>

#include "app/contests/IContestsService.h"
#include "app/net/ServiceLocator.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/base/Time.h"
#include "engine/ui/controls/Button.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
// Drives the screens of a contest that the user is in, as a signed-in user whose clock the tests
// move. A test opens a screen, acts through the texts it shows, then checks texts, buttons or the
// requests that reached the sandbox. OpenLineup waits for the screen to settle, so checks can
// follow it directly.
class LineupTabTest : public AppTest {
 protected:
  using Screens = LayoutDefinitions;

  void SetUp() override {
    StartSignedIn();
    SetUtcNow(UtcNow());
  }
  static void OpenLineup(const std::string& contestId, bool isFirstScreen = false) {
    Navigator::Open(Screens::GetJoinedContestScreen(Screens::JoinedContestScreenTab::LINEUP, contestId),
                    {.clearStack = isFirstScreen});
    Settle();
  }
  // Looks for a Button above the text's object. The text must be on screen, since the result of
  // FindText is used unchecked.
  static bool CanPress(const std::string& text) {
    return FindText(text)->GetObject()->GetAbove<Button>()->IsInteractable();
  }
};

TEST_F(LineupTabTest, ALineupThatIsSetOnceStaysFromTheStartOn) {
  const Ref<IContestsService> contests = ServiceLocator::GetContestsService();
  for (const auto& contest : Await(contests->GetUpcomingContestsDetailedInfo()).Value) {
    if (contest->Title != "One Shot" || contest->State != ContestState::ENROLLING) continue;
    Await(contests->JoinContest(contest->Id));
    SetUtcNow(contest->Time - TimeSpan::FromMinutes(10));
    OpenLineup(contest->Id);
    Choose({"Edit lineup", "@View/Flat", "Save lineup"});
    ASSERT_TRUE(Shows("Edit lineup") && CanPress("Edit lineup"));
    // The start falls within the four seconds that pass, two after this moment, while the screen
    // stays open.
    SetUtcNow(contest->Time - TimeSpan::FromSeconds(2));
    Pass(4);
    EXPECT_FALSE(CanPress("Edit lineup"));
    return;
  }
  FAIL() << "there is no such contest";
}

TEST_F(LineupTabTest, CommentsAreLoadedOnceAndTakeTheRoomOfTheLineup) {
  RequestLog requests(GetSandbox());
  OpenLineup("contest-3");
  // Stays open for over a minute, so that a repeated load would show up as a second request.
  Pass(65);
  EXPECT_EQ(requests.Take("feed_posts/find_feed").size(), 1u);
  Choose({"Comments"});
  EXPECT_FALSE(Shows("Comments"));
  Choose({"@Larger/Label"});
  EXPECT_TRUE(Shows("Comments") && Shows("Edit lineup"));
  OpenLineup("contest-5");
  EXPECT_FALSE(Shows("Comments")) << "it has none";
}

TEST_F(LineupTabTest, TheWayBackMakesCommentsSmallFirst) {
  // With a cleared stack there is no screen below to return to, yet the first press must still
  // only shrink the comments.
  for (const bool isFirstScreen : {true, false}) {
    OpenLineup("contest-3", isFirstScreen);
    Choose({"Comments"});
    PressBack();
    Settle();
    EXPECT_TRUE(Shows("Comments") && Shows("Edit lineup")) << isFirstScreen;
  }
}

TEST_F(LineupTabTest, WhoIsNotInAContestIsLedBack) {
  // Gives the refused screen something to lead back to.
  Open(Screens::GetSettingsScreen());
  OpenLineup("contest-2");
  ASSERT_TRUE(Shows("There is no such contest any more."));
  Choose({"OK"});
  EXPECT_FALSE(Shows("Standings"));
}

TEST_F(LineupTabTest, DetailsTellOfTheEndAndLeadToTheCardsThatMayPlay) {
  Open(Screens::GetContestDetailsScreen("contest-3", Screens::ContestDetailsScreenType::JOINED_CONTEST));
  EXPECT_TRUE(Shows("Free for everybody. Change your lineup as often as you like."));
  EXPECT_FALSE(Shows("Entry fee"));
  // Begins after the details are open, so that only requests of the card list count.
  RequestLog requests(GetSandbox());
  Choose({"Eligible cards"});
  EXPECT_TRUE(Shows("Highest boost"));
  Pass(65);
  EXPECT_EQ(requests.Take("contest_instances/find_instances").size(), 1u) << "the list stays where it is";

  PressBack();
  Settle();
  // The details are not opened again after the jump of two days, so the open screen itself must
  // notice the end.
  SetUtcNow(UtcNow() + TimeSpan::FromDays(2));
  Pass(31);
  EXPECT_TRUE(Sees("The games of this contest are over."));
}
}  // namespace
}  // namespace Corvid
